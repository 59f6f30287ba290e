using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.Orvex.Shop;

namespace Vantro.OrvexPlatform.Content;

/// <summary>The store's offers: fetched by category, kept, and bought.</summary>
public class ShopService(ServerContext ctx) : GSService(ctx)
{
    [NotBuilt] public bool EnableDataRefresh { get; set; }
    [NotBuilt] public bool IsOutdated => false;
    [NotBuilt] public void FetchBundles(string currencyType, ShopCategory category, CallbackContainer<List<Bundle>> callbackContainer) { }
    [NotBuilt] public void FetchBundles(string currencyType, ShopCategoryMask categories, CallbackContainer<List<Bundle>> callbackContainer) { }
    [NotBuilt] public IList<Bundle>? GetBundlesFromCache(ShopCategory category) => null;
    [NotBuilt] public IList<Bundle> GetBundlesFromCache(ShopCategoryMask shopCategoryMask) => [];
    [NotBuilt] public void ClearCache(ShopCategory category) { }
    [NotBuilt] public bool TryGetBundlesByCategory(ShopCategory category, ref List<Bundle>? bundles) => false;
    [NotBuilt] public bool TryGetBundlesByCategory(ShopCategory category, ref IList<Bundle>? bundles) => false;
    [NotBuilt] public bool TryGetPLCBundles(ref IList<Bundle>? bundles) => false;
    [NotBuilt] public bool TryGetBundle(long id, ref Bundle? bundle) => false;
    [NotBuilt] public bool TryGetBundle(ShopCategory category, long id, ref Bundle? bundle) => false;
    [NotBuilt] public void GetAllianceBundles(ref List<Bundle>? bundles) { }
    [NotBuilt] public bool ForceProcessResponse(string uid, bool clearCache) => false;
    [NotBuilt] public void PurchaseBundle(Bundle bundle, CallbackContainer<long> callbacks, uint quantity) { }
    [NotBuilt] public void PurchaseMultipleBundles(IList<Bundle> bundles, IList<uint> quantities, CallbackContainer<IList<long>> callbacks) { }
    [NotBuilt] public bool CanPurchase(Bundle bundle) => false;
    [NotBuilt] public bool CanAffordBundle(Bundle bundle) => false;
    [NotBuilt] public bool EvaluateCachedBundles() => false;
    [NotBuilt] public void ClearNewFlags(ShopCategory category) { }
}
