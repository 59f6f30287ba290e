using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Shop;

/// <summary>
/// Owns a list of offers with a tab for each shelf. Each shelf is asked for anew at the first look of a visit, so that prices are true; later looks show what
/// is here.
/// </summary>
public class ShopListDirector : ShopGenericDirector
{
    /// <summary>The store is fetching the same offers for somebody else.</summary>
    const int AlreadyFetching = 10;
    const float SecondsBetweenLooks = 0.25f;

    [Stored] protected BundleGroupConfigList _shopCategories;
    [Stored(Optional = true)] protected bool _fetchAllCategories;
    [Stored(Optional = true)] protected SectionID[] _skipFetchFromSections = [];
    [Stored(Optional = true)] protected SectionID _viewBucketContentSectionId = SectionID.Shop_Bundle_List;

    /// <summary>Who stands there, by number. The picture is read while the offers are fetched.</summary>
    [Stored(Optional = true)] long _keeper;

    int _requestedGroupIndex = -1;
    protected List<Bundle>? _currentPage;
    ShopCategoryMask _forceFetchCategories;
    protected SortFunction _bundleSortingFunction = ShopSceneManager.BundleDataSortingFunction;
    protected Action? _onBundlesReceived;

    // What was asked for: the player may have turned the tab before the answer.
    BundleGroupConfig _requestedGroup = BundleGroupConfig.InvalidGroup;
    bool _isNextForced;

    /// <summary>The offers that were put on display last, by their ids.</summary>
    readonly HashSet<long> _shown = [];

    protected override int SemaphoreGameEvent => (int)GameEvents.SHOP_UI_LOAD;

    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionEnterPrepareActivate(status, storage, ref answer);
        if (_keeper > 0)
            AssetDefinition.Find<CharacterDefinition>(_keeper)?.Figure.Load<Texture>(SceneObject);
        if (_raiseErrorOnEmptyResponse && _retryContext == null)
            _retryContext = MakeRetryBox(RetryRequest);
        if (_shopSectionContext is not { } context)
            return true;

        (context.SupportedBundleGroups, context.ViewBucketContentSectionId) = (_shopCategories, _viewBucketContentSectionId);
        context.DirtyFlagsObservable.Subscribe(OnContextUpdated);
        ChooseGroup(context, storage.LastTriggerArgs);
        _forceFetchCategories = default;
        if (_skipFetchFromSections.Contains(status.CurrentSection))
        {
            // A group that was looked at has left only its own offers on display.
            if (SceneManager.GetBundlesFromCache(CategoriesOf(context.BundleGroup)) is { Count: > 0 } kept)
                Show([.. kept]);
            return true;
        }

        if (!_fetchAllCategories)
        {
            _forceFetchCategories = ~0L;
            _forceFetchCategories -= context.ShopCategory;
        }

