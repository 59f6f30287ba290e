/*
 * Keeps a shown fleet in step with the server by comparing the time it still needs with the time
 * its course section has left. Each frame ApplySystemViewSteering teleports fleets that are
 * docked, just undocked, mining or capturing; others go through Cruise while the goal is far and
 * through Arrive within LerpSnapStartDistance. Both work from the situation object in the memory,
 * which the inputs must refill first. SnapSystemViewSteering covers a longer gap in one step.
 */
using System;
using System.Numerics;
using static Vantro.Orvex.Navigation.SteeringFleetInputs;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// Moves one fleet in its system between two messages of the server: along its course, a little faster when it is late and a little slower when it
/// is early, so that nobody sees a jump.
/// </summary>
public partial class FleetSteeringBrain
{
    /// <summary>
    /// Share of the snapping distance after which Arrive hands over to a teleport. With a snapping
    /// distance of 10 that is from 0.05 before the goal.
    /// </summary>
    const float _steeringLerpSnappingThreshold = 0.995f;
    /// <summary>
    /// Raised to the seconds of delay to get the speed factor: 1 s gives 1.3, 2 s give 1.69, and
    /// just below the limit of 5 s it is about 3.7.
    /// </summary>
    const float _steeringUndershootExponential = 1.3f;

    /// <summary>Seconds behind its time from which on a fleet jumps.</summary>
    const float _steeringUndershootMaxTimeError = 5;
    /// <summary>
    /// Floor for the factor of an early fleet, which so keeps at least three quarters of its speed.
    /// </summary>
    const float _steeringOvershootSpeedScale = 0.75f;

    SteeringMemory _memory = null!;
    SteeringFleetInputs _inputs = null!;

    /// <summary>Null while the course has only been planned.</summary>
    CourseData? activeCourse => _inputs?.DeploymentData?.ActiveCourse is { } course && course.StartTime <= DateTimeUtils.UtcNow ? course : null;

    /// <summary>Takes over a fleet, and puts it where the server has it.</summary>
    public void Set(SteeringMemory memory, SteeringFleetInputs inputs, NodeDepth depth)
    {
        (_memory, _inputs) = (memory, inputs);
        inputs.TransformForPosition.LocalPosition = inputs.ViewData.Place(inputs.DeploymentData, depth);
        if (inputs.DeploymentData.ActiveCourse is { } course)
            StoreTravelDetailsFromPlannedCourse(course);
    }

    /// <summary>Steers for one frame.</summary>
    public void ApplySystemViewSteering(SteeringFleetInputs inputs, SteeringMemory memory, ClientSideFleetSteeringSettings settings)
    {
        switch (inputs.GetShipSteerableState())
        {
            case ShipSteerableState.IsMining or ShipSteerableState.IsCapturing:
                TeleportToCourseEndPosition(inputs, memory);
                return;
            case ShipSteerableState.IsSteerableButUndocked or ShipSteerableState.IsDocked:
                TeleportToServerSideSystemPosition(inputs, memory);
                return;
        }

        // The same object is overwritten in each frame, so a kept reference shows the newer
        // values.
        var s = memory.CourseSteeringSystemSituation;
        inputs.ExtractSystemCourseSituationInto(s);
        // Cruise and Arrive divide by this distance to get a direction, so a fleet exactly on its
        // goal has to leave here.
        if (s.DistanceFromClientToSectionEnd == 0)
            return;

        if (s.DistanceFromClientToSectionEnd >= settings.LerpSnapStartDistance)
            Cruise(inputs, s, settings, memory);
        else
            Arrive(inputs, s, settings, memory);
    }

    /// <summary>Catches up in one step with the time in which nobody saw the fleet.</summary>
    /// <param name="elapsed">In seconds.</param>
    public void SnapSystemViewSteering(SteeringFleetInputs inputs, SteeringMemory memory, ClientSideFleetSteeringSettings settings, float elapsed)
    {
        var s = memory.CourseSteeringSystemSituation;
        inputs.ExtractSystemCourseSituationInto(s);
        var way = s.OffsetFromClientVizToCourseEnd;
        // A long step must not lead past the goal.
        var step = Math.Min(ArrivalSpeed(s, settings) * elapsed, s.DistanceFromClientToSectionEnd);
        inputs.SetClientVizPositionAndOrientation(s.PositionOfFleetClientSide + Vectors.Unit(way) * step, Heading(s.DirectionCourse));
    }

