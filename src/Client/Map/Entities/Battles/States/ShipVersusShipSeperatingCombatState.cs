using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Two ships fly apart before they fight.</summary>
public class ShipVersusShipSeperatingCombatState(StateMachineManager manager) : CombatState(MovementQueue, MovementInterval, manager)
{
    const float DEFAULT_BATTLE_SEPERATION_DISTANCE = 30;
    const float Nudge = 0.1f;

    [AllowNull] public NavigationFleetEntity FleetEntity { get; set; }
    public NavigationFleetEntity? TargetEntity { get; set; }
    public Vector3 CombatStartPosition { get; set; }
    public NavigationBattleVehicleSettings? NavBattleSettings { get; set; }

    public override string Name => nameof(ShipVersusShipSeperatingCombatState);

    float Distance => NavBattleSettings != null ? NavBattleSettings.ShipBattleSeperationDistance : DEFAULT_BATTLE_SEPERATION_DISTANCE;

    public override void OnEnter()
    {
        if (FleetEntity != null && TargetEntity != null && NavBattleSettings.OrNull() is { } settings)
        {
            FleetEntity.NavigationBattleVehicle.Tune(settings.ShipSeperationSpeed, settings.ShipTurnTime, settings.ShipAcceleration, settings.ShipDeceleration);
            FleetEntity.SteerForEvasion.SafetyDistance = settings.ShipBattleSeperationDistance;
            FleetEntity.EnableSteeringForEvasion(TargetEntity.NavigationBattleVehicle);
            // An attacker can arrive in the very place of the target, and from there no way leads away.
            if (Vector3.DistanceSquared(FleetEntity.Position, TargetEntity.Position) < Nudge * Nudge)
                FleetEntity.Transform.Position += Vector3.Transform(Vector3.UnitX * Nudge, Turns.FromDegrees(new Vector3(0, SharedDice.Value * 360, 0)));
        }

        Start();
    }

    public override void OnTicked()
    {
        if (FleetEntity == null)
        {
            HalvanePlatform.LeaveErrorReportingBreadcrumb("ShipVersusShipSeperatingCombatState :: FleetEntity is null");
            Stop();
            return;
        }

        if (NavBattleSettings == null)
        {
            HalvanePlatform.LeaveErrorReportingBreadcrumb("ShipVersusShipSeperatingCombatState :: NavBattleSettings is null");
            return;
        }

        var other = TargetEntity != null ? TargetEntity.Position : CombatStartPosition;
        if (Vector3.DistanceSquared(FleetEntity.Position, other) <= Distance * Distance)
            return;

        // Leaving this state forgets both fleets.
        IState next = NavBattleSettings.ShipCombatSpeed > 0
            ? new ShipVersusShipBattleCombatState
            {
                FleetEntity = FleetEntity, TargetEntity = TargetEntity, CombatStartPosition = CombatStartPosition, NavBattleSettings = NavBattleSettings
            }
            : new ShipFaceTargetCombatState(Manager) { FleetEntity = FleetEntity, TargetEntity = TargetEntity, TargetPoint = CombatStartPosition, NavBattleSettings = NavBattleSettings };
        Manager.ChangeState(next);
    }

    public override void OnExit()
    {
        base.OnExit();
        (FleetEntity, TargetEntity) = (null, null);
    }
}
