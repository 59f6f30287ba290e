namespace Vantro.Orvex.Actions;

/// <summary>Made while the game runs, for an action that needs no words of its own.</summary>
public class GenericActionLocaleSetting : ActionLocaleSetting
{
    public void Setup(Domain domain, ActionType actionType) => (Domain, ActionType) = (domain, actionType);
}
