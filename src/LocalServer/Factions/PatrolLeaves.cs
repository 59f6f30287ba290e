using System;
using Orvex.LocalServer.Fleets;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Factions;

/// <summary>The warship has done its work. One that still fights stays until that is over.</summary>
internal sealed class PatrolLeaves(DeployedFleets fleets, Ships ships, FleetOrders orders, Timetable timetable) : IDue
{
    public void FallDue(Subject subject, DateTime due)
    {
        if (fleets.Find(subject.Id) is not { } warship)
        {
            return;
        }

        if (warship.IsFighting)
        {
            timetable.Set<PatrolLeaves>(subject, due.AddSeconds(10));
            return;
        }

        orders.Forget(warship, due);
        fleets.Remove(warship);
        ships.Scrap(warship.Id);
    }
}
