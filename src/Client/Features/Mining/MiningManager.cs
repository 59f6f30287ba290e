using System;

namespace Vantro.Orvex.Mining;

/// <summary>The map's way to the mines of the system on view.</summary>
public class MiningManager : MonoSingleton<MiningManager>
{
    CachedService<MiningService> _miningServiceCache;
    CachedService<BuffService> _buffServiceCache;

    /// <summary>-1 before any mines came.</summary>
    public long CurrentCachedSystemId => _miningServiceCache.Required.CurrentCachedSystemId;

    /// <summary>Null for what is no mine.</summary>
    public MiningNodeData? GetCachedNodeData(long nodeId) => _miningServiceCache.Service?.GetCachedNodeData(nodeId);

    /// <summary>How long the fleet still mines there, or how long it would take.</summary>
    public void PopulateMiningDurationTimerDataContext(MiningSlotData? miningSlotData, FleetPlayerData fleet, TimerDataContext timerDataContext)
    {
        if (IsMinedBy(miningSlotData, fleet))
        {
            timerDataContext.SetNewData(fleet.Timer!.StartTime, fleet.Timer.DueTime);
            return;
        }

        timerDataContext.SetNewData(0);
        if (miningSlotData?.SlotResourceData is not { } resource)
            return;

        var rate = miningSlotData.SlotData.PerSecondRate * _buffServiceCache.Required.GetBuffedMiningRate(fleet, resource.ID, fleet);
        if (rate == 0)
            return;

        var amount = Math.Min(resource.Amount, RoomIn(fleet));
        var now = DateTimeUtils.UtcNow;
        timerDataContext.SetNewData(now, now.AddSeconds(MathUtils.Round(amount / rate)));
    }

    /// <summary>Whether that time ends because the mine is empty, not because the hold is full.</summary>
    public bool IsMineEmptiedBy(FleetPlayerData fleet, MiningSlotData? slot) => IsMinedBy(slot, fleet)
        ? slot?.SlotData.DockPointMetaData?.CollectableResourceAmount >= slot?.SlotData.PointData.Amount
        : slot?.SlotResourceData?.Amount <= RoomIn(fleet);

    static bool IsMinedBy(MiningSlotData? slot, FleetPlayerData fleet) =>
        fleet is { IsMining: true, Timer: not null } && fleet.MiningData?.DeployedFleetId == slot?.SlotData.DeployedFleetId;

    static float RoomIn(FleetPlayerData fleet)
    {
        var cargo = (float)fleet.GetStat(StatType.CargoMax).CurrentValue;
        return cargo - fleet.CargoResourceFillLevel * cargo;
    }
}
