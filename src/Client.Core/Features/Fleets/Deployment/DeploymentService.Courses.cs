using System.Collections;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vantro.OrvexServer.Services;

/// <summary>
/// Plans courses. A fleet has one planned course, which an order engages: it flies before the server has answered, and is taken
/// back when the answer is no.
/// </summary>
public partial class DeploymentService
{
    readonly Dictionary<long, CourseData> _plannedCourses = new(LocalPlayerFleetCapacity);

    /// <summary>The last order to each fleet, kept for when the fleet appears in space.</summary>
    readonly Dictionary<long, CourseData> _engagedCourses = new(LocalPlayerFleetCapacity);

    /// <summary>Courses that show the way and its price; they are never sent.</summary>
    readonly Dictionary<long, CourseData> _calculatedCourses = new(LocalPlayerFleetCapacity);

    public IEnumerator PlanCourse(FleetDeployedData deployedFleet, NodeAddress targetAddress, Vector3 targetLocalPosition,
        FleetDeployedData? targetDeployedFleet, StarbaseData? starbaseData, AllianceStarbaseData? allianceStarbaseData)
    {
        var path = new PathFinderResultData();
        yield return FindPath(StartOf(deployedFleet), targetAddress, deployedFleet.ID, path);

        var course = new CourseData(GameWorldService, ResourcesService, deployedFleet, deployedFleet, targetLocalPosition, path, targetDeployedFleet, starbaseData,
            allianceStarbaseData);
        // An order that is on its way keeps its course.
        if (!_plannedCourses.TryGetValue(deployedFleet.ID, out var planned) || planned.Type != CourseType.Engaged)
            TakePlan(deployedFleet.ID, course);
    }

    public IEnumerator PlanCourse(FleetPlayerData selectedFleet, NodeAddress targetAddress, Vector3 targetLocalPosition,
        FleetDeployedData? targetDeployedFleet, StarbaseData? starbaseData, AllianceStarbaseData? allianceStarbaseData)
    {
        if (TryGetDeployedFleet(selectedFleet.ID, out var deployedFleet))
        {
            yield return PlanCourse(deployedFleet, targetAddress, targetLocalPosition, targetDeployedFleet, starbaseData, allianceStarbaseData);
            yield break;
        }

        var path = new PathFinderResultData();
        yield return FindPath(selectedFleet.Address, targetAddress, selectedFleet.ID, path);
        TakePlan(selectedFleet.ID, new CourseData(GameWorldService, ResourcesService, selectedFleet, null, targetLocalPosition, path, targetDeployedFleet,
            starbaseData, allianceStarbaseData));
    }

    /// <summary>Calculates it for a look only: the planned course stays as it is.</summary>
    public IEnumerator CalculateCourse(FleetPlayerData selectedFleet, NodeAddress targetAddress, Vector3 targetLocalPosition)
    {
        var path = new PathFinderResultData();
        var start = TryGetDeployedFleet(selectedFleet.ID, out var deployedFleet) ? StartOf(deployedFleet) : selectedFleet.Address;
        yield return FindPath(start, targetAddress, selectedFleet.ID, path);
        _calculatedCourses[selectedFleet.ID] = new CourseData(GameWorldService, ResourcesService, selectedFleet, null, targetLocalPosition, path);
    }

    public CourseData? GetPlannedCourse(long fleetId) => Find(_plannedCourses, fleetId);
    public bool TryGetPlannedCourse(long fleetId, [NotNullWhen(true)] out CourseData? course) => _plannedCourses.TryGetValue(fleetId, out course);
    public CourseData? GetCalculatedCourse(long fleetId) => Find(_calculatedCourses, fleetId);
    public void RemoveCalculatedCourse(long fleetId) => _calculatedCourses.Remove(fleetId);

    public void RemovePlannedCourse(long fleetId)
    {
        if (_plannedCourses.Remove(fleetId, out var course))
            RemoveCourse(course);
    }

    /// <summary>Announces it, and leaves the list alone.</summary>
    public void RemoveCourse(CourseData course) => _fleetEventsContainer.AddCourseRemoved(course);

    public void ClearCourse(long fleetId) => GetDeployedFleet(fleetId)?.ClearCourse(_fleetEventsContainer, true);

    public void ClearPrescanCourse() => _fleetEventsContainer.ClearPrescanCourse();

    public void FleetCourseFailed(long fleetId)
    {
        FleetService.GetFleetPlayerData(fleetId)?.UpdateActiveCourse(null);
        ClearCourse(fleetId);
    }

    /// <summary>Between the stars a fleet can only turn round where its way ends.</summary>
    static NodeAddress StartOf(FleetDeployedData fleet) =>
        fleet.Address == NodeAddress.GalaxyAddress && fleet.ActiveCourse?.TargetNode is { } target ? target.Address : fleet.Address;

    IEnumerator FindPath(NodeAddress start, NodeAddress target, long fleetId, PathFinderResultData path)
    {
        yield return GalaxyPathFinder.FindPath(GameWorldService.Galaxy, start, target, (float)GetFleetWarpDistance(fleetId),
            !GameWorldService.PlayerCanSeeSuperHighways, path);
    }

    void TakePlan(long fleetId, CourseData course)
    {
        RemovePlannedCourse(fleetId);
        _plannedCourses.Add(fleetId, course);
        FleetService.GetFleetPlayerData(fleetId)?.UpdatePlannedCourse(course);
        _fleetEventsContainer.AddCoursePlanned(course);
    }

    static CourseData? Find(Dictionary<long, CourseData> courses, long fleetId)
    {
        if (courses.TryGetValue(fleetId, out var course))
            return course;
        Debug.LogErrorFormat("[DEPLOYMENT SERVICE] No course found for fleet id {0} - returning null", fleetId);
        return null;
    }
}
