using System;
using System.Collections.Generic;
using System.Linq;
using static Vantro.Client.Core.SortingPredicates;

namespace Vantro.Orvex.Officers;

/// <summary>
/// What all screens about officers share: their orders and filters, the list that the roster and the showcase show, what the player can do with an
/// officer, and the saved crews. The officers themselves belong to <see cref="InventoryService"/>.
/// </summary>
public partial class OfficerManager : MonoSingleton<OfficerManager>
{
    /// <summary>How everybody is called and described.</summary>
    [Stored] OfficersLocaleSettings _localeSettings;

    readonly List<SortFunction> _sortingPredicates = [];
    readonly Dictionary<string, bool> _filterStatus = [];
    OfficerInventorySectionContext? _sharedSectionContext;
    CostHelperUtility CostUtility => field ??= new CostHelperUtility(this);
    CachedService<FleetService> _fleetServiceCache;
    CachedService<OfficerService> _officerServiceCache;
    CachedService<InventoryService> _inventoryServiceCache;
    CachedService<ResourcesService> _resourcesServiceCache;

    public OfficersLocaleSettings LocaleSettings => _localeSettings;

    /// <summary>The filters by their ids, as the player left them. Screens for crews share them.</summary>
    public IReadOnlyDictionary<string, bool> FiltersStatus => _filterStatus;

    Inventory? OfficerInventory => _inventoryServiceCache.Service?.GetInventory(InventoryId.Officers);

    protected override void Initialize()
    {
        // Whoever hasn't joined yet comes last, whatever the order.
        Add("officer_level", InventoryItemWanted, OfficerSortByLevelDescending, OfficerSortByRarityAscending, OfficerSortByStrengthDescending, OfficerSortByIndexAscending);
        Add("officer_rank", OfficerSortByRankDescending, OfficerSortByRarityAscending, OfficerSortByStrengthDescending, OfficerSortByNameAscending);
        Add("officer_class", OfficerSortByClassAscending, OfficerSortByRarityAscending, OfficerSortByStrengthDescending, OfficerSortByIndexAscending);
        Add("officer_upgrade", OfficerSortByUpgradeAscending, OfficerSortByRarityAscending, OfficerSortByStrengthDescending, OfficerSortByIndexAscending);
        Add("below_deck_ability", OfficerSortByBelowDeckAbilityDescending, OfficerSortByNameAscending, OfficerSortBySynergyAscending, OfficerSortByStrengthDescending, OfficerSortByIndexAscending);
        Add("officer_ship", OfficerSortByShipAscending, OfficerSortByRarityAscending, OfficerSortByStrengthDescending, OfficerSortByIndexAscending);
        _sortingPredicates.Add(SortFunction.Generate("officer_synergy", OfficerSortBySynergyAscending, OfficerSortByUnlockedStateAscending, OfficerSortByRarityAscending,
            OfficerSortByStrengthDescending, OfficerSortByIndexAscending));
        Add("officer_strength", OfficerSortByStrengthDescending, OfficerSortBySynergyAscending, OfficerSortByRarityAscending, OfficerSortByIndexAscending);
        Add("officer_rarity", OfficerSortByRarityAscending, OfficerSortBySynergyAscending, OfficerSortByStrengthDescending, OfficerSortByIndexAscending);
        Add("officer_name", OfficerSortByNameAscending, OfficerSortBySynergyAscending, OfficerSortByStrengthDescending, OfficerSortByIndexAscending);

        Hub.App.ActionHandlerRegistry.RegisterHandler(Domain.Officers, this);

        void Add(string key, params Comparison<object>[] predicates) => _sortingPredicates.Add(SortFunction.Generate(key, [OfficerSortByUnlockedStateAscending, .. predicates]));
    }

    /// <summary>What changed in a frame reaches the screens once.</summary>
    protected override void OnUpdate()
    {
        if (_sharedSectionContext is not { } context)
            return;
        if (context.SortOptions != null)
            context.SortOptions.TriggerUpdatedStateEvent();
        context.TriggerUpdatedStateEvent();
    }

    protected override void Listen() => InventoryEvents.OfficerInventoryUpdatedEvent += OfficerInventoryUpdatedEventHandler;

