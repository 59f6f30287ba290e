using System;

namespace Vantro.Orvex.Navigation;

/// <summary>Carries a shot that steers itself: one that flies to where its target will be, or a torpedo, which follows it.</summary>
public class CombatProjectileHandler : CombatSpawnableHandler
{
    /// <summary>Seconds that a shot aims farther than it would have to.</summary>
    const float Lead = 0.3f;

    [Stored(Optional = true)] SteerForPoint? _steerForPoint;
    [Stored] SteerForPursuit _steerForPursuit;
    [Stored] AutonomousVehicle _autonomousVehicle;

    public override void ApplyConfig(WeaponTier spec, IBattleTarget source, IBattleTarget target)
    {
        ApplySettings(spec.Settings);
        switch (spec.WeaponType)
        {
            case WeaponType.Projectile:
                SetUpProjectile(target);
                break;
            case WeaponType.Torpedo:
                SetUpTorpedo(target);
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(spec), spec.WeaponType, "This doesn't fly.");
        }
    }

    void SetUpProjectile(IBattleTarget target)
    {
        if (_steerForPoint == null)
        {
            Debug.LogErrorFormat("[COMBAT PROJECTILE] Impossible to enable SteerForPoint on {0}: component is missing", Name);
            return;
        }

        var aim = target.PredictFuturePosition(_steerForPoint.PredictRoughTimeToCollision(target.Position) + Lead);
        _steerForPoint.CollisionCallback = OnSteerForPointCollisionCallback;
        _steerForPoint.TargetPoint = aim;
        _steerForPoint.CollidableBattleTarget = target;
        _steerForPoint.AcceptableDistance = target.Radius;
        Transform.Rotation = Turns.Look(Vectors.Unit(aim - Transform.Position));
        Launch(_steerForPoint);
    }

    void SetUpTorpedo(IBattleTarget target)
    {
        _steerForPursuit.CollisionCallback = OnSteerForPointCollisionCallback;
        _steerForPursuit.Quarry = target;
        Launch(_steerForPursuit);
    }

    void Launch(SteeringBehaviour steering)
    {
        _autonomousVehicle.TurnedAroundCallBack = OnSteerForPointCollisionCallback;
        _autonomousVehicle.CanMove = true;
        _autonomousVehicle.SetSpeed(_autonomousVehicle.MaxSpeed);
        steering.Enabled = true;
        _autonomousVehicle.Enabled = true;
    }

    void ApplySettings(WeaponTier.ProjectileSettings settings)
    {
        if (settings is not WeaponTier.SteeringProjectileSettings body)
            return;

        var vehicle = _autonomousVehicle;
        (vehicle.Center, vehicle.Radius, vehicle.Mass, vehicle.ArrivalRadius) = (body.Center, body.Radius, body.Mass, body.ArrivalRadius);
        (vehicle.MinSpeedForTurning, vehicle.TurnTime) = (body.MinSpeedForTurning, body.TurnTime);
        (vehicle.MaxSpeed, vehicle.MaxForce) = (body.MaxSpeed, body.MaxForce);
        (vehicle.AccelerationRate, vehicle.DecelerationRate) = (body.AccelerationRate, body.DecelerationRate);
    }

    void OnSteerForPointCollisionCallback(SceneObject instance) => RaiseHit(instance.Transform.Position, instance.Transform.Rotation);
}
