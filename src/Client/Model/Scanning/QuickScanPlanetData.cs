/*
 * Reports a quick scan target of type PLANET through the shared scan base, which supplies the
 * result properties and Dispose; Address is null.
 */
using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

[NotBuilt]
public class QuickScanPlanetData : QuickScanAbstractData<QuickScanPlanetResult, TreeNode>
{
    /// <summary>
    /// Sets neither ScanResult nor TargetData, so both keep their defaults.
    /// </summary>
    public QuickScanPlanetData(QuickScanResult quickScanResult, TreeNode planetData, FleetDeployedData playerFleet)
    {
    }

    public override QuickScanTargetType TargetType => QuickScanTargetType.PLANET;
    public override NodeAddress Address => null;
}
