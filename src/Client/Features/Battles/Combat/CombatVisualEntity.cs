using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>
/// One shot or explosion while it can be seen. Spawners take it from the pool and give it away; the combat systems move it on, and return it when
/// its last part has ended.
/// </summary>
public class CombatVisualEntity
{
    public static readonly ObjectPool<CombatVisualEntity> DataPool = new(static () => new CombatVisualEntity(), actionOnRelease: static entity => entity.Clear());

    static int _nextSequentialId;

    CombatVisualEntity() => Clear();

    /// <summary>What hits and ends find it by.</summary>
    public int Id { get; set; }

    /// <summary>-1 when it belongs to no battle.</summary>
    public long BattleId { get; set; }

    public IBattleTarget? Source { get; set; }
    public IBattleTarget? Target { get; set; }

    /// <summary>Flies the shot; null before its tracker is placed.</summary>
    public CombatSpawnableHandler? ProjectileHandler { get; set; }

    public Vector3 CombatLocation { get; set; }
    public Vector3 CollisionPosition { get; set; }
    public Quaternion CollisionRotation { get; set; }

    /// <summary>The way from the target's middle, so that the effect stays with it.</summary>
    public Vector3 CollisionOffset { get; set; }

    public IGameObjectToken? ProjectileTrackerToken;
    public IGameObjectToken? ProjectileVisualToken;
    public IGameObjectToken? ExplosionVisualToken;
    public IGameObjectToken? ShieldVisualToken;

    public bool TrackerWasAssigned;
    public bool ProjectileRequired { get; set; }
    public bool ProjectileWasAssigned;
    public bool ProjectileLifeHasEnded { get; set; }
    public bool ProjectileIsCollected { get; set; }
    public bool ExplosionRequired { get; set; }
    public bool ExplosionWasAssigned;
    public bool ExplosionLifeHasEnded { get; set; }
    public bool ExplosionIsCollected { get; set; }
    public bool ShieldRequired { get; set; }
    public bool ShieldVFXWasAssigned;
    public bool ShieldLifeHasEnded { get; set; }
    public bool ShieldIsCollected { get; set; }

    /// <summary>No shield flashes up.</summary>
    public bool ShieldByPassed { get; set; }

    public bool IsLancor { get; set; }
    public bool BattleEnded { get; set; }

    public CombatSpawner.WeaponPoolMeta WeaponPoolMeta { get; set; }
    public CombatSpawner.EntityConfig EntityPoolMeta { get; set; }
    public ExplosionSpawner.EntityConfig ExplosionPoolMeta { get; set; }

    public double ProjectileTriggerTime { get; set; }
    public double ProjectileExpireTime { get; set; }
    public double ExplosionTime { get; set; }

    /// <summary>Seconds that an explosion takes, the shield's too.</summary>
    public float ExplosionLifespan { get; set; }

    public HitType HitTarget { get; set; }

    /// <summary>Null for an explosion.</summary>
    public WeaponTier? WeaponSpec { get; set; }

    public bool ExplosionSet { get; set; }
    public bool ProjectileSet { get; set; }
    public bool ShieldSet { get; set; }

    public bool IsExplosion => HitTarget is HitType.FinalBlow or HitType.SelfDestruct;

    /// <summary>The last part that was needed has ended.</summary>
    public bool IsOver =>
        ProjectileRequired == ProjectileIsCollected && !ProjectileSet && ExplosionRequired == ExplosionIsCollected && !ExplosionSet &&
        ShieldRequired == ShieldIsCollected && !ShieldSet;

    public static int GetNextSequentialId() => _nextSequentialId++;

    public void Clear()
    {
        (Id, BattleId) = (0, -1);
        (Source, Target, ProjectileHandler) = (null, null, null);
        CombatLocation = CollisionPosition = CollisionOffset = Vector3.Zero;
        CollisionRotation = Quaternion.Identity;
        ProjectileTrackerToken = ProjectileVisualToken = ExplosionVisualToken = ShieldVisualToken = null;
        TrackerWasAssigned = ProjectileRequired = ProjectileWasAssigned = ProjectileLifeHasEnded = ProjectileIsCollected = false;
        ExplosionRequired = ExplosionWasAssigned = ExplosionLifeHasEnded = ExplosionIsCollected = false;
        ShieldRequired = ShieldVFXWasAssigned = ShieldLifeHasEnded = ShieldIsCollected = false;
        ShieldByPassed = IsLancor = BattleEnded = false;
        (WeaponPoolMeta, EntityPoolMeta, ExplosionPoolMeta) = (CombatSpawner.WeaponPoolMeta.None, CombatSpawner.EntityConfig.None, ExplosionSpawner.EntityConfig.None);
        ProjectileTriggerTime = ProjectileExpireTime = ExplosionTime = 0;
        ExplosionLifespan = 0;
        HitTarget = HitType.Unknown;
        WeaponSpec = null;
        ExplosionSet = ProjectileSet = ShieldSet = false;
    }
}
