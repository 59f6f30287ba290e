using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.OrvexPlatform.Models;

/// <summary>What the event pays, how far the player is with it, and what is claimed.</summary>
public sealed partial class EventModel
{
    readonly List<ITournamentTier> _tiers = [];
    readonly List<IMissionObjective> _objectives = [];
    readonly List<ITournamentObjective> _scoringObjectives = [];
    readonly List<ResourceCostData> _cost = [];
    readonly List<InventoryItem> _allRewards = [];
    readonly ProgressData _progressToNextMilestone = new();
    List<InventoryItem> _itemRewards = [];
    List<InventoryItem> _dailyPointRewards = [];
    bool _isClosed;

    public IReadOnlyList<ITournamentTier> Tiers => _tiers;
    public ITournamentTier? FaceOffTier { get; private set; }
    public IReadOnlyList<ITournamentObjective> ScoringObjectives => _scoringObjectives;
    public IReadOnlyList<ResourceCostData> Cost => _cost;
    public BundleMultiplier BundleRewardMultiplierType { get; set; }

    /// <summary>The event's steps as a mission, the lowest first.</summary>
    public IList<IMissionObjective> Objectives => _objectives;

    public bool IsRewardClaimable { get; private set; }
    public bool CanClaim => EntryData is { CanClaim: true };
    public int LastClaimedRewardIndex => EntryData?.LastClaimedRewardIndex ?? -1;

    /// <summary>Whether somebody can claim it who couldn't when it was announced last.</summary>
    internal bool HasBecomeClaimable { get; set; }

    // Whether it can be claimed as a mission. The server counts claimed steps from 0, so that alone doesn't say that all is over.
    public bool IsClaimable => IsRewardClaimable && !IsClosed;
    public bool IsClosed { get => _isClosed || EntryData == null || (LastClaimedRewardIndex == 0 && _tiers.Count <= 1); set => _isClosed = value; }

    public double MinValue => 0;
    public double MaxValue => HighestRewardHighScorePosition;
    public double CurrentValue => System.Math.Min(Ranking?.ScoreDouble ?? 0, MaxValue);
    public double NormalizedValue => MaxValue > 0 ? System.Math.Clamp(CurrentValue / MaxValue, 0, 1) : 0;
    public ProgressDataDisplayType Display => ProgressDataDisplayType.XofYValue;
    public int PointsAccumulated => (int)CurrentValue;

    public int RankIndex { get; private set; }
    public long PointsRemainingToCompleteAllMilestones { get; private set; }
    public IMutableProgressData ProgressToNextMilestone => _progressToNextMilestone;
    public long NextRewardScorePosition => RankIndex >= 0 && RankIndex < _tiers.Count ? _tiers[RankIndex].HighScore : 0;
    public long HighestRewardScorePosition => _tiers.Count > 0 ? _tiers[0].LowScore : 0;
    public long HighestRewardHighScorePosition => _tiers.Count > 0 ? _tiers[0].HighScore : 0;
    public long LowestRewardScorePosition => _tiers.Count > 0 ? _tiers[^1].LowScore : 0;
    public bool IsReachedMilestone => Ranking != null && IsMilestoneProgression && Schedule is { CurrentState: TournamentState.Joined } && HasCompletedMilestone((long)Ranking.ScoreDouble);

    /// <summary>The last points have done it. Another prize may wait since long before.</summary>
    public bool HasReachedStep => IsMilestoneProgression && Ranking is { ScoreDelta: > 0 } own
        && _tiers.Exists(tier => own.ScoreDouble - own.ScoreDelta < tier.HighScore && tier.HighScore <= own.ScoreDouble);

    public ITournamentTier? GetMilestoneTier(long score) => score == 0 ? null : _tiers.Find(tier => tier.HighScore <= score);
    public ITournamentTier? GetRankTier(int position) => position == 0 ? null : _tiers.Find(tier => tier.LowScore <= position && position <= tier.HighScore);
    public bool HasCompletedMilestone(long score) => _tiers.TrueForAll(tier => tier.HighScore < score);
    public bool AreAllMilestonesClaimed() => _tiers.TrueForAll(static tier => tier.CurrentState == TournamentTierState.Complete);
    public int GetIndexByScore(long score) => _tiers.Count == 0 ? 0 : _tiers.FindLastIndex(tier => tier.LowScore <= score && score < tier.HighScore);

    public bool Equals(IProgressData? other) =>
        other != null && other.CurrentValue == CurrentValue && other.NormalizedValue == NormalizedValue && other.MaxValue == MaxValue && other.MinValue == 0;

