using System.Collections.Generic;

namespace Vantro.Orvex.Stats;

public class StatModifierInfo
{
    /// <summary>Other stats of the owner that add to it, each with its weight.</summary>
    public Dictionary<StatType, double> StatTypes { get; } = new();

    public double ClientTypeModifierValue { get; set; }
}
