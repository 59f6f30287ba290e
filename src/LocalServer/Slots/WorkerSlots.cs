using System.Collections.Generic;
using System.Linq;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Messages.GameServer;

namespace Orvex.LocalServer.Slots;

/// <summary>As many jobs of a kind as there are places for them can run at once.</summary>
internal sealed class WorkerSlots(StaticTables tables) : ISlots
{
    private readonly List<SlotSpec> _specs = [.. tables.Get<StaticSyncSlotSpecsResponse>().Spec.Where(spec => spec.WorkerSlotSpecParams != null)];

    public IEnumerable<EntitySlot> Of(Player player) => _specs.Places().Select(slot =>
    {
        slot.WorkerSlotParams = new WorkerSlotParams();
        return slot;
    });
}
