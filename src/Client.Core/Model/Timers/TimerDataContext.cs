/*
 * Keeps a timer's values in fields and derives the time left, the progress and the change flags
 * from them. The constructors fill the fields through SetNewData or from another timer and then
 * flag everything, because the SetNewData overloads that take dates raise no flags. From then on
 * the owner's Tick drives it: it reads the shared clock and hands the time either to Count, which
 * stores it, or to Complete, which ends the timer. Copy takes over another timer's values and
 * flags only those that differ.
 */
using System;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// A countdown to a date, the time since one, or a time that stands still. What is left until a date is always right; the end is told by the
/// tick that finds it, once. Listeners hear of the time when the owner triggers the observable, and of the end at once.
/// </summary>
public sealed class TimerDataContext : IMutableExpireTimerData, IProgressData, IDisposable
{
    TimeSpan _totalDuration;
    /// <summary>
    /// For a date this is only what the last tick or Copy stored, while RemainingTime works it out
    /// afresh. For the other types it is the value itself.
    /// </summary>
    TimeSpan _remainingTime;
    DateTime _startTime;
    DateTime _dueTime;
    CountDirections _countDirection;
    int _staticTime;
    TimerTypes _timerType = TimerTypes.None;
    TimerStates _state = TimerStates.Uninitialised;
    /// <summary>
    /// Zero until SetExpireNotification is called, so a countdown then counts as about to expire
    /// only when nothing is left.
    /// </summary>
    TimeSpan _expireNoticeThreshold;

    /// <summary>
    /// Takes seconds and makes a timer that stands still.
    /// </summary>
    public TimerDataContext(int staticTime)
    {
        SetNewData(staticTime);
        RaiseEverything();
    }

    public TimerDataContext(long staticTime)
    {
        SetNewData(staticTime);
        RaiseEverything();
    }

    /// <param name="duration">In seconds.</param>
    public TimerDataContext(DateTime startTime, int duration) : this(startTime, startTime.AddTicks(duration * TimeSpan.TicksPerSecond))
    {
    }

    public TimerDataContext(DateTime startTime, DateTime endTime)
    {
        SetNewData(startTime, endTime);
        RaiseEverything();
    }

    public TimerDataContext(DateTime endTime) : this(endTime, TimerTypes.Date)
    {
    }

    public TimerDataContext(DateTime timestamp, TimerTypes timerType)
    {
        SetNewData(timestamp, timerType);
        RaiseEverything();
    }

