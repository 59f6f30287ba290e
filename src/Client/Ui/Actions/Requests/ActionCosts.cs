using System.Collections.Generic;

namespace Vantro.Orvex.ManagerUtilities;

public static class ActionCosts
{
    /// <summary>What an action costs in the way that the player wants it done: at once for one price, or for all that it asks.</summary>
    /// <returns>Null for what costs nothing by its nature; empty where the price is none.</returns>
    public static List<ResourceCostData>? For(IActionData? target, ActionType type, ActionBehaviour behaviourMask)
    {
        if (target == null || (behaviourMask & ActionBehaviour.Collect) != 0 && (behaviourMask & (ActionBehaviour.Instant | ActionBehaviour.Speedup)) == 0)
            return null;
        if ((behaviourMask & (ActionBehaviour.Instant | ActionBehaviour.Speedup)) != 0)
            return target.GetInstantCost(type) is { Cost.Amount: > 0 } price ? [price] : [];
        return target.GetActionCost(type) is { } costs ? [.. costs] : null;
    }
}
