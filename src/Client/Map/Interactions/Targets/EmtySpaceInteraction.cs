using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>A tap on a place in a system where nothing is: the fleet can go there.</summary>
public class EmtySpaceInteraction(InteractionHandler chooser) : BaseInteraction(chooser)
{
    /// <summary>The place in the scene.</summary>
    public Vector3 ClickPosition { get; set; }

    protected override void OnExecute()
    {
        Panel.StopTracking();
        if (!CheckForValidateNavigationInput())
        {
            Panel.SetInputInteractionType(InputInteractionType.InvalidAction);
            Finish(true);
            return;
        }

        var view = NavigationManager.Current.ViewData;
        TargetAddress = view.ViewingAddress;
        TargetPosition = view.Camera.WorldSpaceToGameSpace(ClickPosition);
        PlanPath(InputInteractionType.TapEmptySpace, targetDeployedFleet: null);
    }
}
