/*
 * Announces a self-destruct explosion by raising the fire event with an entity from the shared
 * data pool. Initialize has to come first, since it fetches the scene pool that SetupConfig
 * allocates from. ExplodeEntity then answers just for the id that SetupConfig stored last. Release
 * raises the end event and clears the state, after which Initialize works again.
 */
using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>Lets something explode that nobody fights.</summary>
public class ExplosionSpawner : Behaviour
{
    [Stored] GameObjectPoolReference _poolReference;
    [Stored] CombatFireEvent _fireEvent;
    [Stored] CombatEndEvent _endEvent;
    [Stored] float _startInstantiationPercentage = 0.2f;
    [Stored] float _additionalInstantiationPercentage = 0.1f;
    [Stored] float _explosionLifeSpan = 3;

    bool _isInitialized;
    IGameObjectPool _sceneObjectPool = null!;
    EntityConfig _poolConfig = EntityConfig.None;

    /// <summary>-1 when it belongs to nobody.</summary>
    public long EntityId { get; private set; } = -1;

    public void Initialize(long entityId)
    {
        // A second call changes nothing until Release has cleared the flag, so the first id stays.
        if (_isInitialized)
            return;

        EntityId = entityId;
        _sceneObjectPool = CombatSpawner.GetPool(_poolReference);
        _poolConfig = EntityConfig.None;
        _isInitialized = true;
    }

    /// <summary>
    /// One config is held at a time: after id 7, setting up id 8 makes ExplodeEntity return false
    /// for 7.
    /// </summary>
    public void SetupConfig(long entityId, CombatSpawnableConfig config) => _poolConfig = new EntityConfig
    {
        EntityId = entityId,
        ExplosionPoolId = CombatSpawner.AllocateResource(
            _sceneObjectPool, config.Explosion, config.ExplosionPoolLimit, _startInstantiationPercentage, _additionalInstantiationPercentage)
    };

    public bool ExplodeEntity(long entityId, Vector3 position, Quaternion rotation)
    {
        if (entityId != _poolConfig.EntityId)
            return false;

        var entity = CombatVisualEntity.DataPool.Get();
        (entity.Id, entity.BattleId, entity.HitTarget) = (CombatVisualEntity.GetNextSequentialId(), EntityId, HitType.SelfDestruct);
        (entity.ExplosionTime, entity.ExplosionLifespan) = (Clock.Time, _explosionLifeSpan);
        (entity.CollisionPosition, entity.CollisionRotation, entity.ExplosionPoolMeta) = (position, rotation, _poolConfig);
        // Raised last, because listeners get the entity itself and need its id, time and place
        // filled in.
        _fireEvent.Raise(entity);
        return true;
    }

    public void Release()
    {
        // The id goes out before the reset below, or listeners would be told -1.
        _endEvent.Raise(EntityId);
        if (_isInitialized)
            (EntityId, _isInitialized, _poolConfig) = (-1, false, EntityConfig.None);
    }

    public struct EntityConfig
    {
        public static readonly EntityConfig None = new() { EntityId = -1, ExplosionPoolId = -1 };

        public long EntityId;
        public int ExplosionPoolId;
    }
}
