using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.Orvex.Actions;
using Vantro.Orvex.SharedFeatures;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.Tournaments;

/// <summary>Claims what events pay, and shows it. However many ways lead to a prize, it is asked for once.</summary>
public partial class TournamentManager : IClaimableOwner
{
    const float SecondsUntilRefetch = 1;

    /// <summary>Their screens come one after the other.</summary>
    readonly List<GenericRewardContext> _unclaimed = [];

    /// <summary>The server says what has become of it soon.</summary>
    /// <param name="forceRefresh">The player looks at the event.</param>
    public void ClaimRewards(ITournament tournament, CallbackContainer<long>? callback, bool forceRefresh) => Service?.ClaimTournamentReward(tournament, new CallbackContainer<int>(_ =>
    {
        if (forceRefresh)
        {
            RefreshHud();
            if (Service.GetFetchGroupContaining(tournament.Category) is { } group && group.HasRewardClaimScheduling())
                RefreshTournament(tournament);
            RefreshClaimPips();
        }

        callback?.OnSuccess?.Invoke(tournament.EventId);
    }, error =>
    {
        RefreshHud();
        RefreshTournament(tournament);
        callback?.OnError?.Invoke(error);
    }, CallbackErrorHandling.HandleError));

    /// <summary>Shows all that the player gets, and asks for it meanwhile.</summary>
    public void ClaimRewardsWithPopup(ITournament tournament)
    {
        if (_unclaimed.Exists(waiting => ReferenceEquals(waiting.ClaimData, tournament)))
            return;

        var context = SettingsAsset.Create<GenericRewardContext>();
        context.TitleContext = new LocaleTextContext("title_{0}", "event") { IdentifierParameters = [tournament.ConfigId] };
        context.SetRewardItems(GetClaimedRewards(tournament));
        context.SetSemaphoreIds(((Domain)Domain.Missions).GetCategoryHash(ActionType.Claim), tournament.EventId);
        context.SetClaimAction(ClaimRewardsCallback, tournament, this, ClaimBehaviour.ClaimOnShow);
        _unclaimed.Add(context);
        UIManager.Instance.ShowAnimatedRewards(context);
    }

    public void ClaimRewardsCallback(object? data, CallbackContainer<long> callback)
    {
        if (data is ITournament tournament)
            ClaimRewards(tournament, callback, true);
    }

    /// <summary>The screen of the first is there.</summary>
    public void TriggerClaim()
    {
        if (_unclaimed.Count == 0)
            return;

        var context = _unclaimed[0];
        _unclaimed.RemoveAt(0);
        SemaphoreManager.Instance.RaiseSemaphore(context.SemaphoreCategory, context.SemaphoreIdentifier, -1);
        context.ClaimAction!(context.ClaimData, new CallbackContainer<long>(_ => Release(SemaphoreManager.Reason.Success), _ => Release(SemaphoreManager.Reason.Error), CallbackErrorHandling.HandleError));

        void Release(SemaphoreManager.Reason reason) => SemaphoreManager.Instance.ClearSemaphore(context.SemaphoreCategory, context.SemaphoreIdentifier, reason);
    }

    public void RefreshTournament(ITournament tournament)
    {
        if (Service?.GetFetchGroupNameContaining(tournament.Category) is { } group and not EventFetchGroupName.Max)
            ScheduleFetchForGroup(group, SecondsUntilRefetch);
    }

    /// <summary>What a claim brings now: the prize for the player's place, or all milestones that he has reached and not claimed.</summary>
    public static List<InventoryItem> GetClaimedRewards(ITournament tournament) => [.. GetClaimedTiers(tournament).SelectMany(static tier => tier.GetRewards(RewardTypes.All) ?? [])];

    static IEnumerable<ITournamentTier> GetClaimedTiers(ITournament tournament)
    {
        var own = tournament.LocalPlayer;
        if (tournament.IsRankProgression && own != null)
        {
            if (tournament is { IsFaceOff: true, FaceOffTier: { } winner } && own.Position == 1 && own.ScoreDouble >= winner.LowScore)
                yield return winner;
            if (tournament.GetRankTier(own.Position) is { } tier)
                yield return tier;
        }
        else if (tournament.IsMilestoneProgression)
        {
            var current = tournament.GetIndexByScore((long)(own?.ScoreDouble ?? 0));
            for (var i = tournament.Tiers.Count - tournament.LastClaimedRewardIndex - 2; i > current; i--)
                yield return tournament.Tiers[i];
        }
    }
}
