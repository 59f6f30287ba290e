using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>An inventory as it was before something was added to it.</summary>
public sealed class InventorySnapshot
{
    readonly Dictionary<long, IRewardable> _itemIndex;
    readonly List<long> _itemIds;

    public InventorySnapshot(Inventory sourceInventory, DateTime timestamp)
    {
        (_itemIndex, _itemIds, Id) = (new(sourceInventory.Items.Count), new(sourceInventory.Items.Count), sourceInventory.Id);
        Snapshot(sourceInventory, timestamp);
    }

    public InventoryId Id { get; }
    public DateTime SnapshotTimestamp { get; private set; }

    /// <summary>The ids stand in the order of the inventory.</summary>
    public IReadOnlyList<long> ItemIds => _itemIds;

    /// <returns>False for another inventory, which changes nothing.</returns>
    public bool Snapshot(Inventory sourceInventory, DateTime timestamp)
    {
        if (sourceInventory.Id != Id)
            return false;

        _itemIndex.Clear();
        _itemIds.Clear();
        foreach (var item in sourceInventory.Items.Where(item => _itemIndex.TryAdd(item.ID, new InventoryItemSnapshot(item))))
            _itemIds.Add(item.ID);
        SnapshotTimestamp = timestamp;
        return true;
    }

    public bool TryGetItem(long id, out IRewardable? result) => _itemIndex.TryGetValue(id, out result);
}
