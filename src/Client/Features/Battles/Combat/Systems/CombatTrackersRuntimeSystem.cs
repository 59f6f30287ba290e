/*
 * Takes the shots of one weapon type through the calls of the base class: AddEntry requests a
 * tracker, UpdateEntry launches it once it is allocated, and RemoveEntry returns it. Launch sets
 * the handler and TrackerWasAssigned, for which CombatProjectileVisualsRuntimeSystem waits. The
 * set can hold shots of other types too, so each step asks IsMine first.
 */
namespace Vantro.Orvex.Combat;

/// <summary>Places the unseen objects that carry the shots of one kind of weapon, and ends those that take too long.</summary>
public abstract class CombatTrackersRuntimeSystem : CombatVisualsBaseRuntimeSystem
{
    [Stored] WeaponType _weaponType;
    [Stored] GameObjectPoolMetaData _trackerPoolMetaData = null!;

    /// <summary>The shots that are under way.</summary>
    [Stored] CombatDataSet _activeCombatVisuals = null!;
    [Stored] protected ProjectileHitEvent _projectileHitEvent = null!;
    [Stored] ProjectileHitEvent _lancorEndEvent = null!;

    public override void Initialize()
    {
        base.Initialize();
        // base.Initialize sets _sceneObjectPool, so it has to run first.
        _sceneObjectPool.SetupPool(_trackerPoolMetaData);
    }

    public override void Destroy()
    {
        base.Destroy();
        // base.Destroy gives back the trackers that are out, so the pool is cleared only after it.
        _sceneObjectPool.ClearPool(_trackerPoolMetaData.PoolId);
    }

    /// <summary>
    /// The answer must stay the same from AddEntry to RemoveEntry: if WeaponSpec went away in
    /// between, the tracker wouldn't be returned.
    /// </summary>
    protected bool IsMine(CombatVisualEntity entity) => !entity.IsExplosion && entity.WeaponSpec.OrNull() is { } weapon && weapon.WeaponType == _weaponType;

    protected override void AddEntry(CombatVisualEntity entity)
    {
        if (IsMine(entity))
            RequestToken(_trackerPoolMetaData.PoolId, ref entity.ProjectileTrackerToken);
    }

    protected override void UpdateEntry(CombatVisualEntity entity)
    {
        if (!IsMine(entity) || entity.ProjectileTrackerToken is not { } token || entity.ProjectileLifeHasEnded)
            return;

        switch (token.State)
        {
            case GameObjectTokenState.Invalid or GameObjectTokenState.Unknown or GameObjectTokenState.Returned:
                entity.ProjectileLifeHasEnded = true;
                return;
            case GameObjectTokenState.Allocated when !entity.TrackerWasAssigned:
                Launch(entity, token.Instance);
                break;
        }

        // Most frames of a flight end here; only a shot that has outlived its time goes on to the
        // event.
        if (!entity.TrackerWasAssigned || entity.ProjectileLifeHasEnded || entity.ProjectileExpireTime > Clock.Time)
            return;

        if (token.Instance == null)
        {
            Debug.LogError("CombatTrackersRuntimeSystem: Invalid token found");
            entity.ProjectileLifeHasEnded = true;
            return;
        }

        // Nothing here marks the shot as ended, so the event is raised again in the next frame
        // unless ProjectileLifeHasEnded is set by then.
        var place = token.Instance.Transform;
        (entity.IsLancor ? _lancorEndEvent : _projectileHitEvent).Raise(entity.Id, place.Position, place.Rotation);
    }

    protected override void RemoveEntry(CombatVisualEntity entity)
    {
        if (IsMine(entity))
            ReturnToken(ref entity.ProjectileTrackerToken, ref entity.TrackerWasAssigned);
    }

    /// <summary>
    /// Starts the flight, or ends the shot if the battle is over or something it needs is missing.
    /// In that case ProjectileIsCollected becomes false as well, since the collector passes over
    /// parts that count as collected.
    /// </summary>
    void Launch(CombatVisualEntity entity, SceneObject? tracker)
    {
        if (entity.BattleEnded || tracker == null || tracker.GetComponent<CombatSpawnableHandler>() is not { } handler ||
            entity is not { Source: { } source, Target: { } target, WeaponSpec: { } weapon })
        {
            (entity.ProjectileLifeHasEnded, entity.ProjectileIsCollected) = (true, false);
            return;
        }

        entity.ProjectileHandler = handler;
        var (from, to) = (CombatSpawnableHandler.MuzzleOf(source, _weaponType, entity.Id), target.Position);
        (tracker.Transform.Position, tracker.Transform.Rotation) = (from, Turns.Look(Vectors.Unit(to - from)));
        handler.Initialize(entity.Id);
        handler.ApplyConfig(weapon, source, target);
        Show(tracker);
        (entity.ProjectileIsCollected, entity.TrackerWasAssigned) = (false, true);
        entity.ProjectileTriggerTime = Clock.Time;
        // Launched at 12 with a lifetime of 4, the shot expires at 16.
        entity.ProjectileExpireTime = Clock.Time + weapon.ProjectileLifetime;
        _activeCombatVisuals.Add(entity);
    }
}
