using System.Collections.Generic;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;

namespace Orvex.LocalServer.Fleets;

/// <summary>
/// Keeps bonuses to hulls from breaking or reviving ships: when one ends, a hurt ship keeps a last bit of its hull, and when one begins, a wreck stays a
/// wreck.
/// </summary>
internal sealed class HullsHold(Ships ships, ShipSpecs specs) : IBuffFollower
{
    private const double Left = 1;

    private readonly Dictionary<string, List<(long Ship, bool IsWreck)>> _hurt = [];

    public void BeforeChange(Player player) => _hurt[player.Id] = ships.DamagedOf(player).ConvertAll(ship => (ship.Id, ships.IsDestroyed(ship)));

    public void AfterChange(Player player)
    {
        foreach (var (id, isWreck) in _hurt[player.Id])
        {
            if (ships.Find(player, id) is { } ship && ships.IsDestroyed(ship) != isWreck)
            {
                ships.Store(ship with { Damage = specs.Of(ship).Hull - (isWreck ? 0 : Left) });
            }
        }
    }
}
