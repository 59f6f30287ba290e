/*
 * Turns the shots and ship explosions of a battle into pooled entities and raises them on the fire
 * event for others to show. Initialize comes first, as it obtains the object pool that the setup
 * methods allocate from. SetupAttacker and SetupDefender then prepare the weapons and fill one
 * ship slot each, which Fire and ExplodeShip read. Release announces the end and empties the
 * slots, after which Initialize can serve another battle.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>Belongs to a battle, and tells the combat systems what was fired in it. It draws nothing itself.</summary>
public class CombatSpawner : Behaviour
{
    const float StartInstantiation = 0.2f;
    const float AdditionalInstantiation = 0.1f;
    const int Sides = 2;

    [Stored] GameObjectPoolReference _poolReference;
    [Stored] CombatFireEvent _fireEvent;
    [Stored] CombatEndEvent _endEvent;

    /// <summary>
    /// Slot 0 is the attacker and slot 1 the defender.
    /// </summary>
    readonly EntityConfig[] _shipPoolConfigs = new EntityConfig[Sides];
    /// <summary>
    /// One entry for each weapon tier, so that its pools are set up once even if both sides use it.
    /// Emptied by Initialize, not by Release.
    /// </summary>
    readonly Dictionary<WeaponTier, WeaponPoolMeta> _bulletPoolIndex = new();
    IGameObjectPool _sceneObjectPool = null!;
    bool _isInitialized;

    /// <summary>-1 while there is no battle.</summary>
    public long BattleId { get; private set; } = -1;

    /// <summary>Called once for each battle.</summary>
    public void Initialize(long battleId)
    {
        // Until Release has run, a further call changes nothing, even with a different battle id.
        if (_isInitialized)
            return;

        BattleId = battleId;
        // A reference supplied by the running system wins over the stored one, which remains as
        // the fallback. The fire event below is chosen the same way.
        _poolReference = CombatVisualsBaseRuntimeSystem.PoolReferenceInstance.OrNull() ?? _poolReference;
        _fireEvent = CombatDataRuntimeSystem.FireEventInstance.OrNull() ?? _fireEvent;
        _sceneObjectPool = GetPool(_poolReference);
        _bulletPoolIndex.Clear();
        ForgetShips();
        _isInitialized = true;
    }

    public void SetupAttacker(long fleetId, CombatSpawnableConfig config, int tier) => Setup(fleetId, config, tier, 0);
    public void SetupDefender(long fleetId, CombatSpawnableConfig config, int tier) => Setup(fleetId, config, tier, 1);

    public void SetupWeaponSet(long fleetId, CombatSpawnableConfig config, int tier)
    {
        var fleet = DeploymentManager.Instance.GetDeployedFleet(fleetId);
        // A cosmetic set replaces the configured weapons only if the fleet is deployed and has
        // one. Strike weapons come from the config in either case.
        AllocateWeaponSet(fleet != null && MapView.ProjectileCosmetics.OrNull()?.TryGetCosmeticWeaponSetForFleetId(fleet, out var chosen) == true ? chosen : config.Weapons, tier);
        AllocateWeaponSet(config.StrikeWeapons, tier);
    }

    public void SetupDefaultShipPoolConfigs(long fleetId, CombatSpawnableConfig config, int poolIndex) => _shipPoolConfigs[poolIndex] = new EntityConfig
    {
        FleetId = fleetId,
        ShieldPoolId = AllocateResource(config.Shield, config.ShieldPoolLimit),
        ExplosionPoolId = AllocateResource(config.Explosion, config.ExplosionPoolLimit),
        ExplosionLifetime = config.ExplosionLifetime
    };

    /// <param name="fleetId">Whose shield flashes up when it hits.</param>
    public bool Fire(long fleetId, WeaponTier? bulletSpec, IBattleTarget? source, IBattleTarget? target, HitType hit, bool byPassShield)
    {
        // False means that nothing was raised.
        if (!_isInitialized || bulletSpec == null)
            return false;

        var entity = Begin(hit);
        (entity.Source, entity.Target, entity.WeaponSpec) = (source, target, bulletSpec);
        (entity.IsLancor, entity.ExplosionLifespan, entity.ShieldByPassed) = (bulletSpec.WeaponType == WeaponType.Lancor, bulletSpec.ExplosionLifetime, byPassShield);
        // A weapon that no setup has prepared gets its pools here, on its first shot.
        if (!bulletSpec.SpawnableItem.IsEmpty && AllocateWeapon(bulletSpec, out var meta))
            entity.WeaponPoolMeta = meta;
        // With fleet 7 attacking and fleet 9 defending, 7 takes slot 0 and 9 takes slot 1.
        entity.EntityPoolMeta = _shipPoolConfigs[_shipPoolConfigs[0].FleetId == fleetId ? 0 : 1];
        _fireEvent.Raise(entity);
        return true;
    }

    public bool ExplodeShip(long fleetId, Vector3 position, Quaternion rotation)
    {
        foreach (var config in _shipPoolConfigs)
        {
            if (!_isInitialized || config.FleetId != fleetId)
                continue;

            // No shot precedes this explosion, so its time and place are filled in here, while
            // Fire leaves them alone.
            var entity = Begin(HitType.FinalBlow);
            (entity.ExplosionTime, entity.ExplosionLifespan) = (Clock.Time, config.ExplosionLifetime);
            (entity.CollisionPosition, entity.CollisionRotation, entity.EntityPoolMeta) = (position, rotation, config);
            _fireEvent.Raise(entity);
            return true;
        }

        return false;
    }

    /// <summary>The battle is over. Shots under way still end.</summary>
    public void Release()
    {
        // Raised before BattleId is reset, so that listeners learn which battle has ended.
        _endEvent.Raise(BattleId);
        if (!_isInitialized)
            return;

        BattleId = -1;
        ForgetShips();
        _isInitialized = false;
    }

    /// <summary>
    /// Reuses the pool in the reference while it is alive. If it is missing or destroyed, a new one
    /// is created and stored back, so that later callers with the same reference share it.
    /// </summary>
    internal static IGameObjectPool GetPool(GameObjectPoolReference reference)
    {
        if (reference.Value is not EngineObject { IsDestroyed: false })
            reference.Value = GameObjectPool.CreatePoolController();
        return reference.Value;
    }

    internal static int AllocateResource(IGameObjectPool pool, AssetBundleResource resource, int poolLimit, float start, float additional)
    {
        // A null or empty resource gets no pool, and -1 tells readers of the id so.
        if (resource is not { IsEmpty: false })
            return -1;

        var data = GameObjectPoolMetaData.Generate(GameObjectPoolMetaData.Mode.Fixed, resource, poolLimit, start, additional);
        pool.SetupPool(data);
        return data.PoolId;
    }

    /// <summary>
    /// Takes an entity from the shared data pool and sets what each event needs. The caller must
    /// fill in the rest before raising it.
    /// </summary>
    CombatVisualEntity Begin(HitType hit)
    {
        var entity = CombatVisualEntity.DataPool.Get();
        (entity.Id, entity.BattleId, entity.HitTarget) = (CombatVisualEntity.GetNextSequentialId(), BattleId, hit);
        return entity;
    }

    void Setup(long fleetId, CombatSpawnableConfig config, int tier, int poolIndex)
    {
        SetupWeaponSet(fleetId, config, tier);
        SetupDefaultShipPoolConfigs(fleetId, config, poolIndex);
    }

    void AllocateWeaponSet(IReadOnlyList<WeaponSet>? weaponSets, int tier)
    {
        foreach (var set in weaponSets ?? [])
            if (set.GetWeaponForTier(tier) is { } weapon)
                AllocateWeapon(weapon, out _);
    }

    /// <summary>
    /// The result is true whether the entry was found or has just been made; the pool ids inside
    /// may still be -1 for empty resources.
    /// </summary>
    bool AllocateWeapon(WeaponTier weapon, out WeaponPoolMeta meta)
    {
        if (!_bulletPoolIndex.TryGetValue(weapon, out meta))
            _bulletPoolIndex[weapon] = meta = new WeaponPoolMeta
            {
                SpecId = weapon.InstanceId,
                WeaponPoolId = AllocateResource(weapon.SpawnableItem, weapon.ProjectilePoolLimit),
                ExplosionPoolId = AllocateResource(weapon.Explosion, weapon.ExplosionPoolLimit)
            };
        return true;
    }

    int AllocateResource(AssetBundleResource resource, int poolLimit) =>
        AllocateResource(_sceneObjectPool, resource, poolLimit, StartInstantiation, AdditionalInstantiation);

    void ForgetShips()
    {
        // Clearing the array to zeros wouldn't do, because 0 is a real pool id, whereas None holds
        // -1 throughout its ids.
        for (var i = 0; i < Sides; i++)
            _shipPoolConfigs[i] = EntityConfig.None;
    }

    /// <summary>Pools have ids from 0 on; -1 is none.</summary>
    public struct WeaponPoolMeta
    {
        public static readonly WeaponPoolMeta None = new() { WeaponPoolId = -1, ExplosionPoolId = -1 };

        public int SpecId;
        public int WeaponPoolId;
        public int ExplosionPoolId;
    }

    /// <inheritdoc cref="WeaponPoolMeta"/>
    public struct EntityConfig
    {
        public static readonly EntityConfig None = new() { FleetId = -1, ShieldPoolId = -1, ExplosionPoolId = -1 };

        public long FleetId;
        public int ShieldPoolId;
        public int ExplosionPoolId;

        /// <summary>In seconds.</summary>
        public float ExplosionLifetime;
    }
}
