using System.Collections.Generic;

namespace Vantro.Orvex.Shop;

/// <summary>Opens what the player buys and wins. False means that nothing was begun.</summary>
public interface IShopManager
{
    bool TryPurchaseChest(Bundle chest, uint quantity);
    bool TryPurchaseChest(Bundle chest, ResourceCostData? costData, uint quantity);
    bool TryPurchaseMultipleBundles(IList<Bundle>? chests, IList<uint> quantities);

    /// <summary>Shows what was in the next chest.</summary>
    /// <param name="flatten">All that are left, at once.</param>
    bool TryOpenNext(bool flatten);
    bool TrySkipToSummary();
}
