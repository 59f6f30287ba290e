using System.Collections.Generic;

namespace Orvex.Benchmarks.Days;

/// <summary>What a day has brought.</summary>
sealed class Day
{
    /// <summary>Materials, in what they are worth of the commonest.</summary>
    public Dictionary<Source, double> Income { get; } = [];

    public Dictionary<Source, long> Experience { get; } = [];

    /// <summary>What the player had or did for the first time.</summary>
    public List<string> News { get; } = [];

    /// <summary>Those that the player has set off for.</summary>
    public int Armadas { get; set; }

    /// <summary>What repairs have cost.</summary>
    public long Repairs { get; set; }
}
