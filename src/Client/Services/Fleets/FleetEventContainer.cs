/*
 * Takes notices about fleets, targets, systems and courses and drops them: each method returns at
 * once, without storing its arguments or calling anyone. Notices may therefore come in whatever
 * order.
 */
using Vantro.Client.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

[NotBuilt]
public class FleetEventContainer
{
    public void AddFleetUpdated(FleetDeployedData fleet)
    {
    }

    public void AddFleetStateChanged(FleetDeployedData fleet)
    {
    }

    public void AddFleetBattleStarted(FleetDeployedData fleet)
    {
    }

    public void AddFleetBattleEnded(FleetDeployedData fleet)
    {
    }

    /// <summary>
    /// The target notices name the fleet by id alone, where the others about fleets pass its
    /// deployed data.
    /// </summary>
    public void AddFleetTargetStart(long fleetId)
    {
    }

    public void AddFleetTargetEnd(long fleetId)
    {
    }

    public void AddFleetEnterSystem(NodeAddress address, FleetDeployedData fleet)
    {
    }

    public void AddFleetExitSystem(NodeAddress address, FleetDeployedData fleet)
    {
    }

    public void AddCourseStarted(CourseData course)
    {
    }

    public void AddCourseRemoved(CourseData course)
    {
    }

    public void AddCourseChanged(CourseData oldCourse, CourseData newCourse)
    {
    }
}
