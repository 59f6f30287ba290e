/*
 * Sets the inventory pip to the number of entries in the chest inventory, not their amounts, at
 * each inventory update. Without that inventory the count stays.
 */
namespace Vantro.Orvex.Notifications;

/// <summary>Chests that can be opened.</summary>
public class InventoryPipManager : PipTypeManager
{
    CachedService<InventoryService> _inventoryServiceCached;

    public override void Initialize() => Hear(ref InventoryEvents.InventoryUpdatedEvent, OnInventoryUpdated);

    void OnInventoryUpdated()
    {
        if (_inventoryServiceCached.Required.GetInventory(InventoryId.Chests) is { } chests)
            PipType.Inventory.SetCount(chests.Items.Count);
    }
}
