using System;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// A dock point with its stock. For the player's own fleet that docks there it is also the timer of the mining, which that fleet
/// ticks.
/// </summary>
public partial class MiningSlot : IProgressData, ITimerData
{
    const float SecondsPerHour = 3600;

    TimerStates _state = TimerStates.Uninitialised;
    DateTime _dueTime;
    TimeSpan _remainingTime;
    TimeSpan _totalDuration;

    /// <summary>Set by the player's fleet that mines here.</summary>
    public FleetPlayerData? Fleet { get; set; }

    /// <inheritdoc cref="Fleet"/>
    public BuffService? BuffService { get; set; }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

    public long ResourceId => PointData.ResourceID;
    public long PerHourRate => PointData.Rate;
    public int RequiredMiningComponentGrade => PointData.Level;
    public float PerSecondRate => (PointData?.Rate ?? 0) / SecondsPerHour;

    /// <summary>Units a second, with what the miner adds.</summary>
    public float MiningSpeed => PerSecondRate * (DockPointMetaData?.MiningRateMultiplier ?? 0);

    /// <summary>What the fleet has taken so far.</summary>
    public double AmountMined => AmountMinedBy(DateTimeUtils.UtcNow);

    public double CurrentValue => AmountMined;
    public double MinValue => 0;
    public double MaxValue => PointData.Amount;
    public double NormalizedValue => PointData is { Amount: not 0 } ? AmountMined / PointData.Amount : 0;
    public ProgressDataDisplayType Display => ProgressDataDisplayType.Default;

    public TimerTypes TimerType => TimerTypes.Date;
    public TimerStates TimerState => _state;
    public TimeSpan TotalDuration => _totalDuration;
    public TimeSpan RemainingTime => _remainingTime;
    public DateTime StartTime => OccupyTime;
    public DateTime DueTime => _dueTime;
    public CountDirections CountDirection => CountDirections.Forward;
    public bool ShowTimerLabel => true;

    public int RemapTimerReactiveFlag(int type) => type;

    public double AmountMinedBy(DateTime time)
    {
        var seconds = Math.Max(0, (time - OccupyTime).TotalSeconds);
        return Math.Min(MiningSpeed * (float)seconds, DockPointMetaData?.CollectableResourceAmount ?? 0);
    }

    /// <summary>Takes over a newer record. The timer starts anew, unless it has ended and nothing is different: nobody would start it then.</summary>
    /// <returns>Whether anything is different.</returns>
    public bool MergeFrom(MiningSlot other)
    {
        var hasChanged = IsActive != other.IsActive || SlotID != other.SlotID || DockPointType != other.DockPointType || SlotIndex != other.SlotIndex
            || PlayerId != other.PlayerId || DeployedFleetId != other.DeployedFleetId || IsOccupied != other.IsOccupied
            || OccupyTimeString != other.OccupyTimeString || ParentID != other.ParentID || IsLockedInBattle != other.IsLockedInBattle;
        (IsActive, SlotID, DockPointType, SlotIndex, PlayerId) = (other.IsActive, other.SlotID, other.DockPointType, other.SlotIndex, other.PlayerId);
        (DeployedFleetId, IsOccupied, OccupyTimeString) = (other.DeployedFleetId, other.IsOccupied, other.OccupyTimeString);
        (ParentID, IsLockedInBattle) = (other.ParentID, other.IsLockedInBattle);

        hasChanged |= (PointData ??= new MiningNodeParams()).MergeFrom(other.PointData);
        hasChanged |= (DockPointMetaData ??= new DockPointMetaData()).MergeFrom(other.DockPointMetaData);
        if (hasChanged || _state != TimerStates.Complete)
            _state = TimerStates.Uninitialised;
        return hasChanged;
    }

    /// <returns>False when there is nothing more to take.</returns>
    public bool TryCountAnew()
    {
        if (AmountMined >= (DockPointMetaData?.CollectableResourceAmount ?? 0))
            return false;
        _state = TimerStates.Uninitialised;
        return true;
    }

    /// <summary>Counts down to the moment when the hold is full or the slot has given all.</summary>
    public bool Tick(float deltaTime)
    {
        if (Fleet == null)
            return true;
        if (_state == TimerStates.Uninitialised)
            return StartTimer();

        var left = _dueTime - DateTimeUtils.UtcNow;
        if (left >= TimeSpan.Zero)
        {
            (_remainingTime, _state) = (left, TimerStates.Counting);
            DirtyFlagsObservable.SetFlag(TimerReactiveFlags.REMAINING_TIME);
            return true;
        }

        if (_state == TimerStates.Complete)
            return false;
        (_remainingTime, _state) = (TimeSpan.Zero, TimerStates.Complete);
        DirtyFlagsObservable.SetFlag(TimerReactiveFlags.REMAINING_TIME | TimerReactiveFlags.STATE);
        DirtyFlagsObservable.TriggerReactiveEvent();
        return true;
    }

    public bool Equals(IProgressData? other) =>
        other != null && other.CurrentValue == AmountMined && other.MinValue == 0 && other.MaxValue == MaxValue && other.NormalizedValue == NormalizedValue;

    public override string ToString() => $"[ MiningSlot DockPointType: {DockPointType} PointData: {PointData}, IsActive: {IsActive} ]";

    bool StartTimer()
    {
        if (DockPointMetaData == null)
        {
            Debug.LogErrorFormat("DockPointMetaData is null in slot {0}", SlotID);
            return false;
        }

        if (Fleet is not { } fleet || BuffService == null)
            return false;

        var rate = BuffService.GetBuffedMiningRate(fleet, ResourceId, fleet) * PerSecondRate;
        if (!(rate > 0))
        {
            _state = TimerStates.Complete;
            return true;
        }

        var space = fleet.GetStat(StatType.CargoMax).CurrentValue - (fleet.Cargo?.Count ?? 0);
        var seconds = Math.Clamp(Math.Min(space, DockPointMetaData.CollectableResourceAmount) / rate, int.MinValue, int.MaxValue);
        // One that ends too early would judge a mine that still has something.
        _totalDuration = TimeSpan.FromSeconds(Math.Ceiling(seconds));
        _dueTime = OccupyTime + _totalDuration;
        var left = _dueTime - DateTimeUtils.UtcNow;
        _remainingTime = left > TimeSpan.Zero ? left : TimeSpan.Zero;
        _state = TimerStates.Counting;
        return true;
    }
}
