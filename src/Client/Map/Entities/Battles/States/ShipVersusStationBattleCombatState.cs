using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>A ship circles a station until the battle ends.</summary>
public class ShipVersusStationBattleCombatState : IState
{
    public NavigationFleetEntity? FleetEntity { get; set; }
    public Vector3 Position { get; set; }
    public SceneObject? AvoidObject { get; set; }
    public NavigationBattleVehicleSettings? NavBattleSettings { get; set; }

    public string Name => nameof(ShipVersusStationBattleCombatState);

    public void OnEnter()
    {
        if (FleetEntity == null)
            return;

        if (NavBattleSettings.OrNull() is { } settings)
        {
            FleetEntity.NavigationBattleVehicle.Tune(settings.StationCombatSpeed, settings.StationTurnTime);
            FleetEntity.SteerForTether.MaximumDistance = FleetEntity.SteerForTangent.TangentDistance = settings.StationTetherDistance;
        }

        FleetEntity.EnableSteeringForTangentWithTether(AvoidObject, null, Position);
    }

    public void OnExit()
    {
    }
}
