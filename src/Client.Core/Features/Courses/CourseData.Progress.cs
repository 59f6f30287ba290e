using System;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// How far the fleet is. The clock tells it for every leg, so that the fleet is in the right place also after a restart and without
/// a word from the server. Only legs that an animation drives are left to that.
/// </summary>
public partial class CourseData
{
    // Two of the float's last digits.
    const float AlmostDone = 1 - 1e-6f;

    // How long after its arrival a fleet is shown to drop out of its warp.
    const double SecondsOfWarpIn = 5;

    DateTime _engageTime;
    TimeSpan _totalDuration;
    TimeSpan _remainingTime;
    float _overallProgress;
    bool _isInWarpCharge;

    /// <summary>When the fleet leaves: for a warp, when it has charged.</summary>
    public DateTime StartTime => Course?.SourceStartTime ?? _engageTime;

    public DateTime DueTime => Course?.EndTime
        ?? (_engageTime == DateTime.MinValue || _engageTime == DateTime.MaxValue ? DateTimeUtils.UtcNow : _engageTime + _totalDuration);

    /// <summary>Seconds for the whole way.</summary>
    public float TotalDuration => (float)_totalDuration.TotalSeconds;

    /// <summary>What the player reads: even the shortest way takes a second.</summary>
    public int TravelSeconds => (int)MathF.Ceiling(TotalDuration);
    public bool IsWarpCharging => IsWarpCourse && StartTime > DateTimeUtils.UtcNow;
    public bool IsDone => _overallProgress >= AlmostDone;
    public bool ShouldDispose => Type != CourseType.Engaged || IsDone;

    public TimerTypes TimerType => TimerTypes.Date;

    public TimerStates TimerState => Type switch
    {
        CourseType.Planned => DirtyFlagsObservable.HasFlag(TimerReactiveFlags.REMAINING_TIME) ? TimerStates.Counting : TimerStates.Paused,
        CourseType.Engaged or CourseType.Charging or CourseType.Active => TimerStates.Counting,
        CourseType.Cancelled => TimerStates.Complete,
        CourseType.Invalid => TimerStates.Uninitialised,
        _ => throw new ArgumentOutOfRangeException()
    };

    TimeSpan ITimerData.TotalDuration => _totalDuration;

    /// <summary>While the warp charges this is the time until it has.</summary>
    public TimeSpan RemainingTime => Type == CourseType.Planned ? TimeSpan.FromSeconds(TravelSeconds) : _remainingTime;
    public CountDirections CountDirection => CountDirections.Forward;
    public bool ShowTimerLabel => true;

    // As a progress it counts the charge down, and then the flight up.
    public double CurrentValue => IsWarpCharging ? (StartTime - DateTimeUtils.UtcNow).TotalSeconds : (float)(_totalDuration - _remainingTime).TotalSeconds;
    public double MinValue => 0;
    public double MaxValue => IsWarpCharging ? ChargeWarpTime : TotalDuration;
    public double NormalizedValue => CurrentValue / MaxValue;
    public ProgressDataDisplayType Display => ProgressDataDisplayType.Default;

    public int RemapTimerReactiveFlag(int type) => type;
    public int RemapReactiveFlag(int type) => type == ProgressDataReactiveFlags.CurrentValue ? TimerReactiveFlags.REMAINING_TIME : type;

    public bool Equals(IProgressData? other) =>
        other != null && CurrentValue == other.CurrentValue && other.MinValue == 0 && MaxValue == other.MaxValue && NormalizedValue == other.NormalizedValue;

    public TimeSpan EvaluateTotalDuration()
    {
        var seconds = 0f;
        if (_isInstantWarp && _sections is { Length: > 0 })
            seconds = Math.Max(0, _sections[^1].Duration);
        else
        {
            foreach (var section in _sections ?? [])
                seconds += Math.Max(0, section.Duration);
        }

        return new TimeSpan((long)(seconds * TimeSpan.TicksPerSecond));
    }

    /// <summary>Once a frame for the course that a fleet flies.</summary>
    /// <returns>Whether the map shows something else now.</returns>
    public bool UpdateProgress()
    {
        if (Type is not (CourseType.Planned or CourseType.Engaged or CourseType.Active))
            return false;

        var hasChanged = Type == CourseType.Planned ? FollowFleets() : Advance();
        Tick(Clock.Delta);
        DirtyFlagsObservable.TriggerReactiveEvent();
        return hasChanged;
    }

    public bool Tick(float deltaTime)
    {
        if (Type == CourseType.Invalid)
            return false;

        var isCharging = IsWarpCharging;
        if (isCharging || Type != CourseType.Planned)
        {
            var left = (isCharging ? StartTime : DueTime) - DateTimeUtils.UtcNow;
            _remainingTime = left > TimeSpan.Zero ? left : TimeSpan.Zero;
        }

        if (Type == CourseType.Planned)
            UpdateNodes();
        else
            DirtyFlagsObservable.SetFlag(TimerReactiveFlags.REMAINING_TIME);
        return DirtyFlagsObservable.DirtyFlags != 0;
    }

