/*
 * Answers the questions an action widget asks about an upgrade with fixed costs, a fixed duration
 * and a status that can be changed. The answers are the same for whichever action type is asked
 * about. GoOn moves the status round in a circle and raises the flag by which observers learn of
 * it.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Client.Tools;

/// <summary>Something that can be upgraded, for whoever wants to see how that looks. Its status can be set by hand.</summary>
sealed class WorkshopModule(IReadOnlyList<ResourceCostData> costs, ResourceCostData instantCost, TimeSpan duration) : IActionData
{
    readonly TimerDataContext _duration = new((long)duration.TotalSeconds);

    /// <summary>
    /// A plain field: setting it raises no flag, so a widget already bound needs a refresh
    /// afterwards, unlike after GoOn.
    /// </summary>
    public ActionStatus Status = ActionStatus.Ready;
    public IJob? Job;

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);
    public ActionTypeMask SupportedActions => ActionType.Upgrade;
    public ActionTypeMask EnabledActions => ActionType.Upgrade;
    public Domain Domain => Domain.Modules;
    public long Id => 1;

    /// <summary>Goes to the next status.</summary>
    public void GoOn()
    {
        // Complete and every status not named here, such as Disabled_Requirement, lead to Ready.
        Status = Status switch
        {
            ActionStatus.Ready => ActionStatus.InProgress,
            ActionStatus.InProgress => ActionStatus.Complete,
            _ => ActionStatus.Ready
        };
        DirtyFlagsObservable.SetFlag(ActionDataReactiveFlags.ActionStatus);
    }

    public ActionStatus GetActionStatus(ActionType type) => Status;
    public IReadOnlyList<ResourceCostData> GetActionCost(ActionType type) => costs;
    public ITimerData GetActionTimeCost(ActionType type) => _duration;
    public IReadOnlyList<ActionRequirement> GetRequirements(ActionType type) => [];
    public ResourceCostData GetInstantCost(ActionType type) => instantCost;
    public bool CanDoInstantAction(ActionType type) => true;
    public IJob? GetActionJob(ActionType type) => Job;
}
