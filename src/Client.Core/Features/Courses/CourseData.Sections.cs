using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// The legs. Within one system there is one. On the way to another the first has no length, then comes a warp for each lane, and the
/// last leads from the edge of the system to the target.
/// </summary>
public partial class CourseData
{
    // Shorter ways have no direction.
    const float ShortestWay = 1e-5f;

    /// <summary>The sections stand in the order in which they are flown.</summary>
    public CourseSection[] Sections => _sections;
    public CourseSection? CurrentSection => _currentSectionIndex >= 0 && _currentSectionIndex < _sections?.Length ? _sections[_currentSectionIndex] : null;
    public MutableCourseNode? StartNode => _sections is { Length: > 0 } ? _sections[0].StartNode : null;
    public MutableCourseNode? TargetNode => _sections is { Length: > 0 } ? _sections[^1].EndNode : null;
    public MutableCourseNode? NextNode => CurrentSection?.EndNode;

    /// <summary>Whether the course leads to another system.</summary>
    public bool IsWarpCourse => _sections?.Length > 1;

    /// <summary>The fleet isn't in the target's system yet.</summary>
    public bool IsInGalaxyCourseSection => IsWarpCourse && _currentSectionIndex < _sections.Length - 1;

    /// <summary>Another warp follows.</summary>
    public bool CanCancelWarp
    {
        get
        {
            for (var i = _currentSectionIndex + 1; i < _sections?.Length; i++)
            {
                if (_sections[i].IsWarp)
                    return true;
            }

            return false;
        }
    }

    /// <summary>The seconds that all warps take together.</summary>
    public float GalaxyDuration => SumOfWarps(static section => section.Duration);
    public float TotalWarpDistance => SumOfWarps(static section => section.Distance);

    public int LargestWarpDistance
    {
        get
        {
            var largest = 0;
            foreach (var section in _sections ?? [])
            {
                if (section.IsWarp)
                    largest = Math.Max(largest, (int)MathF.Ceiling(section.Distance));
            }

            return largest;
        }
    }

    /// <summary>Where the fleet looks; forward when it goes nowhere.</summary>
    public Vector3 TravelDirection =>
        CurrentSection is { StartNode: { } start, EndNode: { } end } ? Direction(end.Position - start.Position) : Vector3.UnitZ;

    /// <summary>
    /// Where a fleet from another system comes in: on the edge of the system, so that it flies towards the target in the direction
    /// in which it came.
    /// </summary>
    /// <param name="radius">Of the system.</param>
    /// <param name="inSystemPoint">The target.</param>
    /// <param name="parentNodePoint">Of the system on the galaxy map.</param>
    /// <param name="otherNodePoint">Of the system that the fleet comes from.</param>
    public static Vector3 GetBorderEdgePoint(double radius, Vector3 inSystemPoint, Vector3 parentNodePoint, Vector3 otherNodePoint)
    {
        // The way leads from the target against the direction of travel until the edge.
        var (x, z) = ((double)otherNodePoint.X - parentNodePoint.X, (double)otherNodePoint.Z - parentNodePoint.Z);
        var way = Math.Sqrt(x * x + z * z);
        (x, z) = way == 0 ? (1, 0) : (x / way, z / way);

        var along = inSystemPoint.X * x + inSystemPoint.Z * z;
        var across = inSystemPoint.X * z - inSystemPoint.Z * x;
        var distance = Math.Sqrt(Math.Max(0, radius * radius - across * across)) - along;
        return new Vector3((float)(inSystemPoint.X + distance * x), 0, (float)(inSystemPoint.Z + distance * z));
    }

    public CourseSection[] CreateSections(GameWorldService gameWorldService, Course course, float impulseSpeed, float warpSpeed) =>
        CreateSections(gameWorldService, course.Systems, new Vector3(course.startX, 0, course.startY), new Vector3(course.targetX, 0, course.targetY),
            impulseSpeed, warpSpeed);

    /// <param name="systemsIds">From the start to the target.</param>
    public CourseSection[] CreateSections(GameWorldService gameWorldService, IList<long>? systemsIds, Vector3 startSystemPosition, Vector3 targetPosition,
        float impulseSpeed, float warpSpeed)
    {
        if (gameWorldService == null || systemsIds is not { Count: > 0 })
            return [];
        foreach (var id in systemsIds)
        {
            if (gameWorldService.TryGetGalaxyNode(id, out _))
                continue;
            Debug.LogErrorFormat("[COURSE DATA] Course {0} leads through system {1}, which isn't in the galaxy.", ID, id);
            return [];
        }

        var (first, last) = (gameWorldService.GetGalaxyNode(systemsIds[0]), gameWorldService.GetGalaxyNode(systemsIds[^1]));
        if (first == last)
            return [Join(At(first, startSystemPosition), At(first, targetPosition), -1)];

        var sections = new CourseSection[systemsIds.Count + 1];
        var from = At(first, startSystemPosition);
        sections[0] = Join(from, At(first, startSystemPosition), -1);
        var system = first;
        for (var i = 1; i < systemsIds.Count; i++)
        {
            var next = gameWorldService.GetGalaxyNode(systemsIds[i]);
            var arrival = i < systemsIds.Count - 1
                ? Vector3.Zero
                : GetBorderEdgePoint(gameWorldService.GetSystemRadius(next.ID), targetPosition, next.GalaxyPosition, system.GalaxyPosition);
            sections[i] = Join(sections[i - 1].EndNode, At(next, arrival), system.GetDistanceToConnection(next.ID));
            system = next;
        }

        sections[^1] = Join(sections[^2].EndNode, At(last, targetPosition), -1);
        return sections;

        static MutableCourseNode At(GalaxyNode system, Vector3 position) => new(system.Address, system.GalaxyPosition, position);

        CourseSection Join(MutableCourseNode start, MutableCourseNode end, float warpDistance)
        {
            var section = new CourseSection(this, start, end, warpDistance);
            section.UpdateDuration(impulseSpeed, warpSpeed);
            return section;
        }
    }

    internal static Vector3 Direction(Vector3 way) => way.Length() < ShortestWay ? Vector3.Zero : Vector3.Normalize(way);

    float SumOfWarps(Func<CourseSection, float> value)
    {
        var sum = 0f;
        foreach (var section in _sections ?? [])
        {
            if (section.IsWarp)
                sum += value(section);
        }

        return sum;
    }

    void UpdateDurations()
    {
        if (_traveller == null)
            return;
        var (impulse, warp) = (_traveller.MaxImpulseSpeed, _traveller.MaxWarpSpeed);
        foreach (var section in _sections)
            section.UpdateDuration(impulse, warp);
    }
}
