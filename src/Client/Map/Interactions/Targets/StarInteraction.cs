/*
 * Prepares the panel for a tapped system, as a wave defence system or as an ordinary star. It sets
 * the target and what the panel may offer, but plans no path itself.
 */
namespace Vantro.Orvex.Navigation;

/// <summary>A tap on a system of the galaxy. Its viewer plans the way there.</summary>
public class StarInteraction(InteractionHandler chooser) : BaseInteraction(chooser)
{
    protected override void OnExecute()
    {
        if (Poi == null || Poi.InteractableType != InteractableType.Star || !GameWorldManager.Instance.TryGetGalaxyNode(Poi.ID, out var node))
        {
            Finish(false);
            return;
        }

        // Has to come before SelectedFleet.Address is read below.
        if (!HasFleet())
            return;

        // With the feature disabled, a wave defence system is handled like an ordinary star.
        if (node.IsWaveDefense && !WaveDefenseManager.Instance.IsFeatureDisabled)
        {
            Panel.SetInputInteractionType(InputInteractionType.TapWaveDefenseSystem);
        }
        else
        {
            InteractionUIContext.ValidNavigationInput = CheckForValidateNavigationInput();
            // A fleet that is already in the system needs no course to it.
            InteractionUIContext.ShowSetCourseArm = !SelectedFleet.Address.InSameSystem(node.Address);
            TargetAddress = node.Address;
            Panel.SetInputInteractionType(InputInteractionType.TapGalaxyStar);
        }

        Panel.Track(Poi);
    }
}
