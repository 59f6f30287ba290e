/*
 * Holds the manager's services, lists and tables, and the handlers that keep them current. Listen
 * subscribes to slot, fleet and inventory events. A slot event rebuilds the table of equipped
 * techs, then refreshes the management context, and only then raises a hub event. Fleet events
 * renew the subscriptions to each fleet's ship changes and rebuild the list of fleets with room
 * for a tech. Services are reached through caches that may be empty, in which case lookups give
 * null or an empty list and requests do nothing.
 */
using System.Collections.Generic;
using Standard_Assets.Vantro.Shared;
using static Vantro.Client.Core.SortingPredicates;

namespace Vantro.Orvex.ForbiddenTechs;

/// <summary>
/// Machines that ships aren't supposed to carry: which ship has which, what taking one out costs, and the requests that move and improve them. Its screens
/// hear from it when something has changed.
/// </summary>
public partial class ForbiddenTechManager : MonoSingleton<ForbiddenTechManager>
{
    /// <summary>Stands in for a fleet's place when the tech is in no ship.</summary>
    public const int NoTechEquippedInShipCode = -99;

    /// <summary>Stands in for a fleet's place when the tech's ship flies in no fleet.</summary>
    public const int EquippedShipInHangarCode = -1;

    /// <summary>
    /// Used while the service or its config is absent, so that the unlock check still has a level
    /// to compare with.
    /// </summary>
    const int FallbackMinimumLevelRequired = 19;

    [Stored] ForbiddenTechLocaleSettings _forbiddenTechLocaleSettings;
    [Stored] SlideShowDialogContext _forbiddenTechInfoDialog;

    /// <summary>
    /// Filled in Initialize and given to the management context when that is made, so Initialize
    /// has to run first.
    /// </summary>
    readonly List<SortFunction> _sortingPredicates = [];
    /// <summary>
    /// The fleets whose OnShipsChangedEvent is subscribed to now. Change it only through
    /// UpdatePlayerFleets, or handlers stay behind on fleets that nobody remembers.
    /// </summary>
    readonly List<FleetPlayerData> _playerFleets = [];
    /// <summary>
    /// GetFleetsWithForbiddenTechSlots hands out this very list, and each rebuild clears it: copy
    /// it to keep its content.
    /// </summary>
    readonly List<FleetPlayerData> _fleetsWithForbiddenTechSlots = [];
    /// <summary>
    /// From tech id to the fleet's UiOrderIndex, or EquippedShipInHangarCode. A tech in no ship has
    /// no entry; readers supply NoTechEquippedInShipCode for it.
    /// </summary>
    readonly Dictionary<long, int> _equippedForbiddenTechFleetIndexDict = [];
    CachedService<ForbiddenTechService> _forbiddenTechServiceCache;
    CachedService<SpecService> _specServiceCache;
    CachedService<FleetService> _fleetServiceCache;
    CachedService<BuffService> _buffServiceCache;
    IList<EntitySlot> _entitySlotBuffer = [];
    CostHelperUtility? _costUtility;
    /// <summary>
    /// False until the first rebuild. After that the list is kept current by the events and by
    /// callers that force it.
    /// </summary>
    bool _areFleetsWithSlotsKnown;

    public HubEvent ForbiddenTechSlotUnlockedEvent;
    public HubEvent ForbiddenTechSlotUpdatedEvent;
    public HubEvent ForbiddenTechInventoryUpdatedEvent;

    /// <summary>The level of Operations.</summary>
    public int MinimumLevelRequired => Service?.ForbiddenTechConfig?.MinimumLevelRequired ?? FallbackMinimumLevelRequired;

    /// <summary>
    /// Without an Operations module the level is null, and null &gt;= a number is false, so the
    /// feature stays locked. With the fallback of 19, level 18 is locked and level 19 is open.
    /// </summary>
    public bool IsForbiddenTechFeatureUnlocked => StarbaseManager.Instance.GetModuleData(ModuleIDConsts.OperationsModuleId)?.CurrentLevel >= MinimumLevelRequired;
    public bool IsForbiddenTechServiceCached => _forbiddenTechServiceCache.HasService;

    ForbiddenTechService? Service => _forbiddenTechServiceCache.Service;
    static FleetsManager Fleets => FleetsManager.Instance;

