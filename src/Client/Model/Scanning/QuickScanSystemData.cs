/*
 * Describes a quick scan aimed at a system: the kind is fixed as SYSTEM, and the address is the
 * target data itself, which is a NodeAddress.
 */
using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

[NotBuilt]
public class QuickScanSystemData : QuickScanAbstractData<QuickScanSystemResult, NodeAddress>
{
    public QuickScanSystemData(QuickScanResult quickScanResult, NodeAddress systemData, FleetDeployedData playerFleet)
    {
    }

    public override QuickScanTargetType TargetType => QuickScanTargetType.SYSTEM;
    public override NodeAddress Address => TargetData;
}
