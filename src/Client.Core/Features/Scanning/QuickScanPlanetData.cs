using System;

namespace Vantro.OrvexServer.Models;

/// <summary>A planet and what a scan found on it.</summary>
public class QuickScanPlanetData : QuickScanAbstractData<QuickScanPlanetResult, TreeNode>
{
    public QuickScanPlanetData(QuickScanResult? quickScanResult, TreeNode? planetData, FleetDeployedData? playerFleet)
    {
        ArgumentNullException.ThrowIfNull(planetData);
        (ScanResult, TargetData) = (ResultFor(quickScanResult), planetData);
    }

    public override QuickScanTargetType TargetType => QuickScanTargetType.PLANET;
    public override NodeAddress Address => TargetData.Address;
}