    protected override void Initialize()
    {
        _costUtility = new CostHelperUtility(this);
        // Each order starts with its own criterion, the others break ties, and the name comes
        // last. Under "rarity", two techs of equal rarity are compared by ownership, then tier,
        // then level, then name. "unlocked" starts with ownership.
        _sortingPredicates.AddRange(
        [
            SortFunction.Generate("unlocked", ForbiddenTechOwnedDescendingPredicate, ForbiddenTechRarityDescendingPredicate, ForbiddenTechTierDescendingPredicate,
                ForbiddenTechLevelDescendingPredicate, ForbiddenTechNamePredicate),
            SortFunction.Generate("rarity", ForbiddenTechRarityDescendingPredicate, ForbiddenTechOwnedDescendingPredicate, ForbiddenTechTierDescendingPredicate,
                ForbiddenTechLevelDescendingPredicate, ForbiddenTechNamePredicate),
            SortFunction.Generate("tier", ForbiddenTechTierDescendingPredicate, ForbiddenTechOwnedDescendingPredicate, ForbiddenTechRarityDescendingPredicate,
                ForbiddenTechLevelDescendingPredicate, ForbiddenTechNamePredicate),
            SortFunction.Generate("level", ForbiddenTechLevelDescendingPredicate, ForbiddenTechOwnedDescendingPredicate, ForbiddenTechRarityDescendingPredicate,
                ForbiddenTechTierDescendingPredicate, ForbiddenTechNamePredicate)
        ]);
        Hub.App.ActionHandlerRegistry.RegisterHandler(Domain.Forbiddentech, this);
    }

    /// <summary>
    /// An empty list takes the handler off all tracked fleets; otherwise they would go on calling a
    /// destroyed object.
    /// </summary>
    protected override void OnDestroyed() => UpdatePlayerFleets([]);

    public ForbiddenTech? GetForbiddenTechById(long forbiddenTechId) => Service?.GetForbiddenTechById(forbiddenTechId);
    public ForbiddenTechSpec? GetForbiddenTechSpecById(long specId) => _specServiceCache.Service?.GetForbiddenTechSpecById(specId);

    /// <summary>A tech that belongs to nobody here, to be looked at.</summary>
    public ForbiddenTech? CreateSyntheticForbiddenTech(long specId, int level, int tier)
    {
        if (GetForbiddenTechSpecById(specId) is not { } spec)
            return null;
        var tech = new ForbiddenTech(spec, level, tier);
        // Done before the tech is handed out, because buff rows and dots are built from its
        // references. With no service the tech is returned without them.
        ResolveReferences(tech);
        return tech;
    }

    public void ResolveReferences(ForbiddenTech forbiddenTech) => Service?.ResolveReferences(forbiddenTech);

    public void ResolveReferences(FleetPlayerData fleet)
    {
        if (fleet is { HasShip: true, Hull: not null })
            ResolveReferences(fleet.Ship);
    }

    public void ResolveReferences(Ship? ship)
    {
        if (ship != null)
            Service?.ResolveReferences(ship);
    }

    public void ClearNewFlag(long inventoryItemId) => Service?.ClearNewFlag(inventoryItemId);

    public void ShowTutorial() => SectionID.SlideShowDialog.Enter(_forbiddenTechInfoDialog);

    /// <summary>Lists fleets whose ship has room for a tech, bought or not.</summary>
    public List<FleetPlayerData> GetFleetsWithForbiddenTechSlots(bool force)
    {
        // Force is for changes that the flag can't show, such as a slot just filled or bought: the
        // rebuild also resolves the references of each listed ship again.
        if (force || !_areFleetsWithSlotsKnown)
            UpdateFleetsWithForbidenTechSlots();
        return _fleetsWithForbiddenTechSlots;
    }

    /// <summary>
    /// Also the handler for OnShipsChangedEvent, so its signature has to go on fitting that event.
    /// </summary>
    public void UpdateFleetsWithForbidenTechSlots()
    {
        _fleetsWithForbiddenTechSlots.Clear();
        foreach (var fleet in _fleetServiceCache.Service?.GetAllPlayerFleets() ?? [])
        {
            // A slot spec id of -1 marks a hull with no place for a tech. Fleets without a ship or
            // hull are left out too.
            if (fleet is not { HasShip: true, Hull: { ForbiddenTechSlot1SpecId: not -1 } })
                continue;
            ResolveReferences(fleet);
            _fleetsWithForbiddenTechSlots.Add(fleet);
        }

        _areFleetsWithSlotsKnown = true;
    }

