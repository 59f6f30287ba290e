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
            var isExcluded = item.ItemType switch
            {
                InventoryItemType.InventoryResource => item.ResourceData?.Spec.ShowInInventoryRule == inventoryRule,
                InventoryItemType.InventoryConsumable => item.ConsumableSpec?.ShowInInventoryRule == inventoryRule,
                InventoryItemType.InventoryWorker => item.WorkerSpec == null || item.WorkerSpec.ShowInInventoryRule == inventoryRule,
                _ => false
            };
            if (!isExcluded)
                filteredItems.Add(item);
        }
    }

    public bool IsMergeableForSummaryScreen(InventoryItem other) => ItemType == other.ItemType && RefId == other.RefId;

    /// <summary>Takes in more of the same. What the player had before counts from the first.</summary>
    public void FlattenIntoItem(InventoryItem other)
    {
        Count += other.Count;
        if (MetadataParams != null && other.MetadataParams != null && other.MetadataParams.PreviousCount < MetadataParams.PreviousCount)
            MetadataParams.MergeFrom(other.MetadataParams);
    }
}
