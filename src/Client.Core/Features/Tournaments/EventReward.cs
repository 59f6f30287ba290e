using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexPlatform.Models;

/// <summary>A tier of an event. Lists of missions show it as a step.</summary>
public sealed partial class EventReward : ITournamentTier, IPlainObjective
{
    /// <summary>A tier has no texts or pictures of its own.</summary>
    static readonly IdRefs _noNames = new();

    StateContainer<TournamentTierState> _state;
    LerpableProgressData? _progress;
    List<InventoryItem>? _rewards;
    long? _lowScore;

    public ITournament? Owner { get; private set; }
    public long HighScore => Position.Count > 1 ? Position[1] : 0;
    public long LowScore { get => _lowScore ?? (Position.Count > 0 ? Position[0] : 0); set => _lowScore = value; }
    public bool HasClaimed { get; set; }
    public bool IsLastTier { get; private set; }
    public InventoryItem? Reward { get; private set; }
    public IMutableProgressData? Progress => _progress;
    public TournamentTierState CurrentState => _state.CurrentState;
    public BundleMultiplier BundleRewardMultiplierType { get; set; }

    /// <summary>A season pays for its points alone, whatever it says of the tier.</summary>
    public bool IsTournamentRewardClaimable => !HasClaimed &&
        (Owner is { IsBattlePass: true } season ? season.ProgressToNextMilestone.CurrentValue >= HighScore : CurrentState == TournamentTierState.ReadyToCollect);

    IProgressData? IMissionElement.Progress => _progress;
    long IMissionElement.Id => 0;
    MissionElementTypes IMissionElement.ElementType => MissionElementTypes.Unknown;
    IdRefs IMissionElement.IdRefs => _noNames;
    bool IMissionObjective.IsClaimable => State == ObjectiveState.Complete && !HasClaimed;
    bool IMissionObjective.AutoComplete { get; set; }

    public ObjectiveState State => CurrentState switch
    {
        TournamentTierState.Active => ObjectiveState.Active,
        TournamentTierState.ReadyToCollect or TournamentTierState.Complete => ObjectiveState.Complete,
        _ => ObjectiveState.None
    };

    public List<InventoryItem>? GetRewards(RewardTypes rewardTypes) => _rewards;

    public void UpdateIsLastTier(bool isLastTier) => IsLastTier = isLastTier;

    public void UpdateScore(float score)
    {
        if (_progress == null)
            _progress = new LerpableProgressData(score, LowScore, HighScore);
        else
            _progress.CurrentValue = score;
    }

    public bool EvaluateState(ITournament? tournament, float score)
    {
        Owner ??= tournament;
        if (HasClaimed)
            return _state.ChangeState(TournamentTierState.Complete);
        if (score >= HighScore && Owner != null)
            return _state.ChangeState(Owner.CanClaim ? TournamentTierState.ReadyToCollect : TournamentTierState.Active);

        _state.ChangeState(score >= LowScore && score < HighScore ? TournamentTierState.Active : score < 0 ? TournamentTierState.InsufficientLevel : TournamentTierState.Inactive);
        return false;
    }

    /// <param name="reward">What the tier names.</param>
    /// <param name="bundles">What lies in crates.</param>
    public bool EvaluateRewards(InventoryItem? reward, IList<Bundle>? bundles)
    {
        (_rewards ??= []).Clear();
        Reward = reward;
        if (reward == null)
            return false;
        if (reward.ItemType != InventoryItemType.InventoryChest)
        {
            _rewards.Add(reward);
            return true;
        }

        if (bundles?.FirstOrDefault(bundle => bundle.BundleId == reward.ID) is not { } content)
            return false;
        reward.MergeFrom(content);
        if (content.StaticItems.Count == 0)
            return false;

        _rewards.AddRange(content.StaticItems);
        BundleRewardMultiplierType = content.Metadata?.BundleMultiplier == BundleMultiplier.Keys.Loyalty ? BundleMultiplier.Loyalty : BundleMultiplier.Invalid;
        foreach (var item in content.MultipliedItems)
        {
            var same = item.ItemType == InventoryItemType.InventoryResource ? _rewards.FindIndex(other => other.ID == item.ID) : -1;
            if (same < 0)
                _rewards.Add(item);
            else
                _rewards[same] = new InventoryItem(new ResourceData(item.ResourceSpec, _rewards[same].Count + item.Count), isOwned: false);
        }

        return true;
    }
}
