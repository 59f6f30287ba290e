/*
 * Merges the server's inventories into those that are known and reports each difference to the
 * event container. ParseBinaryObject sends every inventory through Merge: a first one goes to
 * Begin, later ones to Update, and the alliance's is swapped as a whole. Two indexes go along with
 * Inventories: one from item type to the inventories that allow it, which serves TryGetOwnedData,
 * and one with the ids that the last reply named, which shows what has gone. Events are only
 * gathered here and fired by the event container.
 */
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using Type = Vantro.OrvexServer.Models.EntityGroup.Types.Type;

namespace Vantro.OrvexServer.Services;

/// <summary>
/// The player's inventories. A reply holds the whole of each that it brings: what was there already keeps its object, what isn't named any
/// more is gone.
/// </summary>
public class InventoryDataContainer(InventoryEventContainer events) : IBinaryDataContainer<EntityGroup, Type>
{
    const int LogGroup = (int)OrvexLogGroups.Services;

    // What a type may lie in, of those that the server keeps.
    readonly Dictionary<InventoryItemType, List<Inventory>> _itemTypeToInventoryMap = new();
    /// <summary>
    /// The reference ids in the last reply for each inventory. Update uses up the old list, and
    /// Merge then puts the new one in its place.
    /// </summary>
    readonly Dictionary<InventoryId, List<long>> _currentInventoryIds = new();

    public Dictionary<InventoryId, Inventory> Inventories { get; } = new();
    public INewFlagsHandler<NewFlagType>? NewFlagsHandler { get; set; }

    public static NewFlagType GetNewFlagType(InventoryItem item) => item.ItemType switch
    {
        InventoryItemType.InventoryBlueprint => NewFlagType.InventoryItemBlueprints,
        InventoryItemType.InventoryOfficer => NewFlagType.InventoryItemOfficers,
        InventoryItemType.InventoryShip => NewFlagType.InventoryItemShips,
        InventoryItemType.InventoryCosmetics => NewFlagType.InventoryItemCosmetics,
        InventoryItemType.InventoryForbiddenTech => NewFlagType.InventoryItemForbiddenTech,
        _ => NewFlagType.Default
    };

    /// <summary>
    /// No exact reverse of GetNewFlagType: there many types fall to Default, while Default comes
    /// back as a chest here.
    /// </summary>
    public static InventoryItemType GetItemTypeFromNewFlagType(NewFlagType type) => type switch
    {
        NewFlagType.InventoryItemOfficers => InventoryItemType.InventoryOfficer,
        NewFlagType.InventoryItemShips => InventoryItemType.InventoryShip,
        NewFlagType.InventoryItemBlueprints => InventoryItemType.InventoryBlueprint,
        NewFlagType.InventoryItemForbiddenTech => InventoryItemType.InventoryForbiddenTech,
        NewFlagType.Default => InventoryItemType.InventoryChest,
        _ => InventoryItemType.InventoryUndefined
    };

    public void ParseBinaryObject(EntityGroup entityGroup, bool isPlayerData)
    {
        foreach (var (id, inventory) in InventoryResponse.Parser.ParseFrom(entityGroup.Group).Inventories)
            Merge((InventoryId)id, inventory);
    }

    /// <summary>
    /// Only marks that something came in; subscribers hear of it when the event container fires.
    /// </summary>
    public void HandleResponseData(Type type) => events.InventoryUpdated();

    /// <summary>Looks through all places where such a thing may lie.</summary>
    public bool TryGetOwnedData(long refId, InventoryItemType itemType, [NotNullWhen(true)] out InventoryItem? item)
    {
        item = null;
        // A type that no inventory allows has no list, and the search ends with false and null.
        foreach (var inventory in _itemTypeToInventoryMap.GetValueOrDefault(itemType) ?? [])
        {
            if (inventory.TryGetItemByRefId(refId, out item, errorOnMissing: false))
                return true;
        }

        return false;
    }