        var group = _fetchAllCategories && _shopCategories.Count > 0 ? _shopCategories[0] : context.BundleGroup;
        RequestShopData(group, false);
        if (!SemaphoreManager.IsActive(SemaphoreGameEvent))
            FetchPrices(group);
        return true;
    }

    /// <summary>Nobody looks at an empty list: without any offers the screen comes with the answer.</summary>
    protected override bool OnSectionEnterCheckReadyToActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (!SemaphoreManager.IsActive(SemaphoreGameEvent))
            return base.OnSectionEnterCheckReadyToActivate(status, storage, ref answer);

        answer = CheckFeedback.NotOk;
        return false;
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        Hear(ref ShopEvents.BundleListReadyEvent, OnListReady);
        return base.OnSectionEnterActivate(status, storage, ref answer);
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        base.OnSectionExitSleepOrDrop(status, storage, ref answer);
        PostClosed("close_shop");
        StoreSectionData(storage);
        return Say(CheckFeedback.Ok, ref answer);
    }

    protected override bool OnSectionExitSleep(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        _shopSectionContext?.DirtyFlagsObservable.Unsubscribe(OnContextUpdated);
        return base.OnSectionExitSleep(status, storage, ref answer);
    }

    protected override bool OnSectionExitDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        _shopSectionContext?.DirtyFlagsObservable.Unsubscribe(OnContextUpdated);
        return base.OnSectionExitDrop(status, storage, ref answer);
    }

    public void RequestShopData(bool forceFetchBundle) => RequestShopData(_shopSectionContext?.BundleGroup ?? BundleGroupConfig.InvalidGroup, forceFetchBundle);

    /// <summary>The first tab names the shelves of all others.</summary>
    public void RequestAllShopData(bool forceFetchBundle)
    {
        if (_shopCategories.Count > 0)
            RequestShopData(_shopCategories[0], forceFetchBundle);
    }

    /// <param name="forceFetchBundle">Asks the store, even when its offers are here.</param>
    public void RequestShopData(BundleGroupConfig bundleGroup, bool forceFetchBundle)
    {
        if (SemaphoreManager.IsActive(SemaphoreGameEvent))
        {
            _isNextForced |= forceFetchBundle;
            return;
        }

        var currency = bundleGroup.Currency;
        (_requestedGroup, _requestedGroupIndex, _isNextForced) = (bundleGroup, _shopCategories.IndexOf(bundleGroup), false);
        for (var i = 0; bundleGroup.Category == ShopCategory.Lumerac && i < _shopCategories.Count; i++)
        {
            if (_shopCategories[i].Category == ShopCategory.Lumerac)
                (currency, _requestedGroupIndex) = (_shopCategories[i].Currency, i);
        }

        var categories = CategoriesOf(bundleGroup);
        var cached = SceneManager.GetBundlesFromCache(categories);
        if (cached.Count == 0 || forceFetchBundle || SceneManager.IsServiceOutdated)
        {
            var callbacks = new CallbackContainer<List<Bundle>>(OnBundleRequestSuccess, OnBundleRequestFailed);
            SemaphoreManager.RaiseSemaphore(SemaphoreGameEvent);
            SetFetching(true);
            SceneManager.FetchBundles(currency, categories, callbacks);
            return;
        }

        _currentPage ??= new List<Bundle>(cached.Count);
        _currentPage.Clear();
        _currentPage.AddRange(cached);
        Show(_currentPage);
        _shopSectionContext?.MarkCarouselDirty();
        SetFetching(false);
        ShopDataUpdated(_currentPage);
    }

    /// <summary>Offers that were here already were put on the shelf.</summary>
    protected virtual void ShopDataUpdated(List<Bundle> bundleList)
    {
    }

    protected virtual void OnBundleRequestSuccess(List<Bundle> bundleList)
    {
        ReleaseRequests();
        if (!_fetchAllCategories && _shopSectionContext is { } context && context.BundleGroup != _requestedGroup && _shopCategories.Contains(context.BundleGroup))
        {
            // The offers are kept for the tab that they belong to.
            RequestWhenReleased();
            return;
        }

        if (_requestedGroupIndex >= 0 && _requestedGroupIndex < _shopCategories.Count)
            Show(bundleList);
        else
            RequestShopBundleError(null);
        _onBundlesReceived?.Invoke();
        SetFetching(false);
    }

    protected virtual void OnBundleRequestFailed(GSError? error)
    {
        ReleaseRequests();
        if (error is { Code: AlreadyFetching })
        {
            RequestWhenReleased();
            return;
        }

        SetFetching(false);
        if (error == null)
            return;

        if (_shopSectionContext is { } context)
            context.PlayerChests = null;
        RequestShopBundleError(error);
    }

    protected virtual void OnContextUpdated(int flags)
    {
        if (_shopSectionContext is not { } context)
            return;

        if ((flags & ShopSectionContext.Elements.CurrentGroup) != 0)
        {
            (context.ResourceList, context.PlayerChests, context.SelectedBundleBucket) = (new GenericHudResourcesData(), null, null);
            var isFirstLook = _forceFetchCategories.Contains(context.ShopCategory);
            _forceFetchCategories -= context.ShopCategory;
            RequestShopData(false);
            if (isFirstLook)
                FetchPrices(context.BundleGroup);
        }

        if ((flags & (ShopSectionContext.Elements.List | ShopSectionContext.Elements.SelectedFactionIdx)) != 0)
            OnResourcesListChanged();
        if ((flags & ShopSectionContext.Elements.SELECTED_TAB) != 0 && context.SortComparer != null)
            context.SortComparer.SelectedSortingOptionIndex = context.SelectedTabIndex;
    }

    protected virtual void OnResourcesListChanged() => SectionResourcesSetter.SetSectionResources(_shopSectionContext, true);

    /// <summary>Keeps the shelf for the way back.</summary>
    protected virtual void StoreSectionData(SectionStorage storage) => storage.SetState(MySectionId, _shopSectionContext?.BundleGroup);

    /// <param name="argument">The bucket, or its offers as a link brings them.</param>
    protected void OpenBucket(ShopSectionContext context, object? argument)
    {
        if ((argument as SceneArgs)?[ShopSceneManager.ShopBucketSceneArgumentsKey] is ShopBucketSceneArguments found)
        {
            (context.BundleGroup, context.SelectedBundleBucket) = (_shopCategories.GetBundleGroupForCategory(found.ShopCategory), null);
            (context.PlayerChests, context.SelectedBundleBucket) = (found.BundleBucket.Bundles, found.BundleBucket);
        }
        else if (argument is Bucket bucket)
        {
            context.SelectedBundleBucket = context.GetBundleBucketWithIdOf(bucket.Id);
        }
    }

    /// <summary>Keeps the bucket and its shelf for the way back.</summary>
    protected void LeaveBucket(SectionStorage storage)
    {
        if (_shopSectionContext is not { } context)
            return;

        storage.SetState(MySectionId, context.SelectedBundleBucket is not { } bucket ? null : new SceneArgs
        {
            [ShopSceneManager.ShopBucketSceneArgumentsKey] = new ShopBucketSceneArguments { BundleBucket = bucket, ShopCategory = context.ShopCategory }
        });
        context.SelectedBundleBucket = null;
    }

    protected void ReleaseRequests() => SemaphoreManager.ClearSemaphore(SemaphoreGameEvent);

    protected void PostClosed(string action) =>
        Hub.AnalyticsSystem.PostStoreEvent(AnalyticsTarget.Halvane, action, _shopSectionContext?.ShopCategory.Key, null, -1);

    /// <summary>A context that comes along, and a bucket, keep their shelf. An unknown one leads to the first.</summary>
    void ChooseGroup(ShopSectionContext context, object? argument)
    {
        var group = argument switch
        {
            ShopSectionContext or Bucket or SceneArgs => _shopCategories.GetBundleGroupForCategory(context.ShopCategory) == BundleGroupConfig.InvalidGroup ? First() : context.BundleGroup,
            BundleGroupConfig wanted => TabOf(wanted.Category),
            ShopCategory category => TabOf(category),
            _ => First()
        };
        _requestedGroupIndex = _shopCategories.IndexOf(group);
        if (context.BundleGroup.Category != group.Category)
            (context.PlayerChests, context.SelectedBundleBucket) = (null, null);
        context.BundleGroup = group;

        // This is how the section begins, not a tab that the player turned.
        context.DirtyFlagsObservable.RemoveFlag(ShopSectionContext.Elements.CurrentGroup);

        BundleGroupConfig TabOf(ShopCategory shelf) => _shopCategories.GetBundleGroupForCategory(shelf) is var found && found != BundleGroupConfig.InvalidGroup ? found : First();

        BundleGroupConfig First() => _shopCategories.Count > 0 ? _shopCategories[0] : BundleGroupConfig.InvalidGroup;
    }

    static ShopCategoryMask CategoriesOf(BundleGroupConfig group) => group.ExtraCategoriesToFetch + group.Category;

    /// <summary>Offers have come or gone while the player looks at their shelf. Inside a bucket each card tells it.</summary>
    void OnListReady(ShopCategory category, IList<Bundle> offers)
    {
        if (!MySectionId.IsCurrent || _shopSectionContext is not { SelectedBundleBucket: null } context || !CategoriesOf(context.BundleGroup).Contains(category))
            return;
        var there = SceneManager.GetBundlesFromCache(CategoriesOf(context.BundleGroup));
        if (!_shown.SetEquals(there.Select(static offer => offer.BundleId)))
            Show([.. there]);
    }

    void Show(List<Bundle> bundles)
    {
        _shown.Clear();
        _shown.UnionWith(bundles.Select(static offer => offer.BundleId));
        bundles.SafeSort((IComparer)_bundleSortingFunction);
        if (_shopSectionContext is { } context)
            context.PlayerChests = bundles;
    }

    void SetFetching(bool isFetching)
    {
        if (_shopSectionContext is { } context)
            context.IsFetchingBundlesInProgress = isFetching;
    }

    /// <summary>What was here is on display meanwhile.</summary>
    void FetchPrices(BundleGroupConfig group) => SceneManager.FetchBundles(group.Currency, CategoriesOf(group), new CallbackContainer<List<Bundle>>(bundles =>
    {
        if (!MySectionId.IsCurrent || _shopSectionContext is not { } context || context.BundleGroup != group)
            return;
        Show(bundles);
        ShopDataUpdated(bundles);
    }, null));

    void RetryRequest()
    {
        if (_fetchAllCategories)
            RequestAllShopData(false);
        else
            RequestShopData(false);
    }

    void RequestWhenReleased()
    {
        StartRoutine(Wait());

        IEnumerator Wait()
        {
            yield return SecondsBetweenLooks;
            if (_shopSectionContext != null)
                RequestShopData(_isNextForced);
        }
    }

    /// <summary>Puts what the offers cost into the bar above them.</summary>
    public static class SectionResourcesSetter
    {
        /// <summary>More would lie over the title. Each price tells by itself whether it can be paid.</summary>
        const int Most = 5;

        static CachedService<ResourcesService> _resourcesService;

        /// <param name="showHardResources">The premium currency has a place of its own.</param>
        public static void SetSectionResources(ShopSectionContext? context, bool showHardResources)
        {
            var hard = showHardResources ? _resourcesService.Required.GetMainHardCurrency() : null;
            if (context == null)
                return;

            List<ResourceData> soft = [];
            foreach (var cost in context.PlayerChests.SelectMany(static bundle => bundle.RollCosts ?? []))
            {
                if (cost.BundleCost?.CurrentCost is { } price && _resourcesService.Required.TryGetResourceByID(price.Cost.ID, out var owned) && owned.ID != hard?.ID
                    && soft.Count < Most && !soft.Contains(owned))
                    soft.Add(owned);
            }

            context.ResourceList = new GenericHudResourcesData(soft, hard);
        }
    }
}