    /// <summary>Finds the officer that the source is or stands for, who may be missing.</summary>
    /// <returns>False for everything that is neither.</returns>
    public static bool TryMulticastOfficer(object? source, out Officer? result)
    {
        var item = source as InventoryItem;
        result = source as Officer ?? (item?.ItemType is InventoryItemType.InventoryOfficer or InventoryItemType.InventoryOfficerShard ? item.Officer : null);
        return result != null || item?.ItemType is InventoryItemType.InventoryOfficer or InventoryItemType.InventoryOfficerShard;
    }

    /// <summary>The list that the roster and the showcase share.</summary>
    /// <param name="resetAsDefault">Lists all officers anew, whatever it showed.</param>
    public OfficerInventorySectionContext GetOfficerSectionContext(bool resetAsDefault)
    {
        if (_sharedSectionContext == null || resetAsDefault)
        {
            var (items, validUntil) = ListOfficers();
            var (currencies, hardCurrency) = (_officerServiceCache.Required.GetDefaultCurrencies(), _resourcesServiceCache.Required.GetMainHardCurrency());
            if (_sharedSectionContext == null)
            {
                _sharedSectionContext = Generate(items, currencies, hardCurrency, validUntil);
            }
            else
            {
                _sharedSectionContext.Clear();
                _sharedSectionContext.UpdateInventoryList(items, validUntil);
                _sharedSectionContext.UpdateResourceList(currencies, hardCurrency);
            }
        }

        _officerServiceCache.Required.UpdateCurrentTotalOfficerLevel();
        return _sharedSectionContext;
    }

    /// <summary>Fills the shared context with these items alone.</summary>
    public OfficerInventorySectionContext GetOfficerSectionContext(List<InventoryItem>? itemList, DateTime expiryTime)
    {
        if (_sharedSectionContext == null)
        {
            var resources = _resourcesServiceCache.Required;
            _sharedSectionContext = Generate(itemList ?? [], resources.GetDefaultHUDResources(false, 0, true), resources.GetMainHardCurrency(), expiryTime);
        }
        else
        {
            _sharedSectionContext.Clear();
            if (itemList != null)
                _sharedSectionContext.UpdateInventoryList(itemList, expiryTime);
        }

        _officerServiceCache.Required.UpdateCurrentTotalOfficerLevel();
        return _sharedSectionContext;
    }

    public void UpdateSectionContext(OfficerInventorySectionContext inventorySectionContext)
    {
        var (items, validUntil) = ListOfficers();
        inventorySectionContext.UpdateInventoryList(items, validUntil);
    }

    /// <summary>Filters that aren't named stay as they are.</summary>
    public void UpdateFilterStatus(Dictionary<string, bool> newFilterStatus)
    {
        foreach (var (filter, isOn) in newFilterStatus)
            _filterStatus[filter] = isOn;
    }

    /// <summary>The levels of all officers of the player together, without the commanders.</summary>
    public long GetTotalOfficerLevel() => _officerServiceCache.Service?.CurrentTotalOfficerLevel ?? 0;

    /// <summary>Officers whose next step, whatever it is, the player can pay now.</summary>
    public int CountAdvancing() => ListOfficers().Items.Count(static item => item.Officer is { State: not OfficerState.Locked } officer && officer.HasResourcesToUpgrade());

    public void AssignFleetOfficers(long fleetId, List<long> officerIDs, CallbackContainer<long> callbacks) =>
        _officerServiceCache.Required.AssignFleetOfficers(fleetId, officerIDs, callbacks);

    /// <summary>Copies to try something with.</summary>
    public List<Officer?>? CreateSyntheticOfficers(IList<Officer?>? officers) => _officerServiceCache.Required.CreateSyntheticOfficers(officers);

    OfficerInventorySectionContext Generate(List<InventoryItem> items, IList<ResourceData> resources, ResourceData? hardCurrency, DateTime expiryTime) =>
        InventorySectionContext.GenerateContext<OfficerInventorySectionContext>(this, items, _sortingPredicates, resources, hardCurrency, expiryTime);

    (List<InventoryItem> Items, DateTime ValidUntil) ListOfficers() =>
        OfficerInventory is { } officers ? (_officerServiceCache.Required.GetOfficerItems(officers), officers.ValidUntil) : ([], DateTime.MinValue);

    void OfficerInventoryUpdatedEventHandler() => _officerServiceCache.Service?.UpdateCurrentTotalOfficerLevel();
}
