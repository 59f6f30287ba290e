using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Shop;

/// <summary>The card of a bucket. It opens the bucket, and takes all that is free in it at once.</summary>
public class BundleBucketWidget : Widget<BundleBucket>, IDataContextProvider, IScrollerElementVisibilityChecker
{
    public const int LoyaltyLevelForClaimAll = 21;
    public const int ClaimStateHidden = 0;
    public const int ClaimStateClaimAllEnabled = 1;
    public const int ClaimStateClaimAllDisabled = 2;

    const string BucketArtNameTemplate = "{0}_store_bucket";

    static readonly int ExpiryTimerParameterHash = NameHash.Of("HasExpiryTimer"), BundlesInGroupParameterHash = NameHash.Of("BundlesInGroup"),
        ClaimAllStateParameterHash = NameHash.Of("ClaimAllState");

    [Stored] TextLocalizer _nameTextLocalizer;
    [Stored] TextLocalizer _countTextLocalizer;
    [Stored(Optional = true)] BundleDataLocaleSettings? _localeSettings;
    [Stored] GenericButtonWidget _button;
    [Stored] GenericButtonWidget _claimAllButton;

    /// <summary>Says which tier of loyalty it takes.</summary>
    [Stored] TooltipTrigger _claimAllButtonTooltip;
    [Stored] ImageDownloader _liveOpsImage;
    [Stored] TimerWidget _expiryTimerWidget;
    [Stored] Animator _animator;
    [Stored] NotificationPipWidget _pipWidget;

    ShopListScrollerViewController? _scrollerController;

    public bool RequiresVisibilityUpdate => m_context != null && _scrollerController != null && !_scrollerController.HasBucketBeenReported(m_context.Bucket.Id);

    BundleDataLocaleSettings Texts => _localeSettings != null ? _localeSettings : BundleDataLocaleSettings.SharedSettings;

    protected override void OnEnabled()
    {
        base.OnEnabled();
        Hear(ref ShopEvents.BundlesStateChangedEvent, OnBundlesChanged);
        RefreshAppearance();
    }

    public void HandleVisibilityChange(bool visible)
    {
        if (visible && RequiresVisibilityUpdate)
            _scrollerController!.ReportBucketImpression(m_context.Bucket.Id);
    }

    /// <summary>Of those that can be had.</summary>
    public Bundle? GetBundleWithNearestExpiry() => m_context?.Bundles.Where(static bundle => bundle.ExpiryTimerData != null && bundle.CurrentState == Shop.BundleState.Ready)
        .MinBy(static bundle => bundle.ExpiryTimerData!.DueTime);

    public bool CheckClaimableFreeBundle(Bundle bundle) =>
        bundle.CanBePurchased() && bundle.Amount != 0 && bundle.Metadata is { SkipOnClaimAll: false } && bundle.IsGift;

    public int EvaluateClaimAllState() => !m_context.Bundles.Exists(CheckClaimableFreeBundle) ? ClaimStateHidden
        : LoyaltyManager.Instance.GetCurrentTierNumber() < LoyaltyLevelForClaimAll ? ClaimStateClaimAllDisabled : ClaimStateClaimAllEnabled;

    protected override void OnDidBindContext()
    {
        _scrollerController = m_provider switch { BundleWidget cell => cell.ScrollerController, ShopListScrollerViewController list => list, _ => _scrollerController };
        OnClick(_button, OnActionButtonPressedCallback);
        OnClick(_claimAllButton, OnClaimAllButtonPressedCallback);
        _claimAllButton.SemaphoreButtonListener.SetSemaphoreIdentifiers((int)GameEvents.SHOP_UI_BUTTON_PURCHASE_BUNDLE, 0);
    }

    protected override void OnAboutToReleaseContext() => _expiryTimerWidget.Drop();

    protected override void SetWidgetData()
    {
        base.SetWidgetData();
        ShowWords();
        var (picture, next) = (string.Format(BucketArtNameTemplate, m_context.Bucket.ArtId), GetBundleWithNearestExpiry());
        if (_liveOpsImage.CurrentPath != picture)
            _liveOpsImage.SetLiveOpsImageID(picture, clearFirst: true, keepInCache: false);
        _animator.SetBoolSafe(ExpiryTimerParameterHash, next != null);
        _expiryTimerWidget.Present(this, next?.ExpiryTimerData);
        _animator.SetIntegerSafe(BundlesInGroupParameterHash, m_context.Bundles.Count);

        var claimState = EvaluateClaimAllState();
        _animator.SetIntegerSafe(ClaimAllStateParameterHash, claimState);
        _claimAllButton.OverrideInteractable(claimState == ClaimStateClaimAllEnabled);
        _claimAllButtonTooltip.Enabled = claimState == ClaimStateClaimAllDisabled;
        (_pipWidget.ControlledByPipManager, _pipWidget.IconType, _pipWidget.Count) = (false, PipNotificationIconType.Number, m_context.Bundles.Count(static bundle => bundle.CanBePurchased()));
    }

    void ShowWords()
    {
        var count = m_context.Bundles.Count;
        _nameTextLocalizer.SetContext(new LocaleTextContext(m_context.Bucket.TransId, "buckets"));
        _countTextLocalizer.SetContext(count > 1 ? new LocaleTextContext(Texts.BucketBundleCountLocaleContext) { TextParameters = [count] } : Texts.BucketBundle1PackCountLocaleContext);
        if (_claimAllButtonTooltip.Description is { } description)
            _claimAllButtonTooltip.Description = new LocaleTextContext(description) { TextParameters = [LoyaltyLevelForClaimAll] };
    }

    void OnBundlesChanged(List<Bundle> bundles)
    {
        if (m_context != null && m_context.Bundles.Exists(bundles.Contains))
            RefreshAppearance();
    }

    void OnActionButtonPressedCallback()
    {
        if (m_provider is BundleWidget cell && _scrollerController != null)
            _scrollerController.RequestSelect(cell, false);
        if (m_provider is SelectableListBase selectable)
            selectable.SelectElement((object)m_context);
    }

    void OnClaimAllButtonPressedCallback()
    {
        if (_scrollerController == null)
            return;
        List<Bundle> free = m_context.Bundles.FindAll(CheckClaimableFreeBundle);
        if (free.Count == 0)
            return;
        _scrollerController.CanvasContext.Owner.TryPurchaseMultipleBundles(free, free.ConvertAll(static _ => 1u));
    }
}
