using System;
using Vantro.Client.Tests.Core;
using Vantro.Client.UI;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Vantro.Client.Tests.Ui;

public class TimerWidgetTests : EngineTest
{
    /// <summary>The clock of a model that ticks each frame, and a widget that draws once a second.</summary>
    [Theory]
    [InlineData(61.9, 61.2, false)]
    [InlineData(61.2, 60.9, true)]
    [InlineData(60, 59.99, true)]
    public void ATimerIsDrawnOnceASecond(double before, double after, bool drawn)
    {
        var widget = New();
        var timer = new TimerDataContext(0) { RemainingTime = TimeSpan.FromSeconds(before) };
        widget.BindDataContext(null, timer);
        var draws = 0;
        widget.DidRefreshEvent += _ => draws++;

        timer.RemainingTime = TimeSpan.FromSeconds(after);
        timer.DirtyFlagsObservable.TriggerReactiveEvent();
        Assert.Equal(drawn ? 1 : 0, draws);
    }

    [Theory]
    [InlineData(59, "timer_in_seconds")]
    [InlineData(60, "timer_in_minutes")]
    [InlineData(3600, "timer_in_hours")]
    [InlineData(86400, "timer_in_days")]
    public void ItsWordsSuitItsLength(int seconds, string text)
    {
        var widget = New();
        widget.BindDataContext(null, new TimerDataContext(seconds));
        Assert.Equal(text, widget.GetComponent<TextLocalizer>()!.Identifier);
    }

    /// <summary>The labels of the map are used for one star after the other, whose fights end together.</summary>
    [Fact]
    public void AnotherTimerWithTheSameTimeIsDrawnAsSoonAsItIsOn()
    {
        var widget = New();
        widget.Present(null, new TimerDataContext(60));
        widget.ReleaseDataContext();
        widget.SceneObject.SetActive(false);
        widget.Present(null, new TimerDataContext(60));
        widget.SceneObject.SetActive(true);
        Assert.False(widget.IsUndrawn);
    }

    /// <summary>The end is left for whoever ticks it, as others wait for that.</summary>
    [Fact]
    public void ACountdownToADateRunsAlsoWhenNobodyTicksIt()
    {
        var (widget, timer) = (New(), new TimerDataContext(DateTimeUtils.UtcNow.AddSeconds(3.2)));
        widget.Present(null, timer);
        var draws = 0;
        widget.DidRefreshEvent += _ => draws++;
        Step(70);
        Assert.Equal((3, TimeSpan.Zero, TimerStates.Counting), (draws, timer.RemainingTime, timer.TimerState));
        Assert.True(timer.Tick(0));
        Assert.Equal(TimerStates.Complete, timer.TimerState);
    }

    [Fact]
    public void AnEndIsToldOnceAndAtOnce()
    {
        var timer = new TimerDataContext(DateTimeUtils.UtcNow, 100);
        var told = 0;
        timer.DirtyFlagsObservable.TriggerReactiveEvent();
        timer.DirtyFlagsObservable.Subscribe(flags => told += flags);
        Assert.True(timer.Tick(0));
        Assert.Equal((0, TimerReactiveFlags.REMAINING_TIME), (told, timer.DirtyFlagsObservable.DirtyFlags));

        timer.SetNewData(DateTimeUtils.UtcNow.AddSeconds(-1), TimerTypes.Date);
        Assert.True(timer.Tick(0));
        Assert.False(timer.Tick(0));
        Assert.Equal((TimerReactiveFlags.STATE | TimerReactiveFlags.REMAINING_TIME, TimeSpan.Zero, TimerStates.Complete), (told, timer.RemainingTime, timer.TimerState));
    }

    static SimpleTimerWidget New() => AuthoredScreen.Make(
        """<Object><Label /><TextLocalizer /><SimpleTimerWidget dynamicText="." /></Object>""").GetComponent<SimpleTimerWidget>()!;
}
