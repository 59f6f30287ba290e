using System;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>Counts down to the beginning and the end of the fight that is on, or else of the next one.</summary>
public class TerritoryTimeContext(long territoryId, TimerDataContext? takeoverStartTime, TimerDataContext? takeoverEndTime)
{
    public long TerritoryId => territoryId;

    /// <summary>Null when nobody fights for the territory; so is the other one.</summary>
    public TimerDataContext? TakeoverStartTime { get; private set; } = takeoverStartTime;
    public TimerDataContext? TakeoverEndTime { get; private set; } = takeoverEndTime;

    /// <summary>True in the one tick in which a countdown ends.</summary>
    public bool Tick(float seconds) => Tick(TakeoverStartTime, seconds) | Tick(TakeoverEndTime, seconds);

    public void UpdateStartTime(DateTime time) => TakeoverStartTime = Move(TakeoverStartTime, time);

    public void UpdateEndTime(DateTime time) => TakeoverEndTime = Move(TakeoverEndTime, time);

    public bool IsTakeoverActiveNow() =>
        TakeoverStartTime != null && TakeoverEndTime != null && DateTimeUtils.UtcNow is var now && now >= TakeoverStartTime.DueTime && now < TakeoverEndTime.DueTime;

    public bool AreTimersExpired() => TakeoverStartTime?.TimerState == TimerStates.Complete || TakeoverEndTime?.TimerState == TimerStates.Complete;

    static bool Tick(TimerDataContext? timer, float seconds)
    {
        if (timer?.Tick(seconds) != true)
            return false;

        timer.DirtyFlagsObservable.TriggerReactiveEvent();
        return timer.TimerState == TimerStates.Complete;
    }

    static TimerDataContext Move(TimerDataContext? timer, DateTime time)
    {
        if (timer == null)
            return new TimerDataContext(time);
        if (timer.DueTime != time)
        {
            timer.SetNewData(time, TimerTypes.Date);
            timer.DirtyFlagsObservable.TriggerReactiveEvent();
        }

        return timer;
    }
}
