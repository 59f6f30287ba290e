/*
 * Counts down to the end of something that an entity has, by a TimerDataContext that moves on only
 * when the owner calls Tick. Listeners hear of changes through the timer's dirty flags.
 */
using System;

namespace Vantro.OrvexServer.Models;

/// <summary>Something that an entity has for a time. Its owner ticks it.</summary>
public abstract class EntityTimer
{
    protected EntityTimer(long entityId, EntityType entityType, DateTime endTime)
    {
        (EntityId, EntityType) = (entityId, entityType);
        Timer = new TimerDataContext(DateTimeUtils.UtcNow, endTime);
        Timer.DirtyFlagsObservable.SetFlag(TimerReactiveFlags.REMAINING_TIME);
        Timer.DirtyFlagsObservable.TriggerReactiveEvent();
    }

    public TimerDataContext Timer { get; }
    public long EntityId { get; set; }
    public EntityType EntityType { get; set; }
    public bool IsTimerStateComplete => Timer.TimerState == TimerStates.Complete;

    protected bool IsCounting => Timer.TimerState == TimerStates.Counting;

    public void SetNewTimerData(DateTime endTime)
    {
        // The same end time leaves the running timer as it is; a new one starts it again from now.
        if (endTime != Timer.DueTime)
            Timer.SetNewData(DateTimeUtils.UtcNow, endTime);
    }

    /// <returns>Whether the shown time has changed.</returns>
    public bool Tick()
    {
        // Without a change no event is raised, so the owner may tick as often as it likes.
        if (!Timer.Tick(0))
            return false;
        Timer.DirtyFlagsObservable.TriggerReactiveEvent();
        return true;
    }
}
