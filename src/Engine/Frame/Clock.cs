using System;

namespace Vantro.Engine;

/// <summary>The times of the current frame, in seconds. All are read from one <see cref="TimeProvider"/>.</summary>
public static class Clock
{
    private static long start;
    private static double sceneStart;
    private static double fixedTime;

    /// <summary>What the whole process reads the time from; tests put their own here.</summary>
    public static TimeProvider Source { get; private set; } = TimeProvider.System;

    /// <summary>Game time, slowed or stopped by <see cref="Scale"/>.</summary>
    public static double Time { get; private set; }

    public static double UnscaledTime { get; private set; }

    /// <summary>Real time since the start, also within a frame.</summary>
    public static double RealTime => Source.GetElapsedTime(start).TotalSeconds;

    public static float Delta { get; private set; }

    public static float UnscaledDelta { get; private set; }

    /// <summary>The frame step, evened out over several frames.</summary>
    public static float SmoothDelta { get; private set; }

    /// <summary>The even step of the game's time, apart from that of the frames.</summary>
    public static float FixedDelta { get; set; } = 0.02f;

    public static float Scale { get; set; } = 1;

    /// <summary>Counts from 1: frame 0 is the time before the first.</summary>
    public static int Frame { get; private set; }

    public static double SinceSceneLoaded => Time - sceneStart;

    /// <summary>Frames a second that the program aims at.</summary>
    public static int TargetFrameRate { get; set; } = 30;

    internal static void Begin(TimeProvider source)
    {
        Source = source;
        start = source.GetTimestamp();
        (Time, UnscaledTime, sceneStart, fixedTime) = (0, 0, 0, 0);
        (Delta, UnscaledDelta, SmoothDelta) = (0, 0, 0);
        (Scale, Frame) = (1, 0);
    }

    internal static void Advance(float seconds)
    {
        Frame++;
        UnscaledDelta = seconds;
        Delta = seconds * Scale;
        SmoothDelta = Frame == 1 ? Delta : SmoothDelta * 0.8f + Delta * 0.2f;
        UnscaledTime += seconds;
        Time += Delta;
    }

    /// <summary>Even steps that are due. After a long frame some are dropped rather than making the next one long too.</summary>
    internal static int TakeFixedSteps()
    {
        var due = (int)((Time - fixedTime) / FixedDelta + 1e-6);
        fixedTime += due * (double)FixedDelta;
        return Math.Min(due, 16);
    }

    internal static void NoteSceneLoaded() => sceneStart = Time;
}
