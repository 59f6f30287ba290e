namespace Vantro.OrvexServer.Models;

/// <summary>Who takes part in one line of a battle's log.</summary>
public interface IBattleActionData
{
    bool IsAttackerArmadaMember { get; set; }
    bool IsTargetArmadaMember { get; set; }
    UserProfile? AttackerUserProfile { get; set; }
    UserProfile? TargetUserProfile { get; set; }
    AllianceProfile? AttackerAllianceProfile { get; set; }
    AllianceProfile? TargetAllianceProfile { get; set; }
}
