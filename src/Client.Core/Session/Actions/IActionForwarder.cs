using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Actions;

/// <summary>A screen or widget whose buttons belong to a feature. It names the feature, which then gets all that they are pressed for.</summary>
public interface IActionForwarder : IActionHandler
{
    IActionHandler Actions { get; }

    ActionStatus IActionHandler.GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) =>
        Actions.GetGenericActionStatus(target, type, behaviourMask);

    bool IActionHandler.RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        Actions.RequestAction(target, type, index, behaviourMask, callback!);

    bool IActionHandler.RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask,
        Action<bool, ActionBehaviour>? callback) => Actions.RequestAction(target, type, index, costs!, behaviourMask, callback!);
}
