using System;
using Vantro.Client.Core;
using Vantro.Client.Lerping;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Services;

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
    public FleetPlayerData Fleet { get; set; }

    /// <inheritdoc cref="Fleet"/>
    public BuffService BuffService { get; set; }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

    public long ResourceId => PointData.ResourceID;
    public long PerHourRate => PointData.Rate;
    public int RequiredMiningComponentGrade => PointData.Level;
    public float PerSecondRate => PointData.Rate / SecondsPerHour;

    /// <summary>In units a second, with what the miner adds.</summary>
    public float MiningSpeed => PerSecondRate * DockPointMetaData.MiningRateMultiplier;

    /// <summary>What the fleet has taken so far.</summary>
    public double AmountMined
    {
        get
        {
            var seconds = Math.Max(0, (DateTimeUtils.UtcNow - OccupyTime).TotalSeconds);
            return Math.Min(MiningSpeed * (float)seconds, DockPointMetaData.CollectableResourceAmount);
        }
    }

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

    public int RemapReactiveFlag(int type) => type;
    public int RemapTimerReactiveFlag(int type) => type;

    [NotBuilt] public bool MergeFrom(MiningSlot other) => false;

    [NotBuilt] public bool Tick(float deltaTime) => false;

    public bool Equals(IProgressData other) =>
        other != null && other.CurrentValue == AmountMined && other.MinValue == 0 && other.MaxValue == MaxValue && other.NormalizedValue == NormalizedValue;

    public override string ToString() => $"[ MiningSlot DockPointType: {DockPointType} PointData: {PointData}, IsActive: {IsActive} ]";
}
