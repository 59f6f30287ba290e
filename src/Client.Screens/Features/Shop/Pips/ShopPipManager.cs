using System.Collections.Generic;

namespace Vantro.Orvex.Notifications;

/// <summary>
/// Counts offers of some shelves. What the store tells are only the offers that have changed, so all those that it has are counted anew. It is asked for
/// them at the start of the game, if nobody has been there before.
/// </summary>
public abstract class ShopPipManager(ShopCategoryMask categories) : PipTypeManager
{
    CachedService<ShopService> _shopService;

    protected ShopCategoryMask Categories => categories;

    /// <summary>Everything on the shelves that the store has told of.</summary>
    protected IList<Bundle> Offers => _shopService.HasService ? _shopService.Required.GetBundlesFromCache(categories) : [];

    public override void Initialize()
    {
        Hear(ref ShopEvents.BundleListReadyEvent, OnListReady);
        Hear(ref ShopEvents.BundlesStateChangedEvent, OnStatesChanged);
        Hear(ref ShopEvents.PurchaseCompletedEvent, OnPurchaseCompleted);
        Hear(ref LifecycleManagerEvents.GameSessionStartedEvent, OnGameSessionStarted);
    }

    public abstract void Refresh();

    public void FetchBundles() => Hub.PipManager.PipScheduler.FetchOffers(categories, Refresh, OnFetchFailed);

    protected static bool IsNew(Bundle offer) => !NewFlagType.AffordableStoreItem.IsSeen(offer.Id);

    protected static void SetNew(Bundle offer) => NewFlagType.AffordableStoreItem.SetNew(offer.Id);

    protected static void ClearNew(Bundle offer) => NewFlagType.AffordableStoreItem.SetSeen(offer.Id);

    /// <summary>Looks once in a session.</summary>
    protected virtual void OnGameSessionStarted()
    {
        LifecycleManagerEvents.GameSessionStartedEvent -= OnGameSessionStarted;
        if (Offers.Count > 0)
            Refresh();
        else
            FetchBundles();
    }

    protected bool IsOurs(Bundle? offer) => offer != null && categories.Contains((ShopCategory)offer.Category);

    protected virtual void OnFetchFailed(GSError? error) => Debug.LogErrorFormat("Unable to retrieve bundles: {0}", error?.Message);

    protected virtual void OnListReady(ShopCategory category, IList<Bundle> offers)
    {
        if (categories.Contains(category))
            Refresh();
    }

    protected virtual void OnStatesChanged(List<Bundle> offers)
    {
        if (offers.Exists(IsOurs))
            Refresh();
    }

    protected virtual void OnPurchaseCompleted(Bundle offer)
    {
        if (IsOurs(offer))
            Refresh();
    }
}
