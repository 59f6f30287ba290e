/*
 * Hands a fleet from the movement system to a battle and back. Both combat entries go through
 * BeginCombat, which makes the vehicle if needed, stores target and place, and opens a new state
 * machine for movement; weapons have a machine of their own, started by ActivateWeapons with the
 * stored target. The narrower EnableSteering methods fill in the inputs of the shared behaviours
 * and pass them to Steer, which leaves only those enabled. StartEndOfCombatSteering flies the
 * fleet back to the stored place, and DisableSteering, the common end, clears all this and sets
 * SnapToServer.
 */
using System;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// How a fleet flies and fires in a battle; at other times a <see cref="FleetSteeringBrain"/> moves it. Its vehicle and steering are made when it
/// first fights: thousands never do.
/// </summary>
public partial class NavigationFleetEntity
{
    /// <summary>
    /// Goes into RecoverAfterSnappingCounter when steering ends.
    /// </summary>
    const float SteeringSecondsAfterCombat = 1;

    /// <summary>Where those who come from afar begin to circle a station, and from where on they are afar.</summary>
    const float DistanceFromStation = 22;
    const float FarFromStation = 45;

    /// <summary>Weighed against the wish to circle an enemy. Ships that circle in opposite ways fly along with each other, and both would leave the picture.</summary>
    const float TetherWeight = 4;

    /// <summary>
    /// Where StartEndOfCombatSteering sends the fleet: the centre of the battle, or the place where
    /// it waited if it came to a station from afar.
    /// </summary>
    Vector3 _combatLocation;
    /// <summary>
    /// Set by BeginCombat and cleared by DisableSteering, so null outside a battle.
    /// </summary>
    IBattleTarget? _fleetTarget;

    /// <summary>
    /// PrepareForCombat sets these seven together with the vehicle. Whatever reads them must run
    /// after it, or test NavigationBattleVehicle for null first as DisableSteering does.
    /// </summary>
    public SteerForEvasion SteerForEvasion { get => Late.Of(field); private set; }
    public SteerForTether SteerForTether { get => Late.Of(field); private set; }
    public SteerForMinimumSpeed SteerForMinimumSpeed { get => Late.Of(field); private set; }
    public SteerForPoint SteerForPoint { get => Late.Of(field); private set; }
    public SteerForAvoidPoint SteerForAvoidPoint { get => Late.Of(field); private set; }
    public SteerForWander SteerForWander { get => Late.Of(field); private set; }
    public SteerForTangent SteerForTangent { get => Late.Of(field); private set; }

    /// <summary>Flies apart from another ship, then around it.</summary>
    public void EnableSteeringForShipVersusShipCombat(NavigationFleetEntity target, Vector3 combatCenterPosition)
    {
        // Without a vehicle the target's IsAlive is false and its Radius 0, and there is nothing
        // to evade.
        target.PrepareForCombat();
        BeginCombat(target, combatCenterPosition);
        if (target.IsArmadaAttackable)
            CloseIn(target);
        else
            Circle(target, combatCenterPosition);
    }

    /// <summary>Flies around a station. Whoever waited in an armada's circle comes to it first, and goes back there.</summary>
    public void EnableSteeringForShipVersusStationCombat(SceneObject avoidObject, IBattleTarget target)
    {
        var centre = avoidObject.Transform.Position;
        BeginCombat(target, centre);
        // Height is left out, so the distance is measured in the plane in which the ships fly.
        var way = (Position - centre) with { Y = 0 };
        if (way.Length() < FarFromStation)
        {
            CircleStation(avoidObject, centre);
            return;
        }

        // Replaces the centre that BeginCombat has just stored; otherwise the fleet would end at
        // the station instead of going back to where it waited.
        _combatLocation = Position;
        // A point 22 from the centre, on the side the fleet comes from, turned by up to 60 degrees
        // either way. From 100 along X with no turn it is 22 along X, which leaves 78 to fly.
        var place = centre + Vector3.Transform(Vectors.Unit(way), Turns.FromDegrees(new Vector3(0, SharedDice.Range(-60f, 60f), 0))) * DistanceFromStation;
        // Speed follows from the distance, so near and far fleets take about the same time.
        var speed = Vector3.Distance(Position, place) / SecondsToGiant;
        NavigationBattleVehicle.Tune(speed, NavBattleSettings.OrNull()?.PostCombatShipTurnTime ?? 0, speed * 2);
        // No state runs during the approach, but the machine exists already. So CircleStation can
        // use it on arrival, and a battle that ends on the way still leads to a flight back.
        SteerToPoint(place, _ =>
        {
            CircleStation(avoidObject, centre);
            NavigationBattleVehicle.DecelerationRate = BrakingAtGiant;
        });
    }

