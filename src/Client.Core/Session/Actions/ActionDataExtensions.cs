namespace Vantro.Orvex.Actions;

public static class ActionDataExtensions
{
    /// <summary>The category of the semaphore that is up while the action is under way.</summary>
    public static int GetCategoryHash(this IActionData target, ActionType type) => target.Domain.GetCategoryHash(type);

    public static int GetCategoryHash(this Domain domain, ActionType type) => unchecked(domain.Value + type.Value);
}
