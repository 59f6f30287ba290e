using System;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// Something that takes its time on the server. It keeps its object for as long as it runs: the server's news is merged into it, and
/// <see cref="Services.JobService"/> ticks it once a second and tells its listeners what changed.
/// </summary>
public partial class Job : IActionableJobData, IActionData, IHistoryTracker<IProgressData>, IPreviewableProgress
{
    const int NoId = -1;
    const long NoTarget = -1;
    const long LastModuleOfPlayer = 999;
    const int TimeOfTheServer = DirtyFlagsConsts.DURATION | DirtyFlagsConsts.START_TIME | DirtyFlagsConsts.REDUCTION_IN_SECONDS;

    // A jump that is worth showing, such as the help of an ally.
    static readonly TimeSpan LeastJumpToShow = TimeSpan.FromSeconds(30);

    int _hashedId = NoId;
    bool _isAllianceJob;
    ActionType _actionType = ActionType.Invalid;
    TimeSpan _totalDuration;
    TimeSpan _remainingTime;
    DateTime _startTimeDateTime;
    DateTime _dueTime;
    readonly ProgressData _progress = new(0, 0);
    readonly ProgressData _previous = new(0, 0);

    public int Id => _hashedId;
    public bool IsAllianceJob => _isAllianceJob;
    public bool Skipped { get; set; }
    public bool CanSpeedupJob { get; set; } = true;

    /// <summary>The names of what the job makes.</summary>
    public IdRefs? IdRefs { get; set; }

    /// <summary>Whom it belongs to, and who pays for it.</summary>
    EntityType PayingEntity => EntityRef?.EntityType ?? (_isAllianceJob ? EntityType.Alliance : EntityType.Player);

    public static bool CanJobTypeSpeedup(JobType jobType) => jobType != JobType.ShipScrap;

    /// <summary>Empties a list, whose place that of newer news takes.</summary>
    public void PrepareMerge() => ScrapyardParams?.ComponentIds.Clear();

    public void MarkDueForDisposal() => DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.DISPOSAL);

    public void ClearStatusFlag() => DirtyFlagsObservable.RemoveFlag(DirtyFlagsConsts.STATUS);

    partial void OnMergeFrom(Job other)
    {
        if (_hashedId == NoId)
            _hashedId = TwoLaneHash.Of(Uuid);
        CanSpeedupJob = CanJobTypeSpeedup(other.Type);
        _isAllianceJob = other.EntityRef?.EntityType == EntityType.Alliance ||
                         other.Type == JobType.StarbaseConstruction && StarbaseConstructionParams?.ModuleId > LastModuleOfPlayer;
        if (_actionType == ActionType.Invalid)
            _actionType = ActionOf(other.Type);
        if (DirtyFlagsObservable.HasFlag(TimeOfTheServer))
            ReadTime();
    }

    void ReadTime()
    {
        if (DirtyFlagsObservable.HasFlag(DirtyFlagsConsts.START_TIME) && startTime_ != null)
            _startTimeDateTime = startTime_.ToDateTime();
        _totalDuration = TimeSpan.FromSeconds((double)Duration);
        var dueTime = _startTimeDateTime + _totalDuration - TimeSpan.FromSeconds((double)ReductionInSeconds);
        var before = ShowPreview != null && _dueTime - dueTime > LeastJumpToShow ? new ProgressData(_progress) : null;

        _dueTime = dueTime;
        _remainingTime = TimeLeft();
        _progress.MaxValue = (float)_totalDuration.TotalSeconds;
        _progress.CurrentValue = (float)(_totalDuration - _remainingTime).TotalSeconds;
        if (before is not null)
            ShowPreview?.Raise(before, _progress);
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.DURATION | DirtyFlagsConsts.DUE_TIME);
    }

    TimeSpan TimeLeft()
    {
        var left = _dueTime - DateTimeUtils.UtcNow;
        return left > TimeSpan.Zero ? left : TimeSpan.Zero;
    }

    static ActionType ActionOf(JobType type) => type switch
    {
        JobType.ShipConstruction or JobType.ComponentConstruction => ActionType.Purchase,
        JobType.Research or JobType.StarbaseConstruction => ActionType.Upgrade,
        JobType.RepairFleet or JobType.StarbaseRepair => ActionType.Repair,
        JobType.ShipTierUp => ActionType.Promote,
        JobType.ShipScrap => ActionType.Remove,
        JobType.AwayAssignment => ActionType.Claim,
        _ => ActionType.Invalid
    };

    public partial class DirtyFlagsConsts
    {
        public const int SPEEDUP_COST = 0x2;
        public const int ACTION_COST = 0x2;
        public const int DUE_TIME = 0x4;
        public const int REMAINING_TIME = 0x8;
        public const int PROGRESS_CurrentValue = 0x8;
        public const int DIRECTION = 0x10;
        public const int TIMER_STATE = 0x20;
        public const int TIMER_TYPE = 0x40;
        public const int PROGRESS_MinValue = 0x80;
        public const int PROGRESS_MaxValue = 0x100;
        public const int PROGRESS_NormalizedValue = 0x200;
        public const int PROGRESS_Snap = 0x400;
        public const int HELP_STATE = 0x800;
        public const int HELP_COUNT = 0x1000;
        public const int HELP = HELP_STATE | HELP_COUNT;
        public const int ACTION_REQUIREMENTS = 0x2000;
        public const int ACTION_INSTANT = 0x4000;
        public const int DISPOSAL = 0x8000;
        public const int STATUS = 0x10000;
        public const int ACTION_STATUS = 0x10000;
        public const int ACTION_TIMER = 0xC;
        public const int PROGRESS = 0x788;
        public const int ACTIONS = 0x1600E;
    }
}
