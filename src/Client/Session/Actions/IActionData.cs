using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Actions;

/// <summary>A thing of the game that something can be done with, whoever does it.</summary>
public interface IActionData : IReactiveObservable
{
    /// <summary>What it can ever offer.</summary>
    ActionTypeMask SupportedActions { get; }

    /// <summary>What it offers now.</summary>
    ActionTypeMask EnabledActions { get; }

    ActionStatus GetActionStatus(ActionType type);

    IReadOnlyList<ResourceCostData> GetActionCost(ActionType type);

    /// <param name="index">One of several ways to pay.</param>
    IReadOnlyList<ResourceCostData> GetActionCost(ActionType type, int index);

    ITimerData GetActionTimeCost(ActionType type);
    ITimerData GetActionTimeCost(ActionType type, int index);
    IReadOnlyList<ActionRequirement> GetRequirements(ActionType type);
    IReadOnlyList<ActionRequirement> GetRequirements(ActionType type, int index);

    /// <summary>The price of having it done at once.</summary>
    ResourceCostData GetInstantCost(ActionType type);

    bool CanDoInstantAction(ActionType type);

    /// <summary>Null unless the action is running.</summary>
    IJob GetActionJob(ActionType type);

    /// <summary>The bit under which this thing tells of one of <see cref="ActionDataReactiveFlags"/>; 0 when it never does.</summary>
    int RemapReactiveFlag(int type);

    /// <summary>0 for a thing without generations.</summary>
    int GetGeneration();

    Domain Domain { get; }

    /// <summary>Unique within its domain.</summary>
    long Id { get; }
}
