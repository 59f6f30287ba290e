using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Slots;

/// <summary>The places that the player, his alliance and his ships have for one kind of thing each.</summary>
[NotBuilt]
public class SlotManager
{
    public static SlotManager Instance { get; } = new();

    /// <summary>How many jobs of a kind can run at once.</summary>
    public int GetWorkerSlotOfJobTypeCount(JobType jobType, EntityType entityType) => 0;
    public bool TryGetWorkerEntitySlotsOfType(JobType jobType, EntityType entityType, ref IList<EntitySlot> entitySlots) => false;
    public bool TryGetEntitySlotsOfType(SlotType slotType, EntityType entityType, ref IList<EntitySlot> entitySlots) => false;

    public bool TryGetEntitySlotOfTypeById(long slotId, SlotType slotType, EntityType entityType, out EntitySlot entitySlot)
    {
        entitySlot = null;
        return false;
    }

    public EntitySlot GetCommanderSkillSlotFromGroupId(long groupId, long officerId) => null;

    public void RequestAllEntitySlots(CallbackContainer<bool> callbacks)
    {
    }

    public void RequestEntitySlotsOfType(SlotType slotType, EntityType entityType, CallbackContainer<bool> callbacks, SyncLevel syncLevel)
    {
    }

    public void RequestClearEntitySlot(EntitySlot entitySlot, EntityType entityType, CallbackContainer<bool> callbacks)
    {
    }

    public void UpdateSlotAssignedItem(long slotId, long consumableId, SlotType slotType, EntityType entityType)
    {
    }
}
