/*
 * Reads the loyalty gifts from the shop's list, fetches that list when it looks incomplete, and
 * claims a gift by buying it from the shop. A claim runs from TryCollectLoyaltyBundle through one
 * of the two purchase handlers to EndClaim, which cleans up, tells listeners and may fetch again.
 * A fetch ends in OnBundlesReceived or OnBundleRequestFailed, and these decide whether the next
 * GetLoyaltyBundles may ask by itself. Changed gifts are only flagged here, and OnUpdate raises
 * the event.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Orvex.Loyalty;

/// <summary>The gifts: the shop has them, and they are claimed like its crates.</summary>
public partial class LoyaltyManager
{
    /// <summary>
    /// Only as fresh as the last list that went through CheckForUnclaimedBundles.
    /// </summary>
    bool _hasBundlesToCollect;
    /// <summary>
    /// While true, GetLoyaltyBundles starts no fetch, even if the daily gift is missing from the
    /// list. A failed fetch sets it back.
    /// </summary>
    bool _hasValidPreviousRequest;
    bool _isRequestInProgress;
    /// <summary>
    /// Set by claiming the daily gift only: the claim of a tier gift ends without a new fetch.
    /// </summary>
    bool _shouldRequestBundlesAfterPurchase;

    /// <summary>A gift for a tier waits.</summary>
    public bool HasBundlesToCollect => _hasBundlesToCollect;

    /// <summary>The server hasn't said yet what becomes of a gift. The player may see what lay in it before.</summary>
    public bool IsClaiming { get; private set; }

    /// <summary>The gifts that the shop knows. It asks for them when they may have changed.</summary>
    public LoyaltyBundles GetLoyaltyBundles()
    {
        List<Bundle>? known = null;
        var found = Shop.TryGetBundlesByCategory(ShopCategory.Loyalty, ref known);
        CheckForUnclaimedBundles(known);
        var bundles = new LoyaltyBundles(known);
        // Without a good answer so far, the list counts as complete if the shop has the category
        // and there is a daily gift or no next tier. At the top tier a missing daily gift thus
        // causes no fetch. The caller gets the present list at once, and
        // LoyaltyTierBundlesUpdatedEvent follows when a fetched one arrives.
        if (!_hasValidPreviousRequest && !(found && (bundles.DailyPointsBundle != null || !TryGetNextLoyaltyTier(out _))))
            RequestLatestLoyaltyBundles();
        return bundles;
    }

    /// <summary>The one of today can be claimed.</summary>
    public bool HasDailyLoyaltyBundle() => GetLoyaltyBundles().DailyPointsBundle is { } daily && !IsCoolingDown(daily);

    /// <summary>
    /// Null leaves the last result standing, while an empty list clears it.
    /// </summary>
    public void CheckForUnclaimedBundles(List<Bundle>? bundles)
    {
        if (bundles != null)
            _hasBundlesToCollect = bundles.Exists(static bundle => bundle is { LoyaltyRequirement.IsMet: true, Amount: > 0 });
    }

    public void RequestLatestLoyaltyBundles()
    {
        // One fetch at a time. Both callbacks lower the flag; if one didn't, no later request
        // would get past here.
        if (_isRequestInProgress)
            return;
        _isRequestInProgress = true;
        Shop.FetchBundles("virtual", "loyalty", new CallbackContainer<List<Bundle>>(OnBundlesReceived, OnBundleRequestFailed, CallbackErrorHandling.HandleError));
    }

    /// <summary>The one of the day comes back with a later date.</summary>
    public void RequestBundlesAfterPurchaseIfRequired()
    {
        if (!_shouldRequestBundlesAfterPurchase)
            return;
        _shouldRequestBundlesAfterPurchase = false;
        RequestLatestLoyaltyBundles();
    }

    /// <returns>Whether it was asked for. <see cref="LoyaltyPurchaseFinishedEvent"/> tells the end.</returns>
    public bool TryCollectLoyaltyBundle(Bundle? bundle)
    {
        // Other categories are refused too: the purchase handlers ignore them, so such a claim
        // would never end.
        if (bundle == null || bundle.Category != "loyalty")
        {
            Debug.LogErrorFormat("{0}::TryCollectLoyaltyBundle() - Tried to collect a null bundle!", nameof(LoyaltyManager));
            return false;
        }

        // A bundle without a requirement is the daily gift, which is held back by its timer and
        // not by a tier.
        if (bundle.LoyaltyRequirement is not { } requirement)
        {
            if (IsCoolingDown(bundle))
            {
                Debug.LogErrorFormat("{0}::TryCollectLoyaltyBundle() - Timer on daily points bundle is incomplete", nameof(LoyaltyManager));
                return false;
            }

            _shouldRequestBundlesAfterPurchase = true;
        }
        else if (!requirement.IsMet)
        {
            Debug.LogErrorFormat("{0}::TryCollectLoyaltyBundle() - Bundle {1} is for tier {2}, the player is at {3}", nameof(LoyaltyManager), bundle.Id, requirement.Tier, GetCurrentTierNumber());
            return false;
        }

        ShopEvents.PurchaseCompletedEvent += OnPurchaseCompleted;
        ShopEvents.PurchaseFailedEvent += OnPurchaseFailed;
        // What came out of the crate is shown from there.
        if (Shop.GetSharedContext<ShopSectionContext>(SectionID.Loyalty) is { } shop)
            shop.PlayerChests = new List<Bundle> { bundle };
        if (Shop.TryPurchaseChest(bundle, 1))
        {
            IsClaiming = true;
            TriggerLoyaltyPurchaseEventStarted();
            return true;
        }

        // The shop took no order, so no purchase event is awaited, and neither the started nor the
        // finished event is raised.
        StopClaiming();
        return false;
    }

    /// <summary>
    /// No timer means ready, and so does a timer at exactly zero.
    /// </summary>
    static bool IsCoolingDown(Bundle bundle) => bundle.CooldownTimerData is { } timer && timer.RemainingTime > TimeSpan.Zero;

    void OnBundlesReceived(List<Bundle> bundles)
    {
        (_shouldTriggerBundlesChangedEvent, _hasValidPreviousRequest, _isRequestInProgress) = (true, true, false);
        CheckForUnclaimedBundles(bundles);
    }

    /// <summary>
    /// Clearing both flags lets the next GetLoyaltyBundles try again. Listeners aren't told, since
    /// the known gifts stay as they were.
    /// </summary>
    void OnBundleRequestFailed(GSError? error)
    {
        (_hasValidPreviousRequest, _isRequestInProgress) = (false, false);
        Debug.LogErrorFormat("{0}::OnBundleRequestEventFailedEventHandler() - {1}", nameof(LoyaltyManager), error);
    }

    void OnPurchaseCompleted(Bundle bundle)
    {
        if (bundle.Category != "loyalty")
            return;
        _shouldTriggerBundlesChangedEvent = true;
        EndClaim();
    }

    void OnPurchaseFailed(Bundle bundle, PurchaseFailureReason reason, GSError? error)
    {
        if (bundle.Category != "loyalty")
            return;
        Debug.LogErrorFormat("{0}::OnPurchaseFailed() - Bundle {1}: {2}, {3}", nameof(LoyaltyManager), bundle.Id, reason, error);
        EndClaim();
    }

    /// <summary>
    /// Claiming stops first, so that listeners to the finished event already find IsClaiming false.
    /// </summary>
    void EndClaim()
    {
        StopClaiming();
        TriggerLoyaltyPurchaseFinishedEvent();
        RequestBundlesAfterPurchaseIfRequired();
    }

    void StopClaiming()
    {
        IsClaiming = false;
        ShopEvents.PurchaseCompletedEvent -= OnPurchaseCompleted;
        ShopEvents.PurchaseFailedEvent -= OnPurchaseFailed;
    }
}
