namespace Vantro.Orvex.Combat;

/// <summary>A shot of a battle that is replayed.</summary>
public class AttackData
{
    public int Round { get; set; }
    public int AttackID { get; set; }
    public long WeaponID { get; set; }
    public long WeaponGrade { get; set; }
    public WeaponSubType WeaponType { get; set; }
    public string? WeaponFaction { get; set; }

    /// <summary>Where it leaves the ship that fires.</summary>
    public Transform? AttackTransform { get; set; }
    public Transform? HitTransform { get; set; }

    /// <summary>Null before it is launched.</summary>
    public Transform? MissileTransform { get; set; }
    public int HpDamage { get; set; }
    public int ShieldDamage { get; set; }
    public bool CriticalHit { get; set; }

    /// <summary>Seconds on its way.</summary>
    public float AttackTime { get; set; }
    public bool ShotMissed { get; set; }
    public bool IsPlayerAttacking { get; set; }
    public CombatShip? TargetedShip { get; set; }
    public CombatShip? AttackingShip { get; set; }
}
