using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Buffs;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Mining;

/// <summary>Lets fleets at their mines use a larger hold or a better drill as soon as their owner has it.</summary>
internal sealed class MinersKeepUp(DeployedFleets fleets, DockingPoints places, Miners miners, ServerClock clock) : IBuffFollower
{
    private readonly Dictionary<string, Dictionary<long, (long Hold, float Bonus)>> _before = [];

    public void BeforeChange(Player player) => _before[player.Id] = fleets.Of(player.Id).Where(IsMining).ToDictionary(static fleet => fleet.Id, miners.GearOf);

    public void AfterChange(Player player)
    {
        foreach (var (id, gear) in _before[player.Id])
        {
            if (fleets.Find(id) is { } fleet && IsMining(fleet) && miners.GearOf(fleet) != gear)
            {
                miners.BeginAnew(fleet, clock.Moment);
            }
        }
    }

    /// <summary>At a relay only the time counts, which would begin again.</summary>
    private bool IsMining(FleetInSpace fleet) =>
        fleet is { State: DeployedFleetState.Docked, DockingPoint: not 0 } && places.Find(fleet.Instance, fleet.DockingPoint).IsMine;
}
