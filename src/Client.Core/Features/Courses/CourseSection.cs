using System;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vantro.OrvexServer.Models;

/// <summary>A straight leg of a course: by impulse within a system, or by warp from one to the next.</summary>
public class CourseSection : IDisposable
{
    readonly NodeAddress _address;
    float _distance;

    /// <param name="warpDistance">The length of the lane; not used within a system.</param>
    public CourseSection(CourseData course, MutableCourseNode startNode, MutableCourseNode endNode, float warpDistance)
    {
        (Course, StartNode, EndNode) = (course, startNode, endNode);

        var isImpulse = startNode.Address.NodeDepth > NodeDepth.Galaxy && startNode.Address.InSameSystem(endNode.Address);
        _address = isImpulse ? startNode.Address : NodeAddress.GalaxyAddress;
        var way = isImpulse ? endNode.SystemPosition - startNode.SystemPosition : endNode.GalaxyPosition - startNode.GalaxyPosition;
        Forward = CourseData.Direction(way);
        _distance = isImpulse ? way.Length() : warpDistance;
    }

    public CourseSection(CourseSection previous, MutableCourseNode endNode, float warpDistance) : this(previous.Course, previous.EndNode, endNode, warpDistance)
    {
    }

    [AllowNull]
    public CourseData Course { get; private set; }
    public NodeAddress Address => _address;

    // Shared with the legs before and after.
    [AllowNull]
    public MutableCourseNode StartNode { get; private set; }
    [AllowNull]
    public MutableCourseNode EndNode { get; private set; }

    public NodeDepth Depth => _address.NodeDepth;
    public bool IsWarp => Depth == NodeDepth.Galaxy;

    /// <summary>Seconds; -1 until a speed is known.</summary>
    public float Duration { get; private set; } = -1;

    /// <summary>How much of the way is flown, from 0 to 1.</summary>
    public float Progress { get; set; }

    /// <summary>An animation writes the progress, so that the clock doesn't.</summary>
    public bool IsTweened { get; set; }
    public float Distance => _distance;
    public Vector3 Forward { get; }
    public float VisualSpeed => (StartNode.GalaxyPosition - EndNode.GalaxyPosition).Length() / Duration;
    public float TimeElapsed => Duration * Progress;

    public void UpdateDuration(double systemImpulseSpeed, double fleetWarpSpeed)
    {
        if (!IsWarp)
            _distance = (EndNode.SystemPosition - StartNode.SystemPosition).Length();

        var speed = IsWarp ? fleetWarpSpeed : systemImpulseSpeed;
        if (speed != 0)
            Duration = (float)(_distance / speed);
    }

    public Vector3 GetInterpolatedSystemPosition() => Vector3.Lerp(StartNode.SystemPosition, EndNode.SystemPosition, Math.Clamp(Progress, 0, 1));

    public Vector3 GetInterpolatedGalaxyPosition() => Vector3.Lerp(StartNode.GalaxyPosition, EndNode.GalaxyPosition, Math.Clamp(Progress, 0, 1));

    public Vector3 GetInterpolatedPosition(NodeDepth depth)
    {
        switch (depth)
        {
            case NodeDepth.SolarSystem:
                return GetInterpolatedSystemPosition();
            case NodeDepth.Galaxy:
                return GetInterpolatedGalaxyPosition();
            default:
                Debug.LogErrorFormat("Unsupported node depth: {0}", depth);
                return Vector3.Zero;
        }
    }

    public void ResetProgress() => Progress = 0;

    public void Dispose() => (Course, StartNode, EndNode) = (null, null, null);
}