    public void ActivateWeapons(NavigationBattleEntity battleEntity)
    {
        // A machine that already exists is kept, and its state is replaced.
        _combatWeaponsStateMachineManager ??= new StateMachineManager(null);
        _shotsAccuracy = battleEntity.OverrideShotAccuracy ? battleEntity.OverrideShotAccuracyValue : DefaultAccuracy;
        // The state gets the target as it is now, so BeginCombat has to come first; a later change
        // of _fleetTarget doesn't reach it.
        _combatWeaponsStateMachineManager.ChangeState(new CombatStateWaitToFire(_combatWeaponsStateMachineManager)
        {
            BattleEntity = battleEntity, Fleet = this, Target = _fleetTarget, BattleSettings = NavBattleSettings
        });
    }

    public void DeactivateWeapons() => End(ref _combatWeaponsStateMachineManager);

    /// <summary>Ends all that the battle made the fleet do; the movement system takes it back.</summary>
    public void DisableSteering()
    {
        // Comes first: once the field is null, CircleStation and Circle do nothing.
        End(ref _combatMovementStateMachineManager);
        // A fleet that never fought has neither vehicle nor behaviours to stop.
        if (NavigationBattleVehicle != null)
        {
            (SteerForTangent.TargetObject, SteerForEvasion.Menace, SteerForPoint.CollisionCallback) = (null, null, null);
            StopSteering();
            NavigationBattleVehicle.Stop();
            NavigationBattleVehicle.AllowAdjustOrientation = true;
        }

        if (Data != null)
            _steeringMemory.Reset();
        // The setter also puts the name back in place, so assign the property even where only the
        // state seems to matter.
        FleetEntitySteeringState = SteeringState.SnapToServer;
        OverrideTransform = null;
        _fleetTarget = null;
        RecoverAfterSnappingCounter = SteeringSecondsAfterCombat;
        DeactivateWeapons();
    }

    /// <summary>Back to where the battle began.</summary>
    public void StartEndOfCombatSteering()
    {
        // Guns fall silent at the start of the way back, not at its end.
        DeactivateWeapons();
        // A fleet that can't move would never arrive.
        if (Data == null || _combatMovementStateMachineManager == null || IsArmadaAttackable)
        {
            DisableSteering();
            return;
        }

        // Takes over from the state of the battle in the same machine. Arrival calls
        // FinishEndOfCombatSteering and so DisableSteering.
        _combatMovementStateMachineManager.ChangeState(new ShipSteerToPointCombatState
        {
            FleetEntity = this, Destination = _combatLocation, ReachDestinationAction = FinishEndOfCombatSteering, NavBattleSettings = NavBattleSettings
        });
    }

    /// <summary>A new order doesn't wait until the fleet is back.</summary>
    void CheckForOrderAfterCombat()
    {
        // Null data, a running battle or no course ends it here.
        if (Data is not { CurrentlyBattling: false, ActiveCourse: not null })
            return;

        // In SnapToServer the movement system has the fleet already, and another call would start
        // its recovery time again.
        if (FleetEntitySteeringState == SteeringState.VehicleSteer)
            DisableSteering();
        // Whoever flies on after a lost siege wasn't destroyed.
        if (HasFallen)
            Rise();
    }

