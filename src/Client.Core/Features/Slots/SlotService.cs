using System.Collections.Generic;
using System.Runtime.Serialization;

namespace Vantro.OrvexServer.Services;

/// <summary>The numbered places that the player, the alliance and the ships have: for jobs, boosts, officers and more.</summary>
public class SlotService : GSService
{
    const string AskAgainTask = "slots";
    const int SecondsToAskAgain = 30;

    static readonly string[] UpdateTargets = ["slot:add", "slot:update", "slot:assign", "slot:clear"];
    static readonly List<EntityType> _allValidEntityTypes = [EntityType.Player, EntityType.Alliance, EntityType.Ship];

    readonly SlotEventContainer _eventContainer = new();
    readonly SlotDataContainer _dataContainer;

    public SlotService(ServerContext ctx) : base(ctx)
    {
        _dataContainer = new SlotDataContainer(_eventContainer);
        ListenToPushes();
    }

    [DataContract]
    struct GetEntitySlotsRequest
    {
        [DataMember(Name = "entities")] public List<EntityType> EntityTypes;
    }

    [DataContract]
    struct GetEntitySlotTypeRequest
    {
        [DataMember(Name = "slot_type")] public SlotType SlotType;
        [DataMember(Name = "entities")] public List<EntityType> EntityTypes;
    }

    [DataContract]
    struct ClearEntitySlotsRequest
    {
        [DataMember(Name = "slot_id")] public long SlotId;
        [DataMember(Name = "target")] public EntityType EntityType;
    }

    public EntitySlot? GetEntitySlotOfTypeById(long slotId, SlotType slotType, EntityType entityType) =>
        _dataContainer.GetEntitySlotOfTypeById(slotId, slotType, entityType);

    /// <param name="entitySlots">Is cleared, or made.</param>
    public void GetEntitySlotsOfType(SlotType slotType, EntityType entityType, ref IList<EntitySlot> entitySlots) =>
        _dataContainer.GetEntitySlotsOfType(slotType, entityType, ref entitySlots);

    /// <summary>Asked for once in a session, so a lost reply is worth another try, and a refusal, as by a full disk, a later one.</summary>
    public void RequestAllEntitySlots(CallbackContainer<bool>? callbacks)
    {
        var request = Dispatcher.PostToGame(GameServerEndpoints.GET_SLOTS, SyncLevel.Regular, new GetEntitySlotsRequest { EntityTypes = _allValidEntityTypes });
        request.MaxRetries = HttpRequest.DEFAULT_NUM_RETRIES;
        Send(request, new CallbackContainer<bool>(callbacks?.OnSuccess, error =>
        {
            Scheduler.ScheduleTask(AskAgainTask, DateTimeUtils.UtcNow.AddSeconds(SecondsToAskAgain), onComplete =>
            {
                RequestAllEntitySlots(null);
                onComplete();
            });
            callbacks?.OnError?.Invoke(error);
        }, callbacks?.OnRetry));
    }

    /// <param name="entityType">Any other than those that own slots stands for all of them.</param>
    public void RequestEntitySlotsOfType(SlotType slotType, EntityType entityType, CallbackContainer<bool>? callbacks, SyncLevel syncLevel) => Send(
        Dispatcher.PostToGame(GameServerEndpoints.GET_SLOTS, syncLevel, new GetEntitySlotTypeRequest
        {
            SlotType = slotType, EntityTypes = _allValidEntityTypes.Contains(entityType) ? [entityType] : _allValidEntityTypes
        }), callbacks);

    /// <summary>
    /// Sends an order whose answer brings the player's slots of a type, before any push does. Those that it doesn't bring, as when it was damaged on its way,
    /// are asked for before the caller hears that it is done.
    /// </summary>
    public void Order<T>(HttpRequest request, SlotType slotType, T answer, CallbackContainer<T>? callbacks) => Dispatch(request, new CallbackContainer<T>(_ =>
    {
        if (request.BroughtRecords.Contains((int)EntityGroup.Types.Type.EntitySlotsData))
            Succeed();
        else
            RequestEntitySlotsOfType(slotType, EntityType.Player, new CallbackContainer<bool>(_ => Succeed(), _ => Succeed()), SyncLevel.None);

        void Succeed() => callbacks?.OnSuccess?.Invoke(answer);
    }, error =>
    {
        // Only a refusal says for sure that nothing has changed.
        if (error?.Type != GSError.ErrorType.SERVER)
            RequestEntitySlotsOfType(slotType, EntityType.Player, null, SyncLevel.None);
        callbacks?.OnError?.Invoke(error);
    }, callbacks?.OnRetry), () => answer);

    public void RequestClearEntitySlot(EntitySlot entitySlot, EntityType entityType, CallbackContainer<bool>? callbacks)
    {
        if (entitySlot == null)
        {
            Debug.LogErrorFormat("{0}::RequestClearEntitySlot() - Failed, null entity slot", GetType().Name);
            return;
        }

        var request = new ClearEntitySlotsRequest { SlotId = entitySlot.Id, EntityType = entityType };
        Dispatch(Dispatcher.PostToGame(GameServerEndpoints.CLEAR_SLOT, SyncLevel.None, request), callbacks, () =>
        {
            entitySlot.SlotItemId = null;
            _eventContainer.AddSlotToUpdate(entitySlot);
            return true;
        });
    }

    /// <summary>Shows it before the server tells it.</summary>
    public void UpdateSlotAssignedItem(long slotId, long itemId, SlotType slotType, EntityType entityType)
    {
        if (GetEntitySlotOfTypeById(slotId, slotType, entityType) is not { } slot)
            return;
        slot.SlotItemId = itemId;
        _eventContainer.AddSlotToUpdate(slot);
    }

    public void SlotUpdatedRtcEvent(RealtimeDataPayload payload) => _dataContainer.ParseSlotUpdatedJson(IncrementalJsonParsing, payload);
    public void SlotRemovedRtcEvent(RealtimeDataPayload payload) => _dataContainer.ParseSlotRemovedJson(IncrementalJsonParsing, payload);

    protected override void RegisterEvents(ServerContext ctx) =>
        ((GameServerModelRegistry)ctx.Internals.ModelRegistry).TryRegisterDataContainer(_dataContainer, EntityGroup.Types.Type.EntitySlotsData);

    protected override void Tick() => _eventContainer.FireEvents();

    protected override void OnApplicationPause(bool paused)
    {
        if (paused)
            _eventContainer.FireEvents();
    }

    void Send(HttpRequest request, CallbackContainer<bool>? callbacks) => Dispatch(request, callbacks, static () => true);

    void ListenToPushes()
    {
        if (Services.GetService<RealtimeService>() is not { } realtime)
            return;
        foreach (var target in UpdateTargets)
            realtime.RegisterDataByTargetListener(target, SlotUpdatedRtcEvent);
        realtime.RegisterDataByTargetListener("slot:remove", SlotRemovedRtcEvent);
    }
}
