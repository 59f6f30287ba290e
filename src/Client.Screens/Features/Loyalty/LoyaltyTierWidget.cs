/*
 * Shows one tier: its number, two lists of rewards, a state for the animator, a banner and a claim
 * button. Binding and later flag changes both have the context work out its state anew, and the
 * lists and the animator are drawn from that result. A click on the claim button hands the gift to
 * the screen, which makes the claim.
 */
using static Vantro.Orvex.Loyalty.LoyaltySectionContext;

namespace Vantro.Orvex.Loyalty;

/// <summary>A tier with all that it brings. A gift that waits can be claimed here.</summary>
public class LoyaltyTierWidget : Widget<LoyaltyTierWidgetContext>
{
    static readonly int State = NameHash.Of("State");

    [Stored] TextLocalizer _tierNumberLocalizer;
    [Stored] TextLocalizer _bannerLocalizer;
    [Stored] Animator _animator;
    [Stored] BaseListContainer _tierNormalRewardWidgets;
    [Stored] BaseListContainer _tierBuffRewardWidgets;
    [Stored] GenericButtonWidget _claimRewardButton;
    [Stored] LoyaltyLocaleSettings _loyaltyLocaleSettings;

    protected override void OnDidBindContext()
    {
        // The player's tier or the gift may have changed since the context last worked out its
        // state, so this is done again on binding.
        m_context.UpdateTierWidgetState();
        OnClick(_claimRewardButton, OnClaimClicked);
        // A widget bound while a claim runs has missed the flag that locks the buttons, so it asks
        // the manager directly.
        _claimRewardButton.OverrideInteractable(!LoyaltyManager.Instance.IsClaiming);
    }

    protected override void OnAboutToReleaseContext()
    {
        _tierNormalRewardWidgets.ClearContents();
        _tierBuffRewardWidgets.ClearContents();
    }

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        _tierNumberLocalizer.SetTextParameters(m_context.LoyaltyTier.Tier);
        ShowRewards();
        ShowState();
    }

    /// <summary>Several changes come in one piece of news: after a claim the gift is gone, and others can be claimed again.</summary>
    protected override void HandleReactiveInt(int dirtyFlags)
    {
        if ((dirtyFlags & (DirtyFlagIds.BundleStateChanged | DirtyFlagIds.TierStateChanged)) != 0)
        {
            // Must come first: it replaces the state and both reward lists, which the two calls
            // below only read.
            m_context.UpdateTierWidgetState();
            ShowRewards();
            ShowState();
        }

        if ((dirtyFlags & (DirtyFlagIds.RewardClaimingEnabled | DirtyFlagIds.RewardClaimingDisabled)) != 0)
            _claimRewardButton.OverrideInteractable((dirtyFlags & DirtyFlagIds.RewardClaimingEnabled) != 0);
    }

    void ShowRewards()
    {
        _tierNormalRewardWidgets.ClearAndGenerateContents(DataProvider, m_context.NormalRewardWidgetContexts);
        _tierBuffRewardWidgets.ClearAndGenerateContents(DataProvider, m_context.BuffRewardWidgetContexts);
    }

    void ShowState()
    {
        _animator.SetIntegerSafe(State, (int)m_context.LoyaltyTierWidgetState);
        // The remaining states set no text, so the banner keeps the one it had.
        if (m_context.LoyaltyTierWidgetState is LoyaltyTierWidgetState.CurrentReward or LoyaltyTierWidgetState.CurrentRewardClaim)
            _bannerLocalizer.SetContext(_loyaltyLocaleSettings.CurrentTierLevelContext);
        else if (m_context.LoyaltyTierWidgetState == LoyaltyTierWidgetState.NextReward)
            _bannerLocalizer.SetContext(_loyaltyLocaleSettings.NextLevelContext);
    }

    void OnClaimClicked()
    {
        // TierBundle is null when nothing can be claimed, and then a click does nothing.
        if (m_context.TierBundle is { } gift && m_provider is LoyaltyViewController screen)
            screen.Claim(gift, _claimRewardButton);
    }
}
