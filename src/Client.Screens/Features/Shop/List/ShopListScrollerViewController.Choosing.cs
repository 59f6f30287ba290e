/*
 * Turns a click on a card into the step that its button stands for, such as a purchase or the
 * opening of an offer or bucket. RequestSelect passes the card to OnBundleActionCallback, which
 * drops whatever isn't a filled card, stores its place in the carousel and then goes by the
 * button's type. RequestView also serves OpenAskedOffer, which has no card to give, so the place
 * is then looked up in the list's data. Places are stored and taps posted before a section is
 * entered or a purchase tried.
 */
namespace Vantro.Orvex.Shop;

/// <summary>What becomes of a click on a card.</summary>
public partial class ShopListScrollerViewController
{
    public void RequestSelect(Component element, bool simulated) => OnBundleActionCallback(element);

    public void OnBundleActionCallback(object contextObject)
    {
        // One of the two is enough: a card with only a bucket passes, and one with neither is
        // dropped. The && binds tighter than the ||, so the null checks form one test.
        if (contextObject is not BundleWidget { Context: { } context } widget || context.Bundle == null && context.BundleBucket == null)
            return;

        StoreCarouselIndexPosition(widget);
        switch (widget.ButtonActionType)
        {
            case BundleButtonType.VirtualShowcase or BundleButtonType.OpenRefineryShowcase:
                RequestView(context.Bundle, widget);
                break;
            case BundleButtonType.Claim:
                PostTap("claim_bundle", context.Bundle!.BundleId);
                TriggerBundleClaimAction(context.Bundle);
                break;
            case BundleButtonType.VirtualPrice:
                PostTap("buy_bundle", context.Bundle!.BundleId);
                PostStore("click_buy", context.Bundle.ExternalId, context.Bundle.BundleId);
                TriggerBundleClaimAction(context.Bundle);
                break;
            case BundleButtonType.WatchAd:
                PostTap("watchad_bundle", context.Bundle!.BundleId);
                break;
            case BundleButtonType.OpenBucket:
                RequestViewBucket(widget);
                break;
        }
    }

    /// <summary>Buys one.</summary>
    public void TriggerBundleClaimAction(Bundle bundle)
    {
        // While the purchase semaphore is active a further press does nothing. It is only read
        // here, not set.
        if (!SemaphoreManager.IsActive(PurchaseCategory))
            CanvasContext.Owner.TryPurchaseChest(bundle, 1);
    }

    /// <summary>Opens the offer, to see all that is in it.</summary>
    public void RequestView(Bundle? bundleToView, BundleWidget? bundleWidget)
    {
        if (bundleToView == null)
            return;

        // Without a card the place comes from IndexOf. If the offer isn't in the list, the result
        // is -1 and the place stored before stays.
        if (bundleWidget != null)
            StoreCarouselIndexPosition(bundleWidget);
        else if (IndexOf(bundleToView) is var index and >= 0)
            _carouselPositionHelper.StoreCarouselPosition(index);
        NewFlagType.AffordableStoreItem.SetSeen(bundleToView.BundleId);
        PostTap("get_bundle", bundleToView.BundleId);
        (IsRefinery ? SectionID.Shop_Refining_Showcase : SectionID.Shop_Showcase).Enter(bundleToView);
    }

    public void RequestViewBucket(BundleWidget? bundleWidget)
    {
        if (bundleWidget == null || bundleWidget.Context?.BundleBucket is not { Bucket: var bucket })
            return;

        StoreCarouselIndexPosition(bundleWidget);
        PostTap("get_bucket", bucket.Id);
        CanvasContext.ViewBucketContentSectionId.Enter(bucket);
    }

    /// <summary>What the refinery offers is shown with what the refinery can do.</summary>
    static bool IsRefinery => Sections.CurrentSection is SectionID.Shop_Refining_List or SectionID.Shop_Refining_Bucket_List;

    /// <summary>
    /// Compares by reference, so another Bundle object with the same id isn't found. A list without
    /// data counts as empty and gives -1.
    /// </summary>
    int IndexOf(Bundle bundle)
    {
        for (var i = 0; i < (_bundleScroller.Data?.Count ?? 0); i++)
        {
            if (_bundleScroller.Data![i] is BundleContext entry && ReferenceEquals(entry.Bundle, bundle))
                return i;
        }

        return -1;
    }

    void PostTap(string button) => AnalyticsSystem.PostTap(canvasController.SceneObject.Name, button);
    void PostTap(string button, long id) => AnalyticsSystem.PostTap(canvasController.SceneObject.Name, Number(id), button, 1);
    void PostStore(string action, string name, long id) => Hub.AnalyticsSystem.PostStoreEvent(AnalyticsTarget.Halvane, action, CanvasContext.ShopCategory.Key, name, id);
}