    /// <summary>
    /// Only a player's fleet also forgets its arrival, its spline run and the transform it follows.
    /// </summary>
    public void TeleportToServerSideSystemPosition(SteeringFleetInputs inputs, SteeringMemory memory)
    {
        inputs.SetClientVizPositionAndOrientation(inputs.RetrieveServerSidePosition(), Heading(inputs.RetrieveServerSideTravelDirection()));
        if (inputs.DeploymentData.FleetType == DeployedFleetType.Player)
            memory.Reset();
    }

    /// <summary>
    /// Relies on the course end that the last extraction left in the memory, and leaves the heading
    /// alone.
    /// </summary>
    public void TeleportToCourseEndPosition(SteeringFleetInputs inputs, SteeringMemory memory) =>
        inputs.TransformForPosition.LocalPosition = memory.CourseSteeringSystemSituation.PositionOfCourseEnd;

    static void Cruise(SteeringFleetInputs inputs, CourseSteeringSystemSituation s, ClientSideFleetSteeringSettings settings, SteeringMemory memory)
    {
        // Makes the next arrival record a fresh starting direction.
        memory.IsArrivalSnapLerping = false;
        // At distance 100 and speed 10 the fleet needs 10 s. If the section has 8 s left, it is 2
        // s late and flies at 1.69 times its speed.
        var needed = s.DistanceFromClientToSectionEnd / s.FleetSpecMaxImpulseSpeed;
        var late = needed - s.TimeRemainingToReachSectionEnd;
        if (late >= _steeringUndershootMaxTimeError)
        {
            // The whole angle and offset are applied, without the frame time, so the fleet stands
            // at the server's place at once.
            inputs.SetClientVizTranslation(s.AngleClientPosToServerPos, s.OffsetFromClientToServerPos);
            return;
        }

        // An early fleet stretches its way over the time left: 8 s needed of 10 s gives 0.8, while
        // 5 s of 10 s is raised to 0.75. The divisor is positive here, since being early means
        // that more time is left than needed.
        var factor = late >= 0
            ? MathF.Pow(_steeringUndershootExponential, late)
            : Math.Max(needed / s.TimeRemainingToReachSectionEnd, _steeringOvershootSpeedScale);
        var step = s.OffsetFromClientVizToCourseEnd / s.DistanceFromClientToSectionEnd * (s.FleetSpecMaxImpulseSpeed * factor * Clock.Delta);
        // Only the turn is spread over frames. The step already points at the goal, so a fleet
        // that is still turning doesn't leave its way.
        inputs.SetClientVizTranslation(s.AngleClientPosToCourseEndPos * Clock.Delta * settings.RotationSpeedFactor, step);
    }

    void Arrive(SteeringFleetInputs inputs, CourseSteeringSystemSituation s, ClientSideFleetSteeringSettings settings, SteeringMemory memory)
    {
        // Recorded in the first frame only, because blending from the current heading each time
        // would bend the turn.
        if (!memory.IsArrivalSnapLerping)
        {
            memory.IsArrivalSnapLerping = true;
            memory.SnapLerpingBeginDirection = s.DirectionClientViz;
            memory.SnapLerpingBeginPosition = s.PositionOfFleetClientSide;
        }

        // 0 where the snapping begins, 1 at the goal.
        var t = 1 - s.DistanceFromClientToSectionEnd / settings.LerpSnapStartDistance;
        if (t >= _steeringLerpSnappingThreshold)
        {
            TeleportToServerSideSystemPosition(inputs, memory);
            return;
        }

        var direction = s.OffsetFromClientVizToCourseEnd / s.DistanceFromClientToSectionEnd;
        inputs.SetClientVizPositionAndOrientation(
            s.PositionOfFleetClientSide + direction * (ArrivalSpeed(s, settings) * Clock.Delta),
            Vector3.Lerp(memory.SnapLerpingBeginDirection, s.DirectionCourse, Math.Clamp(t, 0, 1)));
    }

    /// <summary>
    /// Falls from the maximum to the minimum share as the goal comes nearer. With speed 10 and
    /// shares 1 and 0.2, halfway gives 6. The clamp holds the maximum share for distances beyond
    /// the snapping range, which SnapSystemViewSteering can pass.
    /// </summary>
    static float ArrivalSpeed(CourseSteeringSystemSituation s, ClientSideFleetSteeringSettings settings)
    {
        var t = Math.Clamp(1 - s.DistanceFromClientToSectionEnd / settings.LerpSnapStartDistance, 0, 1);
        return s.FleetSpecMaxImpulseSpeed * float.Lerp(settings.LerpSnapMaxSpeedPercentage, settings.LerpSnapMinSpeedPercentage, t);
    }

    /// <summary>
    /// A zero vector has no direction to look in, so the fleet faces along Z instead.
    /// </summary>
    static Vector3 Heading(Vector3 direction) => direction == Vector3.Zero ? Vector3.UnitZ : direction;
}
