/*
 * Makes the inventories of officers and commanders from the spec table and answers questions about
 * them. GetInventory calls InitialiseOfficers when one is first asked for, and AddNewOfficers at
 * later reads. Both fill it through UpdateInventoryWithUnlockedOfficers, which adds unowned items
 * for specs not yet in it. Lookups by id search these inventories, while lists and counts of owned
 * officers come from _officers. Work on a single officer goes to DrevanerService for commanders
 * and to OfficerService for the rest.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>
/// Everybody whom one can recruit, owned or not. The server sends no such inventories: they are made of the tables, and what the player has of each is
/// merged into them.
/// </summary>
public partial class InventoryService
{
    readonly OfficerDataContainer _officers;
    /// <summary>
    /// These two lists are handed out to callers, so a later call for the same type changes a list
    /// that somebody still holds. Copy it to keep it.
    /// </summary>
    readonly List<InventoryItem> _cachedUnlockedOfficerInventoryItems = [];
    readonly List<InventoryItem> _cachedUnlockedDrevanerInventoryItems = [];
    /// <summary>
    /// Set when either inventory is made, then passed by reference to the check for newly visible
    /// officers.
    /// </summary>
    DateTime _lastOfficerCheckTime;

    OfficerService OfficerService => field ??= Services.GetRequiredService<OfficerService>();
    DrevanerService DrevanerService => field ??= Services.GetRequiredService<DrevanerService>();

    /// <summary>The traits of each officer. Null until the server has told.</summary>
    public IReadOnlyDictionary<long, ActiveOfficerTraits>? ActiveOfficerTraits => _officers.ActiveOfficerTraits;

    public Inventory InitialiseOfficerInventory() => InitialiseOfficers(InventoryId.Officers, OfficerType.RegularOfficer);
    public Inventory InitialiseCommanderInventory() => InitialiseOfficers(InventoryId.Commanders, OfficerType.Commander);

    /// <summary>Adds those whose day has come since.</summary>
    public void UpdateInventoryWithUnlockedOfficers(Inventory officerInventory, OfficerType officerType)
    {
        foreach (var spec in SpecService.GetOfficerSpecs(respectValidFrom: true))
        {
            // Skipping those already there makes it harmless to call this repeatedly. A missing
            // item is the normal case here, hence errorOnMissing is false.
            if (spec.OfficerType != officerType || officerInventory.TryGetItemByRefId(spec.Id, out _, errorOnMissing: false))
                continue;
            BaseOfficerService service = officerType == OfficerType.Commander ? DrevanerService : OfficerService;
            officerInventory.Items.Add(new InventoryItem(service.GenerateOfficer(spec.Id, 0), isOwned: false));
        }
    }

    /// <summary>Knows the officers whom the player doesn't have, too: they are on level 0.</summary>
    public Officer? GetOfficerById(long id) => FindOfficer(InventoryId.Officers, id);
    public Officer? GetCommanderById(long id) => FindOfficer(InventoryId.Commanders, id);
    /// <summary>
    /// The spec's type decides which inventory is searched, so callers needn't know it.
    /// </summary>
    public Officer? GetOfficerOfAnyTypeById(long id) => FindOfficerItem(id)?.Officer;

    /// <summary>
    /// A new list, so callers can change it without touching the owned officers.
    /// </summary>
    public List<Officer> GetAvailableOfficers() => [.. _officers.OwnedOfficers];
    public List<Officer> GetAvailableOfficers(OfficerCoreStatType officerType) => _officers.OwnedOfficers.FindAll(officer => officer.Spec.OfficerClassType == officerType);

    /// <summary>Lists officers in the same object each time, filled anew.</summary>
    public List<InventoryItem> GetUnlockedOfficerInventoryItems(OfficerType type)
    {
        var (list, id) = type == OfficerType.RegularOfficer
            ? (_cachedUnlockedOfficerInventoryItems, InventoryId.Officers)
            : (_cachedUnlockedDrevanerInventoryItems, InventoryId.Commanders);
        list.Clear();
        list.AddRange(GetInventory(id)?.Items.Where(item => IsUnlockedOfficerInventoryItem(item, type)) ?? []);
        return list;
    }

    /// <summary>
    /// False for a null item, an item without an officer or an officer without a spec. The
    /// comparison relies on the order of OfficerState: each state after Locked counts as unlocked.
    /// </summary>
    public bool IsUnlockedOfficerInventoryItem(InventoryItem? officerItem, OfficerType type) =>
        officerItem?.Officer is { } officer && officer.Spec?.OfficerType == type && officer.State > OfficerState.Locked;

    public int GetNumberOfUnAssignedOfficers() => _officers.OwnedOfficers.Count(static officer => officer.State == OfficerState.Unassigned);

    /// <summary>
    /// An id without a spec is looked for among the regular officers.
    /// </summary>
    internal InventoryItem? FindOfficerItem(long id) =>
        FindOfficerItem(SpecService.GetOfficerSpec(id)?.OfficerType == OfficerType.Commander ? InventoryId.Commanders : InventoryId.Officers, id);

    internal void RefreshOfficer(Officer officer, int dirtyFlags) => ServiceOf(officer).RefreshOfficer(officer, dirtyFlags);

    internal void ResolveTraits(Officer officer) => officer.ResolveReferences(SpecService, ResourcesService, this);

    /// <summary>
    /// The officer's Spec must be set before this is called.
    /// </summary>
    BaseOfficerService ServiceOf(Officer officer) => officer.Spec.OfficerType == OfficerType.Commander ? DrevanerService : OfficerService;

    Officer? FindOfficer(InventoryId inventory, long id) => FindOfficerItem(inventory, id)?.Officer;

    InventoryItem? FindOfficerItem(InventoryId inventory, long id) => GetInventory(inventory) is { } officers && officers.TryGetItemByRefId(id, out var item, errorOnMissing: true) ? item : null;

    Inventory InitialiseOfficers(InventoryId id, OfficerType type)
    {
        var inventory = new Inventory { Id = id, AllowedTypes = { InventoryItemType.InventoryOfficer } };
        // Registered before it is filled, so that a request for the same inventory during the
        // filling finds this one instead of starting another.
        _dataContainer.Add(id, inventory);
        UpdateInventoryWithUnlockedOfficers(inventory, type);
        _lastOfficerCheckTime = DateTimeUtils.UtcNow;
        return inventory;
    }

    void AddNewOfficers(Inventory inventory, OfficerType type)
    {
        // A property can't be passed by reference, so ValidUntil travels through a local and is
        // written back whether or not new officers were found.
        var validUntil = inventory.ValidUntil;
        if (SpecService.NewOfficersNowVisible(DateTimeUtils.UtcNow, ref _lastOfficerCheckTime, ref validUntil))
            UpdateInventoryWithUnlockedOfficers(inventory, type);
        inventory.ValidUntil = validUntil;
    }
}