    /// <summary>Lets a plan begin where its fleet is by now.</summary>
    public void UpdateNodes()
    {
        if (Type != CourseType.Planned || DeployedFleet?.CurrentState != DeployedFleetState.Moving || StartNode is not { } start)
            return;

        start.UpdatePosition(DeployedFleet.GalaxyPosition, DeployedFleet.SystemPosition);
        UpdateDurations();
        MeasureTime();
        DirtyFlagsObservable.SetFlag(TimerReactiveFlags.REMAINING_TIME);
    }

    /// <summary>Whether the map shows the fleet dropping out of its warp.</summary>
    public bool ShouldWarpIn() =>
        Type is CourseType.Engaged or CourseType.Active && IsWarpCourse && !IsDone && _currentSectionIndex == _sections.Length - 1
        && (DateTimeUtils.UtcNow - DueTime).TotalSeconds + _sections[^1].Duration < SecondsOfWarpIn;

    public void ResetProgress()
    {
        (_overallProgress, _engageTime) = (0, DateTimeUtils.UtcNow);
        ResetSections();
    }

    void ResetSections()
    {
        foreach (var section in _sections ?? [])
            section.ResetProgress();
    }

    TimeSpan MeasureTime() => _totalDuration = _remainingTime = EvaluateTotalDuration();

    bool FollowFleets()
    {
        if (StartNode is not { } start || TargetNode is not { } target || _traveller == null)
            return false;

        start.UpdatePosition(_traveller.GalaxyPosition, _traveller.SystemPosition);
        if (_chased != null)
            target.UpdatePosition(target.GalaxyPosition, _chased.SystemPosition);
        UpdateDurations();
        return false;
    }

    // Each leg counts the same, whatever its length.
    bool Advance()
    {
        _overallProgress = 0;
        if (_sections is not { Length: > 0 })
            return false;

        var hasChanged = EndCharge();
        var (last, isBetweenSystems) = (_sections.Length - 1, IsBetweenSystems());
        var seconds = (DateTimeUtils.UtcNow - StartTime).TotalSeconds;
        for (var i = 0; i <= last; i++)
        {
            var section = _sections[i];
            if (section.IsWarp && isBetweenSystems)
            {
                if (!section.IsTweened || _isInstantWarp)
                    section.Progress = GetWarpProgress(seconds, section.Duration);
                seconds -= section.Duration;
            }
            else if (i < last)
                // The start has no length, and the warps are over.
                section.Progress = 1;
            else if (!section.IsTweened)
                section.Progress = GetImpulseProgress(section);

            _overallProgress += section.Progress / _sections.Length;
            if (section.Progress >= 1 && i < last)
                continue;

            // An instant warp waits where it begins.
            var current = section.IsWarp && _isInstantWarp ? 0 : i;
            hasChanged |= current != _currentSectionIndex || section.IsWarp && !_isInstantWarp;
            _currentSectionIndex = current;
            break;
        }

        return hasChanged;
    }

    /// <summary>
    /// Whether the warps aren't over. What the server says of the fleet's place comes a little late, so for others' fleets the clock
    /// counts too, until the fleet is seen in the system of its target.
    /// </summary>
    bool IsBetweenSystems()
    {
        if (!IsWarpCourse)
            return false;
        if (_isInstantWarp)
            return IsWarpCharging && !IsInTargetSystem;
        return Type == CourseType.Engaged || DeployedFleet?.CurrentState == DeployedFleetState.Warping
            || !IsInTargetSystem && (DateTimeUtils.UtcNow - StartTime).TotalSeconds < GalaxyDuration;
    }

    bool IsInTargetSystem => DeployedFleet?.DeployedFleet?.NodeAddress is { } address && TargetNode is { } target && address.InSameSystem(target.Address);

    // The server times the leg that it knows the fleet to be on, which may still be the warp.
    float GetImpulseProgress(CourseSection section)
    {
        if (Course != null && (!IsWarpCourse || IsInTargetSystem))
            return (float)Course.Progress;
        var left = (DueTime - DateTimeUtils.UtcNow).TotalSeconds;
        return section.Duration > 0 ? 1 - (float)Math.Clamp(left / section.Duration, 0, 1) : 1;
    }

    static float GetWarpProgress(double seconds, float duration) =>
        duration > 0 ? (float)Math.Clamp(seconds / duration, 0, 1) : duration == 0 && seconds >= 0 ? 1 : 0;

    // Tells once that the fleet goes.
    bool EndCharge()
    {
        if (!_isInWarpCharge || IsWarpCharging)
            return false;

        _isInWarpCharge = false;
        DeployedFleet?.OnGameDataUpdated.Raise();
        return true;
    }
}
