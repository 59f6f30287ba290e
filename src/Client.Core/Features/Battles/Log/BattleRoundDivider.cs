namespace Vantro.OrvexServer.Models;

/// <summary>The title of a round.</summary>
public struct BattleRoundDivider : IBattleActionData
{
    public bool IsAttackerArmadaMember { get; set; }
    public bool IsTargetArmadaMember { get; set; }
    public UserProfile? AttackerUserProfile { get; set; }
    public UserProfile? TargetUserProfile { get; set; }
    public AllianceProfile? AttackerAllianceProfile { get; set; }
    public AllianceProfile? TargetAllianceProfile { get; set; }

    /// <summary>Rounds count from 1.</summary>
    public int RoundNumber { get; set; }
    public int MaxRounds { get; set; }

    /// <summary>How the player's side stands as the round begins.</summary>
    public SideCondition Own { get; set; }

    /// <inheritdoc cref="Own"/>
    public SideCondition Other { get; set; }
}
