using System;

namespace Vantro.OrvexServer.Models;

/// <summary>Whatever has a time to run: timers, jobs, courses. Its owner ticks it once a frame.</summary>
public interface ITimerData : IReactiveObservable, ITickable
{
    TimerTypes TimerType { get; }
    TimerStates TimerState { get; }
    TimeSpan TotalDuration { get; }

    /// <summary>The time left, or the time since the start for <see cref="TimerTypes.TimeSince"/>.</summary>
    TimeSpan RemainingTime { get; }
    DateTime StartTime { get; }
    DateTime DueTime { get; }
    CountDirections CountDirection { get; }

    /// <summary>The bit under which this object tells of one of <see cref="TimerReactiveFlags"/>.</summary>
    int RemapTimerReactiveFlag(int type);

    bool ShowTimerLabel { get; }
}
