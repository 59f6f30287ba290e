/*
 * Creates, launches and clears away the shots of a battle. ManageMissile(data) takes a pooled copy
 * or loads and instantiates one, waits out the creation delay and passes it to the overload, which
 * places it at the weapon and posts BATTLE_MISSILE_TRAVELING. Launch then picks the flight by path
 * type. At its end a callback posts BATTLE_MISSILE_COMPLETED_TRAVEL and removes the shot, though a
 * missed missile first flies on into space; a standing shot merely times out.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>Flies the shots of a replayed battle from the ship that fires to the one that is hit, or past it.</summary>
public class MissileManager : Behaviour
{
    /// <summary>
    /// These are distances along the right axis of the two transforms, and being negative they bend
    /// the curve to the other side. With a _curveDistanceScale of 0.5 the shallow handle is -4500.
    /// </summary>
    const float ShallowHandle = -9000;
    const float DeepHandle = -12000;
    const float EscapeEpsilon = 0.01f;
    const float StandingLifeTime = 1;
    const float LeastLaserMiss = 70;
    const int MostInstancesAFrame = 4;

    public enum MissileInterpolationTypes
    {
        STRAIGHT = 0,
        CURVED_SHALLOW = 1,
        CURVED_DEEP = 2,

        /// <summary>Stays where it was fired.</summary>
        NONE = 3,
        LASER = 4
    }

    /// <summary>
    /// The value is used as the index into _missileAccelerations, so the numbers and the order of
    /// the curves must be changed together.
    /// </summary>
    public enum MissileAccelerationTypes
    {
        LINEAR = 0,
        SLOW_ACCEL_CURVE = 1,
        FAST_ACCEL_CURVE = 2,
        S_CURVE = 3,
        ACCELERATE_THEN_SLOW = 4
    }

    /// <summary>The share of the way by that of the time, for each of <see cref="MissileAccelerationTypes"/>.</summary>
    [Stored]
    Curve[] _missileAccelerations =
    [
        Curve.Line(0, 0, 1, 1), Curve.Through((0, 0), (0.5f, 0.2f), (1, 1)), Curve.Through((0, 0), (0.6f, 0.25f), (1, 1)), Curve.EaseInOut(0, 0, 1, 1),
        Curve.Through((0, 0), (0.4f, 0.65f), (1, 1))
    ];

    [Stored] SimpleGameObjectPool _pool;
    [Stored] CombatRequiredAssetLoader _combatRequiredAssetLoader;
    [Stored] Transform _firedWeaponHolder;
    [Stored] float _curveDistanceScale = 1;

    /// <summary>The share of its curve after which a shot that misses leaves it.</summary>
    [Stored] float _progressOnPathBeforeMiss = 0.7f;
    [Stored] float _missileDestuctionDelay = 0.2f;
    [Stored] float _laserFollowDelay = 0.3f;
    [Stored] Vector3 _missOffset;
    [Stored] float _missileMissTravelDistance = 4000;
    [Stored] float _laserMissScale = 1;

    /// <summary>What came from the pool returns there at its end.</summary>
    [Stored] public bool RefilPoolOnMissleEnd;

    readonly Dictionary<string, AssetBundleResource> _bundleResourceCache = new(30);
    /// <summary>
    /// Holds copies that came from the pool. Only these may go back to it; other shots are
    /// destroyed at the end.
    /// </summary>
    readonly HashSet<SceneObject> _fromPool = new();

    /// <summary>Nothing is shown, and whoever prepares the battle is told of each asset that it needs.</summary>
    public bool FillPoolMode { get; set; }

    /// <summary>Whether each shot is a fresh copy, which shows changes of its art.</summary>
    public bool DebugArtMode { get; set; }

    /// <param name="callback">Gets the path in every case, also when there is no such asset.</param>
    public void PreFillPool(string assetPath, int count, Action<string> callback) => StartRoutine(FillPool(assetPath, count, callback));

    public void ManageMissile(MissileData data)
    {
        // The same call serves the preparation of a battle: the weapon id and the path are
        // recorded, and no shot is made.
        if (FillPoolMode)
        {
            _combatRequiredAssetLoader.OrNull()?.RecordMissileAssetUsed(data.attackData.WeaponID, data.assetPath);
            return;
        }

        // A fresh copy is made when the pool has none or gives null, and always in DebugArtMode. A
        // pooled copy is taken now, before the creation delay, not when it is shown.
        var pooled = DebugArtMode || _pool.GetPoolCount(data.assetPath) < 1 ? null : _pool.GetAsset(data.assetPath, _firedWeaponHolder);
        if (pooled != null)
            _fromPool.Add(pooled);
        StartRoutine(pooled != null ? WaitToManage(pooled, data) : GetMissileThenManage(ResourceOf(data.assetPath), data));
    }

    public void ManageMissile(SceneObject missile, MissileData data)
    {
        var attack = data.attackData;
        // Tested here and not when the shot is requested, because a load or a delay may lie in
        // between, in which any of the three can be destroyed.
        if (missile == null || attack.AttackTransform == null || attack.HitTransform == null)
        {
            Debug.LogError("MissileManager: Missile or AttackTransform or HitTransform is null");
            return;
        }

        missile.SetActive(true);
        var place = missile.Transform;
        // Set before the event is posted, so that its listeners find the missile on the attack.
        attack.MissileTransform = place;
        GameEvents.BATTLE_MISSILE_TRAVELING.Post(attack);
        (place.Position, place.LocalScale) = (attack.AttackTransform.Position, Vector3.One);
        place.Rotation = attack.AttackTransform.Rotation;
        Launch(missile, data, attack.AttackTransform, attack.HitTransform, _missileAccelerations[(int)data.acceleration]);
    }

    protected override void OnDestroyed() => _bundleResourceCache.Clear();

    void Launch(SceneObject missile, MissileData data, Transform from, Transform to, Curve speed)
    {
        var (place, attack) = (missile.Transform, data.attackData);
        switch (data.pathType)
        {
            case MissileInterpolationTypes.CURVED_SHALLOW or MissileInterpolationTypes.CURVED_DEEP:
                var handle = (data.pathType == MissileInterpolationTypes.CURVED_DEEP ? DeepHandle : ShallowHandle) * _curveDistanceScale;
                // A hit follows the whole curve. A miss ends it early, at
                // _progressOnPathBeforeMiss, and MissileReachedMissPoint takes the missile on from
                // there.
                new CurvedTransformInterpolator(from.Right * handle, to.Right * handle).Interpolate(missile.Name, place, from, to, attack.AttackTime, speed,
                    attack.ShotMissed ? MissileReachedMissPoint : MissileReachedEndOfPath, attack, 0, attack.ShotMissed ? _progressOnPathBeforeMiss : 1, EscapeEpsilon, true);
                break;
            case MissileInterpolationTypes.LASER:
                FireLaser(missile, attack, from, to, speed);
                break;
            case MissileInterpolationTypes.NONE:
                // Nothing travels here, so there is no callback and no event for a completed
                // flight; the routine alone ends the shot.
                StartRoutine(LifeTimeManagement(missile, StandingLifeTime));
                break;
            default:
                // A miss aims at a point fixed at launch, two units from the target against its
                // right axis, plus _missOffset. It flies there in full and then on past it. A hit
                // is given the target's transform itself.
                if (attack.ShotMissed)
                    new StraightTransformInterpolator().InterpolateVector(missile.Name, place, from.Position, to.Position - 2 * to.Right + _missOffset, attack.AttackTime, speed,
                        MissileReachedMissPoint, attack, 0, 1, EscapeEpsilon, true);
                else
                    new StraightTransformInterpolator().Interpolate(missile.Name, place, from, to, attack.AttackTime, speed, MissileReachedEndOfPath, attack, 0, 1, EscapeEpsilon, true);
                break;
        }
    }

    void FireLaser(SceneObject missile, AttackData attack, Transform from, Transform to, Curve speed)
    {
        var beam = missile.GetComponent<Laserbeam>();
        if (beam == null)
        {
            Debug.LogError("Missile Manager: ManageMissile Expect prefab have Laserbeam component on the root object! You must add it");
            return;
        }

        // A miss is moved only up or down: a roll under 0.5 gives the plus sign. The distance is
        // 70 plus a random 0 to 70, then scaled, so an extra 20 at scale 1 gives 90.
        var above = (SharedDice.Value < 0.5f ? 1 : -1) * (LeastLaserMiss + SharedDice.Range(0, LeastLaserMiss)) * _laserMissScale;
        new LaserbeamInterpolator().InterpolateLine(missile.Name, beam, from, to, attack.ShotMissed ? new Vector3(0, above, 0) : Vector3.Zero,
            attack.AttackTime, _laserFollowDelay, speed, LaserReachedEndOfPath, attack);
    }

    /// <summary>Straight on into space, as fast as it was.</summary>
    void MissileReachedMissPoint(string id, Transform missile, float velocity, object data)
    {
        // The earlier flight was asked to align the rotation with the movement, so Forward carries
        // on its last course.
        var way = missile.Forward * _missileMissTravelDistance;
        // The time is distance over speed: 4000 at a speed of 500 takes 8 seconds. A speed under 1
        // counts as 1, which avoids a division by zero. The first curve is the linear one, which
        // keeps the pace even.
        new StraightTransformInterpolator().InterpolateVector(id, missile, missile.Position, missile.Position + way, way.Length() / Math.Max(velocity, 1), _missileAccelerations[0],
            MissileReachedEndOfPath, data, 0, 1, EscapeEpsilon, true);
    }

    /// <summary>
    /// Comes straight after the flight for a hit, and for a miss only once the further flight into
    /// space is over.
    /// </summary>
    void MissileReachedEndOfPath(string id, Transform missile, float velocity, object data)
    {
        var attack = (AttackData)data;
        attack.MissileTransform = missile;
        GameEvents.BATTLE_MISSILE_COMPLETED_TRAVEL.Post(attack);
        // The callback may come when this component is already destroyed, and then no routine can
        // be started on it. A missile that hit stays for _missileDestuctionDelay, while one that
        // missed goes at once.
        if (this != null)
            StartRoutine(DestroyOrRePoolMissile(missile.SceneObject, attack.ShotMissed ? 0 : _missileDestuctionDelay));
    }

    void LaserReachedEndOfPath(string id, Laserbeam laser, object attackData)
    {
        var attack = (AttackData)attackData;
        attack.MissileTransform = laser.Transform;
        GameEvents.BATTLE_MISSILE_COMPLETED_TRAVEL.Post(attack);
        // No delay for a beam, hit or miss: its tail has already run in when this is called.
        if (this != null)
            StartRoutine(DestroyOrRePoolMissile(laser.SceneObject, 0));
    }

    /// <summary>
    /// Keeps one resource for each path, so that filling the pool and later shots share it.
    /// </summary>
    AssetBundleResource ResourceOf(string assetPath)
    {
        if (!_bundleResourceCache.TryGetValue(assetPath, out var resource))
            _bundleResourceCache[assetPath] = resource = AssetBundleResource.GenerateAssetBundleResource(assetPath);
        return resource;
    }

    IEnumerator FillPool(string assetPath, int count, Action<string> callback)
    {
        var resource = ResourceOf(assetPath);
        yield return WaitForLoadedResource.LoadAndWait(resource, SceneObject, bootStrapLoad: true);
        // After a failed load the callback is called here; otherwise it is handed to the pool. The
        // number before it is the count divided by four and rounded up: 10 copies give 13 / 4 = 3,
        // and 8 give 11 / 4 = 2.
        if (resource.LoadedResource == null || _pool == null)
            callback(assetPath);
        else
            _pool.PrePoolAsset(assetPath, resource, count, (count + MostInstancesAFrame - 1) / MostInstancesAFrame, callback);
    }

    IEnumerator WaitToManage(SceneObject missile, MissileData data)
    {
        if (data.creationDelay > 0)
            yield return data.creationDelay;
        ManageMissile(missile, data);
    }

    IEnumerator GetMissileThenManage(AssetBundleResource resource, MissileData data)
    {
        // The load comes first, and the creation delay starts only when it has ended.
        yield return WaitForLoadedResource.LoadAndWait(resource, SceneObject, bootStrapLoad: true);
        if (data.creationDelay > 0)
            yield return data.creationDelay;
        if (resource.LoadedResource == null)
        {
            Debug.LogErrorFormat("ManageMissile: Failed to get resource for missile: {0}", data.assetPath);
            yield break;
        }

        // This copy isn't entered in _fromPool, so it is destroyed after its flight and never
        // returned.
        ManageMissile(Instantiate((SceneObject)resource.LoadedResource, _firedWeaponHolder), data);
    }

    IEnumerator DestroyOrRePoolMissile(SceneObject missile, float delay)
    {
        if (delay > 0)
            yield return delay;
        // The missile may have been destroyed during the delay.
        if (missile == null)
            yield break;
        // Remove stands before the two flags, so with a pool present the shot leaves _fromPool
        // whether it is then returned or destroyed. In a different order, destroyed shots would
        // stay in the set.
        if (_pool != null && _fromPool.Remove(missile) && RefilPoolOnMissleEnd && !DebugArtMode)
            _pool.ReturnAsset(missile);
        else
            Destroy(missile);
    }

    IEnumerator LifeTimeManagement(SceneObject missile, float lifeTime)
    {
        yield return lifeTime;
        if (missile != null)
            Destroy(missile);
    }

    /// <summary>
    /// Being a struct, it is copied into each waiting routine, so several shots with different
    /// settings can wait at once.
    /// </summary>
    public struct MissileData
    {
        public string assetPath;
        public AttackData attackData;
        public MissileInterpolationTypes pathType;
        public MissileAccelerationTypes acceleration;
        public bool addImpactForce;
        public bool addRecoilForce;

        /// <summary>Seconds until the missile comes.</summary>
        public float creationDelay;
    }
}
