namespace Vantro.OrvexServer.Models;

/// <summary>A ship lost its shield or its hull. Its owner stands first, as the attacker.</summary>
public struct BattleActionShipData : IBattleActionData
{
    public long ShipLocaId { get; set; }
    public bool IsAttackerArmadaMember { get; set; }
    public bool IsTargetArmadaMember { get; set; }
    public UserProfile? AttackerUserProfile { get; set; }
    public UserProfile? TargetUserProfile { get; set; }
    public AllianceProfile? AttackerAllianceProfile { get; set; }
    public AllianceProfile? TargetAllianceProfile { get; set; }
}
