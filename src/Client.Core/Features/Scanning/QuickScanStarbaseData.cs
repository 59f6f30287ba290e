using System;

namespace Vantro.OrvexServer.Models;

/// <summary>A station and what a scan found in it. The station's own data may be missing.</summary>
public class QuickScanStarbaseData : QuickScanAbstractData<QuickScanStarbaseResult, StarbaseData>, IEquatable<QuickScanStarbaseData>
{
    public QuickScanStarbaseData(QuickScanResult quickScanResult, FleetDeployedData? playerFleet, StarbaseData starbaseData) =>
        (ScanResult, TargetData) = (ResultFor(quickScanResult), starbaseData);

    public override QuickScanTargetType TargetType => QuickScanTargetType.STARBASE;
    public override NodeAddress Address => TargetData?.Address ?? NodeAddress.GalaxyAddress;
    public long StarbaseID => TargetData?.ID ?? 0;
    public StarbaseShieldData? StarbaseShieldData { get; private set; }

    /// <summary>How hard a fight would be for the fleet that scanned it.</summary>
    public ThreatLevel Threat { get; private set; }

    public void SetShieldData(StarbaseShieldData? shield) => StarbaseShieldData = shield;
    public void SetThreatLevel(ThreatLevel level) => Threat = level;

    public bool Equals(QuickScanStarbaseData? other) => other != null && StarbaseID == other.StarbaseID;
    public override bool Equals(object? obj) => Equals(obj as QuickScanStarbaseData);
    public override int GetHashCode() => StarbaseID.GetHashCode();
}
