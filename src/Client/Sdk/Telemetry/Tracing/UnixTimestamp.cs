/*
 * Gives the clock's time as nanoseconds since 1970, in steps of 100.
 */
using System;

namespace Vantro.Client.Telemetry;

public static class UnixTimestamp
{
    /// <summary>
    /// One second is 10,000,000 ticks and so 1,000,000,000 ns.
    /// </summary>
    const ulong NanosecondsInATick = 100;

    public static ulong NanoSeconds() => (ulong)(Clock.Source.GetUtcNow() - DateTimeOffset.UnixEpoch).Ticks * NanosecondsInATick;
}
