namespace Vantro.OrvexServer.Models;

/// <inheritdoc cref="BattleActionAttackData"/>
public struct BattleActionChargeWeaponsData : IBattleActionData
{
    public long AttackerShipLocaId { get; set; }
    public long TargetShipLocaId { get; set; }
    public long ShipLocaId { get; set; }
    public bool IsAttackerArmadaMember { get; set; }
    public bool IsTargetArmadaMember { get; set; }
    public UserProfile? AttackerUserProfile { get; set; }
    public UserProfile? TargetUserProfile { get; set; }
    public AllianceProfile? AttackerAllianceProfile { get; set; }
    public AllianceProfile? TargetAllianceProfile { get; set; }
    public float ChargePercentage { get; set; }
}
