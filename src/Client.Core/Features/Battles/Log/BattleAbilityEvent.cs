namespace Vantro.OrvexServer.Models;

/// <summary>An ability that took effect. It is also the data of its own line.</summary>
public abstract class BattleAbilityEvent : BattleEvent, IBattleActionData
{
    protected BattleAbilityEvent()
    {
    }

    /// <summary>Copies neither the ship's name nor the alliances.</summary>
    protected BattleAbilityEvent(BattleAbilityEvent other)
    {
        (EventType, ShipId, AbilityOwnerId, AbilityId, AbilityValue) = (other.EventType, other.ShipId, other.AbilityOwnerId, other.AbilityId, other.AbilityValue);
        (AttackerUserProfile, TargetUserProfile) = (other.AttackerUserProfile, other.TargetUserProfile);
        (IsAttackerArmadaMember, IsTargetArmadaMember) = (other.IsAttackerArmadaMember, other.IsTargetArmadaMember);
    }

    public long ShipId { get; set; }

    /// <summary>The name of the ship's hull, once the lines were made.</summary>
    public long ShipLocaId { get; set; }

    /// <summary>An officer or, for a ship's own ability, a hull.</summary>
    public long AbilityOwnerId { get; set; }

    /// <summary>The id of the buff.</summary>
    public long AbilityId { get; set; }
    public float AbilityValue { get; set; }

    public bool IsAttackerArmadaMember { get; set; }
    public bool IsTargetArmadaMember { get; set; }
    public UserProfile? AttackerUserProfile { get; set; }
    public UserProfile? TargetUserProfile { get; set; }
    public AllianceProfile? AttackerAllianceProfile { get; set; }
    public AllianceProfile? TargetAllianceProfile { get; set; }

    public override string ToString() => $"ShipID: {ShipId}, AbilityOwnerId: {AbilityOwnerId} AbilityID {AbilityId}";
}
