using System.Collections.Generic;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;

namespace Orvex.LocalServer.Fleets;

/// <summary>Who made a hull stronger may leave while it is hurt. It doesn't break by that: a last bit of it is left.</summary>
internal sealed class HullsHold(Ships ships, ShipSpecs specs) : IBuffFollower
{
    private const double Left = 1;

    private List<Ship> _hurt = [];

    public void BeforeChange(Player player) => _hurt = ships.HurtOnesOf(player);

    public void AfterChange(Player player)
    {
        foreach (var ship in _hurt.FindAll(ships.IsDestroyed))
        {
            ships.Store(ship with { Damage = specs.Of(ship).Hull - Left });
        }
    }
}
