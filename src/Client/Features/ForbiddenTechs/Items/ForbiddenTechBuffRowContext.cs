using System.Collections.Generic;

namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>One thing that a tech does, or will do from a higher tier on.</summary>
public class ForbiddenTechBuffRowContext(ForbiddenTech forbiddenTech, BuffData buffData, int buffIndex, int tierRequired, int maxBuffCount, int buffsFirstLevel,
    ForbiddenTechUpgradeType upgradeType) : IReactiveObservable
{
    public DirtyFlagsObservable DirtyFlagsObservable => forbiddenTech.DirtyFlagsObservable;
    public BuffData BuffData => buffData;

    /// <summary>The buff's place among all buffs of the tech, from 1.</summary>
    public int BuffIndex => buffIndex;
    public int TierRequired => tierRequired;
    public int MaxBuffCount => maxBuffCount;

    /// <summary>The tech's level when its tier is reached.</summary>
    public int BuffsFirstLevel => buffsFirstLevel;

    /// <summary>The step that the row looks ahead to.</summary>
    public ForbiddenTechUpgradeType UpgradeType => upgradeType;
    public bool IsLocked => forbiddenTech.Tier < tierRequired;
    public bool IsNextTierBuff => forbiddenTech.Tier + 1 == tierRequired;

    public static List<ForbiddenTechBuffRowContext> GenerateBuffListContext(ForbiddenTech forbiddenTech, ForbiddenTechUpgradeType upgradeType)
    {
        if (!forbiddenTech.HasReferences)
            ForbiddenTechManager.Instance.ResolveReferences(forbiddenTech);

        List<ForbiddenTechBuffRowContext> rows = [];
        var most = forbiddenTech.GetMaxBuffCount();
        for (var tier = 1; tier <= forbiddenTech.BuffsByTier.Length; tier++)
        {
            var firstLevel = tier == 1 ? 1 : (int)(forbiddenTech.ForbiddenTechSpec?.GetMaxLevelForTier(tier - 1) ?? 0);
            foreach (var buff in forbiddenTech.BuffsByTier[tier - 1])
            {
                if (buff != null)
                    rows.Add(new ForbiddenTechBuffRowContext(forbiddenTech, buff, rows.Count + 1, tier, most, firstLevel, upgradeType));
            }
        }

        return rows;
    }

    /// <summary>Of some buffs only the chance grows.</summary>
    public double GetGainAtRank(int rank) => buffData.RankedType == BuffRankedValueType.Chance ? buffData.GetChanceAtRank(rank) : buffData.GetValueAtRank(rank);

    /// <summary>What the next step would add to it.</summary>
    public double GetBuffNextLevelValueDifference() => upgradeType switch
    {
        ForbiddenTechUpgradeType.ForbiddenTechUpgradeLevel => GetGainAtRank(buffData.Rank + 1) - GetGainAtRank(buffData.Rank),
        ForbiddenTechUpgradeType.ForbiddenTechUpgradeTier when IsNextTierBuff => GetGainAtRank(buffData.Rank),
        _ => 0
    };
}
