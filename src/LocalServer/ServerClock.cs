using System;
using System.Threading;

namespace Orvex.LocalServer;

/// <summary>The one clock of the server. It can be moved, so that an hour of the game passes at once.</summary>
internal sealed class ServerClock(LocalServerOptions options) : TimeProvider
{
    private long _offset;

    public DateTime Now => GetUtcNow().UtcDateTime;

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public override long TimestampFrequency => options.Time.TimestampFrequency;

    public override DateTimeOffset GetUtcNow() => options.Time.GetUtcNow().AddTicks(Volatile.Read(ref _offset));

    public override long GetTimestamp() => options.Time.GetTimestamp();

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period) =>
        options.Time.CreateTimer(callback, state, dueTime, period);

    public void Move(TimeSpan by) => Interlocked.Add(ref _offset, by.Ticks);
}
