using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>The jobs that all members of the player's alliance share. They come in the slots of the alliance.</summary>
public partial class JobService
{
    /// <summary>Takes over what is in the slots now.</summary>
    public void SetAllianceJobs()
    {
        IList<EntitySlot> slots = [];
        SlotService.GetEntitySlotsOfType(SlotType.Worker, EntityType.Alliance, ref slots);
        UpdateJobs((slots ?? []).Select(static slot => slot.WorkerSlotParams?.Job).OfType<Job>().Where(static job => job.IsAllianceJob).ToList(), isAllianceUpdate: true);
    }

    void ListenToAlliance()
    {
        Hear(ref AllianceEvents.AllianceJobsUpdatedEvent, RefreshJobHelp);
        Hear(ref AllianceEvents.AllianceLeftEvent, ForgetAllianceJobs);
        Hear(ref AllianceEvents.AllianceKickedEvent, ForgetAllianceJobs);
        Hear(ref SlotEvents.SlotAddedEvent, OnSlotChanged);
        Hear(ref SlotEvents.SlotAssignedItemEvent, OnSlotChanged);
        Hear(ref SlotEvents.SlotUpdatedEvent, OnSlotUpdated);
        Hear(ref SlotEvents.SlotItemRemovedEvent, OnSlotEmptied);
    }

    void OnSlotChanged(EntitySlot slot)
    {
        if (slot.SlotType == SlotType.Worker && IsOfAlliance(slot.Id))
            SetAllianceJobs();
    }

    void OnSlotUpdated(long slotId)
    {
        if (IsOfAlliance(slotId))
            SetAllianceJobs();
    }

    void OnSlotEmptied(EntitySlot slot, long itemId) => OnSlotChanged(slot);

    bool IsOfAlliance(long slotId) => SlotService.GetEntitySlotOfTypeById(slotId, SlotType.Worker, EntityType.Alliance) != null;

    /// <summary>Nobody is told that they are done: they go on without the player.</summary>
    void ForgetAllianceJobs()
    {
        foreach (var job in _jobs.FindAll(static job => job.IsAllianceJob))
        {
            JobEventContainer.AddJobDiscardedEvent(job);
            Forget(job);
        }

        JobEventContainer.SetJobsUpdated();
        RefreshJobHelp();
    }
}
