/*
 * Reads and moves the transforms of one fleet, and translates the server's data into the terms the
 * steering uses. After Set, GetShipSteerableState tells which kind of steering applies, and
 * ExtractSystemCourseSituationInto fills a situation with positions, offsets, angles and remaining
 * time. The steering then writes back through the SetClientViz methods, either to an absolute
 * place or as a step from the current one. Position and heading live in two separate transforms.
 * ReleaseAllReferences ends the tie to the fleet.
 */
using System;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Ties the steering to one fleet: to what moves on the screen, and to what the server says.</summary>
public class SteeringFleetInputs
{
    public enum ShipSteerableState
    {
        IsSteerable = 0,

        /// <summary>The ship has left its dock just now.</summary>
        IsSteerableButUndocked = 1,
        IsDocked = 2,
        IsMining = 3,
        IsCapturing = 4,
        IsBattling = 5,
        Unknown = 6
    }

    const float _NoIntersectionMarkerValue = float.MaxValue;
    /// <summary>
    /// Offset to the course start when there is no section, so that the fleet counts as far away
    /// from any start.
    /// </summary>
    const float FarAway = -100000000;

    [AllowNull] public Transform TransformForPosition { get; private set; }

    /// <summary>Looks where the fleet is heading.</summary>
    [AllowNull] public Transform TransformForRotation { get; private set; }
    [AllowNull] public FleetDeployedData DeploymentData { get; private set; }
    [AllowNull] public NavigationViewData ViewData { get; private set; }
    /// <summary>
    /// Tells only that Set has run since the last release. The deployment data may still be null,
    /// which GetShipSteerableState reports as Unknown.
    /// </summary>
    public bool IsDataValid { get; private set; }

    /// <summary>From the place that the server knows to where the fleet is shown.</summary>
    public Vector3 Aside;

    public void Set(Transform positionTransform, Transform rotationTransform, FleetDeployedData? deploymentData, NavigationViewData? viewData)
    {
        (TransformForPosition, TransformForRotation, DeploymentData, ViewData) = (positionTransform, rotationTransform, deploymentData, viewData);
        IsDataValid = true;
    }

    public void ReleaseAllReferences()
    {
        (TransformForPosition, TransformForRotation, DeploymentData, ViewData) = (null, null, null, null);
        IsDataValid = false;
        // Otherwise the next fleet would be shown with the offset of this one.
        Aside = Vector3.Zero;
    }

    /// <summary>
    /// Aside is added here but not to the ends of a section, which are placed exactly on their
    /// nodes.
    /// </summary>
    public Vector3 RetrieveServerSidePosition() => ViewData.Place(DeploymentData.SystemPosition) + Aside;

    public Vector3 RetrieveServerSideTravelDirection() => DeploymentData.TravelDirection;

    public Vector3 RetrieveClientVizForward() => TransformForRotation.Forward;

    public void SetClientVizPositionAndOrientation(Vector3 pos, Vector3 orient)
    {
        TransformForPosition.LocalPosition = pos;
        Face(orient);
    }

    /// <summary>Turns by the angle in degrees, and then goes ahead.</summary>
    public void SetClientVizTranslation(float angle, float forwardDistance)
    {
        // The turn must come first, since the step follows the new heading.
        Yaw(angle);
        TransformForPosition.LocalPosition += RetrieveClientVizForward() * forwardDistance;
    }

    /// <summary>Turns by the angle in degrees, and moves whatever the heading is.</summary>
    public void SetClientVizTranslation(float angle, Vector3 displacement)
    {
        Yaw(angle);
        TransformForPosition.LocalPosition += displacement;
    }

    /// <summary>
    /// Sets the rotation in the world, whereas Yaw changes the local one.
    /// </summary>
    public void Face(Vector3 direction) => TransformForRotation.Rotation = Turns.Look(direction);

    /// <summary>
    /// Without a current section the fleet's own place on the server counts as the end.
    /// </summary>
    public Vector3 RetrieveCourseSegmentEndPositionInSystemView() =>
        DeploymentData.ActiveCourse?.CurrentSection is { } section ? ViewData.Place(section.EndNode.Position) : RetrieveServerSidePosition();

    /// <summary>
    /// A fight is checked first, then whether the fleet is docked at all. For docked fleets mining
    /// goes before capturing, and plain docking is what remains.
    /// </summary>
    public ShipSteerableState GetShipSteerableState()
    {
        if (DeploymentData == null)
            return ShipSteerableState.Unknown;

        switch (DeploymentData.CurrentState)
        {
            case DeployedFleetState.Battling or DeployedFleetState.PreBattle:
                return ShipSteerableState.IsBattling;
            case not DeployedFleetState.Docked:
                // Holds for as long as the previous state is Docked, so it depends on the state
                // and not on a time.
                return DeploymentData.PreviousState == DeployedFleetState.Docked ? ShipSteerableState.IsSteerableButUndocked : ShipSteerableState.IsSteerable;
        }

        var fleet = DeploymentData.DeployedFleet;
        return fleet is { IsMining: true } ? ShipSteerableState.IsMining
            : fleet?.MiningSlot is { DockPointType: DockPointType.CAPTURING } ? ShipSteerableState.IsCapturing
            : ShipSteerableState.IsDocked;
    }

