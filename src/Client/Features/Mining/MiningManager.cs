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
        if (fleet.IsMining && fleet.Timer != null && fleet.MiningData?.DeployedFleetId == miningSlotData?.SlotData.DeployedFleetId)
        {
            timerDataContext.SetNewData(fleet.Timer.StartTime, fleet.Timer.DueTime);
            return;
        }

        timerDataContext.SetNewData(0);
        if (miningSlotData?.SlotResourceData is not { } resource)
            return;

        var rate = miningSlotData.SlotData.PerSecondRate * _buffServiceCache.Required.GetBuffedMiningRate(fleet, resource.ID, fleet);
        if (rate == 0)
            return;

        var cargo = (float)fleet.GetStat(StatType.CargoMax).CurrentValue;
        var amount = Math.Min(resource.Amount, cargo - fleet.CargoResourceFillLevel * cargo);
        var now = DateTimeUtils.UtcNow;
        timerDataContext.SetNewData(now, now.AddSeconds(MathUtils.Round(amount / rate)));
    }
}
