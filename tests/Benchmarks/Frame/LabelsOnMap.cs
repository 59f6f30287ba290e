/*
 * Places 2,000 labels on a 1,280 by 720 screen with one Declutter, once to warm up and then 500
 * times, and reports the averages of a round. Begin opens each round, Add fills it and Solve ends
 * it.
 */
using System;
using System.Diagnostics;
using System.Numerics;
using Vantro.Engine;

namespace Orvex.Benchmarks.Frame;

/// <summary>Which of the names of a full galaxy have room.</summary>
public sealed class LabelsOnMap : IMeasurement
{
    const int Rounds = 500;

    public string Name => "room for 2,000 labels";

    public string Measure()
    {
        var declutter = new Declutter();
        Solve(declutter);
        long start = Stopwatch.GetTimestamp(), before = GC.GetAllocatedBytesForCurrentThread();
        for (int i = 0; i < Rounds; i++)
            Solve(declutter);
        double time = Stopwatch.GetElapsedTime(start).TotalMilliseconds / Rounds;
        return $"{time:F3} ms, {(GC.GetAllocatedBytesForCurrentThread() - before) / Rounds} bytes";
    }

    static void Solve(Declutter declutter)
    {
        var dice = new Dice(3);
        declutter.Begin(new Vector2(1280, 720));
        // Label 6 gets 6 % 5 = 1 and true, label 7 gets 2 and false.
        for (int i = 0; i < 2000; i++)
            declutter.Add(new Rect(dice.Range(0f, 1200f), dice.Range(0f, 700f), 90, 18), i % 5, i % 3 == 0);
        declutter.Solve();
    }
}
