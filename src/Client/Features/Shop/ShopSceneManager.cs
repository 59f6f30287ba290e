using System;
using System.Collections.Generic;
using static Vantro.Client.Core.SortingPredicates;
using static Vantro.Client.Utils.DataModelSortingPredicates;

namespace Vantro.Orvex.Shop;

/// <summary>
/// The one entry of the game into the shop: it asks the store for offers, buys them, opens crates, and owns the context that all screens of the shop share.
/// </summary>
public partial class ShopSceneManager : MonoSingleton<ShopSceneManager>, IShopManager, IActionHandler
{
    /// <summary>The key of <see cref="ShopBucketSceneArguments"/>.</summary>
    public const string ShopBucketSceneArgumentsKey = "bucket_scene_data";
    public const string HardCurrencySpendConfirmationKey = "options/hard_currency_spend_confirmation";

    static readonly Comparison<object>[] RevealSequenceSortingFuncs =
    [
        OfficerRevealSort, InventoryItemIsNotBlueprint, InventoryItemSortByTypeDescending, InventoryItemSortByMetadataNewDescending,
        InventoryItemSortByRarityAcending, OfficerSortByIndexAscending, ResourceInventoryItemSortIndexPredicate
    ];

    [Stored(Optional = true)] BundleDataLocaleSettings? _localeSettings;
    [Stored] ShopErrorLocaleSettings _errorLocaleSettings;
    [Stored(Optional = true)] ShopCategory[] _revealSequenceCategory = [];
    [Stored(Optional = true)] TabContexts[] _tabContexts = [];
    [Stored] BundleGroupConfigList _shopCategories;
    [Stored(Optional = true)] long[] _itemsToSkipChestSummary = [];

    CachedService<ShopService> _shopServiceCache;
    ShopSectionContext? _mainContext;
    CostHelperUtility CostUtility => field ??= new CostHelperUtility(this) { OnNonConvertiblePopupHidden = () => OnNonConvertiblePopupHiddenEvent.Raise() };
    bool _isHardCurrencySpendConfirmationOn = true;
    bool _isGameSessionStarted;

    /// <summary>Something that money can't buy was missing, and the player has read so.</summary>
    public HubEvent OnNonConvertiblePopupHiddenEvent;

    /// <summary>Things came out of an offer that shows no cards: they fly to where they belong.</summary>
    public HubEvent<List<InventoryItem>> OnItemsRewardedEvent;

    /// <summary>The offers of a shelf have arrived, or a sale has ended.</summary>
    public HubEvent OnBundleListChanged;

    public static SortFunction BundleDataSortingFunction { get; } = SortFunction.Generate("", BundleDataSortBySortOrderAscending);
    public static SortFunction BundlesAndBucketsSortingFunction { get; } = SortFunction.Generate("", BundlesAndBucketsSort);
    public static SortFunction ItemListSortFunction { get; } = SortFunction.Generate("", InventoryItemSortByTypeConvertedAscending, InventoryItemSortByMetadataNewAscending,
        InventoryItemSortByRarityAcending, OfficerSortByIndexAscending);

    /// <summary>Says in which order things are shown that the player has won: the best comes last.</summary>
    public static SortFunction RevealSequenceSortingFunction { get; } = SortFunction.Generate("", RevealSequenceSortingFuncs);
    public static SortFunction SummaryScreenSortingFunction { get; } = SortFunction.Generate("", true, RevealSequenceSortingFuncs);

    /// <summary>Codes of the store about which the player isn't told.</summary>
    public int[] IgnoreShopErrorCode { get; set; } = [CannotGrantGoods];

    /// <summary>Whether the player wants to be asked before much of the premium currency is spent.</summary>
    public bool IsHardCurrencySpendConfirmationOn
    {
        get => _isHardCurrencySpendConfirmationOn;
        set
        {
            _isHardCurrencySpendConfirmationOn = value;
            PersistentPrefsManager.Instance.SetBool(HardCurrencySpendConfirmationKey, value, true);
        }
    }

