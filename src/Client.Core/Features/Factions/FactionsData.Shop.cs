using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>What the faction sells. Some of it rewards those who have reached a tier.</summary>
public partial class FactionsData
{
    const int TierReward = 1;

    int[]? _shopTierItemCountArray;

    public List<IFactionBundle>? ShopItems { get; private set; }
    public List<IFactionBundle>? TierShopItems { get; private set; }
    public bool ShopDataReady => !IsBanner && ShopItems is { Count: > 0 };

    /// <summary>The first of the rewards that the player hasn't earned yet.</summary>
    public int LatestRewardIndex { get; set; }

    public int GetShopItemsCountAtTier(int tierIndex) => ShopDataReady && tierIndex >= 0 ? _shopTierItemCountArray!.ElementAtOrDefault(tierIndex) : 0;

    /// <param name="shopItems">Null when the shop forgets them.</param>
    public void UpdateShopData(List<IFactionBundle>? shopItems)
    {
        ShopItems = shopItems;
        TierShopItems = shopItems?.FindAll(static item => item is { Priority: TierReward });
        _shopTierItemCountArray = shopItems == null ? null : Enumerable.Range(0, Spec?.Tiers.Count ?? 0)
            .Select(tier => shopItems.Count(item => item?.TierRequirement?.RequiredTierIndex == tier)).ToArray();
        UpdateLatestTierRewardIndex();
        OnDataUpdated?.Raise();
    }

    void UpdateLatestTierRewardIndex()
    {
        if (ShopDataReady && TierShopItems is { Count: > 0 } rewards)
            LatestRewardIndex = System.Math.Max(0, rewards.FindIndex(static reward => reward.TierRequirement is { IsMet: false }));
    }
}
