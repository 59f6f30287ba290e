using System;
using System.Threading;

namespace Vantro.Engine;

/// <summary>
/// The machine's clock, which never goes back here: whoever sets it back while the game runs would stop everything that waits for its time. It may
/// leap forward, as it does after the machine has slept.
/// </summary>
public sealed class SteadyTime(TimeProvider machine) : TimeProvider
{
    /// <summary>Clocks are corrected a little all the time.</summary>
    private static readonly TimeSpan Tolerance = TimeSpan.FromSeconds(1);

    private readonly Lock gate = new();
    private DateTimeOffset last = machine.GetUtcNow();
    private long lastStamp = machine.GetTimestamp();
    private TimeSpan setBack;

    public override TimeZoneInfo LocalTimeZone => machine.LocalTimeZone;

    public override long TimestampFrequency => machine.TimestampFrequency;

    public override long GetTimestamp() => machine.GetTimestamp();

    public override DateTimeOffset GetUtcNow()
    {
        lock (gate)
        {
            var stamp = machine.GetTimestamp();
            var now = machine.GetUtcNow() + setBack;
            var expected = last + machine.GetElapsedTime(lastStamp, stamp);
            if (now < expected - Tolerance)
            {
                setBack += expected - now;
                now = expected;
            }

            (last, lastStamp) = (now, stamp);
            return now;
        }
    }

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) =>
        machine.CreateTimer(callback, state, dueTime, period);
}
