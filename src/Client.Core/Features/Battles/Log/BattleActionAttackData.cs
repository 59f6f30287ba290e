namespace Vantro.OrvexServer.Models;

/// <summary>A shot. Ships are told by the name of their hull, or by their id, negated, when the hull isn't known.</summary>
public struct BattleActionAttackData : IBattleActionData
{
    public long AttackerShipLocaId { get; set; }
    public long TargetShipLocaId { get; set; }
    public bool CriticalHit { get; set; }
    public long ShieldDamageTaken { get; set; }
    public long HullDamageTaken { get; set; }
    public long QuarrantDamageTaken { get; set; }
    public long MitigatedDamage { get; set; }
    public long MitigatedQuarrantDamage { get; set; }
    public bool IsAttackerArmadaMember { get; set; }
    public bool IsTargetArmadaMember { get; set; }
    public UserProfile? AttackerUserProfile { get; set; }
    public UserProfile? TargetUserProfile { get; set; }
    public AllianceProfile? AttackerAllianceProfile { get; set; }
    public AllianceProfile? TargetAllianceProfile { get; set; }

    /// <summary>All damage of the hardest hit in the whole battle, warded off or not.</summary>
    public long HardestHit { get; set; }

    /// <summary>Whether the line before it is a shot of the same ship at the same target.</summary>
    public bool GoesOn { get; set; }

    public readonly long StandardDamageDealt => ShieldDamageTaken + HullDamageTaken + MitigatedDamage - QuarrantDamageTaken;
    public readonly long QuarrantDamageDealt => QuarrantDamageTaken + MitigatedQuarrantDamage;
}
