using System;
using Xunit;

namespace Vantro.Engine.Tests.Frame;

public class SteadyTimeTests
{
    [Fact]
    public void TimeGoesOnWhenTheMachinesClockIsSetBackAndFollowsWhenItLeaps()
    {
        var machine = new Machine();
        var (time, start) = (new SteadyTime(machine), machine.Now);
        machine.Pass(10);
        machine.Now -= TimeSpan.FromHours(1);
        Assert.Equal(start.AddSeconds(10), time.GetUtcNow());
        machine.Pass(5);
        Assert.Equal(start.AddSeconds(15), time.GetUtcNow());

        // The machine slept.
        machine.Now += TimeSpan.FromHours(8);
        Assert.Equal(start.AddSeconds(15).AddHours(8), time.GetUtcNow());
    }

    private sealed class Machine : TimeProvider
    {
        private long stamp;

        public DateTimeOffset Now { get; set; } = new(2030, 1, 1, 0, 0, 0, TimeSpan.Zero);

        public override long TimestampFrequency => TimeSpan.TicksPerSecond;

        public override DateTimeOffset GetUtcNow() => Now;

        public override long GetTimestamp() => stamp;

        public void Pass(double seconds)
        {
            Now = Now.AddSeconds(seconds);
            stamp += (long)(seconds * TimeSpan.TicksPerSecond);
        }
    }
}
