using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.OrvexPlatform.Models;

/// <summary>
/// An event as screens see it. It stays the same object for as long as the server has it, so bind to it; whether it has changed, say
/// <see cref="TournamentStaticEvents"/> and its own observable.
/// </summary>
public interface ITournament : ILeaderboard, IRewardProvider, INewFlaggable
{
    EventCategories Category { get; }
    bool IsDailyMilestone { get; }

    /// <summary>Counted from the lowest milestone; -1 while nothing is claimed.</summary>
    int LastClaimedRewardIndex { get; }

    /// <summary>The lower, the earlier in the list.</summary>
    int Priority { get; }

    // The event's place in a list, set by whoever shows one.
    bool IsFirstEventInBucket { get; set; }
    bool IsLastEventInBucket { get; set; }
    bool IsCurrentlyActive { get; set; }
    int EventIndex { get; set; }
    bool CategoryShouldRespectPriority { get; set; }

    /// <summary>Whether achievements open one after the other.</summary>
    bool ShouldRespectPriority { get; }
    bool IsAchievementActive();

    /// <summary>0 when nothing keeps the player from joining.</summary>
    int ReasonJoinForbidden { get; }

    /// <summary>Whether the event pays for points; else for places.</summary>
    bool IsMilestoneProgression { get; }
    bool IsRankProgression { get; }
    PlacementType PlacementType { get; }
    bool IsBattlePass { get; }
    bool IsBattlePassScoringEvent { get; }
    bool IsTreasuryEvent { get; }
    bool IsAchievement { get; }
    ITournamentSchedule? RoundSchedule { get; }

    /// <summary>The tier that the player is working on; -1 behind the last one.</summary>
    int RankIndex { get; }
    long PointsRemainingToCompleteAllMilestones { get; }
    IMutableProgressData ProgressToNextMilestone { get; }

    /// <summary>The way to the next milestone; behind the last one the whole way, which is then done.</summary>
    IProgressData GetWayToNextMilestone() => ProgressToNextMilestone.MaxValue <= 0 && this is IProgressData whole ? whole : ProgressToNextMilestone;

    /// <summary>How points are earned.</summary>
    IReadOnlyList<ITournamentObjective> ScoringObjectives { get; }

    /// <summary>The prizes: the highest milestone first, or the first place.</summary>
    IReadOnlyList<ITournamentTier> Tiers { get; }

    /// <summary>What only the winner of a race gets.</summary>
    ITournamentTier? FaceOffTier { get; }
    bool IsFaceOff { get; }

    /// <summary>Whoever leads has the points that the prize of the only winner takes.</summary>
    bool IsFaceOffWon() => IsFaceOff && FaceOffTier is { } prize && TopPlayer?.ScoreDouble >= prize.LowScore;

    // How it looks. Pictures with an id of their own are downloaded.
    bool IsPromoted { get; }
    string PromotedIconId { get; }
    string MarketingImageId { get; }
    string LiveOpsImageId { get; }
    string LiveOpsIconId { get; }

    /// <summary>Whether the event pays without being asked.</summary>
    bool IsAutoReward { get; }
    bool IsRewardClaimable { get; }
    bool CanClaim { get; }
    long NextRewardScorePosition { get; }
    long HighestRewardScorePosition { get; }
    long HighestRewardHighScorePosition { get; }
    long LowestRewardScorePosition { get; }

    /// <summary>Whether it has changed since it was announced last.</summary>
    bool HasScoreChanged { get; set; }
    System.DateTime ScoreModifiedTime { get; }
    Bucket? Bucket { get; }

    /// <summary>Where "go" leads.</summary>
    ActionSpec? TargetCTA { get; }

    /// <summary>What it costs to take part.</summary>
    IReadOnlyList<ResourceCostData> Cost { get; }

    ITournamentTier? GetMilestoneTier(long score);
    ITournamentTier? GetRankTier(int position);
    bool HasCompletedMilestone(long score);
    bool IsReachedMilestone { get; }
    int GetIndexByScore(long score);

    bool TryGetMainActionTarget([NotNullWhen(true)] out IActionData? actionData, out ActionType actionType);

    /// <summary>The picture by which it marks a star.</summary>
    bool TryGetCalloutImageIdForNode(long nodeId, [NotNullWhen(true)] out IdRefs? callout);
}
