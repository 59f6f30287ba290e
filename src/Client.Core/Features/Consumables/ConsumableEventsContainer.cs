namespace Vantro.OrvexServer.Events;

public class ConsumableEventsContainer
{
    readonly EventBatch<long> _consumablesActivated = new();
    readonly EventBatch<long> _consumablesExpired = new();

    public void AddToConsumableActivated(long consumableId) => _consumablesActivated.AddOnce(consumableId);
    public void AddToConsumableExpired(long consumableId) => _consumablesExpired.AddOnce(consumableId);

    public void FireEvents()
    {
        var hasNews = _consumablesActivated.TryTake(out var ids);
        ids.ForEach(ConsumableEvents.TriggerConsumableActivatedEvent);
        hasNews |= _consumablesExpired.TryTake(out ids);
        ids.ForEach(ConsumableEvents.TriggerConsumableExpiredEvent);
        if (hasNews)
            ConsumableEvents.TriggerConsumablesUpdatedEvent();
    }

    public void Clear()
    {
        _consumablesActivated.Clear();
        _consumablesExpired.Clear();
    }
}
