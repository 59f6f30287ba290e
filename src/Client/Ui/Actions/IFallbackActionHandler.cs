namespace Vantro.Orvex.Actions;

/// <summary>Does something sensible when there is nothing to do it with, such as opening the shop.</summary>
public interface IFallbackActionHandler
{
    bool RequestDefault(Domain domain, ActionType actionType);

    /// <summary>The button is off while it can't.</summary>
    bool CanRequestDefault(Domain domain, ActionType actionType) => true;

    /// <summary>What the button says then; null for the words of its template.</summary>
    LocaleTextContext? WhyNoDefault(Domain domain, ActionType actionType) => null;
}
