/*
 * Answers the lookup of a slot with null and leaves slots as they are: the methods that return
 * void have empty bodies, so they assign nothing, clear nothing and invoke no callback.
 */
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

/// <summary>The numbered places that the player, his alliance and his ships have for things.</summary>
public class SlotService(ServerContext ctx) : GSService(ctx)
{
    [NotBuilt] public EntitySlot GetEntitySlotOfTypeById(long slotId, SlotType slotType, EntityType entityType) => null;

    /// <summary>
    /// The list comes back as the same reference, null included, so pass one in if you want to loop
    /// over it afterwards.
    /// </summary>
    [NotBuilt]
    public void GetEntitySlotsOfType(SlotType slotType, EntityType entityType, ref IList<EntitySlot> entitySlots)
    {
    }

    [NotBuilt]
    public void RequestAllEntitySlots(CallbackContainer<bool> callbacks)
    {
    }

    [NotBuilt]
    public void RequestEntitySlotsOfType(SlotType slotType, EntityType entityType, CallbackContainer<bool> callbacks, SyncLevel syncLevel)
    {
    }

    [NotBuilt]
    public void RequestClearEntitySlot(EntitySlot entitySlot, EntityType entityType, CallbackContainer<bool> callbacks)
    {
    }

    [NotBuilt]
    public void UpdateSlotAssignedItem(long slotId, long itemId, SlotType slotType, EntityType entityType)
    {
    }
}
