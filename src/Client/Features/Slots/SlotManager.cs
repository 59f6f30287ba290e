/*
 * Answers questions about entity slots by asking the cached SlotService and narrowing its lists by
 * the slots' specs. TryGetEntitySlotsOfType is the common way in: the worker and commander skill
 * lookups filter what it fills in. The start of a game session triggers a request for all slots.
 * Members that go through Service put up with a missing service, while those that go through
 * Required count on it.
 */
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Orvex.Slots;

/// <summary>The places that the player, the alliance and the ships have for one kind of thing each. As many jobs can run as there are places for them.</summary>
public class SlotManager : MonoSingleton<SlotManager>
{
    const long NoGroup = -1;

    CachedService<SlotService> _slotServiceCache;
    /// <summary>
    /// Scratch list for GetWorkerSlotOfJobTypeCount. Its contents mean something only until the
    /// next count, so don't hand it out.
    /// </summary>
    IList<EntitySlot> _entitySlotBuffer = new List<EntitySlot>();

    protected override void Listen() => LifecycleManagerEvents.GameSessionStartedEvent += GameSessionStartedEventHandler;

    /// <summary>How many jobs of a kind can run at once.</summary>
    public int GetWorkerSlotOfJobTypeCount(JobType jobType, EntityType entityType) =>
        TryGetWorkerEntitySlotsOfType(jobType, entityType, ref _entitySlotBuffer) ? _entitySlotBuffer.Count : 0;

    /// <param name="entitySlots">Is cleared, or made.</param>
    public bool TryGetWorkerEntitySlotsOfType(JobType jobType, EntityType entityType, [NotNull] ref IList<EntitySlot>? entitySlots)
    {
        if (!TryGetEntitySlotsOfType(SlotType.Worker, entityType, ref entitySlots))
            return false;

        // Runs backwards because RemoveAt moves later entries down. Removing index 1 of three puts
        // the last one at 1, and that one has been checked already.
        for (var i = entitySlots.Count - 1; i >= 0; i--)
        {
            // A slot without a spec or without worker parameters gives null here, which equals no
            // job type, so it goes as well.
            if (SpecManager.Instance.GetSlotSpec(entitySlots[i].SlotSpecId)?.WorkerSlotSpecParams?.JobType != (int)jobType)
                entitySlots.RemoveAt(i);
        }

        // True says that the service was there. The list can still be empty after the filter.
        return true;
    }

    /// <inheritdoc cref="TryGetWorkerEntitySlotsOfType"/>
    public bool TryGetEntitySlotsOfType(SlotType slotType, EntityType entityType, [NotNull] ref IList<EntitySlot>? entitySlots)
    {
        // Made before the service is checked, so that the caller has a list even when the answer
        // is false.
        entitySlots ??= new List<EntitySlot>();
        if (!_slotServiceCache.HasService)
            return false;
        _slotServiceCache.Required.GetEntitySlotsOfType(slotType, entityType, ref entitySlots);
        return true;
    }

    /// <summary>False only before the login; the slot may be missing all the same.</summary>
    public bool TryGetEntitySlotOfTypeById(long slotId, SlotType slotType, EntityType entityType, out EntitySlot? entitySlot)
    {
        // Null without a service as well as for a missing slot; the return value tells the two
        // apart.
        entitySlot = _slotServiceCache.Service?.GetEntitySlotOfTypeById(slotId, slotType, entityType);
        return _slotServiceCache.HasService;
    }

    /// <summary>Where a commander's skill of a group is chosen.</summary>
    public EntitySlot? GetCommanderSkillSlotFromGroupId(long groupId, long officerId)
    {
        IList<EntitySlot>? slots = null;
        // Refuses -1 and everything below before any lookup; 0 counts as a group.
        if (groupId <= NoGroup || !TryGetEntitySlotsOfType(SlotType.SelectableSkill, EntityType.Player, ref slots))
            return null;

        foreach (var slot in slots)
        {
            // Group and officer must both match, and the first such slot wins. Slots without skill
            // parameters are passed over.
            if (SpecManager.Instance.GetSlotSpec(slot.SlotSpecId)?.SelectableSkillSlotSpecParams is { } skill && skill.SelectableGroupId == groupId && skill.OfficerId == officerId)
                return slot;
        }

        return null;
    }

    /// <summary>
    /// Without a service the request is dropped, and nothing here calls the callbacks.
    /// </summary>
    public void RequestAllEntitySlots(CallbackContainer<bool>? callbacks) => _slotServiceCache.Service?.RequestAllEntitySlots(callbacks);

    public void RequestEntitySlotsOfType(SlotType slotType, EntityType entityType, CallbackContainer<bool>? callbacks, SyncLevel syncLevel) =>
        _slotServiceCache.Required.RequestEntitySlotsOfType(slotType, entityType, callbacks, syncLevel);

    public void RequestClearEntitySlot(EntitySlot entitySlot, EntityType entityType, CallbackContainer<bool>? callbacks) =>
        _slotServiceCache.Required.RequestClearEntitySlot(entitySlot, entityType, callbacks);

    public void UpdateSlotAssignedItem(long slotId, long consumableId, SlotType slotType, EntityType entityType) =>
        _slotServiceCache.Required.UpdateSlotAssignedItem(slotId, consumableId, slotType, entityType);

    /// <summary>
    /// Only a failure has a handler, which logs it. A null error is written as a fixed text.
    /// </summary>
    void GameSessionStartedEventHandler() => RequestAllEntitySlots(new CallbackContainer<bool>(null, static error => Debug.LogException(
        $"SlotManager:GameSessionStartedEventHandler() Critical Error! Failed to request all Entity Slots after Login:\n{error?.ToString() ?? "[NULL GS ERROR]"}")));
}
