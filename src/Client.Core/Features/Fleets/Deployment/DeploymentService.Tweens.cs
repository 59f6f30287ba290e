using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.OrvexServer.Services;

/// <summary>
/// Moves fleets between the stars. Each leg begins with a turn, then the fleet glides along it and stretches at both ends. The
/// tween writes the progress of the legs, and what the server says of the course keeps it in step.
/// </summary>
public partial class DeploymentService
{
    const float RotationTimeAtWaypoint = 0.2f;
    const float WarpAnimTime = 1;
    const float WarpStretch = 1.2f;
    const float WarpCollapse = 0.8f;

    /// <summary>Seconds. With less to catch up the fleet changes its speed, with more it jumps.</summary>
    const float LargestDrift = 2;

    const float SlowestPace = 0.1f;
    const float TimeForLateArrival = 0.5f;

    readonly Dictionary<long, FleetTweenState> _tweenStates = new();

    public void SetupTween(long fleetId, CourseData course)
    {
        KillTween(fleetId);
        if (course == null)
            return;

        if (!_tweenStates.TryGetValue(fleetId, out var state))
            _tweenStates.Add(fleetId, state = new FleetTweenState());
        state.Reset();
        if (course.IsInstantWarp)
            return;

        // The warp has to charge first.
        float cursor = MathF.Max(0, SecondsTo(course.StartTime));
        bool hasTurned = false;
        foreach (var section in course.Sections)
        {
            if (section.Depth != NodeDepth.Galaxy)
                continue;
            if (!hasTurned)
                state.TweenSequence.Append(Turn(state, section, cursor));
            hasTurned = true;
            if (section.Progress >= 1)
                continue;

            section.IsTweened = true;
            state.Legs.Add(section);
            float remaining = section.Duration * (1 - section.Progress);
            float turn = MathF.Min(remaining * 0.5f, RotationTimeAtWaypoint);
            float travel = remaining - turn;
            if (travel <= 0)
                continue;

            float pulse = MathF.Min(travel * 0.25f, WarpAnimTime);
            state.TweenSequence.Append(Turn(state, section, turn));
            state.TweenSequence.Append(Travel(section, travel));
            cursor += turn;
            state.TweenSequence.Insert(cursor, Stretch(state, WarpStretch, pulse));
            state.TweenSequence.Insert(cursor + pulse, Stretch(state, 1, pulse));
            cursor += travel;
            state.TweenSequence.Insert(cursor - 2 * pulse, Stretch(state, WarpCollapse, pulse));
            state.TweenSequence.Insert(cursor - pulse, Stretch(state, 1, pulse));
        }

        state.TweenDuration = cursor;
        state.TweenArrivalTime = DateTimeUtils.UtcNow.AddSeconds(cursor);
    }

    public void KillTween(long fleetId) => _tweenStates.GetValueOrDefault(fleetId)?.Kill();

    /// <summary>The server has told of the course that the fleet is on.</summary>
    public void UpdateTweenFromRealCourse(FleetDeployedData fleet)
    {
        if (fleet?.ActiveCourse is not { } course)
            return;
        if (!_tweenStates.TryGetValue(fleet.ID, out var state) || state.TweenSequence is not { IsDone: false } tween)
        {
            if (HasWayLeftBetweenStars(course))
            {
                Debug.LogError("No tween found to update, creating new tween");
                course.UpdateProgress();
                SetupTween(fleet.ID, course);
            }

            return;
        }

        float tweenRemaining = SecondsTo(state.TweenArrivalTime);
        if (tweenRemaining <= 0)
        {
            tween.Complete();
            return;
        }

        float realRemaining = SecondsTo(course.StartTime) + course.GalaxyDuration;
        if (realRemaining <= 0)
            realRemaining = TimeForLateArrival;
        if (state.TweenDuration - tween.Elapsed - realRemaining < LargestDrift)
            tween.TimeScale = MathF.Max(SlowestPace, tweenRemaining / realRemaining);
        else
            tween.Goto(state.TweenDuration - realRemaining is > 0 and var time ? time : 0.1f);
    }

    /// <summary>The server has stopped the fleet's warp and given it another course.</summary>
    public void WarpCancelled(FleetDeployedData fleet, CourseData course)
    {
        SetupTween(fleet.ID, course);
        if (_tweenStates.TryGetValue(fleet.ID, out var state))
            state.TweenSequence?.Goto(MathF.Max(0, state.TweenDuration - (SecondsTo(course.StartTime) + course.GalaxyDuration)));
    }

    /// <summary>False for a fleet without a course.</summary>
    public bool UpdateVisibleGalaxyFleetEntity(FleetDeployedData fleet, out Vector3 position)
    {
        position = fleet.ActiveCourse?.CurrentSection?.GetInterpolatedGalaxyPosition() ?? Vector3.Zero;
        return fleet.ActiveCourse?.CurrentSection != null;
    }

    public void UpdateVisibleGalaxyFleetEntity<T>(T fleet, out Vector3 position, out Quaternion rotation, out Vector3 scale) where T : ICourseTarget
    {
        (position, rotation, scale) = (fleet.GalaxyPosition, Quaternion.Identity, Vector3.One);
        var section = fleet.ActiveCourse?.CurrentSection;
        if (_tweenStates.TryGetValue(fleet.ID, out var state))
            (position, rotation, scale) = (section?.GetInterpolatedGalaxyPosition() ?? position, state.Rotation, state.Scale);

        // No tween turns it when the game was started while it was under way, or another device has sent it.
        if (state?.TweenSequence is not { IsDone: false } && section is { Depth: NodeDepth.Galaxy })
            rotation = Turns.Look(section.Forward);
    }

    static bool HasWayLeftBetweenStars(CourseData course)
    {
        foreach (var section in course.Sections ?? [])
            if (section.Depth == NodeDepth.Galaxy && section.Progress < 1)
                return !course.IsInstantWarp;
        return false;
    }

    static float SecondsTo(DateTime time) => (float)(time - DateTimeUtils.UtcNow).TotalSeconds;

    static ValueTween Turn(FleetTweenState state, CourseSection along, float seconds)
    {
        var from = Quaternion.Identity;
        var to = Turns.Look(along.Forward);
        return new ValueTween(seconds, share => state.Rotation = Quaternion.Slerp(from, to, share), () => from = state.Rotation);
    }

    static ValueTween Travel(CourseSection section, float seconds)
    {
        float from = 0;
        return new ValueTween(seconds, share => section.Progress = from + (1 - from) * share, () => from = section.Progress).With(Ease.InOutCubic);
    }

    static ValueTween Stretch(FleetTweenState state, float to, float seconds)
    {
        float from = 1;
        return new ValueTween(seconds, share => state.Scale = state.Scale with { Z = from + (to - from) * share }, () => from = state.Scale.Z);
    }
}
