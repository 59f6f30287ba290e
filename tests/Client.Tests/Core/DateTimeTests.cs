/*
 * Checks that times sent by the server are read as UTC and that a countdown reports its end a
 * single time, even if it was over before it began.
 */
using System;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;
using Xunit;

namespace Vantro.Client.Tests.Core;

public sealed class DateTimeTests : EngineTest
{
    [Theory]
    [InlineData("2030-01-02T03:04:05Z")]
    [InlineData("2030-01-02 03:04:05")]
    [InlineData("2030-01-02T05:04:05+02:00")]
    public void ATimeOfTheServerIsReadAsUtc(string text)
    {
        var time = new DateTimeFactory().Parse(text);
        // DateTime equality ignores the kind, so it is compared separately.
        Assert.Equal((new DateTime(2030, 1, 2, 3, 4, 5), DateTimeKind.Utc), (time, time.Kind));
    }

    [Fact]
    public void ACountdownThatEndedBeforeItsFirstTickTellsSoOnce()
    {
        var end = DateTimeUtils.UtcNow.AddSeconds(-5);
        var timer = new TimerDataContext(end);
        var ends = 0;
        timer.DirtyFlagsObservable.Subscribe(_ => ends++);
        for (var tick = 0; tick < 3; tick++)
        {
            timer.Tick(1);
            // Being given the same end again must not restart a finished timer.
            timer.SetNewData(end, TimerTypes.Date);
        }

        Assert.Equal((1, TimerStates.Complete), (ends, timer.TimerState));
    }
}
