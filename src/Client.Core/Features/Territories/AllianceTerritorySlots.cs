/*
 * Answers questions about territories from the alliance's assigned slots, scanning their values at
 * each call.
 */
using System.Linq;

namespace Vantro.OrvexServer.Models;

public partial class AllianceTerritorySlots
{
    /// <summary>Whether the alliance owns the territory, or fights for it.</summary>
    public bool IsAssignedToTerritory(long territoryId)
    {
        foreach (var slot in AssignedSlots.Values)
        {
            if (slot.TerritoryId == territoryId)
                return true;
        }

        return false;
    }

    /// <summary>
    /// Stricter than IsAssignedToTerritory: a slot that names the territory in another state
    /// doesn't count.
    /// </summary>
    public bool Owns(long territoryId) =>
        AssignedSlots.Values.Any(slot => slot.TerritoryId == territoryId && slot.State == AllianceAssignedTerritorySlot.Types.TerritorySlotState.Owned);

    public long[] GetAssignedTerritoryIds() => [.. AssignedSlots.Values.Select(static slot => slot.TerritoryId)];
}