    /// <summary>
    /// Takes what the other timer reports at this moment. Its label setting isn't taken over.
    /// </summary>
    public TimerDataContext(ITimerData other)
    {
        (_startTime, _dueTime, _totalDuration, _remainingTime) = (other.StartTime, other.DueTime, other.TotalDuration, other.RemainingTime);
        (_countDirection, _timerType, _state) = (other.CountDirection, other.TimerType, other.TimerState);
        RaiseEverything();
    }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);
    public TimerTypes TimerType => _timerType;
    public TimerStates TimerState => _state;
    public TimeSpan TotalDuration => _totalDuration;
    public TimeSpan RemainingTime
    {
        // A date is measured against the clock at each read, so it is right even between ticks,
        // and it stops at zero once the date has passed. Both reads of UtcNow agree, as it stands
        // still within a frame.
        get => _timerType != TimerTypes.Date ? _remainingTime : DateTimeUtils.UtcNow < _dueTime ? _dueTime - DateTimeUtils.UtcNow : TimeSpan.Zero;
        set => SetNewData(value);
    }

    public DateTime StartTime => _startTime;
    public DateTime DueTime => _dueTime;
    public CountDirections CountDirection => _countDirection;
    public bool ShowTimerLabel { get; set; } = true;
    /// <summary>
    /// With a total of 100 seconds and a share of 0.1 the threshold is about 10 seconds, and this
    /// turns true once no more than that is left. It stays true after the end.
    /// </summary>
    public bool IsAboutToExpire => RemainingTime <= _expireNoticeThreshold;

    // As a progress it counts the seconds that are over.
    public double CurrentValue => (_totalDuration - RemainingTime).TotalSeconds;
    public double MinValue => 0;
    public double MaxValue => _totalDuration.TotalSeconds;
    /// <summary>
    /// With a total of 100 seconds and 25 left, CurrentValue is 75 and this is 0.75.
    /// </summary>
    public double NormalizedValue => CurrentValue / MaxValue;
    public ProgressDataDisplayType Display => ProgressDataDisplayType.Default;

    public int RemapTimerReactiveFlag(int type) => type;
    /// <summary>
    /// The progress moves only because the time left does, so listeners to CurrentValue are led to
    /// that flag. Other flags pass unchanged.
    /// </summary>
    public int RemapReactiveFlag(int type) => type == ProgressDataReactiveFlags.CurrentValue ? TimerReactiveFlags.REMAINING_TIME : type;

    /// <summary>
    /// Total and time left become equal, so as a progress it stands at 0. Unlike the overloads that
    /// take dates, this one raises the flags itself.
    /// </summary>
    public void SetNewData(TimeSpan staticTime)
    {
        _totalDuration = _remainingTime = staticTime;
        (_timerType, _state) = (TimerTypes.Static, TimerStates.Paused);
        _startTime = _dueTime = DateTime.MinValue;
        DirtyFlagsObservable.SetFlag(TimerReactiveFlags.Everything);
    }

    public void SetNewData(int staticTime) => SetNewData(new TimeSpan(0, 0, staticTime));

    public void SetNewData(long staticTime) => SetNewData(TimeSpan.FromSeconds((double)staticTime));

    /// <param name="duration">In seconds.</param>
    public void SetNewData(DateTime startTime, float duration) => SetNewData(startTime, startTime.AddTicks((long)(duration * TimeSpan.TicksPerSecond)));

    /// <summary>Listeners hear of it at the next tick.</summary>
    public void SetNewData(DateTime startTime, DateTime endTime)
    {
        (_startTime, _dueTime) = (startTime, endTime);
        // The total comes from the two given moments, so a period that began earlier shows
        // progress at once: started 30 seconds ago and lasting 120, it stands at 0.25.
        _totalDuration = endTime - startTime;
        _timerType = TimerTypes.Date;
        // A period that is already over starts as Complete, and Complete() then returns false at
        // each tick. An end that equals the current time still counts.
        _state = endTime < DateTimeUtils.UtcNow ? TimerStates.Complete : TimerStates.Counting;
    }

    /// <summary>
    /// Counts from a moment on, or from now to it. One that has told of its end stays silent when it gets the same moment again.
    /// </summary>
    public void SetNewData(DateTime timestamp, TimerTypes timerType)
    {
        // Without this return the state would go back to Counting, and the next tick would tell of
        // the same end again. A new timestamp that lies in the past does start as Counting, so its
        // end is told by the next tick.
        if (timerType != TimerTypes.TimeSince && _timerType == TimerTypes.Date && _state == TimerStates.Complete && _dueTime == timestamp)
            return;

        _staticTime = -1;
        _state = TimerStates.Counting;
        if (timerType == TimerTypes.TimeSince)
        {
            (_timerType, _startTime, _dueTime) = (timerType, timestamp, DateTime.MinValue);
            // The total keeps its former value, as the time since a moment has no end to measure
            // to.
            return;
        }

        (_timerType, _startTime, _dueTime) = (TimerTypes.Date, DateTimeUtils.UtcNow, timestamp);
        // Whatever type was asked for, other than TimeSince, ends up as a date that starts now, so
        // its progress begins at 0.
        _totalDuration = _dueTime - _startTime;
    }

    /// <summary>
    /// Sets flags without triggering the observable, so listeners hear of the copy only when the
    /// owner triggers it. The label setting isn't copied.
    /// </summary>
    public void Copy(ITimerData other)
    {
        Take(ref _startTime, other.StartTime, TimerReactiveFlags.START_TIME);
        Take(ref _dueTime, other.DueTime, TimerReactiveFlags.DUE_TIME);
        Take(ref _totalDuration, other.TotalDuration, TimerReactiveFlags.TOTAL_TIME);
        Take(ref _remainingTime, other.RemainingTime, TimerReactiveFlags.REMAINING_TIME);
        Take(ref _countDirection, other.CountDirection, TimerReactiveFlags.DIRECTION);
        Take(ref _timerType, other.TimerType, TimerReactiveFlags.TYPE);
        Take(ref _state, other.TimerState, TimerReactiveFlags.STATE);
    }

    /// <summary>
    /// Returns whether the tick changed the timer. The time comes from the clock and not from
    /// deltaTime, so skipped or uneven ticks add up no error.
    /// </summary>
    public bool Tick(float deltaTime)
    {
        if (_timerType is TimerTypes.None or TimerTypes.Job or TimerTypes.Static)
            return false;

        var now = DateTimeUtils.UtcNow;
        var time = _timerType switch
        {
            TimerTypes.Date => _dueTime - now,
            TimerTypes.TimeSince => now - _startTime,
            _ => throw new InvalidOperationException($"Unhandled case of type {_timerType} in timer data context.")
        };
        // Exactly zero still goes to Count; the end is told only once the time is below zero.
        return time < TimeSpan.Zero ? Complete() : Count(time);
    }

    public void SetExpireNotification(TimeSpan timeBeforeEnd) => _expireNoticeThreshold = timeBeforeEnd;

    /// <summary>
    /// The share is turned into a fixed time with the total of this moment, so call it after the
    /// data is set, and again when the total changes.
    /// </summary>
    public void SetExpireNotification(float percentBeforeEnd) => _expireNoticeThreshold = new TimeSpan((long)(_totalDuration.Ticks * percentBeforeEnd));

    public void Dispose()
    {
    }

    public bool Equals(IProgressData? other) =>
        other is not null && CurrentValue == other.CurrentValue && MaxValue == other.MaxValue && NormalizedValue == other.NormalizedValue && other.MinValue == 0;

    public override string ToString()
    {
        var values = $"TotalDuration: {_totalDuration}, RemainingTime: {RemainingTime}, StartTime: {_startTime}, DueTime: {_dueTime}, CountDirection: {_countDirection}";
        return $"DirtyFlags: {DirtyFlagsObservable.DirtyFlags}, FireReactiveEvent: {DirtyFlagsObservable.EnableImmediateMode}, ReactiveEvent: -, {values}, " +
               $"StaticTime: {_staticTime}, TimerType: {_timerType}, State: {_state}, ShowTimerLabel: {ShowTimerLabel}, CanFireReactiveEvent: -, DirtyFlags: -, " +
               $"TimerType: {_timerType}, TimerState: {_state}, {values}, ShowTimerLabel: {ShowTimerLabel}";
    }

    /// <summary>
    /// Returns true only for the tick that ends the timer. A date is judged by its state, because
    /// its stored time left may still be zero from before any tick; the other types are judged by
    /// that stored time.
    /// </summary>
    bool Complete()
    {
        // The end may have passed before the first tick.
        if (_timerType == TimerTypes.Date ? _state == TimerStates.Complete : _remainingTime <= TimeSpan.Zero)
            return false;

        (_remainingTime, _state) = (TimeSpan.Zero, TimerStates.Complete);
        DirtyFlagsObservable.SetFlag(TimerReactiveFlags.STATE | TimerReactiveFlags.REMAINING_TIME);
        // The state and time are already written here, so a listener that reads the timer during
        // the event finds it complete.
        DirtyFlagsObservable.TriggerReactiveEvent();
        return true;
    }

    bool Count(TimeSpan time)
    {
        (_remainingTime, _state) = (time, TimerStates.Counting);
        DirtyFlagsObservable.SetFlag(TimerReactiveFlags.REMAINING_TIME);
        return true;
    }

    void RaiseEverything() => DirtyFlagsObservable.SetFlag(TimerReactiveFlags.Everything);

    /// <summary>
    /// Equal values raise no flag, so copying an unchanged timer wakes nobody for nothing.
    /// </summary>
    void Take<T>(ref T field, T value, int flag)
    {
        if (System.Collections.Generic.EqualityComparer<T>.Default.Equals(field, value))
            return;
        field = value;
        DirtyFlagsObservable.SetFlag(flag);
    }
}
