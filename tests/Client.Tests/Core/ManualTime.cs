using System;
using Vantro.Engine;
using Vantro.Networking.Core;

namespace Vantro.Client.Tests.Core;

/// <summary>What the engine reads the time from until this is disposed. It stands still but for what a test sets.</summary>
sealed class ManualTime : TimeProvider, IDisposable
{
    public ManualTime()
    {
        Loop.Begin(this);
        // A thread that an earlier test has left behind may have asked for the time since.
        DateTimeUtils.ResetDelta();
    }

    public DateTime Now { get; set; } = new(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override long GetTimestamp() => Now.Ticks;

    public override DateTimeOffset GetUtcNow() => new(DateTime.SpecifyKind(Now, DateTimeKind.Utc));

    public void Dispose()
    {
        // Other tests live in the present.
        Loop.Begin(System);
        Loop.End();
        DateTimeUtils.ResetDelta();
    }
}
