using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.Json.Nodes;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.GameData;
using Orvex.LocalServer.Jobs;
using Orvex.LocalServer.Messages.GameServer;
using Orvex.LocalServer.Push;

namespace Orvex.LocalServer.Slots;

/// <summary>The places for jobs: as many of a kind can run at once as there are places for it.</summary>
internal sealed class WorkerSlots(StaticTables tables, JobBook jobs, GamePush push) : ISlots
{
    private readonly List<SlotSpec> _specs = [.. tables.Get<StaticSyncSlotSpecsResponse>().Spec.Where(spec => spec.WorkerSlotSpecParams != null)];

    public IEnumerable<EntitySlot> Of(Player player) => _specs.SelectMany(spec => new[] { spec }.Places().Take(jobs.WorkersFor(player, (JobType)spec.WorkerSlotSpecParams.JobType))).Select(slot =>
    {
        slot.WorkerSlotParams = new WorkerSlotParams();
        return slot;
    });

    /// <summary>Tells of the places that something opens.</summary>
    public void Change(Player player, Action change)
    {
        var known = Of(player).Select(static slot => slot.Id).ToHashSet();
        change();
        foreach (var slot in Of(player).Where(slot => !known.Contains(slot.Id)))
        {
            push.Send(player.Id, "slot:add",
                new JsonObject { ["slot_id"] = slot.Id, ["slot_spec_id"] = slot.SlotSpecId, ["slot_type"] = (int)slot.SlotType, ["worker_slot_params"] = new JsonObject() });
        }
    }
}
