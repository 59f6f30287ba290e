/*
 * Presents a server job as a timer, as progress and as something that can be acted on, and names
 * the bit masks for its parts. Skipped, CanSpeedupJob, IdRefs and ShowPreview are plain storage.
 * Members marked NotBuilt return constants or do nothing, so calling the initialise, update and
 * clear methods in any order leaves later reads the same. The identifier depends on how the job is
 * addressed: the class exposes Id, while IActionData gets TargetId. DirtyFlagsConsts names single
 * bits and groups of them, and some names share a bit.
 */
using System;
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Orvex.Actions;
using Vantro.OrvexServer.Services;

namespace Vantro.OrvexServer.Models;

/// <summary>A job as the server lists it: whose it is, what it makes and when it is done.</summary>
public partial class Job : IActionableJobData, IActionData
{
    [NotBuilt] public int Id => 0;
    [NotBuilt] public JobState State => JobState.Unknown;
    [NotBuilt] public bool IsDue => false;
    [NotBuilt] public long TargetId => -1;
    [NotBuilt] public bool IsAllianceJob => false;
    [NotBuilt] public bool IsHelpAllowed => false;
    [NotBuilt] public bool IsHelpRequested => false;
    [NotBuilt] public IMutableProgressData HelpProgress => null;
    public bool Skipped { get; set; }
    public bool CanSpeedupJob { get; set; }

    /// <summary>Of what it makes.</summary>
    public IdRefs IdRefs { get; set; }

    [NotBuilt] public IProgressData PreviousValues => null;
    /// <summary>
    /// Null until assigned, so check before invoking. It is a property and not an event, so a plain
    /// assignment replaces earlier handlers.
    /// </summary>
    public Action<IProgressData, IProgressData> ShowPreview { get; set; }

    [NotBuilt] public TimerTypes TimerType => TimerTypes.Job;
    [NotBuilt] public TimerStates TimerState => TimerStates.Uninitialised;
    [NotBuilt] public TimeSpan TotalDuration => default;
    /// <summary>
    /// Zero although IsDue is false, so the time left does not tell whether the job is due.
    /// </summary>
    [NotBuilt] public TimeSpan RemainingTime => default;
    /// <summary>
    /// The default is DateTime.MinValue, so subtracting it from the current time gives a span of
    /// many centuries, not zero.
    /// </summary>
    [NotBuilt] public DateTime StartTime => default;
    [NotBuilt] public DateTime DueTime => default;
    /// <summary>
    /// Backward, whereas MiningSlot reports Forward, so code that shows both has to ask for the
    /// direction.
    /// </summary>
    [NotBuilt] public CountDirections CountDirection => CountDirections.Backward;
    [NotBuilt] public bool ShowTimerLabel => true;
    [NotBuilt] public double CurrentValue => 0;
    [NotBuilt] public double MinValue => 0;
    [NotBuilt] public double MaxValue => 0;
    /// <summary>
    /// A constant and not a quotient of the values above, so an equal MinValue and MaxValue cause
    /// no division by zero.
    /// </summary>
    [NotBuilt] public double NormalizedValue => 0;
    [NotBuilt] public ProgressDataDisplayType Display => ProgressDataDisplayType.Default;

    [NotBuilt] public ActionTypeMask SupportedActions => default;
    [NotBuilt] public ActionTypeMask EnabledActions => default;
    [NotBuilt] public Domain Domain => Domain.Invalid;
    /// <summary>
    /// Explicit implementation: a Job variable yields Id, which is 0, but the same object seen as
    /// IActionData yields TargetId, which is -1. Changing the static type at a call site changes
    /// which identifier it gets.
    /// </summary>
    long IActionData.Id => TargetId;

    [NotBuilt] public static bool CanJobTypeSpeedup(JobType jobType) => false;

