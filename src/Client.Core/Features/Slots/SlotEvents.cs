namespace Vantro.OrvexServer.Events;

/// <summary>News about the numbered places that players, alliances and ships have for things.</summary>
public static class SlotEvents
{
    public static HubEvent<EntitySlot> SlotAddedEvent;
    public static HubEvent<long> SlotUpdatedEvent;
    public static HubEvent<SlotType> SlotsOfTypeUpdatedEvent;
    public static HubEvent<EntitySlot> SlotAssignedItemEvent;
    public static HubEvent<EntitySlot, long> SlotItemRemovedEvent;

    public static void TriggerSlotAddedEvent(EntitySlot slot) => SlotAddedEvent.Raise(slot);
    public static void TriggerSlotUpdatedEvent(long slotId) => SlotUpdatedEvent.Raise(slotId);
    public static void TriggerSlotsOfTypeUpdatedEvent(SlotType type) => SlotsOfTypeUpdatedEvent.Raise(type);
    public static void TriggerSlotAssignedItemEvent(EntitySlot slot) => SlotAssignedItemEvent.Raise(slot);
    public static void TriggerSlotItemRemovedEvent(EntitySlot slot, long itemId) => SlotItemRemovedEvent.Raise(slot, itemId);
}
