namespace Vantro.Orvex.Navigation.Armadas;

/// <summary>A tap on the place where several players gather for an attack.</summary>
public class ArmadaPointInteraction(InteractionHandler chooser) : BaseInteraction(chooser)
{
    protected override void OnExecute()
    {
        if (Poi == null || Poi.InteractableType != InteractableType.Armada)
        {
            Finish(false);
            return;
        }

        Panel.Track(Poi);
        var armada = ArmadaManager.Instance.GetArmadaWithId(Poi.ID);
        if (armada == null || armada.IsAttacking)
        {
            End(InputInteractionType.HideAll);
            return;
        }

        var target = armada.TargetLocationData;
        TargetAddress = armada.NodeAddress;
        if (!CheckForValidateNavigationInput())
        {
            End(InputInteractionType.TapArmadaLocation);
            return;
        }

        switch (armada.Target?.Type)
        {
            case ArmadaTargetType.Station:
                PlanPath(InputInteractionType.TapArmadaLocation, target as StarbaseData);
                break;
            case ArmadaTargetType.AllianceStation:
                PlanPath(InputInteractionType.TapArmadaLocation, target as AllianceStarbaseData);
                break;
            case ArmadaTargetType.Fleet:
                PlanPath(InputInteractionType.TapArmadaLocation, target as FleetDeployedData);
                break;
            default:
                Debug.LogErrorFormat("Unsupported armada target type: {0}", armada.Target?.Type);
                End(InputInteractionType.InvalidAction);
                break;
        }
    }

    void End(InputInteractionType type)
    {
        Panel.SetInputInteractionType(type);
        Finish(true);
    }
}
