using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.OfficerAssignment;

/// <summary>The crew of one ship, as it is and as the player would have it.</summary>
public class OfficerAssignmentViewContext
{
    public FleetPlayerData? CurrentFleet { get; set; }
}
