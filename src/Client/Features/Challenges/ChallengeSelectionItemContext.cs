using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Challenges;

/// <summary>A ladder in the selection: one that the player is on, or one that research would open.</summary>
public class ChallengeSelectionItemContext : IReactiveObservable
{
    EntitySlot? _entitySlot;

    public static class DirtyFlagsConsts
    {
        public const int HIGHEST = 1;
        public const int SLOT = 2;
        public const int EVERYTHING = -1;
    }

    public ChallengeSelectionItemContext(ResearchProject researchProject) => ResearchProject = researchProject;

    public ChallengeSelectionItemContext(EntitySlot entitySlot, SlotSpec slotSpec, ChallengeLadderSpec ladderSpec)
    {
        (_entitySlot, SlotSpec, LadderSpec) = (entitySlot, slotSpec, ladderSpec);
        AssignHighestMilestoneReward();
    }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);

    /// <summary>What opens it; null for one that is open.</summary>
    public ResearchProject? ResearchProject { get; }
    public SlotSpec? SlotSpec { get; }
    public ChallengeLadderSpec? LadderSpec { get; }

    public EntitySlot? EntitySlot
    {
        get => _entitySlot;
        set
        {
            if (ReferenceEquals(_entitySlot, value))
                return;
            _entitySlot = value;
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.SLOT);
        }
    }

    /// <summary>The rewards of the highest milestone that waits, or else of the next one; null when there is none.</summary>
    public IList<InventoryItem>? MilestoneRewards { get; private set; }
    public bool IsCurrentRewardClaimable { get; private set; }
    public bool IsUnlocked => _entitySlot != null;
    public bool IsUnlockedRequirementsMet => ResearchProject?.GetRequirements(ActionType.Upgrade)?.All(static requirement => requirement.IsMet) ?? true;
    public long TitleLocalId => Refs?.LocaId ?? 0;
    public long ArtId => Refs?.ArtId ?? 0;

    IdRefs? Refs => IsUnlocked ? LadderSpec?.IdRefs : ResearchProject?.IdRefs;

    void AssignHighestMilestoneReward()
    {
        if (_entitySlot?.ChallengeLadderSlotParams is not { } terms || LadderSpec is not { } ladder)
            return;

        var left = ladder.RewardMilestones.Skip(terms.LastClaimedMilestoneRewardIndex + 1).ToList();
        var reached = left.FindLast(milestone => terms.PowerDifficulty >= milestone.Threshold);
        IsCurrentRewardClaimable = reached != null;
        if ((reached ?? left.FirstOrDefault()) is { } shown)
            MilestoneRewards = SpecManager.Instance.GetBundleRewardsSpec(shown.BundleRefId)?.Rewards;
    }
}