    /// <summary>
    /// Exists to fit the signature of an arrival callback; the argument isn't used.
    /// </summary>
    public void FinishEndOfCombatSteering(SceneObject obj) => DisableSteering();

    /// <summary>
    /// This and the methods down to SteerToPoint need the vehicle, so BeginCombat or
    /// PrepareForCombat must have run.
    /// </summary>
    public void EnableSteeringForStationaryTarget(Vector3 targetPosition)
    {
        SteerForAvoidPoint.TargetPoint = targetPosition;
        Steer(SteerForAvoidPoint, SteerForWander);
    }

    /// <summary>
    /// Behaviours keep their values from one use to the next. The safety distance is switched off
    /// here because circling may have switched it on.
    /// </summary>
    public void EnableSteeringForEvasion(Vehicle menace)
    {
        (SteerForEvasion.Menace, SteerForEvasion.ConsidersSafetyDistance) = (menace, false);
        Steer(SteerForEvasion);
    }

    public void EnableSteeringForEvasionWithTether(Vehicle menace, Vector3 tether)
    {
        (SteerForEvasion.Menace, SteerForEvasion.ConsidersSafetyDistance, SteerForTether.TetherPosition) = (menace, false, tether);
        Steer(SteerForEvasion, SteerForTether, SteerForMinimumSpeed);
    }

    /// <param name="menace">Null around a station.</param>
    public void EnableSteeringForTangentWithTether(SceneObject? target, Vehicle? menace, Vector3 tether)
    {
        // An even chance for either side, drawn anew at each call.
        NavigationBattleVehicle.StrafeRight = SharedDice.Value > 0.5f;
        (SteerForTangent.TargetObject, SteerForTether.TetherPosition, SteerForEvasion.Menace) = (target, tether, menace);
        SteerForTangent.RandomSteeringTangentDirection();
        (SteerForEvasion.SafetyDistance, SteerForEvasion.ConsidersSafetyDistance) = (ClosestApproach, true);
        // Has to follow the general values, which it overrides: around a giant both the distance
        // to keep and the length of the tether are different.
        if (_fleetTarget is NavigationFleetEntity { IsArmadaAttackable: true })
            (SteerForEvasion.SafetyDistance, SteerForTether.MaximumDistance) = (DistanceFromGiant, TetherAtGiant);
        // Around a station menace is null and Steer skips it: tether, minimum speed and tangent
        // are on, the other four off.
        Steer(menace == null ? null : SteerForEvasion, SteerForTether, SteerForMinimumSpeed, SteerForTangent);
        // Steer ends by setting the vehicle in motion, so this must come after it to hold an
        // armada target in place.
        SetMoving(!IsArmadaAttackable);
    }

    public void SteerToPoint(Vector3 destination, Action<SceneObject>? collisionCallback)
    {
        SteerForPoint.TargetPoint = destination;
        SteerForPoint.AcceptableDistance = ShipRadius;
        // Each call replaces the callback, and null removes one from an earlier flight that would
        // otherwise still fire.
        SteerForPoint.CollisionCallback = collisionCallback;
        Steer(SteerForPoint);
        SetMoving(!IsArmadaAttackable);
    }

    public void StopSteering()
    {
        StopAllSteeringBehaviors();
        SetMoving(false);
    }

    public void StopAllSteeringBehaviors()
    {
        // Must be tested before the properties below are read, which have no value until the
        // vehicle is made.
        if (NavigationBattleVehicle == null)
        {
            HalvanePlatform.LeaveErrorReportingBreadcrumb("A steering behaviour was null");
            return;
        }

        // Holds all the behaviours made in PrepareForCombat. One that is added there but not here
        // would go on steering after Steer has chosen others.
        foreach (var steering in new SteeringBehaviour[] { SteerForEvasion, SteerForTether, SteerForMinimumSpeed, SteerForAvoidPoint, SteerForWander, SteerForTangent, SteerForPoint })
            steering.Enabled = false;
    }

