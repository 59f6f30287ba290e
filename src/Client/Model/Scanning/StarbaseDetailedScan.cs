using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>What defends a station. The fleets are made of the message when it arrives.</summary>
public partial class StarbaseDetailedScan
{
    const int NoChest = -1;

    public bool HasChest => ChestIdRefs != null && ChestIdRefs.LocaId != NoChest;

    public List<ResourceData> ResourceDataList { get; set; }
    public Station DefensePlatformFleetData { get; set; }
    public FleetDeployedData[] DefensiveFleetsData { get; set; }

    /// <summary>For the fleet that scanned it.</summary>
    public ThreatLevel Threat { get; set; }
}
