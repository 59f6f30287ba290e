using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Loyalty;

/// <summary>A tier, what it brings, and its gift.</summary>
public class LoyaltyTierWidgetContext : IReactiveObservable
{
    public LoyaltyTierWidgetContext(LoyaltyTier loyaltyTier, DirtyFlagsObservable dirtyFlagsObservable)
    {
        (LoyaltyTier, DirtyFlagsObservable) = (loyaltyTier, dirtyFlagsObservable);
        UpdateTierWidgetState();
    }

    public LoyaltyTier LoyaltyTier { get; }

    /// <summary>Null when there is nothing to claim.</summary>
    public Bundle? TierBundle { get; set; }

    /// <summary>What the tier brings, whether it can be claimed or not; null while the shop hasn't told it.</summary>
    public Bundle? Gift { get; set; }
    public LoyaltyTierWidgetState LoyaltyTierWidgetState { get; private set; }
    public List<LoyaltyTierRewardWidgetContext> BuffRewardWidgetContexts { get; private set; } = [];
    public List<LoyaltyTierRewardWidgetContext> NormalRewardWidgetContexts { get; private set; } = [];
    public DirtyFlagsObservable DirtyFlagsObservable { get; }

    public void UpdateTierWidgetState()
    {
        var ahead = LoyaltyTier.Tier - LoyaltyManager.Instance.GetCurrentTierNumber();
        LoyaltyTierWidgetState = (ahead, TierBundle) switch
        {
            (0, null) => LoyaltyTierWidgetState.CurrentReward,
            (0, _) => LoyaltyTierWidgetState.CurrentRewardClaim,
            (1, _) => LoyaltyTierWidgetState.NextReward,
            ( < 0, null) => LoyaltyTierWidgetState.PreviousReward,
            ( < 0, _) => LoyaltyTierWidgetState.PreviousRewardClaim,
            _ => LoyaltyTierWidgetState.LockedState
        };
        CreateBuffRewardWidgetContexts();
        CreateNormalRewardWidgetContexts();
    }

    public void CreateBuffRewardWidgetContexts() => BuffRewardWidgetContexts =
        [.. LoyaltyTier.BuffRewardCollections.Select((collection, i) => new LoyaltyTierRewardWidgetContext(i + 1, LoyaltyTier.Tier, LoyaltyTierWidgetState, collection, Thing(i, isEffect: true)))];

    public void CreateNormalRewardWidgetContexts() => NormalRewardWidgetContexts =
        [.. Enumerable.Range(1, LoyaltyTier.RewardDescriptorCount).Select(index => new LoyaltyTierRewardWidgetContext(index, LoyaltyTier.Tier, LoyaltyTierWidgetState, null, Thing(index - 1, isEffect: false)))];

    /// <summary>The lines of a tier stand in the order of its gift, effects by themselves.</summary>
    InventoryItem? Thing(int index, bool isEffect) => Gift?.StaticItems.Where(item => item.ItemType == InventoryItemType.InventoryConsumable == isEffect).ElementAtOrDefault(index);
}
