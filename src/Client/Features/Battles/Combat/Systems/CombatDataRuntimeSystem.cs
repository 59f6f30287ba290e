using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>Takes what spawners fire and what hits, and files it by what has to be shown: a shot, an explosion, a shield.</summary>
public class CombatDataRuntimeSystem : RuntimeSystem, INavigationZoom
{
    /// <summary>How far from a target's middle its shield stands.</summary>
    const float ShieldDistance = 16;

    /// <summary>From the middle of a station to where its shield flares.</summary>
    const float StationShield = 8;
    const int UsualEventsInAFrame = 20;

    [Stored] ProjectileHitEvent _projectileHitEvent = null!;
    [Stored] ProjectileHitEvent _lancorEndedEvent = null!;
    [Stored] CombatFireEvent _fireEvent = null!;
    [Stored] CombatEndEvent _endEvent = null!;
    [Stored] CombatDataSet _allCombatDataSet = null!;
    [Stored] CombatDataSet _projectilesDataSet = null!;
    [Stored] CombatDataSet _explosionDataSet = null!;
    [Stored] CombatDataSet _shieldsDataSet = null!;

    /// <summary>Lets the filter work that shows only the ends of ships from afar.</summary>
    [Stored] BoolVariable _enableLodFilter = null!;

    readonly List<CombatVisualEntity> _receivedFireEvents = new(UsualEventsInAFrame);
    readonly List<CombatVisualEntity> _receivedHitEvents = new(UsualEventsInAFrame);
    bool _filterEntities;

    /// <summary>What the running system listens to; null while there is none.</summary>
    public static CombatFireEvent? FireEventInstance { get; private set; }

    public override void Initialize()
    {
        FireEventInstance = _fireEvent;
        _fireEvent.MonoListeners += OnSpawnerFireEventCallback;
        _endEvent.MonoListeners += OnSpawnerEndEventCallback;
        _projectileHitEvent.MonoListeners += OnProjectileHitCallback;
        _lancorEndedEvent.MonoListeners += OnLancorEndedCallback;
        _filterEntities = _enableLodFilter.Value && MapView.ZoomLevel == ZoomLevels.Far;
        if (_enableLodFilter.Value)
            NavigationZoom.AddZoomListener(this);
    }

    public override void Update()
    {
        foreach (var entity in _receivedFireEvents)
        {
            if (_allCombatDataSet.RemovedItems.Contains(entity))
            {
                Debug.LogErrorFormat("CombatDataRuntimeSystem: Trying to add and remove item on same frame {0}: skipping", entity);
                continue;
            }

            _allCombatDataSet.Add(entity);
            if (IsExplosionHitType(entity))
            {
                entity.ExplosionRequired = true;
                FileExplosion(entity);
            }
            else if (!entity.ProjectileSet && !_filterEntities)
            {
                entity.ProjectileRequired = entity.ProjectileSet = true;
                _projectilesDataSet.Add(entity);
            }
        }

        _receivedFireEvents.Clear();
        foreach (var entity in _receivedHitEvents)
        {
            if (_filterEntities)
                continue;
            if (entity.ExplosionRequired)
                FileExplosion(entity);
            if (entity.ShieldRequired && !entity.ShieldSet)
            {
                entity.ShieldSet = true;
                _shieldsDataSet.Add(entity);
            }
        }

        _receivedHitEvents.Clear();
    }

    public override void Destroy()
    {
        _fireEvent.MonoListeners -= OnSpawnerFireEventCallback;
        _endEvent.MonoListeners -= OnSpawnerEndEventCallback;
        _projectileHitEvent.MonoListeners -= OnProjectileHitCallback;
        _lancorEndedEvent.MonoListeners -= OnLancorEndedCallback;
        _receivedFireEvents.ForEach(CombatVisualEntity.DataPool.Release);
        _receivedFireEvents.Clear();
        _receivedHitEvents.Clear();
        if (FireEventInstance == _fireEvent)
            FireEventInstance = null;
        if (_enableLodFilter.Value)
            NavigationZoom.RemoveZoomListener(this);
    }

    public void OnZoomChanged(ZoomLevels level) => _filterEntities = level == ZoomLevels.Far;

    public bool IsExplosionHitType(CombatVisualEntity entity) => entity.IsExplosion;

    void FileExplosion(CombatVisualEntity entity)
    {
        if (entity.ExplosionSet)
            return;
        entity.ExplosionSet = true;
        _explosionDataSet.Add(entity);
    }

    void OnSpawnerFireEventCallback(CombatVisualEntity entity) => _receivedFireEvents.Add(entity);

    void OnSpawnerEndEventCallback(long battleId)
    {
        foreach (var entity in _allCombatDataSet.Span)
            entity.BattleEnded |= entity.BattleId == battleId;
        foreach (var entity in _receivedFireEvents)
            entity.BattleEnded |= entity.BattleId == battleId;
    }

    void OnLancorEndedCallback(int id, Vector3 position, Quaternion rotation)
    {
        if (_allCombatDataSet.TryFindActiveBattleEntry(id, out var entity))
            entity.ProjectileLifeHasEnded = true;
    }

    void OnProjectileHitCallback(int id, Vector3 position, Quaternion rotation)
    {
        if (!_allCombatDataSet.TryFindActiveBattleEntry(id, out var entity))
            return;

        var target = entity.Target?.Position ?? Vector3.Zero;
        // A beam goes on after its hit.
        entity.ProjectileLifeHasEnded = !entity.IsLancor;
        entity.CollisionPosition = position;
        entity.CollisionOffset = Vectors.Unit(position - target) * StationShield;
        // What no shield holds back bursts on the hull.
        if (entity.Target is NavigationFleetEntity ship)
        {
            entity.CollisionPosition = entity.ShieldByPassed ? ship.FindHit(id) : ship.FindShield(position);
            entity.CollisionOffset = entity.CollisionPosition - target;
        }

        entity.CollisionRotation = Turns.Look(-entity.CollisionOffset);
        entity.ExplosionTime = Clock.Time;
        entity.ExplosionRequired = true;

        var reach = entity is { Target: { } party, WeaponSpec.Settings: WeaponTier.SteeringProjectileSettings settings } ? party.Radius + settings.Radius : ShieldDistance;
        var isHit = entity.IsLancor || !entity.BattleEnded && entity.Target != null && Vector3.Distance(target, position) <= reach;
        entity.HitTarget = isHit ? HitType.Hit : HitType.Miss;
        entity.ShieldRequired = isHit && !entity.BattleEnded && !entity.ShieldByPassed;
        _receivedHitEvents.Add(entity);
    }
}
