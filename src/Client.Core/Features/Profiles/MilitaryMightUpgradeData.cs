using System;
using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>What an upgrade does to the player's power.</summary>
public class MilitaryMightUpgradeData(long currentMilitaryMight, long upgradedMilitaryMight, List<long> levelsMilitaryMight)
{
    public long CurrentMilitaryMight { get; } = currentMilitaryMight;
    public long UpgradedMilitaryMight { get; } = upgradedMilitaryMight;

    /// <summary>What each level adds, from 0 on.</summary>
    public List<long> LevelsMilitaryMight { get; } = levelsMilitaryMight;

    public long DiffMilitaryMight => UpgradedMilitaryMight - CurrentMilitaryMight;
    public bool IsMaxed => LevelsMilitaryMight is [.., var last] && last == CurrentMilitaryMight;

    /// <summary>Beyond the last level nothing is gained.</summary>
    public long GetMilitaryMightAtLevel(int level) => LevelsMilitaryMight.Count == 0 ? 0 : LevelsMilitaryMight[Math.Min(level, LevelsMilitaryMight.Count - 1)];
}
