/*
 * Turns the server's last count of a module's store into a job that fills up on the client. A
 * timer runs from the snapshot to the moment when the store is full, and its changes lead to
 * OnTimeChanged, which works out progress and amount afresh. Tick drives that chain and passes the
 * flags on to observers of the job. UpdateHarvestData starts from a new count in the same object.
 * The job numbers its flags in its own way, hence the methods that translate them.
 */
using System;

namespace Vantro.Orvex.Jobs;

/// <summary>
/// Shows a module that fills up as if it were a job: from the server's last count to the moment when it is full. The server knows nothing of it.
/// </summary>
public class ResourceProducerJob : IJob
{
    const int LastModuleOfPlayer = 999;

    readonly TimerDataContext _timerData;
    readonly ProgressData _progressData = new();
    readonly MutableResourceData _resourceData;
    float _resourceProductionRatePerHour;
    /// <summary>
    /// The count at the last snapshot. OnTimeChanged adds to it but never writes the sum back.
    /// </summary>
    int _currentSnapshotAmount;

    /// <param name="resourceProductionRatePerHour">Not 0.</param>
    public ResourceProducerJob(long targetId, ResourceProducer resProducer, float resourceProductionRatePerHour, float resourceProductionCap, ResourceSpec? resourceType)
    {
        (_resourceProductionRatePerHour, _currentSnapshotAmount) = (resourceProductionRatePerHour, resProducer.CurrentAmount);
        // FullTimeOf reads the rate from its field, so the line above has to come first.
        _timerData = new TimerDataContext(resProducer.LastSnapshot, FullTimeOf(resProducer, resourceProductionCap));
        _resourceData = new MutableResourceData(resourceType, 0);
        TargetId = targetId;
        Uuid = GetUUID(Domain.Modules, targetId);
        Id = GetIDFromUUID(Uuid);
        // Fills progress and amount before the subscriptions below exist, so a new job has its
        // values without waiting for a tick.
        OnTimeChanged(0);

        _timerData.DirtyFlagsObservable.Subscribe(OnTimeChanged);
        _resourceData.OnUpdateEvent += () => DirtyFlagsObservable.SetFlag(ResourceProducerJobReactiveFlags.RESOURCE_VALUE);
        // The mask keeps a foreign bit from being read as one of the timer's, which begin at 32.
        _progressData.DirtyFlagsObservable.Subscribe(flags => DirtyFlagsObservable.SetFlag(flags & ResourceProducerJobReactiveFlags.ALL_PROGRESS_DATA));
    }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);
    public int Id { get; }
    public string Uuid { get; }
    public JobType Type => JobType.ClientModuleResourceProduction;
    public JobState State { get; set; } = JobState.Inactive;
    public long TargetId { get; }
    public bool IsAllianceJob => TargetId > LastModuleOfPlayer;
    public bool IsHelpAllowed => false;
    public bool IsHelpRequested => false;
    public IMutableProgressData? HelpProgress => null;
    public bool Skipped { get; set; }
    public bool CanSpeedupJob { get; set; }
    public int Tier { get; set; }

    /// <summary>What it holds now.</summary>
    public ResourceData Resource => _resourceData;
    public bool HasProducedResources => _resourceData.Amount > 0;

    public TimerTypes TimerType => _timerData.TimerType;
    public TimerStates TimerState => _timerData.TimerState;
    public TimeSpan TotalDuration => _timerData.TotalDuration;
    public TimeSpan RemainingTime => _timerData.RemainingTime;
    public DateTime StartTime => _timerData.StartTime;
    public DateTime DueTime => _timerData.DueTime;
    public CountDirections CountDirection => _timerData.CountDirection;
    public bool ShowTimerLabel { get; set; }

    public double CurrentValue => _progressData.CurrentValue;
    public double MinValue => _progressData.MinValue;
    public double MaxValue => _progressData.MaxValue;
    public double NormalizedValue => _progressData.NormalizedValue;
    public ProgressDataDisplayType Display => _progressData.Display;

    /// <summary>Lies before the last count when the module was too full already.</summary>
    public static DateTime CalculateProducerFullTime(DateTime lastSnapshot, float currentAmount, float resourceProductionRatePerHour, float resourceProductionCap) =>
        lastSnapshot.AddSeconds((resourceProductionCap - currentAmount) / resourceProductionRatePerHour * 3600);

    /// <summary>
    /// Progress is counted in seconds gone by: with 3 hours in all and 2 left, CurrentValue is 3600
    /// and MaxValue 10800.
    /// </summary>
    public static void SetProgressFromTimerData(ITimerData timerData, IMutableProgressData progressData)
    {
        progressData.CurrentValue = (float)(timerData.TotalDuration - timerData.RemainingTime).TotalSeconds;
        progressData.MaxValue = (float)timerData.TotalDuration.TotalSeconds;
    }

    public static string GetUUID(Domain domain, long targetId) => $"{domain.Key}_{targetId}";
    public static int GetIDFromUUID(string uuid) => TwoLaneHash.Of(uuid);

    /// <summary>The server has counted anew, or the module has become better.</summary>
    public void UpdateHarvestData(ResourceProducer resProducer, float productionRate, float productionCapacity)
    {
        (_resourceProductionRatePerHour, _currentSnapshotAmount) = (productionRate, resProducer.CurrentAmount);
        _timerData.SetNewData(resProducer.LastSnapshot, FullTimeOf(resProducer, productionCapacity));
        // Marks each timer value as changed, so that OnTimeChanged also runs when only the count
        // or the rate is new.
        _timerData.DirtyFlagsObservable.SetFlag(TimerReactiveFlags.Everything);
    }

    /// <summary>Time first, then what follows from it, then whoever watches the job.</summary>
    public bool Tick(float deltaTime)
    {
        var hasNews = _timerData.Tick(deltaTime);
        // Has to come before the other two: its event runs OnTimeChanged, which changes the
        // progress, whose event in turn sets flags on the job. The other way round, observers
        // would hear of it a tick late.
        _timerData.DirtyFlagsObservable.TriggerReactiveEvent();
        _progressData.DirtyFlagsObservable.TriggerReactiveEvent();
        DirtyFlagsObservable.TriggerReactiveEvent();
        return hasNews;
    }

    public ResourceCostData? GetInstantCost() => null;
    public bool CanDoInstantAction() => false;
    public void MarkDueForDisposal() => DirtyFlagsObservable.SetFlag(ResourceProducerJobReactiveFlags.JOB_DISPOSED);

    /// <summary>
    /// Only the disposal flag is translated; JobService gets STATUS back as it gave it.
    /// </summary>
    public int RemapReactiveFlag(int type) => type == Job.DirtyFlagsConsts.DISPOSAL ? ResourceProducerJobReactiveFlags.JOB_DISPOSED : type;
    public int RemapProgressDataReactiveMask(int type) => type & ResourceProducerJobReactiveFlags.ALL_PROGRESS_DATA;

    /// <summary>
    /// Expects a single flag: 64 becomes DUE_TIME, while a sum such as 96 matches no case and comes
    /// back unchanged.
    /// </summary>
    public int RemapTimerReactiveFlag(int type) => type switch
    {
        ResourceProducerJobReactiveFlags.TIMER_START_TIME => TimerReactiveFlags.START_TIME,
        ResourceProducerJobReactiveFlags.TIMER_DUE_TIME => TimerReactiveFlags.DUE_TIME,
        ResourceProducerJobReactiveFlags.TIMER_TOTAL_TIME => TimerReactiveFlags.TOTAL_TIME,
        ResourceProducerJobReactiveFlags.TIMER_REMAINING_TIME => TimerReactiveFlags.REMAINING_TIME,
        ResourceProducerJobReactiveFlags.TIMER_DIRECTION => TimerReactiveFlags.DIRECTION,
        ResourceProducerJobReactiveFlags.TIMER_STATE => TimerReactiveFlags.STATE,
        ResourceProducerJobReactiveFlags.TIMER_TYPE => TimerReactiveFlags.TYPE,
        _ => type
    };

    public bool Equals(IProgressData? other) => ReferenceEquals(this, other) || other is not null && _progressData.Equals(other);

    /// <summary>
    /// With 200 in store, a rate of 100 an hour and room for 500, the store is full 300 / 100 *
    /// 3600 = 10800 seconds after the snapshot.
    /// </summary>
    DateTime FullTimeOf(ResourceProducer producer, float capacity) =>
        CalculateProducerFullTime(producer.LastSnapshot, producer.CurrentAmount, _resourceProductionRatePerHour, capacity);

    void OnTimeChanged(int flags)
    {
        SetProgressFromTimerData(_timerData, _progressData);
        var hours = (_timerData.TotalDuration - _timerData.RemainingTime).TotalHours;
        // Counted from the snapshot each time, so rounding does not add up. With 200 at the start,
        // 100 an hour and 1.5 hours gone, this gives 350. Nothing here caps the amount; it stops
        // growing when RemainingTime stops falling.
        _resourceData.UpdateAmount(_currentSnapshotAmount + (long)MathUtils.RoundDouble(hours * _resourceProductionRatePerHour));
    }

    /// <summary>
    /// Each flag is one bit, and the ALL values are sums: 32 to 2048 give 4064, 4096 + 8192 give
    /// 12288. A new flag needs the next free bit, 32768, and a place in EVERYTHING. The progress
    /// bits must match those of ProgressData, as the constructor passes them on unchanged.
    /// </summary>
    public static class ResourceProducerJobReactiveFlags
    {
        public const int PROGRESS_DATA_CurrentValue = 1;
        public const int PROGRESS_DATA_MinValue = 2;
        public const int PROGRESS_DATA_MaxValue = 4;
        public const int PROGRESS_DATA_NormalizedValue = 8;
        public const int PROGRESS_DATA_Snap = 16;
        public const int ALL_PROGRESS_DATA = 31;
        public const int TIMER_START_TIME = 32;
        public const int TIMER_DUE_TIME = 64;
        public const int TIMER_TOTAL_TIME = 128;
        public const int TIMER_REMAINING_TIME = 256;
        public const int TIMER_DIRECTION = 512;
        public const int TIMER_STATE = 1024;
        public const int TIMER_TYPE = 2048;
        public const int ALL_TIMER_DATA = 4064;
        public const int RESOURCE_TYPE = 4096;
        public const int RESOURCE_VALUE = 8192;
        public const int ALL_RESOURCE = 12288;
        public const int JOB_DISPOSED = 16384;
        public const int EVERYTHING = 32767;
    }
}
