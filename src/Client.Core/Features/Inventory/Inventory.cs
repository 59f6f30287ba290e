/*
 * Adds lookup by reference id to an inventory and the steps that bring its items in line with
 * other services. Lookups fill an index as they go, which has to agree with Items; RemoveItem and
 * RemoveAll therefore change both. The Sync methods each suit one kind of content: resources,
 * consumables, or stacks of chests that are counted from the chest inventory.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>Holds things of one kind that the player owns.</summary>
public partial class Inventory
{
    const int LogGroup = (int)OrvexLogGroups.Services;

    /// <summary>
    /// Made by the first lookup and null until then. It holds only items that were found, so an id
    /// that is missing here may still be in Items.
    /// </summary>
    Dictionary<long, InventoryItem> _byRefId;

    /// <summary>Until when the inventory shows the same things.</summary>
    public DateTime ValidUntil { get; set; } = DateTime.MaxValue;

    /// <summary>Finds the later of two with the same id.</summary>
    public bool TryGetItemByRefId(long id, [NotNullWhen(true)] out InventoryItem? item, bool errorOnMissing)
    {
        _byRefId ??= new Dictionary<long, InventoryItem>(Items.Count);
        if (_byRefId.TryGetValue(id, out item))
            return true;

        // Searched from the end, so of two items with one id the later wins. Misses aren't stored:
        // an item added straight to Items is found by the next lookup.
        item = Items.LastOrDefault(known => known.RefId == id);
        if (item != null)
            _byRefId[id] = item;
        else if (errorOnMissing)
            Debug.LogErrorFormat(LogGroup, "Getting ItemById from Inventory {0} for ID {1} - ID not found", Id, id);
        return item != null;
    }

    public void RemoveItem(InventoryItem removedItem)
    {
        Items.Remove(removedItem);
        // Without this a lookup would go on returning the removed item from the index.
        _byRefId?.Remove(removedItem.RefId);
    }

    public void RemoveAll()
    {
        Items.Clear();
        _byRefId?.Clear();
    }

    /// <summary>Brings what it says of resources up to what the player has.</summary>
    public void SyncResources(ResourcesService resourcesService)
    {
        foreach (var resource in resourcesService.GetAllPlayerResources())
        {
            // A miss is expected here and means that the resource is new to this inventory, so no
            // error is logged. Items without a matching resource stay as they are.
            if (TryGetItemByRefId(resource.ID, out var item, errorOnMissing: false))
                item.UpdateFromResource(resource);
            else
                Items.Add(new InventoryItem(resource, isOwned: true));
        }
    }

    public void SyncConsumables(InventoryService inventoryService, SpecService specService)
    {
        if (inventoryService == null || specService == null)
        {
            Debug.LogErrorFormat(LogGroup, "{0}::SyncConsumables - Unable to Sync Consumables as services are null!", typeof(Inventory).FullName);
            return;
        }

        foreach (var item in Items)
        {
            inventoryService.ResolveReference(item, null);
            item.IsOwned = true;
        }
    }

    /// <summary>Piles up the player's chests by their names.</summary>
    public void SyncStacks(InventoryService inventoryService, SpecService specService)
    {
        // Counts start from nothing on each call, so repeated calls don't add up. The stacks
        // themselves remain, and one whose chests are all gone stays with a count of 0.
        foreach (var stack in Items)
        {
            stack.Count = 0;
            stack.StackContentIDs.Clear();
        }

        var chests = inventoryService.GetInventory(InventoryId.Chests)?.Items ?? [];
        foreach (var chest in chests)
        {
            // Chests without references have no name to be piled under and are left out.
            if (chest.IdRefs is not { LocaId: var name })
                continue;
            var stack = Items.FirstOrDefault(known => known.IdRefs?.LocaId == name);
            if (stack == null)
            {
                // The first chest of a name serves as the model for its stack. Three chests named
                // 7, 7 and 9 give two stacks, with counts 2 and 1.
                stack = new InventoryItem(chest);
                stack.PrepareStackItem();
                Items.Add(stack);
            }

            stack.StackContentIDs.Add(chest.ID);
            stack.Count++;
        }

        // Needs the finished id lists, so it comes after the counting. A stack is new as long as
        // any one of its chests is.
        foreach (var stack in Items)
            stack.IsNew = chests.Any(chest => chest.IsNew && stack.StackContentIDs.Contains(chest.ID));
    }
}
