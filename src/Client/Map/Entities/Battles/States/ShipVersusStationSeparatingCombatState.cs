using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>A ship flies away from the station that it attacks, to have room.</summary>
public class ShipVersusStationSeparatingCombatState(StateMachineManager manager) : CombatState(MovementQueue, MovementInterval, manager)
{
    const float DEFAULT_BATTLE_SEPERATION_DISTANCE = 30;

    [AllowNull] public NavigationFleetEntity FleetEntity { get; set; }
    public Vector3 Position { get; set; }
    public SceneObject? AvoidObject { get; set; }
    public NavigationBattleVehicleSettings? NavBattleSettings { get; set; }

    public override string Name => "ShipVersusStationSeperatingCombatState";

    float Distance => NavBattleSettings != null ? NavBattleSettings.StationBattleSeparationDistance : DEFAULT_BATTLE_SEPERATION_DISTANCE;

    public override void OnEnter()
    {
        if (FleetEntity != null)
        {
            if (NavBattleSettings.OrNull() is { } settings)
            {
                FleetEntity.NavigationBattleVehicle.Tune(settings.StationSeparationSpeed, settings.StationTurnTime, settings.StationAcceleration, settings.StationDeceleration);
                FleetEntity.SteerForAvoidPoint.MinDistanceForFear = settings.StationBattleSeparationDistance;
                FleetEntity.SteerForTether.MaximumDistance = settings.StationTetherDistance;
            }

            FleetEntity.EnableSteeringForStationaryTarget(Position);
        }

        Start();
    }

    public override void OnTicked()
    {
        if (FleetEntity == null || NavBattleSettings == null || Vector3.DistanceSquared(FleetEntity.Position, Position) <= Distance * Distance)
            return;

        IState next = NavBattleSettings.StationCombatSpeed > 0
            ? new ShipVersusStationBattleCombatState { FleetEntity = FleetEntity, Position = Position, AvoidObject = AvoidObject, NavBattleSettings = NavBattleSettings }
            : new ShipFaceTargetCombatState(Manager) { FleetEntity = FleetEntity, TargetPoint = Position, NavBattleSettings = NavBattleSettings };
        Manager.ChangeState(next);
    }

    public override void OnExit()
    {
        base.OnExit();
        (FleetEntity, AvoidObject, NavBattleSettings) = (null, null, null);
    }
}
