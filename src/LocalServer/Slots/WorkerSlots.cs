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

    public IEnumerable<EntitySlot> Of(Player player) => _specs.SelectMany(spec => Enumerable.Range(1, spec.MaxSlots)
        .Select(place => new EntitySlot { Id = (spec.Id * 100) + place, SlotSpecId = spec.Id, SlotType = SlotType.Worker, WorkerSlotParams = new WorkerSlotParams() }));
}
