using System.Collections.Generic;

namespace Vantro.Orvex.Challenges;

/// <summary>One milestone of a ladder.</summary>
public class ChallengeMilestoneContext(int milestoneIndex, long slotId, ChallengeMilestoneContext.TreeStructure node, long threshold, List<InventoryItem> rewards) : IReactiveObservable
{
    State _milestoneState = State.NotReadyToClaim;

    public static class DirtyFlagsConsts
    {
        public const int CURRENT = 1;
        public const int MILESTONE_STATE = 2;
        public const int EVERYTHING = -1;
    }

    /// <summary>The place on the ladder.</summary>
    public enum TreeStructure
    {
        Root, Branch, Top
    }

    public enum State
    {
        ReadyToClaim, Claimed, NotReadyToClaim
    }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);

    /// <summary>Counted from the lowest.</summary>
    public int MilestoneIndex => milestoneIndex;
    public long SlotId => slotId;
    public TreeStructure Node => node;

    /// <summary>The rating that opens it.</summary>
    public long Threshold => threshold;
    public List<InventoryItem> Rewards => rewards;

    /// <summary>The next one that the player can reach.</summary>
    public bool IsCurrent { get; set => DirtyFlagsObservable.Set(ref field, value, DirtyFlagsConsts.CURRENT); }

    public State MilestoneState { get => _milestoneState; set => DirtyFlagsObservable.Set(ref _milestoneState, value, DirtyFlagsConsts.MILESTONE_STATE); }
}
