/*
 * Reports a quick scan target of type STARBASE through the shared scan base and adds shield data
 * and an identifier, which read null and 0.
 */
using Vantro.Client.Core;

namespace Vantro.OrvexServer.Models;

[NotBuilt]
public class QuickScanStarbaseData : QuickScanAbstractData<QuickScanStarbaseResult, StarbaseData>
{
    /// <summary>
    /// The fleet comes before the target here, while QuickScanPlanetData takes the target first.
    /// </summary>
    public QuickScanStarbaseData(QuickScanResult quickScanResult, FleetDeployedData playerFleet, StarbaseData starbaseData)
    {
    }

    public override QuickScanTargetType TargetType => QuickScanTargetType.STARBASE;
    public override NodeAddress Address => null;
    /// <summary>
    /// Has no setter and reads null, so check it before reading the shield.
    /// </summary>
    public StarbaseShieldData StarbaseShieldData => null;
    public long StarbaseID => 0;

    public void SetShieldData(StarbaseShieldData shield)
    {
    }
}
