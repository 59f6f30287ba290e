using System;
using System.Globalization;
using System.Linq;

namespace Vantro.Orvex.Shop;

/// <summary>
/// The offers of one shelf, a card for each and one for each bucket. It knows what a click on a card means, also for stores that bring a context of their own.
/// </summary>
public partial class ShopListScrollerViewController : ViewController<IShopContext>
{
    const int PurchaseCategory = (int)GameEvents.SHOP_UI_BUTTON_PURCHASE_BUNDLE;
    const long NoShip = -1;

    /// <summary>The hull that the shelf of notes is about.</summary>
    public const long ShipOfNotes = 5;

    static readonly int ItemsAvailable = NameHash.Of("ItemsAvailable");

    /// <summary>The list whose views get this controller as their provider.</summary>
    [Stored] SelectableListBase _bundleScroller;
    [Stored] SmartScrollerBase _smartScroller;
    [Stored] CarouselPositionHelper _carouselPositionHelper;
    [Stored(Optional = true)] MessageBoxContext? _errorOnSetupMessageData;
    [Stored] Animator _animator;

    /// <summary>What is said about an empty shelf. It gets the shelf's number.</summary>
    [Stored(Optional = true)] TextLocalizer? _emptyTextLocalizer;
    [Stored] GenericButtonWidget _emptyInfoButton;
    [Stored] ShopShipRedirectButton _shopShipRedirectButton;
    [Stored] long _redirectShipID = ShipOfNotes;

    /// <summary>Offers that this list never shows.</summary>
    [Stored] long[] _hiddenBundles = [];

    /// <summary>Serves what comes out of a card and shows no screen of its own.</summary>
    [Stored(Optional = true)] FlyByRewardsController? _rewardsController;

    LoadingAnimatorBlackboard _loadingAnimatorBlackboard;

    /// <summary>The offers are put up when the player turns to them.</summary>
    bool _isPutOff;

    public FlyByRewardsController? RewardsController => _rewardsController;

    /// <summary>The player knows few of the offers yet: a mark on each of the others would say nothing.</summary>
    public bool IsMostlyNew => CanvasContext?.PlayerChests is { } offers
        && offers.Count(static offer => NewFlagType.AffordableStoreItem.IsNew(offer.BundleId)) > offers.Count(static offer => NewFlagType.AffordableStoreItem.IsSeen(offer.BundleId));

    /// <summary>Only ships of one kind are taken apart there, and it takes some explaining.</summary>
    static bool NeedsShip(ShopCategory category) => category == ShopCategory.Refining_YVQ;

    protected override void OnStarted()
    {
        base.OnStarted();
        _loadingAnimatorBlackboard = new LoadingAnimatorBlackboard(_animator);
    }

    protected override void OnEnabled() => Hear(ref ShopEvents.ShopInitialisationSuccessEvent, OnStoreInitialisation);

    /// <summary>All that changed in a frame comes at once.</summary>
    protected override void OnUpdate()
    {
        if (CanvasContext is { } context && context.SortComparer != null)
            context.SortComparer.TriggerUpdatedStateEvent();
    }

    protected override void OnDidBindCanvasContext()
    {
        Hear((m_context as IReactiveObservable)?.DirtyFlagsObservable, OnContextUpdatedEventCallback);
        OnClick(_emptyInfoButton, OpenShopCategoryInfoSlideshowDialog);
        SetCarouselId();
    }

    protected override void AboutToShow()
    {
        Hear(ref ResourcesEvents.ResourcesChangedEvent, RefreshResources);
        if (CanvasContext is { } context && context.SortComparer != null)
            Hear(ref context.SortComparer.OnUpdatedEvent, OnSortComparerUpdated);
        Hear(ref _bundleScroller.ListInitializedEvent, OnListInitialisedEventHandler);
        // What was looked at last time may have lain on another shelf.
        if (!Sections.Activation.isGoBackStep)
            _carouselPositionHelper.BeginAnew();
        RegenerateSortedBundles();
        OpenAskedOffer();
    }