    /// <summary>
    /// Overwrites a situation that the caller owns and reuses. The goal is the transform to follow
    /// if one is set, else the end of the current section, else the fleet's place on the server.
    /// </summary>
    public void ExtractSystemCourseSituationInto(CourseSteeringSystemSituation s)
    {
        s.PositionOfFleetClientSide = TransformForPosition.LocalPosition;
        s.DirectionClientViz = RetrieveClientVizForward();
        var leader = s.OverrideServerPositionAndGoToTransform;
        if (leader != null)
        {
            s.PositionOfFleetServerSide = s.PositionOfCourseEnd = leader.Position;
            s.DirectionCourse = leader.Forward;
            // Full progress leaves no time, so the steering sees the fleet as late by all the time
            // it needs: 30 away at speed 10 means 3 s late.
            SetProgress(s, 1, 0, false);
        }
        else
        {
            s.PositionOfFleetServerSide = RetrieveServerSidePosition();
            s.DirectionCourse = DeploymentData.TravelDirection;
            if (DeploymentData.ActiveCourse?.CurrentSection is { } section)
            {
                s.PositionOfCourseStart = ViewData.Place(section.StartNode.Position);
                s.PositionOfCourseEnd = ViewData.Place(section.EndNode.Position);
                s.OffsetFromClientVizToCourseStart = s.PositionOfCourseStart - s.PositionOfFleetClientSide;
                s.OffsetFromCourseStartToEnd = s.PositionOfCourseEnd - s.PositionOfCourseStart;
                SetProgress(s, section.Progress, section.Duration, true);
            }
            else
            {
                s.PositionOfCourseStart = s.PositionOfCourseEnd = s.PositionOfFleetServerSide;
                s.OffsetFromCourseStartToEnd = Vector3.Zero;
                s.OffsetFromClientVizToCourseStart = new Vector3(FarAway);
                SetProgress(s, 1, 0, false);
            }
        }

        // These values build on the positions chosen above, so they have to follow both branches.
        s.OffsetFromClientVizToCourseEnd = s.PositionOfCourseEnd - s.PositionOfFleetClientSide;
        s.OffsetFromClientToServerPos = s.PositionOfFleetServerSide - s.PositionOfFleetClientSide;
        s.DistanceFromClientToSectionEnd = s.OffsetFromClientVizToCourseEnd.Length();
        s.DistanceFromClientToSectionStart = s.OffsetFromClientVizToCourseStart.Length();
        s.DistanceFromClientPosToServerPos = s.OffsetFromClientToServerPos.Length();
        s.DistanceFromCourseStartToCourseEnd = Vector3.Distance(s.PositionOfCourseStart, s.PositionOfCourseEnd);
        // The steering divides by this speed, so a missing or zero value becomes 1.
        s.FleetSpecMaxImpulseSpeed = DeploymentData.MaxImpulseSpeed is > 0 and var speed ? speed : 1;
        // Positive from Z towards X: looking along Z with the target along X gives 90. Yaw turns
        // the same way, so the angle can be passed on as it is.
        s.AngleClientPosToServerPos = SignedAngle(s.DirectionClientViz, s.OffsetFromClientToServerPos);
        s.AngleClientPosToCourseEndPos = SignedAngle(s.DirectionClientViz, s.OffsetFromClientVizToCourseEnd);
        s.DistanceFromClientToCourseIntersection =
            CalcIntersectionDistance(s.PositionOfFleetClientSide, s.DirectionClientViz, s.PositionOfCourseStart, s.PositionOfCourseEnd);
    }

    /// <summary>Measures to where the fleet's line crosses that of its course, which may lie behind it. The largest number when they never meet.</summary>
    public float CalcIntersectionDistance(Vector3 position, Vector3 orientation, Vector3 courseStart, Vector3 courseEnd)
    {
        // Works on X and Z only. From the origin looking along Z, with a course from (-5, 0, 10)
        // to (5, 0, 10), det is 10, along is 100 / 10 = 10, and so is the distance.
        var (n, way) = (Vectors.Unit(orientation), courseEnd - courseStart);
        var det = n.Z * way.X - n.X * way.Z;
        // Zero when the lines are parallel, and also when the course has no length, as when start
        // and end are the same place.
        if (det == 0)
            return _NoIntersectionMarkerValue;

        var offset = courseStart - position;
        var along = (offset.Z * way.X - offset.X * way.Z) / det;
        var crossing = position + n * along;
        // The crossing is put at height 0, so the height of the position itself counts in the
        // distance.
        return Vector3.Distance(position, crossing with { Y = 0 });
    }

    /// <summary>
    /// At progress 0.25 of a section of 40 s, 30 s remain.
    /// </summary>
    static void SetProgress(CourseSteeringSystemSituation s, float progress, float duration, bool hasCourse)
    {
        s.ProgressOnCourseServerSide = progress;
        s.ProgressRemainingOnCourseServerSide = 1 - progress;
        s.TimeRemainingToReachSectionEnd = (1 - progress) * duration;
        s.HasCourse = hasCourse;
    }

    /// <summary>Around the world's vertical, in degrees. The lengths don't matter.</summary>
    static float SignedAngle(Vector3 from, Vector3 to) =>
        float.RadiansToDegrees(MathF.Atan2(Vector3.Cross(from, to).Y, Vector3.Dot(from, to)));

    /// <summary>
    /// Multiplying from the right turns the fleet about its own vertical axis, on top of the
    /// rotation it has.
    /// </summary>
    void Yaw(float degrees) => TransformForRotation.LocalRotation *= Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(degrees));
}
