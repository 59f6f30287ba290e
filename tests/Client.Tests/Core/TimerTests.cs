using System.Collections.Generic;
using Vantro.Client.Core;
using Xunit;

namespace Vantro.Client.Tests.Core;

public class TimerTests
{
    [Fact]
    public void ACountdownCompletesOnceAndStartsAgainInFull()
    {
        var events = new List<string>();
        var timer = new Timer(2, () => events.Add("start"), () => events.Add("complete"), () => events.Add("reset"));
        timer.Reset(0);
        timer.Start();
        timer.Update(0.5f);
        Assert.Equal(0.25f, timer.Percent);
        timer.Update(5);
        timer.Update(5);
        Assert.True(timer.IsComplete);
        timer.Start();
        Assert.Equal(0, timer.Percent);
        Assert.Equal(["reset", "start", "complete", "start"], events);
    }
}
