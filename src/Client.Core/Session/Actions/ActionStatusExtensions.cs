using System;

namespace Vantro.Orvex.Actions;

public static class ActionStatusExtensions
{
    /// <summary>The one to show when a thing and its feature see an action apart: what forbids it, else what is further on.</summary>
    public static ActionStatus PreferredAction(this ActionStatus thisElement, ActionStatus otherElement)
    {
        var (mine, others) = (Group(thisElement), Group(otherElement));
        var preferred = Math.Min(mine, others) < 1 ? Math.Min(mine, others) : Math.Max(mine, others);
        return mine == preferred ? thisElement : otherElement;
    }

    public static bool IsSameOrder(this ActionStatus thisElement, ActionStatus otherElement) => Group(thisElement) == Group(otherElement);

    static int Group(ActionStatus status) => (int)status / 100;
}
