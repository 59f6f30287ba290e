namespace Vantro.OrvexServer.Models;

public interface IRequirementData
{
    bool IsMet { get; }
}

public interface IActionRequirement : IRequirementData
{
    /// <summary>What the action shows until it is met.</summary>
    ActionStatus StateIfNotMet { get; }
}

/// <summary>Something that must be so before an action can be done.</summary>
public abstract class ActionRequirement : IActionRequirement
{
    public bool IsMet => CheckIsMet();

    public virtual ActionStatus StateIfNotMet => ActionStatus.Disabled;

    protected abstract bool CheckIsMet();
}

/// <summary>A requirement that belongs to something else, and looks there whether it is met.</summary>
public abstract class OwnedActionRequirement<T>(T owner) : ActionRequirement
{
    protected readonly T _owner = owner;
}
