using System;
using System.Diagnostics;
using System.Threading;

namespace Vantro.Engine.Desktop;

/// <summary>Holds the frames to a steady rate. Vertical sync does nothing under a virtual screen, so that it cannot be left to it.</summary>
internal sealed class FrameLimiter
{
    /// <summary>A sleep may end this much late; the rest is spent in short waits.</summary>
    public static readonly TimeSpan SleepError = TimeSpan.FromMilliseconds(1.5);

    private long due = Stopwatch.GetTimestamp();

    /// <summary>How long until the next frame may begin.</summary>
    public TimeSpan Left(int framesPerSecond) => Stopwatch.GetElapsedTime(Stopwatch.GetTimestamp(), due + LengthOf(framesPerSecond));

    /// <summary>The next frame begins now.</summary>
    public void Skip() => due = Stopwatch.GetTimestamp();

    /// <summary>Returns when the next frame may begin.</summary>
    public void Wait(int framesPerSecond)
    {
        due += LengthOf(framesPerSecond);
        var now = Stopwatch.GetTimestamp();
        if (now > due)
        {
            // Late frames are not made up for.
            due = now;
            return;
        }

        var left = Stopwatch.GetElapsedTime(now, due) - SleepError;
        if (left > TimeSpan.Zero)
        {
            Thread.Sleep(left);
        }

        while (Stopwatch.GetTimestamp() < due)
        {
            Thread.SpinWait(20);
        }
    }

    private static long LengthOf(int framesPerSecond) => Stopwatch.Frequency / Math.Max(1, framesPerSecond);
}
