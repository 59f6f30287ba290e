using System;
using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>One side of a battle, with the fleets that its report shows.</summary>
public partial class FleetData
{
    public List<FleetDeployedData> DeployedFleetsData { get; set; }

    /// <summary>The platforms of a station that was attacked.</summary>
    public Station StationDefenses { get; set; }

    /// <summary>-1 for a ship of another side.</summary>
    public long GetFleetIdForShip(long shipId)
    {
        foreach (var (id, fleet) in DeployedFleets ?? [])
            if (fleet.ShipIds?.Contains(shipId) == true)
                return id;
        return -1;
    }
}
