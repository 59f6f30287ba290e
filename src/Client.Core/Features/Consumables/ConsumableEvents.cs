namespace Vantro.OrvexServer.Events;

/// <summary>News about consumables in use.</summary>
public static class ConsumableEvents
{
    public static HubEvent<long> ConsumableActivatedEvent;
    public static HubEvent<long> ConsumableExpiredEvent;

    /// <summary>Raised after the news about each consumable.</summary>
    public static HubEvent ConsumablesUpdatedEvent;

    public static void TriggerConsumableActivatedEvent(long consumableId) => ConsumableActivatedEvent.Raise(consumableId);
    public static void TriggerConsumableExpiredEvent(long consumableId) => ConsumableExpiredEvent.Raise(consumableId);
    public static void TriggerConsumablesUpdatedEvent() => ConsumablesUpdatedEvent.Raise();
}
