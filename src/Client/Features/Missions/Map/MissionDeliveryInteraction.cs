namespace Vantro.Orvex.Navigation;

/// <summary>A tap on a place where a mission wants something delivered: it completes the objective on the spot.</summary>
public class MissionDeliveryInteraction(InteractionHandler chooser) : BaseInteraction(chooser)
{
    const long NoNextObjective = -1;

    protected override void OnExecute()
    {
        if (Poi == null || Poi.InteractableType != InteractableType.MissionDelivery)
        {
            Finish(false);
            return;
        }

        if (!CheckForValidateNavigationInput())
        {
            Panel.SetInputInteractionType(InputInteractionType.InvalidAction);
            Finish(true);
            return;
        }

        if (MissionManager.Instance.GetActiveMissionDataForObjective(Poi.ID) is { } mission)
        {
            if (mission.ActiveObjective is not { Type: ObjectiveType.TargetDestination or ObjectiveType.PlanetDestination } objective)
                return;

            // Whoever asked for it answers at once. The player may have come for something else, and goes on with that.
            MissionManager.Instance.GiveTurnTo(mission);
            MissionManager.Instance.CompleteObjective(mission, NoNextObjective);
            NavigationDataEvents.TriggerMissionObjectiveCompletedEvent(objective.Id);
            GameEvents.UI_MISSIONS_NAV_TAP_CHEST.Post();
        }

        Panel.HideInteraction();
        Finish(true);
    }
}
