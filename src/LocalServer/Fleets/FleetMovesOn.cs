using System;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Schedule;

namespace Orvex.LocalServer.Fleets;

/// <summary>The turns of a course: the warp begins, the fleet enters its last system, it arrives. In between nobody has to do anything.</summary>
internal sealed class FleetMovesOn(DeployedFleets fleets, Timetable timetable, Arrivals arrivals) : IDue
{
    public void FallDue(Subject subject, DateTime due)
    {
        if (fleets.Find(subject.Id) is not { Course: { } course } fleet)
        {
            return;
        }

        if (course.IsWarp && due >= course.Enters && fleet.State != DeployedFleetState.Moving)
        {
            var left = fleet.System;
            fleet.System = course.LastSystem;
            fleet.State = DeployedFleetState.Moving;
            fleets.Save(fleet);
            if (left != fleet.System)
            {
                fleets.TellGone(fleet, left);
            }

            arrivals.Enter(fleet, due);
        }

        if (due >= course.Arrives)
        {
            arrivals.Arrive(fleet, course, due);
            return;
        }

        if (due < course.Enters)
        {
            fleet.State = course.StateAt(due);
            fleets.Save(fleet);
        }

        timetable.Set<FleetMovesOn>(subject, course.NextTurn(due));
    }
}
