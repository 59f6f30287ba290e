namespace Vantro.Orvex.Navigation.Interactions.Planet;

/// <summary>A tap on an alliance's station.</summary>
public class AllianceStarbaseInteraction(InteractionHandler chooser) : BaseInteraction(chooser)
{
    protected override void OnExecute()
    {
        if (Poi == null || Poi.InteractableType != InteractableType.AllianceStarbase
            || !OrvexApp.Service<AllianceContainerService>().TryGetAllianceStarbaseData(Poi.AllianceId, out var station))
        {
            Finish(false);
            return;
        }

        Panel.Track(Poi);
        TargetAddress = station.Address;
        if (Poi.AllianceId != LocalPlayer.AllianceId)
        {
            if (HasFleet())
                PlanPath(InputInteractionType.TapShowScanEngageEnemyStarbase, station);
            return;
        }

        Panel.SetInputInteractionType(InputInteractionType.TapAllianceStarbase);
        Finish(true);
    }
}
