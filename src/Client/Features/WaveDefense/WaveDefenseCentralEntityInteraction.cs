namespace Vantro.Orvex.Navigation.Interactions.Planet;

/// <summary>A tap on what the players of a wave defense protect together.</summary>
public class WaveDefenseCentralEntityInteraction(InteractionHandler chooser) : BaseInteraction(chooser)
{
    protected override void OnExecute()
    {
        Panel.Track(Poi);
        Panel.SetInputInteractionType(InputInteractionType.TapWaveDefenseCentralEntity);
        Finish(true);
    }
}
