/*
 * Takes requests to use consumables, and ids for the events of their start and end, and returns
 * without acting on them.
 */
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

/// <summary>Starts the boosts that the player uses.</summary>
public class ConsumableService(ServerContext ctx) : GSService(ctx)
{
    /// <summary>
    /// callbacks isn't called, neither for success nor for failure, so nothing may wait for it.
    /// </summary>
    [NotBuilt]
    public void RequestActivateConsumable(ConsumableSpec consumableSpec, CallbackContainer<bool> callbacks)
    {
    }

    [NotBuilt]
    public void RequestActivateConsumableInSlot(long consumableId, long slotId, CallbackContainer<bool> callbacks)
    {
    }

    [NotBuilt]
    public void AddToConsumableActivatedEvent(long consumableId)
    {
    }

    [NotBuilt]
    public void AddToConsumableExpiredEvent(long consumableId)
    {
    }
}
