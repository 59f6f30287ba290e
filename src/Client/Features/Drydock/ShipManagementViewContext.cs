using Vantro.Client.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.ShipManagement;

/// <summary>What the drydock shows of a fleet.</summary>
[NotBuilt]
public class ShipManagementViewContext
{
    public FleetPlayerData CurrentFleet { get; set; }
}
