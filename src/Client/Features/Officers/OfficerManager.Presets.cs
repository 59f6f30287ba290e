using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Officers;

/// <summary>Crews that the player has saved. Each lies in a slot of its own, which knows its place in the list; slots without one are spare.</summary>
public partial class OfficerManager
{
    const int LogGroup = (int)OrvexLogGroups.Officers;

    readonly Dictionary<int, Officer?[]> _officerPresetsCache = [];
    IList<EntitySlot> _presetSlotCache = new List<EntitySlot>();

    public IReadOnlyList<EntitySlot> PresetSlots => [.. _presetSlotCache];

    public bool TryGetOfficerPresets()
    {
        var isKnown = SlotManager.Instance.TryGetEntitySlotsOfType(SlotType.OfficerPreset, EntityType.Player, ref _presetSlotCache);
        if (!isKnown)
            Debug.LogErrorFormat(LogGroup, "{0}::TryGetPresetSlots() - Unable to get entity slots!", GetType().Name);
        return isKnown;
    }

    /// <summary>Finds a saved crew, everybody in their seat. Ids that the inventory doesn't know leave theirs empty.</summary>
    public Officer?[] GetPresetCrewFromIds(IList<long> officerIds, Inventory officerInventory)
    {
        var crew = new Officer?[FleetPlayerData.MAX_CREW_SIZE];
        for (var seat = 0; seat < Math.Min(officerIds.Count, crew.Length); seat++)
        {
            if (officerIds[seat] > 0 && officerInventory.TryGetItemByRefId(officerIds[seat], out var item, errorOnMissing: true))
                crew[seat] = item.Officer;
        }

        return crew;
    }

    /// <param name="order">The place in the list.</param>
    /// <param name="officerIds">By seat; 0 for an empty one.</param>
    public void SaveOfficerPreset(string presetName, int order, long slotId, List<long> officerIds, CallbackContainer<int> callbacks)
    {
        var tell = callbacks.OnSuccess;
        callbacks.OnSuccess = id =>
        {
            Remember(order, officerIds);
            tell?.Invoke(id);
        };
        _officerServiceCache.Required.SaveOfficerPreset(presetName, order, slotId, officerIds, callbacks);
    }

    /// <summary>Lists the saved crews by their places, and gives each place that is left a spare slot.</summary>
    /// <param name="makeRow">Gets the crew, its slot, its place, and the name that the player gave it, if any.</param>
    /// <returns>Null while nothing is known of them.</returns>
    public T?[]? GetPresetRows<T>(Func<Officer?[], long, int, string?, T> makeRow) where T : class
    {
        if (!TryGetOfficerPresets() || OfficerInventory is not { } officers)
            return null;

        var rows = new T?[_presetSlotCache.Count];
        foreach (var slot in _presetSlotCache.Where(static slot => slot.OfficerPresetSlotParams is { Order: >= 0 }))
        {
            var preset = slot.OfficerPresetSlotParams;
            if (preset.Order >= rows.Length)
            {
                Debug.LogErrorFormat(LogGroup, "OfficerPresetSlotParams.Order for entitySlot id {0} is out of bounds. Found Order {1}", slot.Id, preset.Order);
                continue;
            }

            _officerPresetsCache[preset.Order] = GetPresetCrewFromIds(preset.OfficerIds, officers);
            rows[preset.Order] = makeRow(_officerPresetsCache[preset.Order], slot.Id, preset.Order, preset.Name);
        }

        var spare = new Queue<EntitySlot>(_presetSlotCache.Where(static slot => slot.OfficerPresetSlotParams is not { Order: >= 0 }));
        for (var place = 0; place < rows.Length; place++)
        {
            if (rows[place] == null && spare.TryDequeue(out var slot))
                rows[place] = makeRow(_officerPresetsCache.GetValueOrDefault(place) ?? new Officer?[FleetPlayerData.MAX_CREW_SIZE], slot.Id, place, null);
        }

        return rows;
    }

    /// <summary>Whether saved crews hold more than the bridge: the player researches it.</summary>
    public bool AreBelowDeckPresetSlotsUnlocked() =>
        SpecManager.Instance.GetSlotSpecOfType(SlotType.OfficerPreset)?.OfficerPresetSpecParams is { } preset &&
        Hub.ResearchManager.GetResearchProject(preset.UpgradeResearchId) is { IsMaxLevel: true };

    /// <summary>Whether the officer sits in a ship that is at home, and whole: no hull changes its crew while it is damaged.</summary>
    public static bool CanChangeShips(Officer officer) =>
        officer is { State: OfficerState.Assigned, IsAssignedToAwayTeam: false, AssignedFleet: { } fleet } && (fleet.CurrentState & FleetState.CanReplaceOfficers) != 0
        && !fleet.IsDamaged && !fleet.IsDestroyed;

    /// <summary>Takes everybody out of the crew who can't leave their place.</summary>
    /// <returns>False when somebody had to go, or comes from another ship.</returns>
    public bool ValidateOfficersAvailableForFleet(ref Officer?[] officers, long fleetId)
    {
        var isAvailable = true;
        for (var seat = 0; seat < officers.Length; seat++)
        {
            if (officers[seat] is not { } officer || officer.State == OfficerState.Unassigned)
                continue;

            if (CanChangeShips(officer))
            {
                isAvailable &= officer.AssignedFleet?.ID == fleetId;
                continue;
            }

            officers[seat] = null;
            isAvailable = false;
        }

        return isAvailable;
    }

    void Remember(int place, List<long> officerIds)
    {
        if (OfficerInventory is { } officers)
            _officerPresetsCache[place] = GetPresetCrewFromIds(officerIds, officers);
    }
}
