using System.Collections.Generic;
using System.Linq;
using EntityGroup = Vantro.Platform.Models.EntityGroup;

namespace Vantro.OrvexPlatform.Content;

/// <summary>
/// The store's offers: fetched by shelf, kept, and bought. An offer stays the same object for as long as the server has it, and what
/// <see cref="ShopEvents"/> and its own observable tell comes at the end of a frame.
/// </summary>
public partial class ShopService(ServerContext ctx, string product) : BasePlatformService(ctx, product)
{
    const int LogGroup = (int)OrvexLogGroups.Shop;
    const int ShelfCapacity = 15;

    readonly ShopEventContainer _eventContainer = new();
    readonly BundleCategoryIndex _bundleDataCache = new(ShelfCapacity);
    readonly ShopServiceDataContainer _dataContainer = new();
    readonly INewFlagsHandler<NewFlagType>? _newFlagsHandler = ctx.Internals.NewFlagsHandler as INewFlagsHandler<NewFlagType>;

    /// <summary>Something was bought since the last fetch, so the offers may have changed.</summary>
    public bool IsOutdated { get; private set; } = true;

    InventoryService? InventoryService => field ??= Services.GetService<InventoryService>();
    ResourcesService? ResourcesService => field ??= Services.GetService<ResourcesService>();

    /// <summary>What is known of a shelf. The list follows later changes; null for no shelf.</summary>
    public IList<Bundle>? GetBundlesFromCache(ShopCategory category) => _bundleDataCache[category];

    public IList<Bundle> GetBundlesFromCache(ShopCategoryMask shopCategoryMask) => ShelvesOf(shopCategoryMask).SelectMany(category => _bundleDataCache[category]!).ToList();

    public void ClearCache(ShopCategory category) => _bundleDataCache.Clear(category);

    /// <summary>A list of the caller's own.</summary>
    public bool TryGetBundlesByCategory(ShopCategory category, ref List<Bundle>? bundles) => (bundles = _bundleDataCache[category]?.ToList()) != null;

    public bool TryGetBundlesByCategory(ShopCategory category, ref IList<Bundle>? bundles) => (bundles = _bundleDataCache[category]) != null;

    /// <summary>Finds the offers made for this player in this stage of the game.</summary>
    public bool TryGetPLCBundles(ref IList<Bundle>? bundles) => (bundles = _bundleDataCache.PlayerLifecycleBundles is { Count: > 0 } found ? found : null) != null;

    public bool TryGetBundle(long id, ref Bundle? bundle) => _bundleDataCache.TryGetBundle(id, out bundle);

    public bool TryGetBundle(ShopCategory category, long id, ref Bundle? bundle) => TryGetBundle(id, ref bundle);

    /// <summary>The chests that allies have given, each as often as there are of it. Null when the inventory isn't there yet.</summary>
    public void GetAllianceBundles(ref List<Bundle>? bundles) => bundles = InventoryService?.GetInventory(InventoryId.Alliance)?.Items
        .SelectMany(static item => Enumerable.Repeat(Bundle.GenerateAllianceBundleData(item)!, (int)item.Count)).ToList();

    protected override void Init() => serviceEndpointKey = GamePlatformEndpoints.PAYMENTS_URL_KEY;

    protected override void RegisterEvents(ServerContext ctx)
    {
        ((PlatformModelRegistry)ctx.Internals.ModelRegistry).TryRegisterDataContainer(_dataContainer, EntityGroup.Types.Type.StoreOffers);
        Hear(ref ResourcesEvents.ResourcesChangedEvent, OnResourcesChanged);
    }

    static IEnumerable<ShopCategory> ShelvesOf(ShopCategoryMask categories) =>
        Enumerable.Range(0, ShopCategory.Length).Select(static index => (ShopCategory)index).Where(category => categories.Contains(category));
}
