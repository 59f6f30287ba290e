/*
 * Recalculates a fleet's shield from its stats, its damage and the time of that damage. It
 * subscribes to the fleet's updates on creation and must be disposed to stop listening.
 */
namespace Vantro.OrvexServer.Models;

/// <summary>A deployed fleet's shield for those who keep it and read it now and then.</summary>
public class DeployedFleetShieldHPData : AbstractHPData<FleetDeployedData>
{
    public DeployedFleetShieldHPData(FleetDeployedData fleet) : base(fleet) => fleet.OnGameDataUpdated += OnTargetDataUpdatedEventCallback;

    public override void Dispose()
    {
        if (TargetData != null)
            TargetData.OnGameDataUpdated -= OnTargetDataUpdatedEventCallback;
        base.Dispose();
    }

    protected override void RecalculateValues()
    {
        if (TargetData == null)
            return;
        var max = TargetData.GetStat(StatType.ShieldHP).CurrentValue;
        // Without a ship or a damage attribute the shield counts as undamaged.
        var damage = TargetData.Ship?.GetAttribute(ClientModifierType.ShipShieldDamage) ?? 0;
        var current = ShieldHealthProgressData.Regenerate(max, damage, TargetData.DamagedAt, TargetData.GetStat(StatType.ShieldRegenDuration).CurrentValue);
        // A destroyed fleet shows 0 of its maximum, however much would have regenerated.
        UpdateValuesInternal(TargetData.IsDestroyed ? 0 : current, max);
    }
}
