using System;
using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>Places shots and flies them: straight to where the target will be, and not beyond its shield.</summary>
public class CombatBulletTrackerRuntimeSystem : CombatTrackersRuntimeSystem
{
    [Stored] float _predictionTime = 0.33f;

    /// <summary>How far it has come after a share of its way.</summary>
    [Stored] Curve _curve = Curve.Line(0, 0, 1, 1);
    [Stored] float _shieldDistanceDelta = 9;

    protected override void UpdateEntry(CombatVisualEntity entity)
    {
        base.UpdateEntry(entity);
        if (!entity.TrackerWasAssigned || !IsMine(entity) || entity is not { Source: { } source, Target: { } target, WeaponSpec: { } weapon })
            return;

        if (entity.ProjectileHandler is not CombatBulletHandler bullet)
        {
            Debug.LogErrorFormat(
                "CombatBulletTracker: Handler is not a bullet or is null for entity with id {0} type is {1}", entity.Id, entity.ProjectileHandler.OrNull()?.GetType().Name ?? "None");
            return;
        }

        if (!bullet.Init)
            Aim(bullet, bullet.Transform.Position, target.PredictFuturePosition(_predictionTime));
        else if (!entity.ProjectileLifeHasEnded && weapon.Settings is WeaponTier.SteeringProjectileSettings settings)
            Fly(entity, source, target, bullet, settings.MaxSpeed * Clock.Delta);
    }

    void Aim(CombatBulletHandler bullet, Vector3 from, Vector3 target)
    {
        bullet.Predicted = Vectors.MoveTowards(target, from, _shieldDistanceDelta);
        bullet.SourcePosition = from;
        (bullet.Distance, bullet.DistanceTravelled) = (Vector3.Distance(from, bullet.Predicted), 0);
        bullet.Transform.Rotation = Turns.Look(bullet.Predicted - from);
        bullet.Init = true;
    }

    void Fly(CombatVisualEntity entity, IBattleTarget source, IBattleTarget target, CombatBulletHandler bullet, float distance)
    {
        bullet.DistanceTravelled += distance;
        var share = bullet.Distance > 0 ? _curve.At(bullet.DistanceTravelled / bullet.Distance) : 1;
        bullet.Transform.Position = Vector3.Lerp(bullet.SourcePosition, bullet.Predicted, Math.Clamp(share, 0, 1));
        if (share >= 1)
            _projectileHitEvent.Raise(entity.Id, Vectors.MoveTowards(target.Position, source.Position, _shieldDistanceDelta), entity.CollisionRotation);
    }
}
