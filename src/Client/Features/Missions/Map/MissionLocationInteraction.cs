namespace Vantro.Orvex.Navigation;

/// <summary>A tap on a place in the system on view that a mission leads to.</summary>
public class MissionLocationInteraction(InteractionHandler chooser) : BaseInteraction(chooser)
{
    protected override void OnExecute()
    {
        if (Poi == null || Poi.InteractableType != InteractableType.MissionLocation)
        {
            Finish(false);
        }
        else if (CheckForValidateNavigationInput())
        {
            TargetAddress = NavigationManager.Current.ViewData.ViewingAddress;
            PlanPath(InputInteractionType.TapActiveMissionLocation, targetDeployedFleet: null);
        }
        else
        {
            Panel.SetInputInteractionType(InputInteractionType.InvalidAction);
            Finish(true);
        }
    }
}