    /// <summary>
    /// May be called again and again: components are added once, and only the transform to turn is
    /// set each time.
    /// </summary>
    internal void PrepareForCombat()
    {
        if (NavigationBattleVehicle == null)
        {
            NavigationBattleVehicle = Add<NavigationBattleVehicle>();
            NavigationBattleVehicle.Radius = ShipRadius;
            // All fly in the plane of the system.
            NavigationBattleVehicle.AllowedMovementAxes = new Vector3(1, 0, 1);
            SteerForEvasion = Add<SteerForEvasion>();
            SteerForTether = Add<SteerForTether>();
            SteerForTether.Weight = TetherWeight;
            SteerForMinimumSpeed = Add<SteerForMinimumSpeed>();
            SteerForPoint = Add<SteerForPoint>();
            SteerForAvoidPoint = Add<SteerForAvoidPoint>();
            SteerForWander = Add<SteerForWander>();
            SteerForTangent = Add<SteerForTangent>();
        }

        NavigationBattleVehicle.RotationTransform = _meshSelector.FleetRotationTransform;

        T Add<T>() where T : Behaviour, new()
        {
            var component = SceneObject.AddComponent<T>();
            // Nothing steers until Steer enables it, and the vehicle waits for SetMoving. A target
            // prepared by its enemy thus doesn't start to fly by itself.
            component.Enabled = false;
            return component;
        }
    }

    /// <summary>
    /// Leaves the current state before the machine is forgotten. Null is accepted, so ending twice
    /// does no harm.
    /// </summary>
    static void End(ref StateMachineManager? manager)
    {
        manager?.ChangeState(null);
        manager = null;
    }

    /// <summary>
    /// The attribute lets callers use the machine without a null check. A battle that still runs
    /// loses its movement state before target and place are overwritten; the weapons aren't
    /// touched.
    /// </summary>
    [MemberNotNull(nameof(_combatMovementStateMachineManager))]
    void BeginCombat(IBattleTarget target, Vector3 place)
    {
        PrepareForCombat();
        End(ref _combatMovementStateMachineManager);
        (_fleetTarget, _combatLocation) = (target, place);
        Rise();
        _combatMovementStateMachineManager = new StateMachineManager(null);
    }

    /// <summary>
    /// Also called from the arrival callback, when the machine may be gone; then nothing happens.
    /// </summary>
    void CircleStation(SceneObject station, Vector3 place) => _combatMovementStateMachineManager?.ChangeState(new ShipVersusStationSeparatingCombatState(_combatMovementStateMachineManager)
    {
        FleetEntity = this, AvoidObject = station, Position = place, NavBattleSettings = NavBattleSettings
    });

    void Circle(NavigationFleetEntity target, Vector3 place) => _combatMovementStateMachineManager?.ChangeState(new ShipVersusShipSeperatingCombatState(_combatMovementStateMachineManager)
    {
        FleetEntity = this, TargetEntity = target, CombatStartPosition = place, NavBattleSettings = NavBattleSettings
    });

    /// <summary>
    /// The whole set is replaced, not added to. Null entries are allowed, so callers can leave one
    /// out by a condition.
    /// </summary>
    void Steer(params ReadOnlySpan<SteeringBehaviour?> steerings)
    {
        NavigationBattleVehicle.RotationTransform = _meshSelector.FleetRotationTransform;
        StopAllSteeringBehaviors();
        foreach (var steering in steerings)
        {
            if (steering != null)
                steering.Enabled = true;
        }

        // Callers that want the fleet to stand still must call SetMoving(false) after this.
        SetMoving(true);
    }

    void SetMoving(bool isMoving)
    {
        // Both flags change together. Without a vehicle there is nothing to halt, so StopSteering
        // may be called at any time.
        if (NavigationBattleVehicle != null)
            NavigationBattleVehicle.CanMove = NavigationBattleVehicle.Enabled = isMoving;
    }
}
