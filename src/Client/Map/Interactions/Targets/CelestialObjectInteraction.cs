namespace Vantro.Orvex.Navigation.Interactions.Planet;

/// <summary>A tap on a comet, a wreck or an anomaly: there is only something to look at.</summary>
public class CelestialObjectInteraction(InteractionHandler chooser) : BaseInteraction(chooser)
{
    protected override void OnExecute()
    {
        Panel.Track(Poi);
        Panel.SetInputInteractionType(InputInteractionType.TapCelestialObject);
        Finish(true);
    }
}
