/*
 * Mirrors the server's record of one mine as slot objects that outlive each record. The
 * constructor makes the first ones; UpdateNodeData then matches every later record by slot ID,
 * refreshing what stays, dropping what is gone and adding what is new. Both paths rely on
 * ValidateSlot to decide whether a slot gets an object. UpdateNodeData doesn't raise
 * OnNodesUpdatedEvent; that takes a separate call to FireUpdatedEvent.
 */
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.OrvexServer.Models;

/// <summary>A mine with its slots. They stay the same objects as long as the server tells of them.</summary>
public class MiningNodeData
{
    const int UsualSlots = 5;

    public MiningNodeData(MiningNode node, NodeAddress address)
    {
        (Node, Address) = (node, address);
        // Node and Address are set before this loop because each slot is handed this object while
        // it is still being built.
        foreach (var slot in node.MiningSlots)
        {
            if (TryCreateSlot(slot, out var slotData, true))
                MiningSlots.Add(slotData);
        }
    }

    public HubEvent OnNodesUpdatedEvent;

    /// <summary>The last record.</summary>
    public MiningNode Node { get; private set; }
    public NodeAddress Address { get; }
    public List<MiningSlotData> MiningSlots { get; } = new(UsualSlots);

    /// <summary>
    /// Only the first slot is asked; -1 when there is none or it has no point data.
    /// </summary>
    public long ResourceId => MiningSlots is [{ SlotData.PointData: { } point }, ..] ? point.ResourceID : -1;

    /// <summary>Who is there; null at a free mine.</summary>
    public FleetDeployedData? Holder => MiningSlots is [{ DockedFleet: { } fleet }, ..] ? fleet : null;

    /// <summary>The player can dig there, or does already.</summary>
    public bool IsFree => MiningSlots.Exists(static slot => slot.CurrentState == MiningSlotState.Unoccupied || slot.DockedFleet is { IsLocalPlayer: true });

    /// <summary>Somebody docks there, or somebody could.</summary>
    public static bool ValidateSlot(MiningSlot slot, bool verbose)
    {
        // A fleet ID settles it, even on an inactive slot. Without one, an occupied slot is
        // refused silently, and an inactive slot is refused with an error in the log.
        if (slot.DeployedFleetId != -1)
            return true;
        if (slot.IsOccupied)
            return false;
        if (!slot.IsActive)
            Debug.LogErrorFormat("Slot {0} - is not active", slot.SlotID);
        return slot.IsActive;
    }

    public bool TryCreateSlot(MiningSlot slot, [NotNullWhen(true)] out MiningSlotData? slotData, bool verbose)
    {
        slotData = ValidateSlot(slot, verbose) ? new MiningSlotData(this, slot) : null;
        return slotData != null;
    }

    /// <param name="outdatedSlots">Gets those that are gone.</param>
    /// <param name="newSlots">Is emptied, and gets those that have come.</param>
    public void UpdateNodeData(MiningNode node, ref List<MiningSlotData> outdatedSlots, ref List<MiningSlotData> newSlots)
    {
        Node = node;
        newSlots ??= new List<MiningSlotData>(UsualSlots);
        newSlots.Clear();

        // Starts with all known slots and loses each one the record confirms. With 1, 2, 3 known
        // and valid slots 2, 3, 4 in the record, 1 is left here, 4 is new, and the mine ends with
        // 2, 3, 4.
        var gone = new List<MiningSlotData>(MiningSlots);
        foreach (var slot in node.MiningSlots)
        {
            var slotData = gone.Find(known => known.ID == slot.SlotID);
            if (slotData == null)
            {
                if (!TryCreateSlot(slot, out slotData, true))
                    continue;
                newSlots.Add(slotData);
            }
            else if (ValidateSlot(slot, true))
            {
                gone.Remove(slotData);
                slotData.UpdateSlotData(slot);
            }

            // Also reached by a known slot that has just failed validation, so its observers are
            // notified although it is about to be removed.
            slotData.DirtyFlagsObservable.TriggerReactiveEvent();
        }

        MiningSlots.RemoveAll(gone.Contains);
        MiningSlots.AddRange(newSlots);
        (outdatedSlots ??= []).AddRange(gone);
    }

    public void RefreshSlotsResources() => MiningSlots.ForEach(static slot => slot.RefreshSlotResources());

    public bool ContainsSlot(long slotID) => MiningSlots.Exists(slot => slot.ID == slotID);

    public void FireUpdatedEvent() => OnNodesUpdatedEvent.Raise();
}