    public List<InventoryItem>? GetRewards(RewardTypes rewardTypes) => rewardTypes switch
    {
        RewardTypes.All => _allRewards,
        RewardTypes.Items => _itemRewards,
        RewardTypes.DailyPoints => _dailyPointRewards,
        _ => throw new System.ArgumentOutOfRangeException(nameof(rewardTypes))
    };

    /// <summary>The server has paid. What is left to claim comes with its next word.</summary>
    internal bool MarkClaimed()
    {
        if (!IsClaimable)
            return false;
        IsRewardClaimable = false;
        if (Category == EventCategories.Dailygoals || IsAchievement)
        {
            EntryData.LastClaimedRewardIndex = 0;
            UpdateScores();
        }

        return true;
    }

    /// <param name="bundles">What lies in its crates.</param>
    internal void EvaluateRewards(InventoryService? inventory, IList<Bundle>? bundles)
    {
        _allRewards.Clear();
        if (IsFaceOff && FaceOffTier != null)
            Add(FaceOffTier);
        _tiers.ForEach(Add);
        (_itemRewards, _dailyPointRewards) = ([], []);
        _allRewards.SeparateDailyPoint(ref _itemRewards, ref _dailyPointRewards);

        void Add(ITournamentTier tier)
        {
            if (ItemOf((EventReward)tier) is not { } named || inventory?.GenerateInventoryModel(named) is not { } item)
                return;
            item.IsRewardOrShopItem = true;
            tier.EvaluateRewards(item, bundles);
            _allRewards.AddRange(tier.GetRewards(RewardTypes.All) ?? []);
            if (tier.BundleRewardMultiplierType != BundleMultiplier.Invalid)
                BundleRewardMultiplierType = tier.BundleRewardMultiplierType;
        }
    }

    internal void UpdateJoinCost(ResourcesService? resources)
    {
        _cost.Clear();
        foreach (var price in JoinCost)
        {
            if (!long.TryParse(price.Id, CultureInfo.InvariantCulture, out var id) || resources?.GetResourceSpec(id) is not { } spec)
            {
                Debug.LogErrorFormat((int)OrvexLogGroups.Services, "Failed to parse event join cost. Event id = {0} Resource id = {1}", Id, price.Id);
                continue;
            }

            resources.TryGetResourceByID(id, out var owned);
            _cost.Add(new ResourceCostData(new ResourceData(spec, (long)price.AmountUlong), owned));
        }
    }

    /// <summary>A thing is written like "resource_2", "officer_shard_5" or "chest_101".</summary>
    static ContentItem? ItemOf(EventReward tier)
    {
        var parts = tier.Type.Split('_');
        var type = parts.Length == 3 ? $"{parts[0]}_{parts[1]}" : parts[0];
        return type is None or "" ? null : new ContentItem(parts[^1], type, 0, tier.Amount);
    }

    bool EvaluateTierState()
    {
        var (score, hasChanged) = ((float)CurrentValue, false);
        foreach (var tier in _tiers)
            hasChanged |= tier.EvaluateState(this, score);
        return hasChanged;
    }

    void SetClaimable(bool isClaimable)
    {
        if (isClaimable == IsRewardClaimable)
            return;
        IsRewardClaimable = isClaimable;
        HasBecomeClaimable |= isClaimable;
        DirtyFlagsObservable.SetFlag(DirtyFlagsConsts.REWARDS_CLAIMABLE);
    }

    void TakeTiers()
    {
        if (_scoringObjectives.Count == 0 && MetaData != null)
            _scoringObjectives.AddRange(MetaData.ScoringInfo);
        if (_tiers.Count > 0 || Segments.Count == 0)
            return;

        var segment = Segments[0];
        FaceOffTier = segment.UniqueWinner ?? FaceOffTier;
        _objectives.AddRange(segment.Rewards);
        _tiers.AddRange(IsMilestoneProgression ? Enumerable.Reverse(segment.Rewards) : segment.Rewards);
        for (var i = 0; i < _tiers.Count && IsMilestoneProgression; i++)
            _tiers[i].LowScore = i + 1 < _tiers.Count ? _tiers[i + 1].HighScore : 0;
    }

    void UpdateScores()
    {
        var current = CurrentValue;
        for (var i = 0; i < _tiers.Count; i++)
        {
            _tiers[i].UpdateScore((float)current);
            _tiers[i].HasClaimed = _tiers.Count - 1 - i <= LastClaimedRewardIndex;
        }

        RankIndex = GetIndexByScore((long)current);
        (_progressToNextMilestone.MaxValue, _progressToNextMilestone.CurrentValue) = (NextRewardScorePosition, current);

        var score = (long)(Ranking?.ScoreDouble ?? 0);
        if (NextRewardScorePosition <= score && RankIndex >= 1)
            RankIndex--;
        PointsRemainingToCompleteAllMilestones = System.Math.Max(0, NextRewardScorePosition - score);
    }
}
