using System;
using System.Globalization;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Control;

/// <summary>A stranger of <see cref="FillSystem"/> takes a new course.</summary>
internal sealed class CrowdMoves(DeployedFleets fleets, FleetOrders orders, Timetable timetable, ServerClock clock) : IDue
{
    public void FallDue(string subject, DateTime due)
    {
        if (fleets.Find(long.Parse(subject, CultureInfo.InvariantCulture)) is { } fleet)
        {
            orders.Fly(fleet, Spot.At(Random.Shared.NextDouble() * Math.Tau, 900 * Math.Sqrt(Random.Shared.NextDouble())));
            timetable.Set<CrowdMoves>(subject, clock.Now.AddSeconds(double.Parse(fleet.Owner.Split('_')[1]["crowd".Length..], CultureInfo.InvariantCulture)));
        }
    }
}
