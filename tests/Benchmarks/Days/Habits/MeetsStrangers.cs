/*
 * Needs several calls for one mission: an early one sends a fleet to the star of its first place,
 * and a later one, which finds a fleet resting there, accepts the work. Nothing is remembered in
 * between, as the positions and courses of the fleets tell how far things are.
 */
using System.Linq;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Missions;

namespace Orvex.Benchmarks.Days.Habits;

/// <summary>Looks up whoever has work, one after the other.</summary>
sealed class MeetsStrangers : IHabit
{
    /// <summary>Before, there is enough to do at home.</summary>
    const int FirstLevel = 7;

    public Source Source => Source.Missions;

    public bool Do(Commander commander)
    {
        var (player, desk, log) = (commander.Player, commander.Get<MissionDesk>(), commander.Get<MissionLog>());
        // One unpaid mission that has places is enough to keep the player from looking for
        // another.
        if (commander.Level < FirstLevel || log.Of(player).Exists(errand => !errand.IsPaid && commander.Get<MissionBook>().Find(errand.Mission) is { Places.Count: > 0 }))
            return false;
        foreach (var plan in commander.Get<MissionBook>().All.Where(plan => plan.Places.Count > 0 && log.Find(player, plan.Id) == null && commander.Get<Conditions>().AreMet(player, plan)))
        {
            // Whole division gets the star from the number of a body: with 100 bodies in a system,
            // 1234 would belong to star 12.
            long star = plan.Places[0] / StarMap.BodiesInASystem;
            if (!desk.OfferedAt(player, plan.Places[0]).Contains(plan))
                continue;
            // No course means that the fleet has arrived; one that is flying can't take the work.
            if (commander.Get<DeployedFleets>().Of(player.Id).Find(fleet => fleet.System == star && fleet.Course == null) is { } there && commander.Try(() => desk.Accept(player, plan.Id, there.Id)))
            {
                commander.Tell($"work of a stranger, {plan.Id}");
                return true;
            }

            // A fleet whose course ends at this star counts as the step, so that no second one
            // follows it.
            if (commander.Get<DeployedFleets>().Of(player.Id).Exists(fleet => fleet.Course?.Systems[^1] == star) || Flights.Ready(commander, 0.9).ToList().Exists(fleet =>
                Flights.WayTo(commander, fleet.Fleet, fleet.Figures, star) is { } way && commander.Try(() => commander.Get<FleetOrders>().Send(player, fleet.Fleet, way, star, default, TargetAction.Null, ""))))
                return true;
        }

        return false;
    }
}
