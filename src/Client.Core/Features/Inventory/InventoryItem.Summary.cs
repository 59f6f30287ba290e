using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>Many items in few lines.</summary>
public partial class InventoryItem
{
    /// <summary>A list of what a filter leaves begins with so much room.</summary>
    public const int MaxFilterListCapacity = 20;

    /// <summary>Leaves out what its static data keeps from lists.</summary>
    public static void GetItemsExcludingFilter(IList<InventoryItem>? allItems, ShowInInventoryRule inventoryRule, ref List<InventoryItem> filteredItems)
    {
        if (allItems == null)
            return;

        filteredItems.Clear();
        foreach (var item in allItems)
        {
            if (!item.IsExcludedBy(inventoryRule))
                filteredItems.Add(item);
        }
    }

    /// <summary>Whether the item's static data keeps it from lists.</summary>
    public bool IsExcludedBy(ShowInInventoryRule inventoryRule) => ItemType switch
    {
        InventoryItemType.InventoryResource => ResourceData?.Spec.ShowInInventoryRule == inventoryRule,
        InventoryItemType.InventoryConsumable => ConsumableSpec?.ShowInInventoryRule == inventoryRule,
        InventoryItemType.InventoryWorker => WorkerSpec == null || WorkerSpec.ShowInInventoryRule == inventoryRule,
        _ => false
    };

    /// <summary>Looks from now on like the offer that it came with.</summary>
    public void MergeFrom(Bundle bundle)
    {
        SafeMergeIdRefs(bundle.IdRefs);
        UpdateProgress();
    }

    public void SafeMergeIdRefs(IdRefs idRefs)
    {
        // The references may be those of a spec, which all its items share.
        _idRefs = _idRefs == null ? new IdRefs() : new IdRefs(_idRefs);
        _idRefs.MergeFrom(idRefs);
    }

    public bool IsMergeableForSummaryScreen(InventoryItem other) => ItemType == other.ItemType && RefId == other.RefId;

    /// <summary>Takes in more of the same. What the player had before counts from the first.</summary>
    public void FlattenIntoItem(InventoryItem other)
    {
        Count += other.Count;
        if (MetadataParams != null && other.MetadataParams != null && other.MetadataParams.PreviousCount < MetadataParams.PreviousCount)
            MetadataParams.MergeFrom(other.MetadataParams);

        // Whoever was counted later knows of all shards.
        if (!IsShard || other._currentShards <= _currentShards)
            return;
        _currentShards = other._currentShards;
        if (_progress != null && other._progress?[(int)InventoryItemViewState.CurrentInstanceShard] is { } shards)
            _progress[(int)InventoryItemViewState.CurrentInstanceShard] = shards;
    }
}
