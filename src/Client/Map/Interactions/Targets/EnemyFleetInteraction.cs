/*
 * Checks that the tapped fleet may be targeted, then plans a path to it with the scan and engage
 * choices. Refusals end in Finish(false); tracking and the target address are set only once the
 * checks have passed.
 */
namespace Vantro.Orvex.Navigation;

/// <summary>A tap on another player's fleet, or on a hostile.</summary>
public class EnemyFleetInteraction(InteractionHandler chooser) : BaseInteraction(chooser)
{
    protected override void OnExecute()
    {
        if (Poi == null || Poi.InteractableType != InteractableType.Fleet)
        {
            Finish(false);
            return;
        }

        var fleet = DeploymentManager.Instance.GetDeployedFleet(Poi.ID);
        // && binds before ||, so a cloaked fleet is refused only as long as it is undetected.
        if (fleet == null || fleet.IsLocalPlayer || fleet.HasActiveStatusEffect(StatusEffectType.Cloaked) && !fleet.IsDetected
            || WaveDefenseManager.Instance.IsBattlingCentralEntity(fleet))
        {
            Panel.ResetInteractionData(true);
            Finish(false);
            return;
        }

        if (!HasFleet())
            return;

        Panel.Track(Poi);
        TargetAddress = fleet.Address;
        PlanPath(InputInteractionType.TapShowScanEngageEnemyFleet, fleet);
    }
}
