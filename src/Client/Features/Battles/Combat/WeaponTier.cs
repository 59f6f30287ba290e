/*
 * Holds the settings of one weapon's shot as stored values that others read through properties.
 * The one choice is made in Settings, which hands out either the beam's values or the steering
 * values by weapon type. The initialisers give what a new asset starts with.
 */
using System;
using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>How the shot of a weapon looks and flies.</summary>
public class WeaponTier : SettingsAsset
{
    const int DefaultPoolLimit = 10;

    [Stored] WeaponType _weaponType;

    /// <summary>The shot itself: a beam's light, or what a projectile looks like.</summary>
    [Stored] AssetBundleResource _spawnableItem = new();
    [Stored] float _projectileLifetime = 4;
    /// <summary>
    /// The int constant converts to QualityInt here, and the property converts back, so callers see
    /// a plain number.
    /// </summary>
    [Stored] QualityInt _projectilePoolLimit = DefaultPoolLimit;

    /// <summary>The effect where the shot ends.</summary>
    [Stored] AssetBundleResource _bulletExplosion = new();
    [Stored] float _explosionLifetime = 1;
    [Stored] QualityInt _explosionPoolLimit = DefaultPoolLimit;
    [Stored] SteeringProjectileSettings _settings = new();
    [Stored] LancorSettings _lancorSettings = new();

    public WeaponType WeaponType => _weaponType;
    public AssetBundleResource SpawnableItem => _spawnableItem;
    public float ProjectileLifetime => _projectileLifetime;
    public int ProjectilePoolLimit => _projectilePoolLimit;
    public AssetBundleResource Explosion => _bulletExplosion;
    /// <summary>
    /// This value can be set from outside; that changes the asset's own field, so whoever reads the
    /// same asset afterwards gets the new time.
    /// </summary>
    public float ExplosionLifetime { get => _explosionLifetime; set => _explosionLifetime = value; }
    public int ExplosionPoolLimit => _explosionPoolLimit;
    /// <summary>
    /// Torpedo and Projectile share the steering values. The result has a base type without
    /// members, so a caller has to test or cast it before reading anything.
    /// </summary>
    public ProjectileSettings Settings => _weaponType == WeaponType.Lancor ? _lancorSettings : _settings;

    /// <summary>
    /// Empty on purpose of typing alone: it lets Settings return either kind.
    /// </summary>
    [Serializable]
    public abstract class ProjectileSettings;

    /// <summary>Times are in seconds.</summary>
    [Serializable]
    public class LancorSettings : ProjectileSettings
    {
        /// <summary>
        /// With these defaults the beam reaches its target at 0.1 and lasts 0.7, which leaves 0.6
        /// seconds after the hit.
        /// </summary>
        [Stored] float _beamDuration = 0.7f;
        [Stored] float _animationDuration = 0.7f;
        [Stored] float _widthScale = 1;

        /// <summary>Seconds until the beam reaches its target.</summary>
        [Stored] float _hitTime = 0.1f;

        public float BeamDuration => _beamDuration;
        public float AnimationDuration => _animationDuration;
        public float WidthScale => _widthScale;
        public float HitTime => _hitTime;
    }

    /// <summary>The body of a shot that flies.</summary>
    [Serializable]
    public class SteeringProjectileSettings : ProjectileSettings
    {
        [Stored] Vector3 _center;
        /// <summary>
        /// A whole number, unlike the arrival radius below, so 1.5 can't be set.
        /// </summary>
        [Stored] int _radius = 1;
        [Stored] float _minSpeedForTurning = 0.1f;
        [Stored] float _turnTime = 0.25f;
        [Stored] float _mass = 1;
        [Stored] float _arrivalRadius = 0.25f;
        [Stored] float _maxSpeed = 100;
        [Stored] float _maxForce = 200;
        [Stored] float _accelerationRate = 200;
        [Stored] float _decelerationRate = 200;

        public Vector3 Center => _center;
        public int Radius => _radius;
        public float MinSpeedForTurning => _minSpeedForTurning;
        public float TurnTime => _turnTime;
        public float Mass => _mass;
        public float ArrivalRadius => _arrivalRadius;
        public float MaxSpeed => _maxSpeed;
        public float MaxForce => _maxForce;
        public float AccelerationRate => _accelerationRate;
        public float DecelerationRate => _decelerationRate;
    }
}
