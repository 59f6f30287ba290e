using System;

namespace Vantro.OrvexServer.Models;

/// <summary>A system, by its address, and what a scan found in it.</summary>
public class QuickScanSystemData : QuickScanAbstractData<QuickScanSystemResult, NodeAddress>
{
    public QuickScanSystemData(QuickScanResult? quickScanResult, NodeAddress systemData, FleetDeployedData? playerFleet)
    {
        if (systemData == null || systemData == NodeAddress.InvalidAddress)
            throw new ArgumentNullException(nameof(systemData));
        (ScanResult, TargetData) = (ResultFor(quickScanResult), systemData);
    }

    public override QuickScanTargetType TargetType => QuickScanTargetType.SYSTEM;
    public override NodeAddress Address => TargetData;
}
