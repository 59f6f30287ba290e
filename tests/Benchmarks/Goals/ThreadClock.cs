using System;
using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Orvex.Benchmarks.Goals;

/// <summary>The time that the processor has given to this thread. What other programs do doesn't count in it.</summary>
static class ThreadClock
{
    const int ClockOfThread = 3;

    /// <summary>In milliseconds.</summary>
    public static double Now
    {
        get
        {
            if (!OperatingSystem.IsLinux())
                return Stopwatch.GetTimestamp() * 1000.0 / Stopwatch.Frequency;
            clock_gettime(ClockOfThread, out var time);
            return time.Seconds * 1000.0 + time.Nanoseconds / 1e6;
        }
    }

    [DllImport("libc")]
    static extern int clock_gettime(int clock, out Timespec time);

    struct Timespec
    {
        public long Seconds;
        public long Nanoseconds;
    }
}
