using System;
using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>A job as a timer, as a progress, and as something that can be hurried, helped with or collected.</summary>
public partial class Job
{
    readonly ActionDataContainer _actionData = new(new CostList(), [], null, null);
    readonly ProgressData _helpProgress = HelpCounter();
    bool _isHelpAllowed;
    bool _isHelpRequested;
    JobSpeedupSpec _speedupSpec;
    StateContainer<JobState> _state = new(JobState.Inactive, null);

    public JobState State => _state.CurrentState;
    public bool IsDue => State == JobState.Complete;

    public bool IsHelpAllowed => _isHelpAllowed && !ResourcesUtilities.IsNullOrFree(GetInstantCost());
    public bool IsHelpRequested => _isHelpRequested;
    public IMutableProgressData HelpProgress => _helpProgress;

    /// <summary>The progress before the last tick.</summary>
    public IProgressData PreviousValues => _previous;
    public event Action<IProgressData, IProgressData>? ShowPreview;

    public TimerTypes TimerType => TimerTypes.Job;
    public TimeSpan TotalDuration => _totalDuration;
    public TimeSpan RemainingTime => _remainingTime;
    public DateTime StartTime => _startTimeDateTime;
    public DateTime DueTime => _dueTime;
    public CountDirections CountDirection => CountDirections.Backward;
    public bool ShowTimerLabel => true;

    public TimerStates TimerState => State switch
    {
        JobState.Inactive => TimerStates.Paused,
        JobState.Active => TimerStates.Counting,
        JobState.Complete or JobState.Collected => TimerStates.Complete,
        _ => TimerStates.Uninitialised
    };

    // As a progress it counts the seconds that are over.
    public double CurrentValue => _progress.CurrentValue;
    public double MinValue => _progress.MinValue;
    public double MaxValue => _progress.MaxValue;
    public double NormalizedValue => _progress.NormalizedValue;
    public ProgressDataDisplayType Display => ProgressDataDisplayType.Default;

    public ActionTypeMask SupportedActions => _actionType;
    public ActionTypeMask EnabledActions => _actionType;
    long IActionData.Id => TargetId;

    public Domain Domain => Type switch
    {
        JobType.ShipConstruction or JobType.ShipRefit or JobType.RepairFleet or JobType.ShipTierUp => Domain.Ship,
        JobType.Research => Domain.Research,
        JobType.StarbaseConstruction or JobType.StarbaseRepair => Domain.Modules,
        JobType.AwayAssignment => Domain.Awayteams,
        _ => Domain.Invalid
    };

    public long TargetId => Type switch
    {
        JobType.ShipConstruction => ShipConstructionParams?.ReferenceId,
        JobType.Research => ResearchParams?.ProjectId,
        JobType.StarbaseConstruction => StarbaseConstructionParams?.ModuleId,
        JobType.RepairFleet => RepairFleetParams?.FleetId,
        JobType.ShipTierUp => TierUpShipParams?.ShipId,
        JobType.AwayAssignment => AwayAssignmentParams?.AwayAssignmentInstanceId,
        _ => null
    } ?? NoTarget;

