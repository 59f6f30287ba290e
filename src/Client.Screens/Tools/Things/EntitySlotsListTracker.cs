/*
 * Keeps three selections: a kind of entity, a kind of slot, and one slot among those that match
 * both. A step of either kind goes through Step, which fetches the matching slots again; a step
 * among the slots only moves the index. The string properties read the selected slot through
 * TryGetSelectedEntitySlot and return its error text when there is none, so they can be displayed
 * directly.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Globalization;

namespace Vantro.Orvex.Slots;

/// <summary>Leads a developer through the places that somebody has for things of one kind.</summary>
public sealed class EntitySlotsListTracker
{
    /// <summary>
    /// The tracker receives this very list, so it is cleared and refilled in place and never
    /// replaced.
    /// </summary>
    readonly List<EntitySlot> _entitySlots = [];
    readonly EntityType[] _entityTypes = [EntityType.Player, EntityType.Alliance, EntityType.DeployedFleet, EntityType.Npc, EntityType.Officer, EntityType.Ship];
    /// <summary>
    /// Handed to the slot manager by ref, which may put another list here; that is why it is
    /// separate from _entitySlots and not readonly.
    /// </summary>
    IList<EntitySlot> _entitySlotsBuffer = new List<EntitySlot>();

    public EntitySlotsListTracker()
    {
        EntityTypeIndexTracker = new SelectedListIndexTracker(_entityTypes, 0);
        SlotTypeIndexTracker = new SelectedListIndexTracker(Enum.GetValues<SlotType>(), 0);
        EntitySlotIndexTracker = new SelectedListIndexTracker(_entitySlots, 0);
        // Comes after the trackers are made, because the update reads both selected types through
        // them.
        UpdateEntitySlotsList();
    }

    public SelectedListIndexTracker EntityTypeIndexTracker { get; }
    public SelectedListIndexTracker SlotTypeIndexTracker { get; }
    public SelectedListIndexTracker EntitySlotIndexTracker { get; }

    public EntityType SelectedEntityType => _entityTypes[EntityTypeIndexTracker.Index];
    /// <summary>
    /// Casts the index straight to the enum, which holds only while the values of SlotType count up
    /// from 0 without gaps. The entity type is looked up in its array instead, so that one may have
    /// any order.
    /// </summary>
    public SlotType SelectedSlotType => (SlotType)SlotTypeIndexTracker.Index;
    public string EntityTypeName => $"{SelectedEntityType}";
    public string SlotTypeName => $"{SelectedSlotType}";
    /// <summary>
    /// Counts the slots found for the current selection, not the kinds of slot.
    /// </summary>
    public int SlotTypeCount => _entitySlots.Count;

    public string EntitySlotId => TryGetSelectedEntitySlot(out var slot, out var error) ? Text(slot.Id) : error;

    /// <summary>
    /// A slot whose spec isn't found gives the same kind of message as text, not null.
    /// </summary>
    public string EntitySlotSpecName => TryGetSelectedEntitySlot(out var slot, out var error) ? SpecManager.Instance.GetSlotSpec(slot.SlotSpecId)?.Name ?? "No Entity Slot Selected" : error;

    /// <summary>The job of a worker, or whatever else the slot holds.</summary>
    public string EntitySlotItemId => !TryGetSelectedEntitySlot(out var slot, out var error) ? error
        : slot is { SlotType: SlotType.Worker, WorkerSlotParams: { } worker } ? worker.JobId
        : slot.SlotItemId is { } item ? Text(item) : "NULL";

    /// <summary>
    /// On success the message is empty; on failure the slot is null and the message can be shown in
    /// its place.
    /// </summary>
    public bool TryGetSelectedEntitySlot([NotNullWhen(true)] out EntitySlot? selectedSlot, out string errorMessage)
    {
        selectedSlot = EntitySlotIndexTracker.IsValid ? _entitySlots[EntitySlotIndexTracker.Index] : null;
        errorMessage = selectedSlot == null ? "No Entity Slots" : "";
        return selectedSlot != null;
    }

    public void IncrementEntityTypeIndex() => Step(EntityTypeIndexTracker.IncrementSelectedIndex);
    public void DecrementEntityTypeIndex() => Step(EntityTypeIndexTracker.DecrementSelectedIndex);
    public void IncrementSlotTypeIndex() => Step(SlotTypeIndexTracker.IncrementSelectedIndex);
    public void DecrementSlotTypeIndex() => Step(SlotTypeIndexTracker.DecrementSelectedIndex);
    public void IncrementSelectedEntitySlot() => EntitySlotIndexTracker.IncrementSelectedIndex();
    public void DecrementSelectedEntitySlot() => EntitySlotIndexTracker.DecrementSelectedIndex();

    public void UpdateEntitySlotsList()
    {
        // Cleared first, so that a lookup that finds nothing leaves an empty list and not the
        // slots of the previous selection.
        _entitySlots.Clear();
        if (SlotManager.Instance.TryGetEntitySlotsOfType(SelectedSlotType, SelectedEntityType, ref _entitySlotsBuffer))
            _entitySlots.AddRange(_entitySlotsBuffer);
    }

    static string Text(long id) => id.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Moves the index first, since the update reads the new selection.
    /// </summary>
    void Step(Action step)
    {
        step();
        UpdateEntitySlotsList();
    }
}
