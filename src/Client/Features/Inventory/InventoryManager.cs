using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Inventories;

/// <summary>
/// The player's things, and what can be done with them. Whoever wants one used asks for its action, and gets what belongs to its kind: chests
/// open, boosts begin, packages are unpacked. The popups in which things are spent are opened here, too.
/// </summary>
public partial class InventoryManager : IActionHandler, IDataContextProvider, IClaimableOwner
{
    /// <summary>Says which buttons a popup has about something that money can't buy.</summary>
    public enum ButtonLayoutMode
    {
        CancelStore, Cancel
    }

    const string HasOpenedChestsKey = "has_opened_chests";

    CachedService<InventoryService> _inventoryServiceCache;
    CachedService<ResourcesService> _resourcesServiceCache;
    CachedService<SpecService> _specServiceCache;
    CachedService<StarbaseService> _starbaseServiceCache;
    CachedService<PlatformSettingsService> _platformSettingsServiceCache;
    InventorySectionContext? _context;
    InventoryLocaleSettings? _localeSettings;
    ServerClashPeaceShieldLocales? _serverClashPeaceShieldLocales;
    BundleDataLocaleSettings? _bundleDataLocaleSettings;
    CostHelperUtility? _costUtility;

    public static InventoryManager Instance => Hub.InventoryManager;

    /// <summary>Whether the player knows where chests are kept, and how one is opened.</summary>
    public static bool HasOpenedChests => PersistentPrefsManager.Instance.GetBool(HasOpenedChestsKey, false, false);

    InventoryService? Items => _inventoryServiceCache.Service;
    ResourcesService Resources => _resourcesServiceCache.Required;
    SpecService Specs => _specServiceCache.Required;
    StarbaseService Station => _starbaseServiceCache.Required;
    CostHelperUtility CostUtility => _costUtility ??= new CostHelperUtility(this);
    static TerritoryCaptureManager Territories => TerritoryCaptureManager.Instance;
    static UIManager Popups => UIManager.Instance;
    static OrvexApp App => Hub.App;

    /// <summary>Each time that the section of the inventory gets its director.</summary>
    public void Init(InventoryLocaleSettings localeSettings, ServerClashPeaceShieldLocales? serverClashPeaceShieldLocales, BundleDataLocaleSettings? bundleDataLocaleSettings)
    {
        (_localeSettings, _serverClashPeaceShieldLocales, _bundleDataLocaleSettings) = (localeSettings, serverClashPeaceShieldLocales, bundleDataLocaleSettings);
        _context = InventorySectionContext.GenerateContext<InventorySectionContext>(this, 0);
        _context.DirtyFlagsObservable.Subscribe(ContextReactiveEvent);
        _context.DataTabs = Enumerable.Range(0, InventoryTabOptions.Length).Select(index => new GenericButtonContext(localeSettings.TabButtonContext)
        {
            MainTextContext = localeSettings.TabButtonContext.MainTextContext is { } text ? new LocaleTextContext(text) { IdentifierParameters = [InventoryTabOptions.IndexToKey(index)] } : null
        }).ToList();
        _context.Pips = [.. Enumerable.Range(0, InventoryTabOptions.Length)
            .Select(static index => index == InventoryTabOptions.Lootcrates.Index ? new PipTypeFilter(PipType.Inventory) : new PipTypeFilter([]))];
        ForgetGroups();
        SectionManager.Entering += OnEnterSection;
        App.ActionHandlerRegistry.RegisterHandler(Domain.Resources, this);
    }

    /// <summary>There is a price for more of it.</summary>
    public bool IsConvertible(InventoryItem? item) => item != null && _specServiceCache.Service?.IsResourceConvertible(item.Id) == true;

    public void ResolveReference(InventoryItem? item, LerpableProgressData? previousAmount) => _inventoryServiceCache.Required.ResolveReference(item, previousAmount);
    public InventoryItem? GenerateInventoryModel(InventoryItem item) => _inventoryServiceCache.Required.GenerateInventoryModel(item);
    public Inventory? GetInventory(InventoryId inventoryId) => Items?.GetInventory(inventoryId);
    public InventoryItem? GetChestItemByID(long chestId) => Items?.GetChestItemByID(chestId);
    public InventoryItem? FindInventoryItemByRefId(InventoryId inventoryId, long refId) => Items?.FindInventoryItemByRefId(inventoryId, refId);
    public int OpenChestsAndGetContent(long amount, CallbackContainer<OpenedChestsContent> callbacks) => _inventoryServiceCache.Required.OpenChestsAndGetContent(amount, callbacks);
    public void OpenChestAndGetContent(IList<long> chestRefIDs, CallbackContainer<OpenedChestsContent> callbacks) => _inventoryServiceCache.Required.OpenChestAndGetContent(chestRefIDs, callbacks);

    /// <summary>A chest that lies in an inventory of its own; all of them for one with a negative id.</summary>
    public int OpenInventoryAndGetContent(InventoryId inventoryId, Bundle chest, CallbackContainer<OpenedChestsContent> callbacks) =>
        _inventoryServiceCache.Required.OpenInventoryAndGetContent(inventoryId, chest, callbacks);

    public Officer? GetOfficerById(long officerId) => Items?.GetOfficerById(officerId);

    /// <summary>Lists officers who have joined. The list is the same each time.</summary>
    public List<InventoryItem> GetUnlockedOfficerInventoryItems(OfficerType type) => Items?.GetUnlockedOfficerInventoryItems(type) ?? [];

    public InventoryItem? GetForbiddenTechInventoryItemById(long id) => Items?.GetForbiddenTechInventoryItemById(id);
    public bool IsWorkerTypeOwned(JobType jobType) => Items?.IsWorkerTypeOwned(jobType) == true;
    public List<InventoryItem>? GetAllWorkerOfType(JobType jobType) => Items?.GetAllWorkerOfType(jobType);
    public InventoryItem? GetWorkerItemWithSubType(long subtype) => Items?.GetWorkerItemWithSubType(subtype);

    public InventoryItem? GetInventoryBlueprintItemById(long outputId, BlueprintOutputType blueprintType, bool ownedOnly) =>
        Items?.GetInventoryBlueprintItemById(outputId, blueprintType, ownedOnly);

    public List<InventoryItem> GetAllHullBlueprints(bool excludeSentinels, bool excludeCantViewShips, bool includeSyntheticItem) =>
        Items?.GetAllHullBlueprints(excludeSentinels, excludeCantViewShips, includeSyntheticItem) ?? [];

    /// <summary>The player has to win it first.</summary>
    public bool IsCosmeticLocked(Cosmetic? cosmetic) =>
        cosmetic is { InventoryRequired: true } && Items?.FindInventoryItemByRefId(InventoryId.Cosmetics, cosmetic.Id) == null;

    public int GetNumberOfUnAssignedOfficers() => Items?.GetNumberOfUnAssignedOfficers() ?? 0;
}
