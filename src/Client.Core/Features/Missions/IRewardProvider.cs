using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

public enum RewardTypes
{
    All, Items, FactionPoints, DailyPoints
}

public interface IRewardProvider
{
    /// <summary>The provider's own list, to be read only; null when there is none.</summary>
    List<InventoryItem>? GetRewards(RewardTypes rewardTypes);

    BundleMultiplier BundleRewardMultiplierType { get; set; }
}
