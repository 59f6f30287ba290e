using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Tournaments;

/// <summary>Claims what events pay, and shows it. However many ways lead to a prize, it is asked for once.</summary>
public partial class TournamentManager
{
    const float SecondsUntilRefetch = 1;

    /// <summary>The ids of prizes, from the press that asked for one to the server's answer.</summary>
    readonly HashSet<long> _claiming = [];

    /// <summary>The server says what has become of it soon.</summary>
    /// <param name="forceRefresh">The player looks at the event.</param>
    public void ClaimRewards(ITournament tournament, CallbackContainer<long>? callback, bool forceRefresh)
    {
        if (tournament.IsAchievement)
            AchievementStaticEvents.TriggerClaimedAchievementRewardEvent();
        Service?.ClaimTournamentReward(tournament, new CallbackContainer<int>(_ =>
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
    }

    /// <summary>Shows all that the player gets, and asks for it meanwhile.</summary>
    public void ClaimRewardsWithPopup(ITournament tournament)
    {
        if (!_claiming.Add(tournament.EventId))
            return;

        var (title, description) = Describe(tournament);
        var context = MakeRewards(title, description, Texts.EventCollectLocale, GetClaimedRewards(tournament));
        context.SetSemaphoreIds(((Domain)Domain.Missions).GetCategoryHash(ActionType.Claim), tournament.EventId);
        context.SetClaimAction(ClaimRewardsCallback, tournament, new ShownPrize(this, context), ClaimBehaviour.ClaimOnShow);
        Popups.ShowAnimatedRewards(context);
    }

    public void ClaimRewardsCallback(object? data, CallbackContainer<long> callback)
    {
        if (data is ITournament tournament)
            ClaimRewards(tournament, callback, true);
    }

    public void RefreshTournament(ITournament tournament)
    {
        if (Service?.GetFetchGroupNameContaining(tournament.Category) is { } group and not EventFetchGroupName.Max)
            ScheduleFetchForGroup(group, SecondsUntilRefetch);
    }

    /// <summary>What a tier pays: the thing itself, or all that lies in the crate.</summary>
    public void ShowRewardPopup(ITournamentTier? tier, TournamentLocaleSettings settings)
    {
        if (tier == null)
            return;
        if (tier.Reward is { } reward && reward.ItemType != InventoryItemType.InventoryChest)
        {
            Popups.ShowItemDetailView(reward);
            return;
        }

        ShowRewardPopupWithItems(tier, VisibleRewardsOf(tier), settings);
        GameEvents.UI_BUTTON_PRIMARY_ON_CLICK.Post(SceneObject);
    }

    /// <summary>Says for which points or places they are.</summary>
    public void ShowRewardPopupWithItems(ITournamentTier tier, List<InventoryItem>? items, TournamentLocaleSettings settings)
    {
        // The only winner's prize stands beside the tiers, and asks for points.
        var condition = tier.Owner is not { IsRankProgression: true } ? Fill(settings.EventRewardPointsLocale, tier.HighScore)
            : Fill(settings.TournamentRequireRankContext, tier.LowScore == tier.HighScore ? tier.HighScore : Fill(settings.TournamentRangeValueContext, tier.LowScore, tier.HighScore));
        ShowRewardsPreview(settings.EventRewardTitleLocale, condition, settings.TournamentDetailedRewardPopupButtonContext, items);
    }

    /// <summary>Shows the reward, and how far the player is.</summary>
    public void ShowRewardPreviewWithPointsToNextMilestone(ITournamentTier? tier, TournamentLocaleSettings settings)
    {
        if (tier is not { Reward.ItemType: InventoryItemType.InventoryChest })
            return;
        GameEvents.UI_BUTTON_PRIMARY_ON_CLICK.Post(SceneObject);
        var (points, steps) = ((long)(tier.Owner?.ProgressToNextMilestone.CurrentValue ?? 0), tier.Owner?.Tiers ?? []);
        // The last step is the first tier.
        ShowRewardsPreview(settings.EventRewardTitleLocale, Fill(settings.BattlePassMilestoneProgressTextContext, points, tier.HighScore, steps.Count - steps.ToList().IndexOf(tier)),
            settings.TournamentDetailedRewardPopupButtonContext, VisibleRewardsOf(tier));
    }

    public void ShowRewardsPreview(LocaleTextContext title, LocaleTextContext? description, LocaleTextContext? buttonText, List<InventoryItem>? items)
    {
        if (items != null)
            Popups.ShowRewardsPreview(MakeRewards(title, description, buttonText, items));
    }

    /// <summary>Shows the points of the day beside them.</summary>
    public void ShowRewardsPreviewWithMilestonePoints(LocaleTextContext title, LocaleTextContext? description, LocaleTextContext buttonText, List<InventoryItem>? items, long milestonePoints)
    {
        if (items == null)
            return;
        var context = MakeRewards(title, description, buttonText, items);
        context.SetFooter(Fill(Texts.TournamentMilestoneRewardFooter, milestonePoints));
        Popups.ShowRewardsPreview(context);
    }

    static TournamentLocaleSettings Texts => TournamentLocaleSettings.SharedSettings;

    static LocaleTextContext Fill(LocaleTextContext text, params object[] parameters) => new(text) { ForceLocalizeParams = true, TextParameters = parameters };

    static (LocaleTextContext Title, LocaleTextContext Description) Describe(ITournament tournament)
    {
        if (tournament.IsDailyMilestone)
            return (Texts.DailyMilestoneRewardTitleLocale, GetClaimedTiers(tournament).Count() is > 1 and var prizes
                ? Fill(Texts.DailyMilestoneRewardDescriptionLocale, prizes)
                : Texts.DailyMilestoneSingleDescriptionLocale);
        if (tournament.IsTreasuryEvent)
            return (Texts.TreasuryMilestoneRewardTitleLocale, Texts.DailyMilestoneSingleDescriptionLocale);

        var name = new LocaleTextContext(Texts.EventNameLocale) { IdentifierParameters = [tournament.ConfigId] };
        var description = !tournament.IsMilestoneProgression ? Texts.TournamentRewardPopupMessageContext
            : tournament.IsAchievement ? Texts.AchievementMilestoneCompleteContext
            : Texts.TournamentMilestoneCompleteContext;
        return (tournament.IsAchievement ? Texts.AchievementCompletedTitleLocale : Texts.EventCompletedTitleLocale, Fill(description, tournament.LocalPlayer?.Position ?? 0, name));
    }

    /// <summary>Each screen has its own: several may wait for their turn.</summary>
    static GenericRewardContext MakeRewards(LocaleTextContext title, LocaleTextContext? description, LocaleTextContext? buttonText, List<InventoryItem> items)
    {
        var context = SettingsAsset.Create<GenericRewardContext>();
        (context.TitleContext, context.DescriptionContext, context.ButtonTextContext) = (title, description ?? new LocaleTextContext(), buttonText ?? new LocaleTextContext());
        context.SetRewardItems([.. items]);
        return context;
    }

    static List<InventoryItem> VisibleRewardsOf(ITournamentTier tier)
    {
        List<InventoryItem> visible = [];
        InventoryItem.GetItemsExcludingFilter(tier.GetRewards(RewardTypes.All), ShowInInventoryRule.Hidden, ref visible);
        return visible;
    }

    /// <summary>What a claim brings now: the prize for the player's place, or those for all milestones that are reached and not claimed.</summary>
    public static List<InventoryItem> GetClaimedRewards(ITournament tournament)
    {
        List<InventoryItem> all = [];
        foreach (var item in GetClaimedTiers(tournament).SelectMany(static tier => tier.GetRewards(RewardTypes.All) ?? []))
        {
            if (all.Find(item.IsMergeableForSummaryScreen) is { } same)
                same.FlattenIntoItem(item);
            else
                all.Add(item.Clone());
        }

        return all;
    }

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

    /// <summary>Several may wait for their screen, and each asks for its own prize.</summary>
    sealed class ShownPrize(TournamentManager manager, GenericRewardContext context) : IClaimableOwner
    {
        public void TriggerClaim()
        {
            SemaphoreManager.RaiseSemaphore(context.SemaphoreCategory, context.SemaphoreIdentifier);
            context.ClaimAction!(context.ClaimData, new CallbackContainer<long>(_ => End(SemaphoreManager.Reason.Success), _ => End(SemaphoreManager.Reason.Error), CallbackErrorHandling.HandleError));
        }

        void End(SemaphoreManager.Reason reason)
        {
            manager._claiming.Remove(context.SemaphoreIdentifier);
            SemaphoreManager.ClearSemaphore(context.SemaphoreCategory, context.SemaphoreIdentifier, reason);
        }
    }
}
