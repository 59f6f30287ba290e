using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>What defends a station. The fleets are made of the message when it arrives.</summary>
public partial class StarbaseDetailedScan
{
    public List<ResourceData> ResourceDataList { get; set; }
    public Station DefensePlatformFleetData { get; set; }
    public FleetDeployedData[] DefensiveFleetsData { get; set; }

    /// <summary>Nobody may attack it now.</summary>
    public bool HasTruce => PlayerShield?.ExpiryTime?.ToDateTime() > DateTimeUtils.UtcNow;

    public bool HasChest => ChestIdRefs is { LocaId: not -1 };

    /// <summary>What threatens the fleet that scanned it.</summary>
    public ThreatLevel Threat { get; set; }
}
