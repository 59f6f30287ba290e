namespace Vantro.Orvex.Inventories;

/// <summary>All things of one kind that the tables know, a group at a time, for developers who look for an id.</summary>
public interface IInventoryItemCategoryCheats
{
    int Id { get; }
    InventoryItemType Type { get; }
    string SubCategoryName { get; }
    string InventoryItemName { get; }
    SelectedListIndexTracker SubCategoryIndexTracker { get; }
    SelectedListIndexTracker InventoryItemIndexTracker { get; }
    void UpdateInventorySubCategories();
    void UpdateInventoryItems();
    bool TryGetSelectedInventoryItemId(out long id);
    long[] GetAllInventoryItems();
}
