using System.Collections.Generic;

namespace Vantro.Orvex.Actions;

/// <summary>
/// A thing of the game that something can be done with, whoever does it. What it says nothing of costs nothing, asks for nothing and
/// can't be had at once.
/// </summary>
public interface IActionData : IReactiveObservable
{
    /// <summary>What it can ever offer.</summary>
    ActionTypeMask SupportedActions { get; }

    /// <summary>What it offers now.</summary>
    ActionTypeMask EnabledActions { get; }

    ActionStatus GetActionStatus(ActionType type);

    IReadOnlyList<ResourceCostData>? GetActionCost(ActionType type) => null;

    /// <param name="index">One of several ways to pay.</param>
    IReadOnlyList<ResourceCostData>? GetActionCost(ActionType type, int index) => GetActionCost(type);

    ITimerData? GetActionTimeCost(ActionType type) => null;
    ITimerData? GetActionTimeCost(ActionType type, int index) => GetActionTimeCost(type);
    IReadOnlyList<ActionRequirement>? GetRequirements(ActionType type) => null;
    IReadOnlyList<ActionRequirement>? GetRequirements(ActionType type, int index) => GetRequirements(type);

    /// <summary>The price of having it done at once.</summary>
    ResourceCostData? GetInstantCost(ActionType type) => null;

    bool CanDoInstantAction(ActionType type) => false;

    /// <summary>Null unless the action is running.</summary>
    IJob? GetActionJob(ActionType type) => null;

    /// <summary>The bit under which this thing tells of one of <see cref="ActionDataReactiveFlags"/>; 0 when it never does.</summary>
    int RemapReactiveFlag(int type) => type;

    /// <summary>0 for a thing without generations.</summary>
    int GetGeneration() => 0;

    Domain Domain { get; }

    /// <summary>Unique within its domain.</summary>
    long Id { get; }
}
