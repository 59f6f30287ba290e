using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Actions;

/// <summary>A feature that does things. While one is under way, its semaphore keeps the player from asking twice.</summary>
public interface IActionHandler
{
    /// <summary><see cref="ActionStatus.Unknown"/> leaves the answer to the thing itself.</summary>
    ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask);

    /// <summary>Asks for the price that the thing names. Features without prices leave this as it is.</summary>
    /// <returns>False when nothing was begun; the callback then never comes.</returns>
    bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        RequestAction(target, type, index, null, behaviourMask, callback);

    bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback);
}