    public bool IsServiceOutdated => Store.IsOutdated;
    public bool IsFetchingOffers => Store.IsFetching;
    BundleDataLocaleSettings Texts => _localeSettings != null ? _localeSettings : BundleDataLocaleSettings.SharedSettings;
    ShopService Store => _shopServiceCache.Required;
    ShopSectionContext MainContext => _mainContext ??= ShopSectionContext.GenerateContext(this);
    static SectionManager Sections => Hub.SectionManager;
    static InventoryManager Inventory => Hub.InventoryManager;

    protected override void Initialize()
    {
        SetupContexts(SectionID.AppInit);
        Hub.App.ActionHandlerRegistry.RegisterHandler(Domain.Shop, this);
        Hub.RegisterShopSceneManager(this);
        ReadSpendConfirmation();
    }

    protected override void OnEnabled()
    {
        base.OnEnabled();
        AddEventListeners();
    }

    protected override void OnDisabled() => RemoveEventListeners();

    /// <summary>All screens hear of a frame's changes at once.</summary>
    protected override void OnUpdate() => _mainContext?.DirtyFlagsObservable.TriggerReactiveEvent();

    protected override void OnDestroyed() => DownloadCacheManager.ReleasePictures();

    public void FetchBundles(CurrencyType currencyType, ShopCategoryMask shopCategoryMask, CallbackContainer<List<Bundle>> callbacks) =>
        Store.FetchBundles(currencyType, shopCategoryMask, callbacks);

    public void FetchBundles(string currencyType, string category, CallbackContainer<List<Bundle>> callbacks) => Store.FetchBundles(currencyType, (ShopCategory)category, callbacks);
    public IList<Bundle>? GetBundlesFromCache(ShopCategory category) => Store.GetBundlesFromCache(category);
    public IList<Bundle> GetBundlesFromCache(ShopCategoryMask categories) => Store.GetBundlesFromCache(categories);
    public bool TryGetBundlesByCategory(ShopCategory category, ref List<Bundle>? bundles) => Store.TryGetBundlesByCategory(category, ref bundles);
    public bool TryGetBundlesByCategory(ShopCategory category, ref IList<Bundle>? bundles) => Store.TryGetBundlesByCategory(category, ref bundles);

    /// <summary>Offers for a stage of the player's life in the game.</summary>
    public bool TryGetPLCBundles(ref IList<Bundle>? bundles) => Store.TryGetPLCBundles(ref bundles);

    /// <summary>The player has seen what is new on the shelf.</summary>
    public void ClearFlags(ShopCategory bundleGroupCategory) => Store.ClearNewFlags(bundleGroupCategory);

    public Bundle? GetBundleWithId(long id)
    {
        Bundle? bundle = null;
        if (!Store.TryGetBundle(id, ref bundle))
            Debug.LogErrorFormat((int)OrvexLogGroups.Shop, "@>> ShopSceneManager.GetBundleWithId: Cannot find a bundle with ID: {0}", id);
        return bundle;
    }

    protected override void Listen()
    {
        PersistentPrefsManager.InitialisedEvent += ReadSpendConfirmation;
        LifecycleManagerEvents.GameSessionStartedEvent += OnGameSessionStarted;
    }

    void AddEventListeners()
    {
        NotificationsEvents.NotificationsChangedEvent += NotificationsChangedEvent;
        ShopEvents.PurchaseCompletedEvent += OnChestPurchaseCompleted;
        ShopEvents.BundleListReadyEvent += OnBundleListReadyEvent;
        ShopEvents.PurchaseCompletedEvent += OnPurchaseCompletedEvent;
    }

    void RemoveEventListeners()
    {
        NotificationsEvents.NotificationsChangedEvent -= NotificationsChangedEvent;
        ShopEvents.PurchaseCompletedEvent -= OnChestPurchaseCompleted;
        ShopEvents.BundleListReadyEvent -= OnBundleListReadyEvent;
        ShopEvents.PurchaseCompletedEvent -= OnPurchaseCompletedEvent;
    }

    void OnGameSessionStarted() => _isGameSessionStarted = true;

    void ReadSpendConfirmation() => IsHardCurrencySpendConfirmationOn = PersistentPrefsManager.Instance.GetBool(HardCurrencySpendConfirmationKey, true, true);
}
