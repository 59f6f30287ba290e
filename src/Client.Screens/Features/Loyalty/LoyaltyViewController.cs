/*
 * Runs the loyalty screen: the list of tiers, the progress bar, the daily gift and the claims.
 * AboutToShow fills the widgets, subscribes to the manager's events and asks for the latest
 * bundles. Handlers update the context and set dirty flags, which OnUpdate delivers and the tier
 * widgets react to. A claim goes from a button through Claim to the manager, whose start and
 * finish events lock and unlock the buttons. OnUpdate also watches the daily cooldown and reads
 * the bundles again when it has run out.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using static Vantro.Orvex.Loyalty.LoyaltySectionContext;

namespace Vantro.Orvex.Loyalty;

/// <summary>How far the player has come, what each tier brings, and the gift of the day.</summary>
public class LoyaltyViewController : ViewController<LoyaltySectionContext>
{
    const float ScrollSeconds = 0.8f;

    static readonly int State = NameHash.Of("State");

    [Stored] ResourceWidget _resourcesWidget;
    [Stored] GenericButtonWidget _claimDailyBundleButtonWidget;
    [Stored] GenericButtonWidget _buyLoyaltyPointsButtonWidget;
    [Stored] TextLocalizer _currentTier;
    [Stored] SimpleProgressBarWidget _loyaltyTierProgressWidget;
    [Stored] TextLocalizer _pointsToNextTierLabel;
    [Stored] SmartScroller _smartScroller;
    [Stored] GenericButtonWidget _infoButton;
    [Stored] SlideShowDialogContext _infoSlideshowDialogContext;
    [Stored] Animator _animator;
    [Stored] SimpleTimerWidget _timerWidget;

    /// <summary>Lets gifts fly out of where they were claimed, so that the player stays there.</summary>
    [Stored(Optional = true)] FlyByRewardsController? _rewardsController;

    /// <summary>
    /// Holds a timer while the daily gift cools down; null makes OnUpdate skip the countdown.
    /// </summary>
    TimerDataContext? _dailyBundleTimerDataContext;

    /// <summary>
    /// The animator gets these values as integers, 0 to 2 in this order, so a new one must not
    /// shift the others.
    /// </summary>
    enum DailyBundleLook
    {
        NoBundleAvailable, BundleAvailable, BundleCoolDown
    }

    static LoyaltyManager Loyalty => LoyaltyManager.Instance;

    public void HyperlinkedInfoLinkClickedEventHandler(string link) => OrvexApp.Follow(link);

    public void Claim(Bundle gift, Behaviour from)
    {
        // Set before the claim, so that the place is known by the time OnItemsRewarded spawns the
        // gifts.
        if (_rewardsController != null)
            _rewardsController.OriginPosition = from.UiTransform!;
        Loyalty.TryCollectLoyaltyBundle(gift);
    }

    protected override void AboutToShow()
    {
        // Without a context nothing is filled or subscribed, because the handlers registered below
        // use CanvasContext and need it to be there.
        if (CanvasContext == null)
        {
            Debug.LogErrorFormat("{0}::AboutToShow() - No context is bound!", nameof(LoyaltyViewController));
            return;
        }

        _resourcesWidget.Present(this, CanvasContext.ResourceData);
        ShowTier(CanvasContext.CurrentTier);
        Register();
        _smartScroller.Refill(this, CanvasContext.LoyaltyTierWidgetContexts.ToList());
        OnPointsUpdated();
        UpdateDailyPointsWidgets();
        Hear(ref canvasController.DidShowEvent, OnBecameVisible);
        // Asked last, when OnBundlesUpdated is already listening and the widgets are filled, so
        // that even an immediate answer finds them ready.
        Loyalty.RequestLatestLoyaltyBundles();
    }

    protected override void AboutToHide()
    {
        _resourcesWidget.Drop();
        _smartScroller.ClearContents();
        _loyaltyTierProgressWidget.Drop();
        _timerWidget.Drop();
    }

    protected override void OnUpdate()
    {
        if (CanvasContext == null)
            return;

        // Delivers the flags that handlers have set since the last frame, several changes in one
        // go. Only OnClaimStarted doesn't wait for this.
        CanvasContext.DirtyFlagsObservable.TriggerReactiveEvent();
        CanvasContext.TierProgressData.Tick();
        if (_dailyBundleTimerDataContext is not { } timer)
            return;

        if (timer.Tick(0))
            timer.DirtyFlagsObservable.TriggerReactiveEvent();
        // At zero the bundles are read again. Once that ends the cooldown state,
        // UpdateDailyPointsWidgets sets the timer to null, and later frames leave this method
        // earlier.
        if (timer.RemainingTime > TimeSpan.Zero)
            return;
        CanvasContext.UpdateLoyaltyBundles();
        OnPointsUpdated();
        UpdateDailyPointsWidgets();
    }

    void Register()
    {
        Hear(ref LoyaltyManager.LoyaltyTieredUpEvent, OnTieredUp);
        Hear(ref LoyaltyManager.LoyaltyTierBundlesUpdatedEvent, OnBundlesUpdated);
        Hear(ref LoyaltyManager.LoyaltyPointsUpdatedEvent, OnPointsUpdated);
        Hear(ref LoyaltyManager.LoyaltyPurchaseStartedEvent, OnClaimStarted);
        Hear(ref LoyaltyManager.LoyaltyPurchaseFinishedEvent, OnClaimFinished);
        Hear(ref ShopSceneManager.Instance.OnItemsRewardedEvent, OnItemsRewarded);
        OnClick(_claimDailyBundleButtonWidget, OnClaimDailyClicked);
        // The last claim may have ended while the screen was away.
        _claimDailyBundleButtonWidget.OverrideInteractable(!Loyalty.IsClaiming);
        OnClick(_buyLoyaltyPointsButtonWidget, OnShopClicked);
        OnClick(_infoButton, OnInfoClicked);
    }

    void OnBecameVisible(IVisibilityHandler screen, object? context)
    {
        // After a step back no scrolling starts; any other way in moves the list towards the
        // current tier.
        if (!Sections.Activation.isGoBackStep)
            ScrollToCurrentTier();
    }

    void OnTieredUp(int tier)
    {
        ShowTier(tier);
        ScrollToCurrentTier();
        // Tier widgets compare their own number with the manager's current one, so this flag is
        // enough to make them work out their states again.
        CanvasContext.DirtyFlagsObservable.SetFlag(DirtyFlagIds.TierStateChanged);
    }

    void OnBundlesUpdated()
    {
        // The context takes in the new bundles first, because the daily widgets read their state
        // from it in the next call.
        CanvasContext.UpdateLoyaltyBundles();
        UpdateDailyPointsWidgets();
        CanvasContext.DirtyFlagsObservable.SetFlag(DirtyFlagIds.BundleStateChanged);
    }

    void OnPointsUpdated()
    {
        // Progress within a tier is taken as it comes. Without any, a tier above 0 counts as a
        // full bar, 1, while at tier 0 the bar keeps its former value.
        if (Loyalty.TryGetCurrentTierProgressTValue(out var progress))
            CanvasContext.TierProgressData.CurrentValue = progress;
        // At the top there is no further way.
        else if (Loyalty.GetCurrentTierNumber() > 0)
            CanvasContext.TierProgressData.CurrentValue = 1;
        _loyaltyTierProgressWidget.Present(this, CanvasContext.TierProgressData);
        _pointsToNextTierLabel.SetContext(Loyalty.TryGetLoyaltyPointsToNextTier(out var left)
            ? new LocaleTextContext("loyalty_points_to_next_level", "loyalty") { TextParameters = [left] } : new LocaleTextContext("loyalty_top", "loyalty"));
    }

    void OnClaimStarted()
    {
        CanvasContext.DirtyFlagsObservable.SetFlag(DirtyFlagIds.RewardClaimingDisabled);
        // Delivered at once instead of in the next OnUpdate, so that the tier buttons lock within
        // this call and leave no frame for a second claim.
        CanvasContext.DirtyFlagsObservable.TriggerReactiveEvent();
        _claimDailyBundleButtonWidget.OverrideInteractable(false);
    }

    void OnClaimFinished()
    {
        CanvasContext.DirtyFlagsObservable.SetFlag(DirtyFlagIds.RewardClaimingEnabled);
        _claimDailyBundleButtonWidget.OverrideInteractable(true);
    }

    void OnItemsRewarded(List<InventoryItem> things) => _rewardsController?.SpawnRewards(things, null);

    void OnClaimDailyClicked()
    {
        // Checked again at the click, since a claim needs both the ready state and a bundle; if
        // either is lacking, the click is only logged.
        if (CanvasContext is { CurrentDailyBundleState: DailyBundleState.ReadyToCollect, DailyPointsBundle: { } gift })
            Claim(gift, _claimDailyBundleButtonWidget);
        else
            Debug.LogErrorFormat("{0}::OnClaimDailyClicked() - The daily bundle is {1}", nameof(LoyaltyViewController), CanvasContext.CurrentDailyBundleState);
    }

    static void OnShopClicked() => SectionID.Shop_List.Enter();

    void OnInfoClicked() => SectionID.SlideShowDialog.Enter(_infoSlideshowDialogContext);

    void ShowTier(int tier) => _currentTier.SetTextParameters(tier);

    void ScrollToCurrentTier()
    {
        var (tiers, current) = (CanvasContext.LoyaltyTierWidgetContexts, Loyalty.GetCurrentTierNumber());
        // Aims one tier ahead, so that the next goal comes into view: at tier 3 of 10 it looks for
        // tier 4, at tier 10 of 10 for tier 10 itself. The current number is compared with the
        // count of tiers, which fits as long as tiers are numbered from 1 without gaps.
        var goal = tiers.LastOrDefault(tier => tier.LoyaltyTier.Tier == (current == tiers.Count ? current : current + 1));
        // When no tier matches, as in an empty list, the scroller gets position 0 instead of an
        // element.
        if (goal == null)
            _smartScroller.TrySetNormalisedPosition(0, 0, null);
        else
            _smartScroller.TryScrollToElement(goal, 1, 1, ScrollSeconds, null);
    }

    void UpdateDailyPointsWidgets()
    {
        // The cooldown state needs a timer too. Without one it falls through to the default, which
        // logs and leaves the timer, its widget and the animator as they were. The other two
        // states ignore the timer.
        switch (CanvasContext.CurrentDailyBundleState, CanvasContext.DailyPointsBundle?.CooldownTimerData)
        {
            case (DailyBundleState.ReadyToCollect, _):
                Show(null, DailyBundleLook.BundleAvailable);
                break;
            case (DailyBundleState.CooldownTimerActive, { } cooldown):
                Show(new TimerDataContext(cooldown), DailyBundleLook.BundleCoolDown);
                break;
            case (DailyBundleState.NotAvailable, _):
                Show(null, DailyBundleLook.NoBundleAvailable);
                break;
            default:
                Debug.LogErrorFormat("{0}::UpdateDailyPointsWidgets() - Invalid bundle state for UI state {1}", nameof(LoyaltyViewController), CanvasContext.CurrentDailyBundleState);
                break;
        }

        void Show(TimerDataContext? timer, DailyBundleLook look)
        {
            // Field, widget and animator change together here, so that OnUpdate counts down the
            // very timer that is shown.
            _dailyBundleTimerDataContext = timer;
            _timerWidget.Present(this, timer);
            _animator.SetIntegerSafe(State, (int)look);
        }
    }
}
