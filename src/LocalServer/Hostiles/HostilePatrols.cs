using System;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Push;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Hostiles;

/// <summary>One leg of a patrol around the camp, and the next one after a rest. Where nobody looks, they rest until somebody does.</summary>
internal sealed class HostilePatrols(DeployedFleets fleets, FleetOrders orders, StarMap map, GamePush push, Timetable timetable, ServerClock clock, Random dice) : IDue
{
    private const double FarthestFromCamp = 170;

    public void FallDue(Subject subject, DateTime due)
    {
        if (fleets.Find(subject.Id) is not { } fleet || !push.IsWatched(fleet.Instance, fleet.System))
        {
            return;
        }

        if (fleet.Course == null && !fleet.IsFighting)
        {
            var camp = map.FindBody(fleet.Id / 10 % 1_000_000).Body;
            var home = camp == null ? fleet.Position : new Spot(camp.X, camp.Y);
            orders.Fly(fleet, home + Spot.At(dice.NextDouble() * Math.Tau, FarthestFromCamp * Math.Sqrt(dice.NextDouble())));
        }

        timetable.Set<HostilePatrols>(subject, (fleet.Course?.Arrives ?? clock.Now).AddSeconds(4 + dice.NextDouble() * 14));
    }
}
