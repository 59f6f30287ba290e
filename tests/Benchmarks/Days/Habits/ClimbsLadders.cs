/*
 * Goes through the player's ladders and does one thing for each call: claims the next milestone,
 * or sends a fleet against the ship of the current rung. Only a fight that looks winnable is paid
 * for.
 */
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Challenges;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.Benchmarks.Days.Habits;

/// <summary>Pays for the next ship of a ladder when it looks beatable, and beats it.</summary>
sealed class ClimbsLadders : IHabit
{
    const double Courage = 1.2;

    public Source Source => Source.Events;

    public bool Do(Commander commander)
    {
        var (player, ladders) = (commander.Player, commander.Get<Ladders>());
        foreach (var (slot, rung) in ladders.Of(player).Select(static slot => (slot.Id, slot.ChallengeLadderSlotParams)).ToList())
        {
            // Indices start at 0 and the news counts from 1: after index 0 this claims index 1 and
            // tells of milestone 2.
            if (commander.Try(() => ladders.Claim(player, slot, rung.LastClaimedMilestoneRewardIndex + 1)))
            {
                commander.Tell($"ladder {rung.LadderId} milestone {rung.LastClaimedMilestoneRewardIndex + 2}");
                return true;
            }

            var prey = rung.DeployedFleet;
            // Exists only to work out the odds, from the first hull and level of the prey.
            var ship = new Ship(0, "", 0, prey.HullIds[0], 1, prey.ShipLevels.Values.First(), 0, 0, default);
            // Comes before Start, so that nothing is paid unless a fleet with at most a tenth of
            // its hull damaged has odds of 1.2 or better.
            if (Flights.Ready(commander, 0.1).Where(fleet => !Flights.IsMiner(fleet.Figures) && Flights.Odds(commander, fleet.Ship, ship) >= Courage).ToList() is not { Count: > 0 } fleets)
                continue;
            // A rung with a StartTime has been started already and isn't started again.
            if (rung.StartTime == null && !commander.Try(() => ladders.Start(player, slot)))
                continue;
            long star = commander.Get<DeployedFleets>().Find(prey.FleetId)?.System ?? 0;
            if (fleets.Exists(fleet => Flights.WayTo(commander, fleet.Fleet, fleet.Figures, star) is { } way && commander.Try(() => commander.Get<FleetOrders>().Send(
                player, fleet.Fleet, way, star, default, TargetAction.Attack, prey.FleetId.ToString(CultureInfo.InvariantCulture)))))
                return true;
        }

        return false;
    }
}
