using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Engine;

/// <summary>
/// A building that grows with its level. Its parts are written as those of a <see cref="Hull"/>, which stands on its stern: z is up, and y
/// looks to the front.
/// </summary>
public sealed class GrowingHull : SettingsAsset
{
    [Stored] private Growth[] growth = [];

    private readonly Dictionary<int, Hull> made = [];

    /// <summary>Parts that stand from a level on, and before another one.</summary>
    [Serializable]
    public sealed class Growth
    {
        [Stored] private int from = 1;
        [Stored] private int until = int.MaxValue;
        [Stored] private string[] parts = [];

        public int From => from;

        public int Until => until;

        public string[] Parts => parts;

        /// <summary>What is wrong with its text, or null.</summary>
        public string? FindFault() => Hull.Parse("", string.Join(';', parts)).FindFault();
    }

    /// <summary>The levels at which it changes, lowest first.</summary>
    public IEnumerable<int> Steps => growth.Select(static step => step.From).Concat(growth.Select(static step => step.Until)).Where(static level => level != int.MaxValue).Distinct().Order();

    /// <summary>Levels between two steps share a hull.</summary>
    public Hull At(int level)
    {
        var step = Steps.LastOrDefault(from => from <= level, level);
        if (!made.TryGetValue(step, out var hull))
        {
            var parts = growth.Where(part => part.From <= step && step < part.Until).SelectMany(static part => part.Parts);
            made.Add(step, hull = Hull.Parse($"{Name} {step}", string.Join(';', parts)));
        }

        return hull;
    }
}
