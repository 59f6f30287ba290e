/*
 * Decides each frame which projectiles, explosions and shields are done, from the flags that the
 * showing systems set, from the zoom and from the flush after the view was left. Update takes
 * entities out of the sets of their parts, and out of the whole set once IsOver holds; the showing
 * systems find them in RemovedItems in their LateUpdate. LateUpdate here then clears those lists
 * and releases the entities to DataPool.
 */
namespace Vantro.Orvex.Combat;

/// <summary>
/// Takes each part that has ended out of its set, and gives back whoever has none left. It stands behind all others: they return their objects in
/// the same frame, before it forgets who has gone.
/// </summary>
public class CombatGarbageCollectorRuntimeSystem : MapDataSystem, INavigationZoom
{
    [Stored] GameObjectPoolReference _poolReference = null!;
    [Stored] CombatDataSet _allCombatDataSet = null!;
    [Stored] CombatDataSet _projectileTrackersDataSet = null!;
    [Stored] CombatDataSet _projectileVisualsDataSet = null!;
    [Stored] CombatDataSet _explosionDataSet = null!;
    [Stored] CombatDataSet _shieldsDataSet = null!;
    [Stored] BoolVariable _enableLodFilter = null!;

    bool _filterEntities;
    /// <summary>
    /// Set when the view is left and used up by the next Update, which then empties the whole set.
    /// </summary>
    bool _forceFlush;

    public override void Initialize()
    {
        base.Initialize();
        _forceFlush = false;
        // The listener hears only of later changes, so the level at the start has to be read here.
        _filterEntities = _enableLodFilter.Value && MapView.ZoomLevel == ZoomLevels.Far;
        if (_enableLodFilter.Value)
            NavigationZoom.AddZoomListener(this);
    }

    public override void Update()
    {
        for (var i = 0; i < _allCombatDataSet.Items.Count; i++)
        {
            var entity = _allCombatDataSet.Items[i];
            var isHidden = _forceFlush || _filterEntities;
            if (entity is { ProjectileRequired: true, ProjectileIsCollected: false } && (isHidden || entity.ProjectileLifeHasEnded))
            {
                _projectileTrackersDataSet.Remove(entity);
                _projectileVisualsDataSet.Remove(entity);
                (entity.ProjectileIsCollected, entity.ProjectileSet) = (true, false);
            }

            // Far out, ordinary hits are dropped, but a final blow stays until it ends; only a
            // flush takes that too.
            if (entity is { ExplosionRequired: true, ExplosionIsCollected: false } &&
                (_forceFlush || entity.ExplosionLifeHasEnded || _filterEntities && entity.HitTarget != HitType.FinalBlow))
            {
                _explosionDataSet.Remove(entity);
                (entity.ExplosionIsCollected, entity.ExplosionSet) = (true, false);
            }

            if (entity is { ShieldRequired: true, ShieldIsCollected: false } && (isHidden || entity.ShieldLifeHasEnded))
            {
                _shieldsDataSet.Remove(entity);
                (entity.ShieldIsCollected, entity.ShieldSet) = (true, false);
            }

            // Stepping back makes the loop look at the same index again: after removing 2, i goes
            // to 1 and then to 2, where the next entity now stands.
            if (_forceFlush || entity.IsOver)
                _allCombatDataSet.RemoveAt(i--);
        }

        _forceFlush = false;
    }

    public override void LateUpdate()
    {
        _projectileTrackersDataSet.ClearTracked();
        _projectileVisualsDataSet.ClearTracked();
        _explosionDataSet.ClearTracked();
        _shieldsDataSet.ClearTracked();
        // This has to come before the list is cleared, or the removed entities wouldn't go back to
        // their pool.
        foreach (var entity in _allCombatDataSet.RemovedItems)
            CombatVisualEntity.DataPool.Release(entity);
        _allCombatDataSet.ClearTracked();
    }

    public override void Destroy()
    {
        if (_enableLodFilter.Value)
            NavigationZoom.RemoveZoomListener(this);

        // The parts were returned by those who showed them.
        foreach (var entity in _allCombatDataSet.Span)
            CombatVisualEntity.DataPool.Release(entity);
        _allCombatDataSet.Clear();
        // An engine object can be destroyed while a reference to it still stands, so a plain null
        // test isn't enough.
        if (_poolReference.Value is EngineObject { IsDestroyed: false })
            _poolReference.Value.ClearPools();
    }

    public void OnZoomChanged(ZoomLevels level) => _filterEntities = level == ZoomLevels.Far;

    protected override void OnViewLeft() => _forceFlush = true;
}
