using System.Runtime.Serialization;

namespace Vantro.OrvexServer.Services;

/// <summary>Starts the boosts that the player uses. What they do comes as a buff, and those that take a place show up in their slot.</summary>
public class ConsumableService(ServerContext ctx) : GSService(ctx)
{
    readonly ConsumableEventsContainer _eventContainer = new();

    [DataContract]
    struct ActivateConsumableRequest
    {
        [DataMember(Name = "consumable_id")] public long ConsumableId;
    }

    [DataContract]
    struct ActivateConsumableInSlotRequest
    {
        [DataMember(Name = "consumable_id")] public long ConsumableId;
        [DataMember(Name = "slot_id")] public long SlotId;
    }

    public void RequestActivateConsumable(ConsumableSpec consumableSpec, CallbackContainer<bool> callbacks)
    {
        if (consumableSpec == null)
        {
            Debug.LogErrorFormat("{0}::RequestActivateConsumable - Cannot request activate consumable as specified spec is null!", GetType().Name);
            return;
        }

        Send(new ActivateConsumableRequest { ConsumableId = consumableSpec.Id }, new CallbackContainer<bool>(result =>
        {
            callbacks?.OnSuccess?.Invoke(result);
            if (!consumableSpec.RequiresSlot)
                AddToConsumableActivatedEvent(consumableSpec.Id);
        }, callbacks?.OnError));
    }

    public void RequestActivateConsumableInSlot(long consumableId, long slotId, CallbackContainer<bool> callbacks) =>
        Send(new ActivateConsumableInSlotRequest { ConsumableId = consumableId, SlotId = slotId }, new CallbackContainer<bool>(result =>
        {
            Services.GetRequiredService<SlotService>().UpdateSlotAssignedItem(slotId, consumableId, SlotType.Consumable, EntityType.Player);
            callbacks?.OnSuccess?.Invoke(result);
        }, callbacks?.OnError));

    public void AddToConsumableActivatedEvent(long consumableId) => _eventContainer.AddToConsumableActivated(consumableId);
    public void AddToConsumableExpiredEvent(long consumableId) => _eventContainer.AddToConsumableExpired(consumableId);

    protected override void Tick() => _eventContainer.FireEvents();

    protected override void OnApplicationPause(bool paused)
    {
        if (paused)
            _eventContainer.FireEvents();
    }

    void Send<T>(T body, CallbackContainer<bool> callbacks) =>
        Dispatch(Dispatcher.PostToGame(GameServerEndpoints.ACTIVATE_CONSUMABLE, SyncLevel.Regular, body), callbacks, static () => true);
}
