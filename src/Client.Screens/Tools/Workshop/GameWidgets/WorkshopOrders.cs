using System;
using System.Collections.Generic;

namespace Vantro.Client.Tools;

/// <summary>Takes the clicks on what can be done with a <see cref="WorkshopModule"/>: each goes on to its next status.</summary>
sealed class WorkshopOrders : IActionHandler, IDataContextProvider
{
    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) => ActionStatus.Unknown;

    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        ((WorkshopModule)target).GoOn();
        return true;
    }
}
