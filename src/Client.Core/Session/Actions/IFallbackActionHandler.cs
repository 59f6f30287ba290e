namespace Vantro.Orvex.Actions;

/// <summary>Does something sensible when there is nothing to do it with, such as opening the shop.</summary>
public interface IFallbackActionHandler
{
    bool RequestDefault(Domain domain, ActionType actionType);

    /// <summary>The button is off while it can't.</summary>
    bool CanRequestDefault(Domain domain, ActionType actionType) => true;
}
