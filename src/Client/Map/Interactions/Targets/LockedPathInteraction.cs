namespace Vantro.Orvex.Navigation;

/// <summary>A tap on a lane that a mission unlocks.</summary>
public class LockedPathInteraction(InteractionHandler chooser) : OneWayPathInteraction(chooser)
{
    protected override void OnExecute() => Explain(InteractableType.LockedPath, InputInteractionType.TapLockedPathInfo);
}
