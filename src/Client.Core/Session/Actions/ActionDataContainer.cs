/*
 * Keeps what one action costs, needs and takes, and follows the job that carries it out. UpdateJob
 * swaps the job and moves the subscription along, so that OnJobUpdated can turn the job's dirty
 * bits into those of the action. While a job is held, the instant price comes from it, and its
 * state is asked before the requirements.
 */
using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>One action of a thing: its price and time, what stands against it, and the job while it is under way.</summary>
public class ActionDataContainer(CostList costs, List<ActionRequirement> requirements, ResourceCostData? instantCost, TimerDataContext? duration)
    : IReactiveObservable
{
    const int LogGroup = (int)OrvexLogGroups.Services;

    // What a change of the job means for the action.
    static readonly (int OfJob, int OfAction)[] Changes =
    [
        (Job.DirtyFlagsConsts.ACTION_COST, ActionDataReactiveFlags.ActionCost),
        (Job.DirtyFlagsConsts.ACTION_INSTANT, ActionDataReactiveFlags.CanDoInstantAction),
        (Job.DirtyFlagsConsts.ACTION_REQUIREMENTS, ActionDataReactiveFlags.Requirements),
        (Job.DirtyFlagsConsts.ACTION_STATUS, ActionDataReactiveFlags.ActionStatus),
        (Job.DirtyFlagsConsts.ACTION_TIMER, ActionDataReactiveFlags.ActionTimeCost),
        (Job.DirtyFlagsConsts.HELP, ActionDataReactiveFlags.HelpStatus)
    ];

    ResourceCostData? _instantCost = instantCost;
    Job? _job;

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);
    public CostList Costs { get; } = costs;
    public IReadOnlyList<ResourceCostData> ReadOnlyCost => Costs;
    public List<ActionRequirement> Requirements { get; } = requirements;
    public IReadOnlyList<ActionRequirement> ReadOnlyRequirements => Requirements;
    public TimerDataContext? Duration { get; } = duration;
    public IJob? ActiveJob => _job;

    /// <summary>The price of having it done at once, or of finishing the job.</summary>
    public ResourceCostData? InstantCost => _job != null ? _job.GetInstantCost() : _instantCost;

    /// <summary>
    /// Changes the price kept for the time without a job; while one is held, InstantCost goes on
    /// giving the job's.
    /// </summary>
    public void UpdateInstantCost(MutableResourceData? costData, ResourceData? owned)
    {
        if (costData == null)
            return;
        // A price that exists is changed in place, so holders of the object see the new amount;
        // owned matters only when the price is first made.
        if (_instantCost == null)
            _instantCost = new ResourceCostData(costData, owned);
        else if (_instantCost.MutableCost != null)
            _instantCost.MutableCost.UpdateAmount(costData.Amount);
        else
            Debug.LogErrorFormat(LogGroup, "ActionDataContainer::UpdateInstantCost – Cannot update as the cost is not cast as a mutable resource data object.");
    }

    /// <param name="job">Null when it is over.</param>
    public bool UpdateJob(IJob? job)
    {
        if (ReferenceEquals(job, _job))
            return false;

        // Must come before the swap, or later changes of the old job would still be reported as
        // this action's.
        _job?.DirtyFlagsObservable.Unsubscribe(OnJobUpdated);
        // Anything but a Job becomes null, and the action then counts as having none.
        _job = job as Job;
        // Unlike OnJobUpdated, this method doesn't call TriggerReactiveEvent; its result tells the
        // caller that the job was replaced.
        DirtyFlagsObservable.SetFlag(ActionDataReactiveFlags.JobStatus);
        _job?.DirtyFlagsObservable.Subscribe(OnJobUpdated);
        return true;
    }

    /// <summary>The price plays no part in it.</summary>
    public ActionStatus EvaluateActionStatus()
    {
        // Without a job no case matches, and the requirements below decide.
        switch (_job?.State)
        {
            case JobState.Unknown:
                return ActionStatus.Unknown;
            case JobState.Inactive:
                return ActionStatus.Ready;
            case JobState.Complete:
                return ActionStatus.Complete;
            case JobState.Active:
                return _job.GetActionStatus();
        }

        // The first unmet requirement gives the status, so the order of the list matters. A null
        // list counts as empty.
        foreach (var requirement in Requirements ?? [])
        {
            if (!requirement.IsMet)
                return requirement.StateIfNotMet;
        }

        return ActionStatus.Ready;
    }

    void OnJobUpdated(int jobDirtyFlags)
    {
        // One update may carry several bits: cost and help together set ActionCost (4) and
        // HelpStatus (256) before the single event below.
        foreach (var (ofJob, ofAction) in Changes)
        {
            if ((jobDirtyFlags & ofJob) != 0)
                DirtyFlagsObservable.SetFlag(ofAction);
        }

        DirtyFlagsObservable.TriggerReactiveEvent();
    }
}
