/*
 * Turns the pushed slots from plain JSON objects into the protobuf map that is copied into
 * AllianceTerritorySlots.
 */
using System.Collections.Generic;
using Google.Protobuf.Collections;

namespace Vantro.OrvexServer.Models;

public partial class AllianceTerritorySlotsJson
{
    public MapField<long, AllianceAssignedTerritorySlot>? AssignedSlots { get; set; }

    public Dictionary<long, AllianceAssignedTerritorySlotJson> AssignedSlotsJson
    {
        set
        {
            AssignedSlots = new MapField<long, AllianceAssignedTerritorySlot>();
            foreach ((long id, AllianceAssignedTerritorySlotJson slot) in value)
            {
                // An id whose slot is null is left out of the map: reading its fields would throw.
                if (slot != null)
                    AssignedSlots[id] = new AllianceAssignedTerritorySlot { TerritoryId = slot.TerritoryId, State = (AllianceAssignedTerritorySlot.Types.TerritorySlotState)slot.State };
            }
        }
    }
}
