using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// A forbidden tech as the player has it, who finds it piece by piece. A tier adds buffs, a level makes all of them stronger. Levels go on from tier to
/// tier: the first of each is the last of the one before.
/// </summary>
public partial class ForbiddenTech : IBuffComparer
{
    /// <summary>Makes a technology that nobody has found yet.</summary>
    public ForbiddenTech(ForbiddenTechSpec forbiddenTechSpec) : this()
    {
        (ForbiddenTechSpec, Id) = (forbiddenTechSpec, forbiddenTechSpec.Id);
        BuffsByTier = [.. forbiddenTechSpec.Tiers.Select(static tier => new BuffData?[tier.BuffEffectsIds.Count])];
        DirtyFlagsObservable.ClearFlags();
    }

    public ForbiddenTech(ForbiddenTechSpec forbiddenTechSpec, int level, int tier) : this(forbiddenTechSpec) => (Level, Tier) = (level, tier);

    public partial class DirtyFlagsConsts
    {
        public const int IsNew = 0x2;
        public const int SupportedActions = 0x20;
        public const int ActionStatus = 0x40;
        public const int ActionCost = 0x80;
        public const int ActionTimeCost = 0x100;
        public const int Requirements = 0x200;
        public const int InstantCost = 0x400;
        public const int CanDoInstantAction = 0x800;
    }

    /// <summary>Null for one that came with a reply.</summary>
    public ForbiddenTechSpec? ForbiddenTechSpec { get; set; }

    /// <summary>The buffs stand in the order of the spec. Each is null until <see cref="ForbiddenTechService.ResolveReferences(ForbiddenTech)"/> has found it.</summary>
    public BuffData?[][] BuffsByTier { get; } = [];

    /// <summary>The buffs are those of its level.</summary>
    public bool HasReferences { get; set; }

    /// <summary>Nobody has seen yet that it is complete.</summary>
    public bool JustUnlocked { get; set; }

    /// <summary>The player has what its next level or tier costs.</summary>
    public bool CanBeUpgraded { get; set; }

    public bool IsNew
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.IsNew);
            ImmediatelyFireReactiveEvent();
        }
    }

    public bool IsLocked => Level == 0;

    public bool IsAtMaxTier() => Tier == ForbiddenTechSpec?.TierMax;
    public bool IsAtMaxLevelForCurrentTier() => Level == ForbiddenTechSpec?.GetMaxLevelForTier(Tier);
    public bool IsMaxed() => IsAtMaxTier() && IsAtMaxLevelForCurrentTier();
    public bool IsAtMinLevelForCurrentTier() => ForbiddenTechSpec is { } spec && Level == (Tier > 1 ? spec.GetMaxLevelForTier(Tier - 1) : 1);

    public void UpdateLevel(int level)
    {
        if (Level == level)
            return;
        Level = level;
        UpdateBuffsRank();
    }

    public void UpdateBuffsRank()
    {
        foreach (var buff in GetActiveBuffsByTier(BuffsByTier.Length))
            buff.UpdateRank(Level);
    }

    /// <summary>The buffs of all tiers that it has reached.</summary>
    public List<BuffData> GetActiveBuffs() => GetActiveBuffsByTier(Tier);

    /// <summary>The buffs of this tier and of all before it.</summary>
    public List<BuffData> GetActiveBuffsByTier(int tier) => BuffsByTier.Take(tier).SelectMany(static buffs => buffs).OfType<BuffData>().ToList();

    public int GetActiveBuffsAmount() => GetActiveBuffs().Count;
    public int GetMaxBuffCount() => GetActiveBuffsByTier(ForbiddenTechSpec?.TierMax ?? 0).Count;

    public void ImmediatelyFireReactiveEvent()
    {
        _tierUpCostData?.DirtyFlagsObservable.TriggerReactiveEvent();
        DirtyFlagsObservable.TriggerReactiveEvent();
    }

    partial void OnMergeFrom(ForbiddenTech other) =>
        (HasReferences, ForbiddenTechSpec, CanBeUpgraded) = (false, other.ForbiddenTechSpec ?? ForbiddenTechSpec, other.CanBeUpgraded);
}