    /// <summary>A fleet that gets another ship may have room for a tech, or none any more.</summary>
    public void UpdatePlayerFleets(List<FleetPlayerData> fleets)
    {
        // The old handlers go before the new ones come. A fleet in both lists would otherwise be
        // subscribed twice and cause two rebuilds for each change.
        _playerFleets.ForEach(fleet => fleet.OnShipsChangedEvent -= UpdateFleetsWithForbidenTechSlots);
        _playerFleets.Clear();
        // Copies the entries, so that the next call can unsubscribe from these same fleets even if
        // the caller's list has changed.
        _playerFleets.AddRange(fleets);
        _playerFleets.ForEach(fleet => fleet.OnShipsChangedEvent += UpdateFleetsWithForbidenTechSlots);
    }

    protected override void Listen()
    {
        SlotEvents.SlotAddedEvent += OnSlotAdded;
        SlotEvents.SlotAssignedItemEvent += OnSlotAssigned;
        SlotEvents.SlotItemRemovedEvent += OnSlotItemRemoved;
        FleetEvents.PlayerFleetsAddedEvent += OnFleetsAdded;
        FleetEvents.ShipsRemovedEvent += OnShipsRemoved;
        FleetEvents.PlayerFleetsChangedEvent += OnFleetsChanged;
        InventoryEvents.ForbiddenTechInventoryUpdatedEvent += OnInventoryUpdated;
    }

    void OnSlotAdded(EntitySlot slot)
    {
        if (slot.SlotType != SlotType.ForbiddenTech)
            return;
        // Updates before it raises, so that listeners already find the new state in the table and
        // the context. The other slot handlers keep the same order.
        UpdateSlots();
        ForbiddenTechSlotUnlockedEvent.Raise();
    }

    void OnSlotAssigned(EntitySlot slot)
    {
        // The params are required as well, because a ship's slot is found through the owner id in
        // them.
        if (slot is not { SlotType: SlotType.ForbiddenTech, ForbiddenTechSlotParams: not null })
            return;
        UpdateSlots();
        ForbiddenTechSlotUpdatedEvent.Raise();
    }

    /// <summary>
    /// The removed item's id isn't needed, since the table is rebuilt from the slots as a whole.
    /// </summary>
    void OnSlotItemRemoved(EntitySlot slot, long itemId)
    {
        if (slot.SlotType != SlotType.ForbiddenTech)
            return;
        UpdateSlots();
        ForbiddenTechSlotUpdatedEvent.Raise();
    }

    /// <summary>First the table: the state of the buttons follows from it.</summary>
    void UpdateSlots()
    {
        UpdateEquippedForbiddenTechs();
        UpdateManagementContext(null, forceFleetRefresh: true);
    }

    void OnFleetsAdded(List<FleetPlayerData> fleets, List<FleetPlayerData> added)
    {
        // Gets fleets rather than added, because the call replaces the whole set: with added
        // alone, the fleets not in it would lose their subscription.
        UpdatePlayerFleets(fleets);
        UpdateFleetsWithForbidenTechSlots();
    }

    void OnShipsRemoved(List<Ship> ships) => LookAtFleetsAgain();
    void OnFleetsChanged(List<FleetPlayerData> fleets) => LookAtFleetsAgain();

    /// <summary>
    /// The event's own lists are ignored and the fleets read again from the service. With no
    /// service both lists end up empty and nothing stays subscribed.
    /// </summary>
    void LookAtFleetsAgain()
    {
        UpdatePlayerFleets(_fleetServiceCache.Service?.GetAllPlayerFleets() ?? []);
        UpdateFleetsWithForbidenTechSlots();

        // What can be done with a tech depends on who is at home.
        _managementContext?.DirtyFlagsObservable.SetFlag(ForbiddenTechManagementContext.DirtyFlagConsts.SHIP);
    }

    /// <summary>
    /// Upgrade flags are set before the context is refreshed and the event raised, so whoever reads
    /// the techs in response finds them up to date.
    /// </summary>
    void OnInventoryUpdated()
    {
        // What the server sends doesn't say it.
        Techs.ForEach(item => Service?.SetCanUpgradeForbiddenTech(item.ForbiddenTech));
        UpdateManagementContext(null, forceFleetRefresh: false);
        ForbiddenTechInventoryUpdatedEvent.Raise();
    }
}