    protected override void AboutToHide()
    {
        DownloadCacheManager.ReleasePictures();
        _bundleScroller.ClearContents();
    }

    public void RefreshScrollerContents() => RegenerateSortedBundles();

    public void BackButtonClick() => PostTap("shop_list_back");

    /// <summary>Nothing is left to report for a list that closes while its first cards come.</summary>
    public bool HasBundleBeenReported(long bundleId) => CanvasContext?.BundleImpressionsReported.Contains(bundleId) != false;
    public bool HasBucketBeenReported(long bucketId) => CanvasContext?.BucketImpressionsReported.Contains(bucketId) != false;

    public void ReportBundleImpression(long bundleId, string bundleName)
    {
        CanvasContext.BundleImpressionsReported.Add(bundleId);
        PostStore("store_product_impression", bundleName, bundleId);
    }

    public void ReportBucketImpression(long bucketId)
    {
        CanvasContext.BucketImpressionsReported.Add(bucketId);
        PostStore("store_product_group_impression", Number(bucketId), bucketId);
    }

    /// <summary>The first offer that is sure to bring it: one that never runs out, or else one of which something is left.</summary>
    public Bundle? GetAnyBundleWithGuaranteedItemId(string? itemId) => CanvasContext.PlayerChests
        .Where(bundle => bundle is { OfferDetails.ValidCount: not 0, Content.Static.Items: var items } && items.Any(item => item.Id == itemId)).MinBy(static bundle => bundle.OfferDetails.ValidCount > 0);

    public bool ShopCategoryShowsInfoButtonWhenEmpty() => NeedsShip(CanvasContext.ShopCategory);

    public void OpenShopCategoryInfoSlideshowDialog()
    {
        if (NeedsShip(CanvasContext.ShopCategory))
            FleetsManager.Instance.ShowSkorrelBuildTutorial();
    }

    public void CheckForTutorials(IShopContext context)
    {
        if (context.BundlesCount > 0 && NeedsShip(context.ShopCategory))
            FleetsManager.Instance.TryShowSkorrelBuiltTutorial();
    }

    public void SetUpEmptyBundles(IShopContext context)
    {
        if (context.BundlesCount > 0)
            return;

        if (_emptyTextLocalizer != null)
            _emptyTextLocalizer.SetIdentifierParams((int)context.ShopCategory);
        _shopShipRedirectButton.UpdateButton(NeedsShip(context.ShopCategory) ? _redirectShipID : NoShip);
        _emptyInfoButton.SetShown(ShopCategoryShowsInfoButtonWhenEmpty());
    }

    /// <summary>Each kind of list remembers where it was left.</summary>
    public void SetCarouselId()
    {
        if (CanvasContext is not { } context)
            return;

        var isBucket = context.SelectedBundleBucket != null;
        _carouselPositionHelper.CarouselId = context.ShopCategory == ShopCategory.Factions ? CarouselId.Factions
            : context.ShopCategory == ShopCategory.Events ? isBucket ? CarouselId.EventsStoreGroup : CarouselId.EventsStore
            : IsRefining(context.ShopCategory) ? isBucket ? CarouselId.RefiningGroup : CarouselId.Refining
            : isBucket ? CarouselId.StoreGroup : CarouselId.Store;

        static bool IsRefining(ShopCategory category) => category != ShopCategory.Refining_Artifacts && new BundleGroupConfig(category, CurrencyType.Virtual, false).IsRefiningCategory();
    }

    public void StoreCarouselIndexPosition(BundleWidget? bundleWidget)
    {
        var index = -1;
        if (bundleWidget != null && bundleWidget.Context != null && _bundleScroller.TryGetIndex(bundleWidget.Context, ref index))
            _carouselPositionHelper.StoreCarouselPosition(index);
    }

    static string Number(long number) => number.ToString(CultureInfo.InvariantCulture);

