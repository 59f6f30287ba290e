namespace Vantro.Orvex.Actions;

/// <summary>Shows an action together with something else of it.</summary>
public abstract class ActionWidget : Widget<IActionData>;
