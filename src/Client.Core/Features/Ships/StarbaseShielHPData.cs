/*
 * Follows a station's scan through its OnUpdate event and works out the shield as it should stand
 * now, from the damage at the scan and the time to regenerate.
 */
namespace Vantro.OrvexServer.Models;

/// <summary>The shield of a station, as its latest scan tells.</summary>
public class StarbaseShielHPData : AbstractHPData<IStarbaseDetailedScanData>
{
    public StarbaseShielHPData(IStarbaseDetailedScanData starbase) : base(starbase) => starbase.OnUpdate += OnTargetDataUpdatedEventCallback;

    public override void Dispose()
    {
        if (TargetData != null)
            TargetData.OnUpdate -= OnTargetDataUpdatedEventCallback;
        base.Dispose();
    }

    protected override void RecalculateValues()
    {
        // Without a detailed scan both values are 0, so numbers of an earlier scan don't linger.
        if (TargetData?.DetailedScanData is not { } scan)
        {
            UpdateValuesInternal(0, 0);
            return;
        }

        // A maximum of 1000 with 400 left means 600 damage.
        var damage = scan.MaxShieldHp - scan.CurrentShieldHp;
        var scannedAt = scan.LastUpdateTime?.ToDateTime() ?? default;
        UpdateValuesInternal(ShieldHealthProgressData.Regenerate(scan.MaxShieldHp, damage, scannedAt, scan.ShieldRegenerationDuration), scan.MaxShieldHp);
    }
}