    /// <summary>Adds a place that the client makes itself.</summary>
    public void Add(InventoryId id, Inventory inventory)
    {
        // Throws if the id is taken already, so a place can be added only once.
        Inventories.Add(id, inventory);
        foreach (var type in inventory.AllowedTypes)
            PlacesOf(type).Add(inventory);
    }

    void Merge(InventoryId id, Inventory inventory)
    {
        // Taken as a list of its own, because the inventory's items may become the known ones and
        // change later.
        var ids = inventory.Items.Select(static item => item.RefId).ToList();
        if (!Inventories.TryGetValue(id, out var known))
            Begin(id, inventory);
        else if (id == InventoryId.Alliance)
        {
            // The alliance's items are replaced by new objects, and no event is gathered for
            // single items. References to the old ones go stale.
            known.RemoveAll();
            known.Items.Add(inventory.Items);
        }
        else
            Update(known, inventory, _currentInventoryIds[id]);
        _currentInventoryIds[id] = ids;
    }

    void Begin(InventoryId id, Inventory inventory)
    {
        Inventories.Add(id, inventory);
        // Distinct keeps the inventory from standing twice under one type, which would have it
        // searched twice.
        foreach (var type in inventory.AllowedTypes.Distinct())
        {
            PlacesOf(type).Add(inventory);
        }

        foreach (var item in inventory.Items)
        {
            // Things of the alliance aren't marked as new for the player, but are still announced
            // as created.
            if (id != InventoryId.Alliance)
                FlagNew(item);
            events.AddItemCreated(item);
        }
    }

    /// <summary>
    /// Compares a reply with the one before, whose ids come in as "remaining". If that was 1, 2, 3
    /// and the reply has 2, 3, 4, then 2 and 3 are merged and struck off, 4 is added, and 1 is left
    /// over and removed. The passed list is changed on the way.
    /// </summary>
    void Update(Inventory known, Inventory inventory, List<long> remaining)
    {
        foreach (var item in inventory.Items)
        {
            if (known.TryGetItemByRefId(item.RefId, out var before, errorOnMissing: false))
            {
                // A merge leaves out zeros.
                before.Count = item.Count;
                before.MergeFrom(item);
                events.AddItemUpdated(before);
                remaining.Remove(item.RefId);
                continue;
            }

            known.Items.Add(item);
            // Whoever hears of it counts what is there. Whoever lists blueprints flags them, when they are complete.
            if (item.ItemType != InventoryItemType.InventoryBlueprint)
                FlagNew(item);
            events.AddItemCreated(item);
        }

        foreach (var id in remaining)
        {
            // Whatever wasn't struck off above is no longer named by the server.
            if (!known.TryGetItemByRefId(id, out var gone, errorOnMissing: true))
            {
                Debug.LogErrorFormat(LogGroup, "UPDATING INVENTORY - trying to remove an item that isn't present in the Inventory - RefId {0} - Inventory {1}", id, known.Id);
                continue;
            }

            // Taken out before it is reported, so the inventory no longer shows it when the event
            // fires. The object itself lives on in the event.
            known.RemoveItem(gone);
            events.AddItemDismissed(gone);
        }
    }

    List<Inventory> PlacesOf(InventoryItemType type)
    {
        // A new list is stored at once, so what the caller adds to the returned list stays in the
        // map.
        if (!_itemTypeToInventoryMap.TryGetValue(type, out var places))
            _itemTypeToInventoryMap.Add(type, places = []);
        return places;
    }

    void FlagNew(InventoryItem item)
    {
        // The handler is set from outside and may be absent; items then keep the IsNew that they
        // came with.
        if (NewFlagsHandler == null)
            return;
        var type = GetNewFlagType(item);
        // SetNew is called only for ids that the handler doesn't know, so an item the player has
        // already looked at isn't marked again.
        if (!NewFlagsHandler.IsKnown(type, item.RefId, out var isNew))
            NewFlagsHandler.SetNew(type, item.RefId, showBreadcrumb: true);
        item.IsNew = isNew;
    }
}
