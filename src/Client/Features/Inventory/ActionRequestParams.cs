namespace Vantro.Orvex.Inventories;

/// <summary>A request that waits until something else is done.</summary>
public class ActionRequestParams(IActionData? actionData, ActionType actionType, int index, ActionBehaviour actionBehaviour)
{
    public IActionData? ActionData = actionData;
    public ActionType ActionType = actionType;
    public int Index = index;
    public ActionBehaviour ActionBehaviour = actionBehaviour;
}
