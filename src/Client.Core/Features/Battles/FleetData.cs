using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// One side of a battle. What it has for each ship stands in arrays, in the order of <see cref="ShipIds"/>.
/// </summary>
public partial class FleetData
{
    Dictionary<long, List<OfficerData?>>? _fleetOfficers;

    /// <summary>Made of the records when the report arrives, in their order.</summary>
    public List<FleetDeployedData>? DeployedFleetsData { get; set; }

    /// <summary>The platforms of a station that was attacked.</summary>
    public Station? StationDefenses { get; set; }

    /// <summary>Null for a fleet without a crew.</summary>
    public List<OfficerData?>? GetOfficers(long fleetID)
    {
        _fleetOfficers ??= new(FleetsOfficers?.Count ?? 0);
        if (_fleetOfficers.TryGetValue(fleetID, out var officers) || FleetsOfficers == null || !FleetsOfficers.TryGetValue(fleetID, out var crew))
            return officers;
        return _fleetOfficers[fleetID] = crew.Select(static officer => officer == null ? null : new OfficerData(officer)).ToList();
    }

    /// <summary>-1 for a ship of another side.</summary>
    public long GetFleetIdForShip(long shipID)
    {
        foreach (var (id, fleet) in DeployedFleets ?? [])
        {
            if (fleet?.ShipIds?.Contains(shipID) == true)
                return id;
        }

        return -1;
    }

    /// <summary>Empty for a fleet of another side.</summary>
    public string GetUserIdForFleet(long fleetId) => DeployedFleets?.GetValueOrDefault(fleetId)?.Uid ?? "";
}
