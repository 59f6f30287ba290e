using System;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Client.Tools;

/// <summary>A countdown that can be made longer, what is past since it was last changed, and a timer that stands still.</summary>
public sealed class TimerWorkshop : Behaviour, IDataContextProvider
{
    [Stored] TimerWidget countdown = null!;
    [Stored] TimerWidget since = null!;
    [Stored] TimerWidget still = null!;
    [Stored] TimerWidget ring = null!;
    [Stored] int seconds = 65;

    TimerDataContext research = null!;
    TimerDataContext change = null!;

    protected override void OnStarted()
    {
        research = new TimerDataContext(DateTimeUtils.UtcNow, seconds);
        change = new TimerDataContext(DateTimeUtils.UtcNow, TimerTypes.TimeSince);
        Bind(countdown, research);
        Bind(ring, research);
        Bind(since, change);
        Bind(still, new TimerDataContext(93_784));
    }

    protected override void OnUpdate()
    {
        Run(research);
        Run(change);
    }

    public void Lengthen(int more)
    {
        var due = research.RemainingTime > TimeSpan.Zero ? research.DueTime : DateTimeUtils.UtcNow;
        research.SetNewData(research.StartTime, due.AddSeconds(more));
        change.SetNewData(DateTimeUtils.UtcNow, TimerTypes.TimeSince);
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
