namespace Vantro.OrvexServer.Events;

/// <summary>Gathers what happened to slots until the end of the tick.</summary>
public class SlotEventContainer
{
    readonly EventBatch<EntitySlot> _addedSlots = new();
    readonly EventBatch<(EntitySlot Slot, long Item)> _slotsItemRemoved = new();
    readonly EventBatch<long> _slotsToUpdate = new();
    readonly EventBatch<EntitySlot> _slotsAssignedItemsToUpdate = new();
    readonly EventBatch<SlotType> _slotTypesToUpdate = new();

    public void AddSlotToAddedSlots(EntitySlot slot) => _addedSlots.AddOnce(slot);
    public void AddSlotAssignedItemToUpdate(EntitySlot slot) => _slotsAssignedItemsToUpdate.AddOnce(slot);
    public void AddSlotItemRemoved(EntitySlot slot, long itemId) => _slotsItemRemoved.Add((slot, itemId));

    public void AddSlotToUpdate(EntitySlot slot)
    {
        _slotsToUpdate.AddOnce(slot.Id);
        _slotTypesToUpdate.AddOnce(slot.SlotType);
    }

    public void FireEvents()
    {
        if (_addedSlots.TryTake(out var slots))
            slots.ForEach(SlotEvents.TriggerSlotAddedEvent);
        if (_slotsItemRemoved.TryTake(out var removed))
            removed.ForEach(static removal => SlotEvents.TriggerSlotItemRemovedEvent(removal.Slot, removal.Item));
        if (_slotsToUpdate.TryTake(out var ids))
            ids.ForEach(SlotEvents.TriggerSlotUpdatedEvent);
        if (_slotsAssignedItemsToUpdate.TryTake(out slots))
            slots.ForEach(SlotEvents.TriggerSlotAssignedItemEvent);
        if (_slotTypesToUpdate.TryTake(out var types))
            types.ForEach(SlotEvents.TriggerSlotsOfTypeUpdatedEvent);
    }

    public void Clear()
    {
        _addedSlots.Clear();
        _slotsItemRemoved.Clear();
        _slotsToUpdate.Clear();
        _slotsAssignedItemsToUpdate.Clear();
        _slotTypesToUpdate.Clear();
    }
}
