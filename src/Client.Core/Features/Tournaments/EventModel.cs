using System;
using System.Globalization;

namespace Vantro.OrvexPlatform.Models;

/// <summary>
/// An event of any kind: a competition, a goal of the day, a season, an achievement, a film. What the server says of it anew is merged into
/// the same object, after <see cref="PrepareMerge"/>. Two copies are equal when they say the same, so look for one by its id.
/// </summary>
public sealed partial class EventModel : ITournament, IMission, IPlainObjective, IProgressData, IAchievement, ICutscene
{
    public static class DirtyFlagsConsts
    {
        public const int REWARDS_CLAIMABLE = 1;
        public const int TOP_PLAYER = 2;
        public const int PEER_LIST = 4;
        public const int NEW = 8;
        public const int ALLIANCE_MEMBER_LIST = 16;
        public const int PARTICIPANT_LIST = 32;
    }

    const string Players = "generic::player";
    const string Alliances = "generic::alliance";
    const string AllianceBank = "alliance_bank_contribution";
    const string None = "None";

    long? _id;
    long? _groupId;
    (TournamentState State, DateTime Start, long Id)? _newFlag;

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(true);

    public long Id => EventId;
    public long EventId => _id ??= TwoLaneHash.Of(ConfigId);
    public long GroupId => _groupId ??= TwoLaneHash.Of(GroupName);

    /// <summary>The event that holds the achievements of a category together has the same id.</summary>
    public long FieldTrainingCategoryId => TwoLaneHash.Of(CategoryGroupId);
    public bool HasFieldTrainingCategory => CategoryGroupId is not ("" or None);

    /// <summary>Another one for each round and each state, so that it is new again.</summary>
    public long NewFlagID
    {
        get
        {
            var (state, start) = (Schedule?.CurrentState ?? default, Schedule?.StartTime ?? default);
            if (_newFlag is not { } flag || flag.State != state || flag.Start != start)
                _newFlag = flag = (state, start, MurMurHash3.Hash(string.Create(CultureInfo.InvariantCulture, $"{Id}_{state}_{start:s}")));
            return flag.Id;
        }
    }

    public TournamentSource ParticipationType => Source switch { Players => TournamentSource.Solo, Alliances => TournamentSource.Alliance, _ => TournamentSource.Server };
    public TournamentGroupName TournamentGroupName => GroupName == AllianceBank ? TournamentGroupName.AllianceBankContribution : TournamentGroupName.Unknown;
    public bool IsSoloParticipation => ParticipationType == TournamentSource.Solo;
    public bool IsAllianceParticipation => ParticipationType == TournamentSource.Alliance;

    public bool IsDailyMilestone => Category == EventCategories.Dailymilestone;
    public bool IsBattlePass => Category == EventCategories.BattlePassSeason;
    public bool IsPremiumBattlePassSeason => IsBattlePass && MetaData is { UnlockItemId.Length: > 0 };
    public bool IsBattlePassScoringEvent => Category == EventCategories.BattlePassEvent;
    public bool IsTreasuryEvent => Category == EventCategories.TreasuryReward;
    public bool IsAchievement => Category == EventCategories.FieldTraining;
    public bool IsMilestoneProgression => PlacementType == PlacementType.Milestone;
    public bool IsRankProgression => PlacementType == PlacementType.Position;

    public int Priority => (int)(MetaData?.Priority ?? 0);
    public bool ShouldRespectPriority => MetaData is { RespectPriority: true };
    public bool IsPromoted => MetaData is { CanShowcase: true };
    public bool IsAutoReward => MetaData is { AutoReward: true };
    public bool IsFaceOff => MetaData is { IsUniqueWinner: true };
    public string PromotedIconId => MetaData?.IconAssetId ?? "";
    public string MarketingImageId => MetaData?.VisualAsset ?? "";
    public string LiveOpsImageId => MetaData?.VisualAssetFilename ?? "";
    public string LiveOpsIconId => MetaData?.IconAssetFilename ?? "";
    public Bucket? Bucket => MetaData?.Bucket;

    public bool IsFirstEventInBucket { get; set; }
    public bool IsLastEventInBucket { get; set; }
    public bool IsCurrentlyActive { get; set; }
    public int EventIndex { get; set; }
    public bool CategoryShouldRespectPriority { get; set; }

    public ITournamentSchedule? RoundSchedule => Schedule;
    public IExpireTimerData? ExpiryTimer => Schedule?.RemainingTime;
    public int ReasonJoinForbidden => (int)(EntryData?.JoinForbidden ?? default);

    /// <summary>Nothing sensible can be shown of one that lacks any of these.</summary>
    internal bool IsWhole => MetaData != null && EntryData != null && Schedule is { IsWhole: true };

    /// <summary>Forgets what a newer version may not have any more: a merge adds to lists, and never says "no longer".</summary>
    internal void PrepareMerge()
    {
        segments_.Clear();
        ranks_.Clear();
        joinCost_.Clear();
        MetaData = null;
        (_topPlayer, _leaders) = (null, []);
        _cost.Clear();
        _tiers.Clear();
        _objectives.Clear();
        _scoringObjectives.Clear();
    }

    /// <summary>Three times a second.</summary>
    internal bool EvaluateState()
    {
        var hasChanged = Schedule?.EvaluateState(this) == true;
        return EvaluateTierState() | hasChanged;
    }

    partial void OnMergeFrom(EventModel other)
    {
        SetClaimable(EntryData is { CanClaim: true } && !IsAutoReward);
        if (other.ranks_.Count > 0)
            (_topPlayer, _leaders) = (other.ranks_[0], [.. other.ranks_]);
        TakeTiers();
        UpdateScores();
    }
}
