/*
 * Makes one dot for each buff of a tech. Lock and rarity are read from the tech each time, so the
 * dots follow its tier.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>A dot for one thing that a tech does.</summary>
public class ForbiddenTechBuffDotContext(ForbiddenTech forbiddenTech, int requiredTier) : IReactiveObservable
{
    public DirtyFlagsObservable DirtyFlagsObservable => forbiddenTech.DirtyFlagsObservable;
    public bool IsLocked => forbiddenTech.Tier < requiredTier;
    public Rarity Rarity => forbiddenTech.ForbiddenTechSpec?.Rarity ?? Rarity.Base;

    public static List<ForbiddenTechBuffDotContext> GenerateBuffDotListContext(ForbiddenTech forbiddenTech)
    {
        if (!forbiddenTech.HasReferences)
            ForbiddenTechManager.Instance.ResolveReferences(forbiddenTech);
        // The index starts at 0 and tiers at 1: at tier 2, dots from index 1 are open and those
        // from index 2 locked.
        return forbiddenTech.BuffsByTier.SelectMany((buffs, tier) => buffs.Where(static buff => buff != null).Select(_ => new ForbiddenTechBuffDotContext(forbiddenTech, tier + 1))).ToList();
    }
}