    [NotBuilt] public ResourceCostData GetInstantCost() => null;
    [NotBuilt] public bool CanDoInstantAction() => false;
    [NotBuilt] public ActionStatus GetActionStatus() => ActionStatus.Unsupported;
    [NotBuilt] public IReadOnlyList<ActionRequirement> GetRequirements() => null;

    [NotBuilt]
    public void MarkDueForDisposal()
    {
    }

    [NotBuilt]
    public void ClearStatusFlag()
    {
    }

    [NotBuilt]
    public void PrepareMerge()
    {
    }

    [NotBuilt]
    public void UpdateHelpData(bool helpAllowed, bool helpRequested, int currentCount, int maxCount)
    {
    }

    [NotBuilt]
    public void InitializeSpeedupSpecs(ResourcesService resourcesService, JobSpeedupSpec speedupSpec)
    {
    }

    [NotBuilt] public bool Tick(float deltaTime) => false;
    [NotBuilt] public int RemapTimerReactiveFlag(int type) => 0;
    [NotBuilt] public int RemapReactiveFlag(int type) => 0;
    [NotBuilt] public ActionStatus GetActionStatus(ActionType type) => ActionStatus.Unsupported;
    [NotBuilt] public IReadOnlyList<ResourceCostData> GetActionCost(ActionType type) => null;
    [NotBuilt] public IReadOnlyList<ResourceCostData> GetActionCost(ActionType type, int index) => null;
    [NotBuilt] public ITimerData GetActionTimeCost(ActionType type) => null;
    [NotBuilt] public ITimerData GetActionTimeCost(ActionType type, int index) => null;
    [NotBuilt] public IReadOnlyList<ActionRequirement> GetRequirements(ActionType type) => null;
    [NotBuilt] public IReadOnlyList<ActionRequirement> GetRequirements(ActionType type, int index) => null;
    [NotBuilt] public ResourceCostData GetInstantCost(ActionType type) => null;
    [NotBuilt] public bool CanDoInstantAction(ActionType type) => false;
    [NotBuilt] public IJob GetActionJob(ActionType type) => null;
    [NotBuilt] public int GetGeneration() => 0;
    [NotBuilt] public bool Equals(IProgressData other) => false;

    public partial class DirtyFlagsConsts
    {
        /// <summary>
        /// Shares 0x2 with ACTION_COST, so a test for either name matches both and the mask can't
        /// tell the two apart.
        /// </summary>
        public const int SPEEDUP_COST = 0x2;
        public const int ACTION_COST = 0x2;
        public const int DUE_TIME = 0x4;
        public const int REMAINING_TIME = 0x8;
        /// <summary>
        /// Same bit as REMAINING_TIME, so a mask that holds one holds the other.
        /// </summary>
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
        /// <summary>
        /// 0x800 | 0x1000 gives 0x1800. Test for a non-zero AND to catch either bit, or compare
        /// with the whole mask to require both.
        /// </summary>
        public const int HELP = HELP_STATE | HELP_COUNT;
        public const int ACTION_REQUIREMENTS = 0x2000;
        public const int ACTION_INSTANT = 0x4000;
        public const int DISPOSAL = 0x8000;
        public const int STATUS = 0x10000;
        public const int ACTION_STATUS = 0x10000;
        /// <summary>
        /// Equals DUE_TIME | REMAINING_TIME, 0x4 + 0x8. It is a literal, so it does not follow if
        /// either bit is moved.
        /// </summary>
        public const int ACTION_TIMER = 0xC;
        /// <summary>
        /// The five PROGRESS_ bits: 0x8 + 0x80 + 0x100 + 0x200 + 0x400. Because 0x8 is also
        /// REMAINING_TIME, that flag alone matches this mask.
        /// </summary>
        public const int PROGRESS = 0x788;
        /// <summary>
        /// The five ACTION_ masks together: 0x2 + 0xC + 0x2000 + 0x4000 + 0x10000. It overlaps
        /// PROGRESS in 0x8, so one flag can match both groups.
        /// </summary>
        public const int ACTIONS = 0x1600E;
    }
}
