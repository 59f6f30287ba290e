using System.Collections.Generic;
using Orvex.Benchmarks.Goals;

namespace Orvex.Benchmarks;

/// <summary>
/// Figures that the game promises. A class that implements this is found by its type, and runs in a process of its own. A test plays its short form.
/// </summary>
public interface IGoals
{
    IEnumerable<Figure> Measure(Extent extent);
}

/// <param name="Most">What it may be; null for a figure that only explains others.</param>
public sealed record Figure(string Name, double Value, string Unit, double? Most = null)
{
    /// <summary>What was counted, when it should be none.</summary>
    public IReadOnlyList<string> Found { get; init; } = [];

    public bool IsMet => Value <= (Most ?? double.MaxValue);

    public override string ToString() =>
        $"{Name,-76} {Value,10:N2} {Unit,-7} {(Most is { } most ? $"{most,8:#,0.#}  {(IsMet ? "met" : "MISSED")}" : "")}";
}
