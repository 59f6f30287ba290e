/*
 * Keeps a ship pointed at its target while, if strafing is enabled, it alternates between standing
 * and moving sideways. OnEnter stops the current steering, tunes the vehicle and takes over its
 * orientation; OnTicked runs the strafe cycle first and then turns the ship. OnExit gives the
 * orientation back to the vehicle.
 */
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>A ship that is too heavy to circle turns to its target on the spot, and steps aside from time to time.</summary>
public class ShipFaceTargetCombatState(StateMachineManager manager) : CombatState(MovementQueue, TickSeconds, manager)
{
    const double TickSeconds = 0.01;
    /// <summary>
    /// Each tick covers TickLength / 0.1 of the remaining turn, so a tick of 0.01 closes a tenth of
    /// it and the turn slows as it nears the target.
    /// </summary>
    const float TurnSeconds = 0.1f;
    const float MAX_RANDOM_VARIANCE = 1000;

    public required NavigationFleetEntity FleetEntity { get; set; }
    public NavigationFleetEntity? TargetEntity { get; set; }
    public Vector3 TargetPoint { get; set; }
    public NavigationBattleVehicleSettings? NavBattleSettings { get; set; }

    bool _hasStartedStrafe;
    bool _strafeEnabled;
    float _strafeStartInterval = 2000;
    float _strafeEndInterval = 2300;
    float _diceRoll;

    public override void OnEnter()
    {
        Start();
        MarkChange();
        if (FleetEntity == null)
            return;

        FleetEntity.StopSteering();
        if (NavBattleSettings.OrNull() is not { } settings)
            return;

        FleetEntity.NavigationBattleVehicle.Tune(settings.StrafeCombatSpeed, settings.StrafeTurnTime, settings.StrafeAcceleration, settings.StrafeDeceleration);
        FleetEntity.SteerForTether.MaximumDistance = settings.StrafeTetherDistance;
        (_strafeEnabled, _strafeStartInterval, _strafeEndInterval) = (settings.StrafeEnabledForImmobleShips, settings.StrafeStartInterval, settings.StrafeEndInterval);
        if (!_strafeEnabled)
            return;
        // Makes the vehicle's velocity point sideways and stops it from turning the ship into its
        // flight direction, which would work against the aiming in OnTicked.
        FleetEntity.NavigationBattleVehicle.AllowAdjustOrientation = false;
        RollDice();
    }

    public override void OnTicked()
    {
        if (FleetEntity == null || FleetEntity.NavigationBattleVehicle == null)
            return;

        // The roll shifts both ends of the strafe alike: with 500 it starts after 2500 ms and
        // stops after 2800, with -1000 after 1000 and 1300.
        if (_strafeEnabled)
            Strafe(SinceChange - _diceRoll);

        var aim = TargetEntity != null ? TargetEntity.Position : TargetPoint;
        var ship = FleetEntity.NavigationBattleVehicle.RotationTransform;
        // The direction is zero when the ship is right on its aim; it then keeps its heading.
        if (ship != null && Vectors.Unit(aim - FleetEntity.Position) is var way && way != Vector3.Zero)
            ship.Rotation = Turns.Look(Vectors.Slerp(ship.Forward, way, (float)TickLength / TurnSeconds));
    }

    public override void OnExit()
    {
        base.OnExit();
        // The vehicle outlives this state and would go on flying sideways if this stayed off.
        if (FleetEntity != null && FleetEntity.NavigationBattleVehicle != null)
            FleetEntity.NavigationBattleVehicle.AllowAdjustOrientation = true;
    }

    void Strafe(double elapsed)
    {
        if (!_hasStartedStrafe && elapsed > _strafeStartInterval)
        {
            // Set even without a target entity, so the cycle still runs to its end and starts
            // over.
            _hasStartedStrafe = true;
            if (TargetEntity != null)
                FleetEntity.EnableSteeringForTangentWithTether(TargetEntity.SceneObject, TargetEntity.NavigationBattleVehicle, TargetPoint);
        }

        if (!_hasStartedStrafe || elapsed <= _strafeEndInterval)
            return;
        FleetEntity.StopAllSteeringBehaviors();
        _hasStartedStrafe = false;
        // Restarts the clock for the next cycle, which gets a roll of its own.
        MarkChange();
        RollDice();
    }

    void RollDice() => _diceRoll = SharedDice.Range(-MAX_RANDOM_VARIANCE, MAX_RANDOM_VARIANCE);
}
