using System.Collections;
using System.Collections.Generic;

namespace Vantro.OrvexServer.Services;

/// <summary>A way through the galaxy, from its last star back to its first. Ways that part later share their beginning.</summary>
public sealed class GalaxyPath : IEnumerable<GalaxyNode>
{
    GalaxyPath(GalaxyNode lastStep, GalaxyPath? previousSteps, float totalCost) =>
        (LastStep, PreviousSteps, TotalCost, PreviousStepsCount) = (lastStep, previousSteps, totalCost, (previousSteps?.PreviousStepsCount ?? 0) + 1);

    public GalaxyPath(GalaxyNode start) : this(start, null, 0)
    {
    }

    public GalaxyNode LastStep { get; }
    public GalaxyPath? PreviousSteps { get; }
    public float TotalCost { get; }

    /// <summary>The first and the last star count, too.</summary>
    public int PreviousStepsCount { get; }

    public GalaxyPath AddStep(GalaxyNode step, float stepCost) => new(step, this, TotalCost + stepCost);

    public IEnumerator<GalaxyNode> GetEnumerator()
    {
        for (var path = this; path != null; path = path.PreviousSteps)
            yield return path.LastStep;
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
