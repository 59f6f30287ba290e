using System.Collections.Generic;
using Vantro.Client.UI;
using Vantro.Networking.Core;
using Vantro.Orvex.SharedFeatures;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexServer.Models;
using Reason = Vantro.Client.UI.SemaphoreManager.Reason;

namespace Vantro.Orvex.Tournaments;

/// <summary>What events pay.</summary>
public partial class TournamentManager : IClaimableOwner
{
    const float SecondsUntilRefetch = 1;

    GenericRewardContext? _genericRewardContext;

    /// <param name="forceRefresh">What the event says after it comes at once.</param>
    public void ClaimRewards(ITournament tournament, CallbackContainer<long>? callback, bool forceRefresh) => Service?.ClaimTournamentReward(tournament, new CallbackContainer<int>(_ =>
    {
        if (forceRefresh)
            RefreshTournament(tournament);
        callback?.OnSuccess?.Invoke(tournament.EventId);
    }, error =>
    {
        RefreshTournament(tournament);
        callback?.OnError?.Invoke(error);
    }, CallbackErrorHandling.HandleError));

    /// <summary>Shows what waits for the player while it is claimed.</summary>
    public void ClaimRewardsWithPopup(ITournament tournament)
    {
        if (_genericRewardContext == null)
            _genericRewardContext = Engine.SettingsAsset.Create<GenericRewardContext>();
        _genericRewardContext.TitleContext = new LocaleTextContext("title_" + tournament.ConfigId, "event") { OverrideBaseIdentifier = true };
        _genericRewardContext.SetRewardItems(RewardsOf(tournament));
        _genericRewardContext.SetClaimAction(ClaimRewardsCallback, tournament, this, ClaimBehaviour.ClaimOnShow);
        _genericRewardContext.HasHeader = false;
        UIManager.Instance.ShowAnimatedRewards(_genericRewardContext);
    }

    public void ClaimRewardsCallback(object? data, CallbackContainer<long> callback)
    {
        if (data is ITournament tournament)
            ClaimRewards(tournament, callback, true);
    }

    public void TriggerClaim()
    {
        if (_genericRewardContext is not { IsClaimed: false } context || context.FetchStatus == DataStatus.Loading)
            return;

        var (category, id) = (context.SemaphoreCategory, context.SemaphoreIdentifier);
        SemaphoreManager.Instance.RaiseSemaphore(category, id, -1);
        context.ClaimAction?.Invoke(context.ClaimData, new CallbackContainer<long>(
            _ => SemaphoreManager.Instance.ClearSemaphore(category, id, Reason.Success),
            _ => SemaphoreManager.Instance.ClearSemaphore(category, id, Reason.Error), CallbackErrorHandling.HandleError));
    }

    public void RefreshTournament(ITournament tournament)
    {
        if (Service?.GetFetchGroupNameContaining(tournament.Category) is { } group and not EventFetchGroupName.Max)
            ScheduleFetchForGroup(group, SecondsUntilRefetch);
    }

    /// <summary>What a claim brings: the prize of his place, or all milestones that he has reached and not claimed.</summary>
    static List<InventoryItem> RewardsOf(ITournament tournament)
    {
        var rewards = new List<InventoryItem>();
        var place = tournament.LocalPlayer?.Position ?? 0;
        if (tournament.IsRankProgression)
        {
            if (tournament.IsFaceOff && place == 1)
                rewards.AddRange(tournament.FaceOffTier?.GetRewards(RewardTypes.All) ?? []);
            rewards.AddRange(tournament.GetRankTier(place)?.GetRewards(RewardTypes.All) ?? []);
            return rewards;
        }

        var current = tournament.GetIndexByScore((long)(tournament.LocalPlayer?.ScoreDouble ?? 0));
        for (var i = tournament.Tiers.Count - tournament.LastClaimedRewardIndex - 2; i > current; i--)
            rewards.AddRange(tournament.Tiers[i].GetRewards(RewardTypes.All) ?? []);
        return rewards;
    }
}
