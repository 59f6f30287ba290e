/*
 * Tells the player's own station from another's by comparing the tapped id with the local user id.
 * One's own is shown as inaccessible and needs no fleet; another's needs one and gets a planned
 * path.
 */
namespace Vantro.Orvex.Navigation.Interactions.Starbase;

/// <summary>A tap on a player's station, perhaps one's own.</summary>
public class StarbaseInteraction(InteractionHandler chooser) : BaseInteraction(chooser)
{
    protected override void OnExecute()
    {
        if (Poi == null || Poi.InteractableType != InteractableType.Starbase)
        {
            Finish(false);
            return;
        }

        Panel.Track(Poi);
        if (SystemManager.Instance.GetStarbaseData(Poi.StringID) is not { } station)
        {
            Finish(false);
            return;
        }

        TargetAddress = station.Address;
        // While no profile is loaded, the user id is null and a station with an id counts as
        // another player's.
        if (Poi.StringID == LocalPlayer.Profile?.UserId)
        {
            Panel.SetInputInteractionType(InputInteractionType.TapPlayerStarbase);
            InteractionUIContext.InvalidRadialState = InvalidRadialState.Inaccessible;
            Finish(true);
        }
        else if (HasFleet())
        {
            InteractionUIContext.UserId = Poi.StringID;
            PlanPath(InputInteractionType.TapShowScanEngageEnemyStarbase, station);
        }
    }
}
