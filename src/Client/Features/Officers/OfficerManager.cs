using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Officers;

public class OfficerManager
{
    /// <summary>The officer himself, or the one that an item stands for.</summary>
    public static bool TryMulticastOfficer(object? entry, out Officer? officer)
    {
        officer = entry as Officer
            ?? (entry is InventoryItem { ItemType: InventoryItemType.InventoryOfficer or InventoryItemType.InventoryOfficerShard } item ? item.Officer : null);
        return officer != null;
    }

    [NotBuilt] public long GetTotalOfficerLevel() => 0;
    [NotBuilt] public void AssignFleetOfficers(long fleetId, List<long> officerIDs, CallbackContainer<long> callbacks) { }
    [NotBuilt] public List<Officer> CreateSyntheticOfficers(IList<Officer> officers) => [];
    [NotBuilt] public void SaveOfficerPreset(string presetName, int order, long slotId, List<long> officerIds, CallbackContainer<int> callbacks) { }
    [NotBuilt] public bool TryGetOfficerPresets() => false;
    [NotBuilt] public bool AreBelowDeckPresetSlotsUnlocked() => false;
    [NotBuilt] public Officer?[] GetPresetCrewFromIds(IList<long> officerIds, Inventory officerInventory) => [];
    [NotBuilt] public bool ValidateOfficersAvailableForFleet(ref Officer?[] officers, long fleetId) => false;
    [NotBuilt] public void UpdateFilterStatus(Dictionary<string, bool> newFilterStatus) { }
    [NotBuilt] public IReadOnlyDictionary<string, bool> FiltersStatus => new Dictionary<string, bool>();
}