    /// <summary>Once, before the first tick. A kind of job that nothing pays for can't be finished early.</summary>
    public void InitializeSpeedupSpecs(ResourcesService resourcesService, JobSpeedupSpec speedupSpec)
    {
        if (!CanSpeedupJob)
            return;

        _speedupSpec = speedupSpec;
        if (speedupSpec.SpeedupConversionSpec?.GetCostForEntity(PayingEntity) is not { } cost || !resourcesService.TryGetResourceByID(cost.ResourceId, out var owned))
        {
            Debug.LogErrorFormat((int)OrvexLogGroups.Services, "Job: nothing pays for finishing a job of type {0} early.", Type);
            return;
        }

        _actionData.UpdateInstantCost(new MutableResourceData(owned.Spec, EvaluateInstantCost()), owned);
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.SPEEDUP_COST);
    }

    public void UpdateHelpData(bool helpAllowed, bool helpRequested, int currentCount, int maxCount)
    {
        if (helpAllowed != _isHelpAllowed || helpRequested != _isHelpRequested)
        {
            (_isHelpAllowed, _isHelpRequested) = (helpAllowed, helpRequested);
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.HELP_STATE);
        }

        if (_helpProgress.MaxValue == maxCount && _helpProgress.CurrentValue == currentCount)
            return;
        _helpProgress.MaxValue = maxCount;
        _helpProgress.CurrentValue = currentCount;
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.HELP_COUNT);
    }

    /// <summary>The clock decides, not the time since the last tick. True when there is something to tell.</summary>
    public bool Tick(float deltaTime)
    {
        _previous.Copy(_progress);
        var hasNews = false;
        var left = Skipped ? TimeSpan.Zero : TimeLeft();
        if (left != _remainingTime)
        {
            _remainingTime = left;
            _progress.CurrentValue = (float)(_totalDuration - left).TotalSeconds;
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.REMAINING_TIME);
            hasNews = true;
        }

        if (GetInstantCost()?.MutableCost is { } price && EvaluateInstantCost() is var amount && amount != price.Amount)
        {
            price.UpdateAmount(amount);
            DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.SPEEDUP_COST);
            hasNews = true;
        }

        if (Skipped)
        {
            _actionType = ActionType.Invalid;
            ShowPreview?.Raise(_progress, _progress);
        }

        if (!_state.ChangeState(Skipped ? JobState.Collected : left <= TimeSpan.Zero ? JobState.Complete : JobState.Active))
            return hasNews;
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.STATUS);
        return true;
    }

    public ResourceCostData? GetInstantCost() => _actionData.InstantCost;
    public bool CanDoInstantAction() => CanDoInstantAction(_actionType);
    public ActionStatus GetActionStatus() => GetActionStatus(_actionType);
    public IReadOnlyList<ActionRequirement> GetRequirements() => _actionData.ReadOnlyRequirements;

    // Each answers for the one action that the job is.

    public ActionStatus GetActionStatus(ActionType type) => type != _actionType ? ActionStatus.Unsupported : State switch
    {
        JobState.Inactive => ActionStatus.Ready,
        JobState.Active when GetInstantCost() is { Cost.Amount: <= 0 } => ActionStatus.InProgress_Free,
        JobState.Active => IsHelpAllowed && !_isHelpRequested ? ActionStatus.InProgress_AskForHelp : ActionStatus.InProgress,
        JobState.Complete or JobState.Collected => ActionStatus.Complete,
        _ => ActionStatus.Unknown
    };

    public bool CanDoInstantAction(ActionType type) => type == _actionType && GetInstantCost() != null && Type is JobType.ShipConstruction or JobType.ShipRefit
        or JobType.Research or JobType.StarbaseConstruction or JobType.RepairFleet or JobType.Refinement or JobType.StarbaseRepair or JobType.ShipTierUp
        or JobType.AwayAssignment;

    public IReadOnlyList<ResourceCostData>? GetActionCost(ActionType type) => type == _actionType ? _actionData.ReadOnlyCost : null;
    public ITimerData? GetActionTimeCost(ActionType type) => type == _actionType ? _actionData.Duration : null;
    public IReadOnlyList<ActionRequirement>? GetRequirements(ActionType type) => type == _actionType ? _actionData.ReadOnlyRequirements : null;
    public ResourceCostData? GetInstantCost(ActionType type) => type == _actionType ? GetInstantCost() : null;
    public IJob? GetActionJob(ActionType type) => type == _actionType ? this : null;

    int ITimerData.RemapTimerReactiveFlag(int type) => type switch
    {
        TimerReactiveFlags.START_TIME => DirtyFlagsConsts.START_TIME,
        TimerReactiveFlags.DUE_TIME => DirtyFlagsConsts.DUE_TIME,
        TimerReactiveFlags.REMAINING_TIME => DirtyFlagsConsts.REMAINING_TIME,
        TimerReactiveFlags.DIRECTION => DirtyFlagsConsts.DIRECTION,
        TimerReactiveFlags.STATE => DirtyFlagsConsts.TIMER_STATE,
        TimerReactiveFlags.TYPE => DirtyFlagsConsts.TIMER_TYPE,
        _ => 0
    };

    int IProgressData.RemapReactiveFlag(int type) => type switch
    {
        ProgressDataReactiveFlags.CurrentValue => DirtyFlagsConsts.PROGRESS_CurrentValue,
        ProgressDataReactiveFlags.MinValue => DirtyFlagsConsts.PROGRESS_MinValue,
        ProgressDataReactiveFlags.MaxValue => DirtyFlagsConsts.PROGRESS_MaxValue,
        ProgressDataReactiveFlags.NormalizedValue => DirtyFlagsConsts.PROGRESS_NormalizedValue,
        ProgressDataReactiveFlags.Snap => DirtyFlagsConsts.PROGRESS_Snap,
        _ => 0
    };

    int IActionData.RemapReactiveFlag(int type) => type switch
    {
        ActionDataReactiveFlags.ActionStatus or ActionDataReactiveFlags.JobStatus => DirtyFlagsConsts.STATUS,
        ActionDataReactiveFlags.ActionCost or ActionDataReactiveFlags.InstantCost => DirtyFlagsConsts.ACTION_COST,
        ActionDataReactiveFlags.ActionTimeCost => DirtyFlagsConsts.ACTION_TIMER,
        ActionDataReactiveFlags.Requirements => DirtyFlagsConsts.ACTION_REQUIREMENTS,
        ActionDataReactiveFlags.CanDoInstantAction => DirtyFlagsConsts.ACTION_INSTANT,
        ActionDataReactiveFlags.HelpStatus => DirtyFlagsConsts.HELP_STATE,
        _ => type
    };

    bool IEquatable<IProgressData>.Equals(IProgressData? other) => ProgressValues.AreEqual(this, other);

    long EvaluateInstantCost() => _speedupSpec.EvaluateSpeedupCostAmount(_remainingTime.TotalSeconds, JobSpeedupMod, Tier, PayingEntity);

    static ProgressData HelpCounter()
    {
        var counter = new ProgressData(0, 0);
        counter.DirtyFlagsObservable.EnableImmediateMode = true;
        return counter;
    }
}
