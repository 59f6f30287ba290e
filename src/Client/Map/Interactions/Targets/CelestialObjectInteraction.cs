namespace Vantro.Orvex.Navigation.Interactions.Planet;

/// <summary>A comet, a wreck, an anomaly: something to look at.</summary>
public class CelestialObjectInteraction(InteractionHandler chooser) : BaseInteraction(chooser)
{
    protected override void OnExecute()
    {
        Panel.Track(Poi);
        Panel.SetInputInteractionType(InputInteractionType.TapCelestialObject);
        Finish(true);
    }
}
