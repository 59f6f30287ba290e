/*
 * Keeps one InventorySnapshot each for officers, resources and blueprints. TakeSnapshot has to run
 * before the change that a screen wants to show; until then TryGetSnapshotItem returns false.
 */
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.OrvexServer.Services;

/// <summary>What the player had before something was added, so that screens can show the difference.</summary>
public partial class InventoryService
{
    /// <summary>
    /// An id added here is snapshotted, but finding its items by item type needs a case in
    /// TryGetSnapshotItem as well.
    /// </summary>
    static readonly InventoryId[] snapshotInventoryIds = [InventoryId.Officers, InventoryId.Resources, InventoryId.Blueprints];

    readonly Dictionary<InventoryId, InventorySnapshot> _snapshots = new(snapshotInventoryIds.Length);

    public void TakeSnapshot()
    {
        foreach (var id in snapshotInventoryIds)
        {
            // An inventory that isn't there is passed over, and an earlier snapshot of it stays.
            if (GetInventory(id) is not { } inventory)
                continue;
            // Refills the existing object, so what it held before is gone.
            if (_snapshots.TryGetValue(id, out var snapshot))
                snapshot.Snapshot(inventory, DateTimeUtils.UtcNow);
            else
                _snapshots.Add(id, new InventorySnapshot(inventory, DateTimeUtils.UtcNow));
        }
    }

    public bool TryGetSnapshotItem(InventoryItemType itemType, long itemId, [NotNullWhen(true)] out IRewardable? item)
    {
        item = null;
        return itemType switch
        {
            InventoryItemType.InventoryResource => TryGetSnapshotItem(InventoryId.Resources, itemId, out item),
            InventoryItemType.InventoryOfficer => TryGetSnapshotItem(InventoryId.Officers, itemId, out item),
            _ => false
        };
    }

    public bool TryGetSnapshotItem(InventoryId inventoryId, long itemId, [NotNullWhen(true)] out IRewardable? item)
    {
        // Needed because TryGetItem doesn't run when there is no snapshot.
        item = null;
        return _snapshots.TryGetValue(inventoryId, out var snapshot) && snapshot.TryGetItem(itemId, out item);
    }
}
