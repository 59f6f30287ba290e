using System.Collections.Generic;

namespace Orvex.Benchmarks.Goals;

/// <summary>Ten fights with what drawing them takes.</summary>
public sealed class DrawnFights : IGoals
{
    public IEnumerable<Figure> Measure() => FightsInView.Measure(true, 100);
}
