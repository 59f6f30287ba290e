/*
 * Fills a fixed row of item slots with the rewards of one track and counts those that do not fit.
 * SetWidgetData rebuilds the list and the slots from the context each time, and the two buttons,
 * wired once in OnCreated, act on whatever context is current when they are clicked. Claiming and
 * previewing are left to TournamentManager, after a tap is posted to analytics.
 */
using System.Collections.Generic;

namespace Vantro.Orvex.Tournaments;

/// <summary>What one track of a season pays for a step. A claim takes all that this track has for the player.</summary>
public class BattleRewardWidget : Widget<BattlePassEventTierRewards>, IDataContextProvider
{
    [Stored] Widget[] _inventoryWidgets = [];

    /// <summary>How many more there are.</summary>
    [Stored] TextLocalizer _rewardAmount;

    /// <summary>There only while something waits.</summary>
    [Stored] Button _claimRewardsButton;

    /// <summary>There only on a crate: tells how far it is to there.</summary>
    [Stored] Button _showRewardsButton;

    /// <summary>
    /// Kept between contexts and refilled by SetWidgetData, so it holds only what the filter lets
    /// through for the current one.
    /// </summary>
    List<InventoryItem> _rewards = [];

    protected override void OnCreated()
    {
        _claimRewardsButton.Clicked.Add(ClaimRewards);
        _showRewardsButton.Clicked.Add(ShowRewardsPressed);
    }

    protected override void OnAboutToReleaseContext()
    {
        foreach (var item in _inventoryWidgets)
            item.ReleaseDataContext();
    }

    protected override void SetWidgetData()
    {
        _rewards.Clear();
        InventoryItem.GetItemsExcludingFilter(m_context.GetRewards(RewardTypes.Items), ShowInInventoryRule.Hidden, ref _rewards);
        for (var i = 0; i < _inventoryWidgets.Length; i++)
        {
            // Slots beyond the last reward are hidden and given null, so they do not keep an item
            // from the context before.
            _inventoryWidgets[i].SetShown(i < _rewards.Count);
            _inventoryWidgets[i].Present(this, i < _rewards.Count ? _rewards[i] : null);
        }

        _showRewardsButton.SetShown(m_context.Tier is { Reward.ItemType: InventoryItemType.InventoryChest });
        // With 5 rewards and 3 slots this is 2. It is zero or negative when all fit, and the label
        // is then hidden.
        var more = _rewards.Count - _inventoryWidgets.Length;
        _rewardAmount.SetShown(more > 0);
        _rewardAmount.SetTextParameters(more);
    }

    public void ClaimRewards()
    {
        // Checked here as well as by the button, since this is public. A missing context or season
        // fails the pattern too, and nothing is posted or claimed.
        if (m_context is not { IsClaimable: true, EventModel: { } season })
        {
            Debug.LogError("BattleRewardWidget.ClaimRewards - Tried to claim rewards that can't be claimed.");
            return;
        }

        AnalyticsSystem.PostTap("battle_pass", season.ConfigId, "claim_rewards", 1);
        // Takes the season and not this tier, so the claim is not limited to the step that was
        // clicked.
        TournamentManager.Instance.ClaimRewardsWithPopup(season);
    }

    void ShowRewardsPressed()
    {
        if (m_context is not { EventModel: { } season, Tier: { } tier })
            return;
        AnalyticsSystem.PostTap("battle_pass", season.ConfigId, "show_rewards", 1);
        TournamentManager.Instance.ShowRewardPreviewWithPointsToNextMilestone(tier, TournamentLocaleSettings.SharedSettings);
    }
}
