/*
 * Binds timer widgets to three timer contexts and moves two of them on each frame. The countdown
 * and the ring share one context, so Lengthen changes both, and it also restarts the time since
 * the last change. The still timer stands because OnUpdate does not run it.
 */
using System;

namespace Vantro.Client.Tools;

/// <summary>A countdown that can be made longer, what is past since it was last changed, and a timer that stands still.</summary>
public sealed class TimerWorkshop : Behaviour, IDataContextProvider
{
    [Stored] TimerWidget countdown;
    [Stored] TimerWidget since;
    [Stored] TimerWidget still;
    [Stored] TimerWidget ring;
    [Stored] int seconds = 65;

    TimerDataContext Research => field ??= new TimerDataContext(DateTimeUtils.UtcNow, seconds);
    TimerDataContext LastChange => field ??= new TimerDataContext(DateTimeUtils.UtcNow, TimerTypes.TimeSince);

    protected override void OnStarted()
    {
        Bind(countdown, Research);
        Bind(ring, Research);
        Bind(since, LastChange);
        Bind(still, new TimerDataContext(93_784));
    }

    protected override void OnUpdate()
    {
        Run(Research);
        Run(LastChange);
    }

    public void Lengthen(int more)
    {
        // A running countdown is extended from its due time, a finished one from now: 30 more on
        // 10 seconds left gives 40, after the end it gives 30.
        var due = Research.RemainingTime > TimeSpan.Zero ? Research.DueTime : DateTimeUtils.UtcNow;
        Research.SetNewData(Research.StartTime, due.AddSeconds(more));
        LastChange.SetNewData(DateTimeUtils.UtcNow, TimerTypes.TimeSince);
    }

    void Bind(TimerWidget widget, ITimerData timer)
    {
        widget.BindDataContext(this, timer);
        widget.RefreshAppearance();
    }

    static void Run(TimerDataContext timer)
    {
        timer.Tick(Clock.Delta);
        timer.DirtyFlagsObservable.TriggerReactiveEvent();
    }
}