    void RegenerateSortedBundles()
    {
        if (CanvasContext is not { } context)
        {
            Debug.LogError("ShopListScrollerViewController: RegenerateSortedBundles - context is null");
            return;
        }

        if (context.PlayerChests == null)
        {
            Debug.LogError("ShopListScrollerViewController: RegenerateSortedBundles - bundles is null");
            return;
        }

        _isPutOff = !context.IsShelfInView;
        if (_isPutOff)
            return;

        var entries = ShopSceneManager.GetSortedBundleContexts(context);
        entries.RemoveAll(entry => entry.Bundle != null && Array.IndexOf(_hiddenBundles, entry.Bundle.BundleId) >= 0);
        _bundleScroller.ClearAndGenerateContents(this, entries);
        ShowWhetherEmpty(context);
        SetUpEmptyBundles(context);
        CheckForTutorials(context);
    }

    /// <summary>A shelf on which offers are being put isn't empty.</summary>
    void ShowWhetherEmpty(IShopContext context) => _animator.SetBoolSafe(ItemsAvailable, context.BundlesCount > 0 || context.IsFetchingBundlesInProgress);

    void OnListInitialisedEventHandler()
    {
        if (CanvasContext is { } context)
            ShowWhetherEmpty(context);
        _loadingAnimatorBlackboard.Status = LoadingAnimatorStatus.Done;
    }

    void OnContextUpdatedEventCallback(int flags)
    {
        if (CanvasContext is not { } context)
        {
            Debug.LogError("ShopListScrollerViewController: OnContextUpdatedEventCallback has null context");
            return;
        }

        SetCarouselId();
        if (Has(ShopSectionContext.Elements.SELECTED_TAB | ShopSectionContext.Elements.CurrentGroup))
            _smartScroller.SetStartingPositionIndex(0);
        if (Has(ShopSectionContext.Elements.CurrentGroup | ShopSectionContext.Elements.SelectedBundleBucket))
        {
            _bundleScroller.ClearContents();
            _loadingAnimatorBlackboard.Status = LoadingAnimatorStatus.Loading;
        }

        if (Has(ShopSectionContext.Elements.SelectedBundleBucket))
            _carouselPositionHelper.RestoreCarouselPosition();
        if (Has(ShopSectionContext.Elements.FetchStatus))
            ShowWhetherEmpty(context);
        if (Has(ShopSectionContext.Elements.SelectedFactionIdx))
            context.Sort();
        if (Has(ShopSectionContext.Elements.List))
            _loadingAnimatorBlackboard.Status = LoadingAnimatorStatus.Loading;
        if (Has(ShopSectionContext.Elements.List | ShopSectionContext.Elements.SelectedFactionIdx) || _isPutOff)
            RegenerateSortedBundles();
        canvasController.RefreshAppearance();

        bool Has(int elements) => (flags & elements) != 0;
    }

    void OnSortComparerUpdated(int dirtyFlag)
    {
        CanvasContext.Sort();
        RegenerateSortedBundles();
        OpenAskedOffer();
    }

    /// <summary>Whoever lacks a thing is led to the offer that has it, and whoever refines one to the offer that takes it.</summary>
    void OpenAskedOffer()
    {
        if (Sections.Storage.First is not ShopListSectionStorageInfo asked || CanvasContext.BundlesCount == 0)
            return;

        Sections.Storage.First = null;
        var offer = asked.Payment is { } payment
            ? CanvasContext.PlayerChests.FirstOrDefault(offer => offer.RollCosts.Any(price => price.BundleCost?.CurrentCost?.Cost.ID == payment))
            : GetAnyBundleWithGuaranteedItemId(asked.DisplayContentId);
        if (offer != null)
            Sections.WhenThere(() => RequestView(offer, null));
    }

    /// <summary>What the player can pay now is shown on each card.</summary>
    void RefreshResources(PlayerResources resources) => canvasController.RefreshAppearance();

    void OnStoreInitialisation(bool success)
    {
        if (success || _errorOnSetupMessageData == null)
            return;
        _errorOnSetupMessageData.OnSelection = _ => BackButtonClick();
        MessageBox.Show(_errorOnSetupMessageData);
    }
}
