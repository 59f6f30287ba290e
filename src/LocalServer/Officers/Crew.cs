using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using Orvex.LocalServer.Buffs;

namespace Orvex.LocalServer.Officers;

/// <summary>What a ship has of those who sit in it.</summary>
/// <param name="Talents">Those that count from the dock on, and those for fights.</param>
/// <param name="Attack">A share: 0.05 makes its weapons hit five percent harder.</param>
internal sealed record Crew(IReadOnlyList<ShipBonus> Talents, double Attack, double Defence, double Health, long Rating)
{
    public static readonly Crew None = new([], 0, 0, 0, 0);

    /// <summary>Equal for crews that do the same for a ship.</summary>
    public string Key => string.Create(CultureInfo.InvariantCulture,
        $"{Attack} {Defence} {Health} {string.Join(' ', Talents.Select(talent => $"{talent.Buff.BuffId}.{string.Join('.', talent.Ranks)}"))}");
}
