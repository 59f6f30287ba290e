/*
 * Turns a fleet's hold and mining slot into a current and a maximum value for a progress display.
 * Both constructors fix the mode first and then call Update, which depends on it; later Update
 * calls refresh the values in the same mode.
 */
using System;

namespace Vantro.OrvexServer.Models;

/// <summary>How full a hold is: now, or when the fleet has taken what its mine can give.</summary>
public class CargoProgressData : ProgressDataView
{
    readonly bool _projectedCargo;

    public CargoProgressData(FleetDeployedData fleet, bool projectedCargo)
    {
        _projectedCargo = projectedCargo;
        Update(fleet);
    }

    public CargoProgressData(FleetPlayerData fleet, bool projectedCargo)
    {
        _projectedCargo = projectedCargo;
        Update(fleet);
    }

    public void Update(Cargo? cargo, MiningSlot? miningSlot, double maxCargo)
    {
        // With 40 in the hold, 10 mined, 100 collectable and room for 120, the present value is
        // 50. The projected one is 140, capped to 120.
        var mined = cargo == null || miningSlot == null ? 0
            : _projectedCargo ? miningSlot.DockPointMetaData?.CollectableResourceAmount ?? 0
            : miningSlot.AmountMined;
        var current = (cargo?.Count ?? 0) + mined;
        Set(_projectedCargo && miningSlot != null ? Math.Min(current, maxCargo) : current, maxCargo);
    }

    public void Update(FleetPlayerData fleet) => Update(fleet.Cargo, fleet.MiningData, fleet.GetStat(StatType.CargoMax).CurrentValue);

    /// <summary>Somebody else's hold is known only from scans.</summary>
    public void Update(FleetDeployedData fleet)
    {
        // Without a scan nothing is set, so the former values stay.
        if (fleet.IsLocalPlayer)
            Update(fleet.CarriedCargo, fleet.DeployedFleet.MiningSlot, fleet.GetStat(StatType.CargoMax).CurrentValue);
        else if (fleet.LatestQuickScanData is { } scan)
            Set(scan.CarriedCargo, scan.MaxCargo);
    }
}
