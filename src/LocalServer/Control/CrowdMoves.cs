using System;
using System.Globalization;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Galaxy;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Control;

/// <summary>A stranger of <see cref="FillSystem"/> takes a new course.</summary>
internal sealed class CrowdMoves(DeployedFleets fleets, FleetOrders orders, Timetable timetable, ServerClock clock, Random dice) : IDue
{
    /// <summary>Tells what the stranger does, as a camp's name tells whose hostiles are.</summary>
    /// <param name="pause">Seconds from one course to the next.</param>
    public static string OwnerOf(int pause, int radius, int level) => string.Create(CultureInfo.InvariantCulture, $"mar_crowd-{pause}-{radius}_{level}");

    public void FallDue(Subject subject, DateTime due)
    {
        if (fleets.Find(subject.Id) is { } fleet)
        {
            var habits = fleet.Owner.Split('_')[1].Split('-');
            var (pause, radius) = (int.Parse(habits[1], CultureInfo.InvariantCulture), int.Parse(habits[2], CultureInfo.InvariantCulture));
            orders.Fly(fleet, Spot.At(dice.NextDouble() * Math.Tau, radius * Math.Sqrt(dice.NextDouble())));
            timetable.Set<CrowdMoves>(subject, clock.Now.AddSeconds(pause));
        }
    }
}
