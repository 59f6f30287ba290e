/*
 * Fetches shelves of the store and merges the replies into the cache. FetchBundles refuses what
 * can't be asked, lets callers wait if all their shelves are on their way, and otherwise sends a
 * request. The reply goes through TakeOffers, which updates, adds and withdraws offers, evaluates
 * the shelves and notes events for the end of the tick. Only then are callers answered, from the
 * cache and not from the reply itself. ForceProcessResponse feeds offers from other replies into
 * the same path.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexPlatform.Content;

/// <summary>How offers come from the server.</summary>
public partial class ShopService
{
    const string StorePath = "/accounts/{0}/bundles/store?master_session_id={1}&bundle_type={2}&category={3}";
    const string Category = "Shop";
    const int UnknownError = 10;
    const int NoSuchCurrency = 4;

    /// <summary>Callers who want what is on its way already.</summary>
    readonly List<(ShopCategoryMask Categories, CallbackContainer<List<Bundle>>? Callbacks)> _waitingFetches = [];

    ShopCategoryMask _fetchCategoriesInProgress;

    public bool IsFetching => _fetchCategoriesInProgress.Value != 0;

    public void FetchBundles(string currencyType, ShopCategory category, CallbackContainer<List<Bundle>>? callbackContainer) =>
        FetchBundles(currencyType, (ShopCategoryMask)category, callbackContainer);

    /// <summary>Answers with all offers of these shelves. What is on its way already isn't asked for twice.</summary>
    /// <param name="currencyType">The key of one; there are offers for <see cref="CurrencyType.Virtual"/> alone.</param>
    public void FetchBundles(string currencyType, ShopCategoryMask categories, CallbackContainer<List<Bundle>>? callbackContainer)
    {
        var keys = ShelvesOf(categories).Select(static category => category.Key).ToArray();
        // Refusals call OnError before this method returns, so callers must be ready for an answer
        // during the call.
        if (keys.Length == 0 || _accountService.GetInstanceAccount(true) is not { } account)
        {
            callbackContainer?.OnError?.Invoke(Refusal(UnknownError, "Unknown Error"));
            return;
        }

        if (currencyType != CurrencyType.Virtual.Key)
        {
            Debug.LogErrorFormat(LogGroup, "No endpoint found for bundle_type {0}", currencyType);
            callbackContainer?.OnError?.Invoke(Refusal(NoSuchCurrency, "There are no offers for this currency."));
            return;
        }

        // Waits only if no shelf is left over. With shelves 1 and 2 on their way, asking for 2
        // waits, but asking for 2 and 3 sends a request for both.
        if ((categories - _fetchCategoriesInProgress).Value == 0)
        {
            _waitingFetches.Add((categories, callbackContainer));
            return;
        }

        _fetchCategoriesInProgress |= categories;
        var path = Fill(StorePath, account.InstanceAccountId, _accountService.GetMasterSessionId(), currencyType, string.Join(',', keys));
        var request = CreateRequest<GetRequest>(path, StorePath, RequestDispatcher.DataType.ProtoBuff, RequestDispatcher.DataType.Unspecified);
        Dispatcher.DispatchRequest(request, succeeded =>
        {
            // Has to come before the search for waiting callers below, which passes over those
            // with a shelf still marked here.
            _fetchCategoriesInProgress -= categories;
            GSError? error = null;
            if (succeeded)
            {
                // Without any the reply may have no record at all.
                _dataContainer.TryPopVolatileBundles(out var bundles);
                // The reply counts as complete for these shelves: cached offers that it doesn't
                // name are withdrawn, and an empty reply clears the shelves.
                TakeOffers(bundles, categories);
                Services.GetService<TerritoryCaptureService>()?.RebuildActiveServiceCacheIfUnreliable();
                IsOutdated = false;
            }
            else
                error = Errors.FetchError(request.Uid);

            Answer(categories, callbackContainer, error);
            // FindAll makes a list of its own, so entries can be removed, and callbacks can add
            // new ones, during the loop. A caller waiting for shelves from two requests is
            // answered by the reply that frees the last of them.
            foreach (var waiting in _waitingFetches.FindAll(waiting => !waiting.Categories.Contains(_fetchCategoriesInProgress)))
            {
                _waitingFetches.Remove(waiting);
                Answer(waiting.Categories, waiting.Callbacks, error);
            }
        }, null, CallbackErrorHandling.LeaveToCaller);
    }

    /// <summary>Takes in the offers that came with the reply to another service.</summary>
    /// <param name="clearCache">They are all that there is on their shelves.</param>
    public bool ForceProcessResponse(string uid, bool clearCache)
    {
        if (!_dataContainer.TryPopVolatileBundles(out var bundles) || bundles.Count == 0)
            return false;
        // Only shelves named by at least one of these offers are treated as complete; others keep
        // what they have. Without clearCache the set is empty, and offers are only added or
        // updated.
        TakeOffers(bundles, clearCache ? bundles.Aggregate(default(ShopCategoryMask), static (shelves, bundle) => shelves + (ShopCategory)bundle.Category) : default);
        return true;
    }

    static GSError Refusal(int code, string message) => new(code, message, Category, "", GSError.ErrorType.PLATFORM, "", 0);

    /// <summary>
    /// Each caller gets a new list with all offers of the shelves it asked for, which may be fewer
    /// than the reply brought.
    /// </summary>
    void Answer(ShopCategoryMask categories, CallbackContainer<List<Bundle>>? callbacks, GSError? error) => new[] { callbacks }.AnswerAll(asker =>
    {
        if (error != null)
            asker.OnError?.Invoke(error);
        else
            asker.OnSuccess?.Invoke([.. GetBundlesFromCache(categories)]);
    });

    /// <param name="wholeShelves">What the server no longer names of these is gone.</param>
    void TakeOffers(IList<Bundle> offers, ShopCategoryMask wholeShelves)
    {
        // Starts with the whole shelves, so that one left empty is still announced, though no
        // offer names it.
        var changed = wholeShelves;
        var there = new HashSet<long>();
        foreach (var offer in offers)
        {
            // A known offer takes in the new data and stays the same object, which screens may
            // hold. If it can't, the new object is filled in and takes its place in the cache.
            if (!_bundleDataCache.TryGetBundle(offer.BundleId, out var bundle) || !bundle!.TryUpdate(offer, InventoryService, ResourcesService))
                (bundle = offer).PopulateClientData(InventoryService, ResourcesService);
            ParseRequirements(bundle);
            // An offer without a valid shelf isn't counted as there, so an older one with its id
            // is withdrawn below if it lies on a whole shelf.
            if (!_bundleDataCache.Add(bundle, out var category))
                continue;
            changed += category;
            there.Add(bundle.BundleId);
        }

        foreach (var gone in GetBundlesFromCache(wholeShelves).Where(bundle => !there.Contains(bundle.BundleId)))
        {
            _bundleDataCache.Remove(gone.BundleId);
            // Screens may still hold the object after it has left the cache, so it is withdrawn
            // and its change announced.
            gone.Withdraw();
            _eventContainer.AddBundleStateChange(gone);
        }

        foreach (var category in ShelvesOf(changed))
        {
            // States come first, since the check for payable offers reads them. The list is noted
            // last, after removals and updates.
            EvaluateCachedBundles(category);
            CheckAndNotifyCanAffordBundles(category);
            _eventContainer.AddListRebuild(category, _bundleDataCache[category]!);
        }
    }

    void ParseRequirements(Bundle bundle)
    {
        var territories = Services.GetService<TerritoryCaptureService>();
        // Not final: evaluation parses factions again while they are unknown, and loyalty again
        // while it is unmet.
        bundle.ParseFactionRequirements(Services.GetService<FactionsService>());
        bundle.ParseServiceRequirements(territories);
        bundle.ParseServiceNegativeRequirements(territories);
        bundle.ParseLoyaltyRequirements(Services.GetService<SpecService>(), ResourcesService);
    }
}
