using System;
using System.Collections.Generic;
using System.Linq;

namespace Orvex.Benchmarks.Goals;

/// <param name="Processor">Milliseconds of the frame's own thread.</param>
/// <param name="Clock">Milliseconds that passed.</param>
public readonly record struct FrameCost(double Processor, double Clock, long Bytes)
{
    public static double Median(IEnumerable<FrameCost> frames, Func<FrameCost, double> figure)
    {
        var sorted = frames.Select(figure).Order().ToList();
        return sorted[sorted.Count / 2];
    }
}
