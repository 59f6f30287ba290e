using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Research;

/// <summary>What the next level of a project brings.</summary>
public static class ResearchProjectUtils
{
    public static List<long> GetAllMilitaryMightsByLevel(ResearchProject? project) => project?.Levels?.Select(static level => level.MilitaryMight).ToList() ?? [];

    public static MilitaryMightUpgradeData? GetMilitaryMightUpgradeData(ResearchProject? project) => project == null
        ? null
        : new MilitaryMightUpgradeData(project.GetMilitaryMightOnLevel(project.CurrentLevel), project.GetNextMilitaryMight(), GetAllMilitaryMightsByLevel(project));

    /// <summary>Null for a project without effects.</summary>
    public static BuffUpgradeData? GetCurrentUpgradeData(ResearchProject? project) =>
        project?.Buffs.FirstOrDefault() is { } buff ? new BuffUpgradeData(buff, GetMilitaryMightUpgradeData(project), project.IsMaxLevel) : null;
}
