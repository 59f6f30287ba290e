/*
 * Keeps for each shelf the offers that count towards its pip, and sets the pip anew after each
 * report from the store. Subclasses say which shelves matter, which pip belongs to each and how
 * offers are fetched. That fetching waits for the start of the session and for the end of a
 * running tutorial.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Notifications;

/// <summary>Offers that the player can pay and hasn't looked at, shelf by shelf, as the store tells of them.</summary>
public abstract class CanAffordBundlePipManager : PipTypeManager
{
    protected readonly Dictionary<ShopCategory, List<Bundle>> _bundlesCanAfford = [];

    /// <summary>Whatever could ever be paid.</summary>
    protected readonly HashSet<long> _bundleIds = [];

    public override void Initialize()
    {
        Hear(ref ShopEvents.BundlesCanAffordEvent, OnCanAfford);
        Hear(ref ShopEvents.BundlesCannotAffordEvent, OnCannotAfford);
        Hear(ref LifecycleManagerEvents.GameSessionStartedEvent, OnGameSessionStarted);
    }

    protected override void Clear()
    {
        TutorialManager.OnTutorialCompleted -= OnTutorialCompleted;
        _bundlesCanAfford.Clear();
        _bundleIds.Clear();
    }

    public abstract bool IsCategoryRelevant(ShopCategory category);
    public abstract PipType GetPipForCategory(ShopCategory category);
    public abstract void PrefetchBundles();

    protected void OnCanAfford(ShopCategory category, List<Bundle> offers)
    {
        if (!IsCategoryRelevant(category))
            return;

        // Takes in seen offers too, and nothing leaves the set until Clear.
        _bundleIds.UnionWith(offers.Select(static offer => offer.Id));
        // On a shelf that is seen for the first time also those count that come soon.
        var isFirst = !_bundlesCanAfford.TryGetValue(category, out var counted);
        if (isFirst)
            counted = _bundlesCanAfford[category] = [];
        foreach (var offer in offers)
        {
            var known = counted!.FindIndex(other => other.Id == offer.Id);
            if (NewFlagType.AffordableStoreItem.IsSeen(offer.Id))
            {
                if (known >= 0)
                    counted.RemoveAt(known);
                continue;
            }

            NewFlagType.AffordableStoreItem.SetNew(offer.Id);
            // Three offers on a first report, one of them seen, count as 2 even if neither of the
            // others can be bought yet. On a later report an offer must be purchasable to be
            // added, and one already listed isn't added twice.
            if (known < 0 && (isFirst || offer.CanBePurchased()))
                counted.Add(offer);
        }

        Count(category);
    }

    protected void Count(ShopCategory category) =>
        GetPipForCategory(category).SetCount(_bundlesCanAfford.GetValueOrDefault(category)?.Count ?? 0);

    void OnCannotAfford(ShopCategory category, List<Bundle> offers)
    {
        // A shelf that was never reported as affordable has no list, so its pip isn't touched.
        if (!IsCategoryRelevant(category) || !_bundlesCanAfford.TryGetValue(category, out var counted))
            return;
        counted.RemoveAll(offer => offers.Exists(other => other.Id == offer.Id));
        Count(category);
    }

    void OnGameSessionStarted()
    {
        // Only the first start counts. OnTutorialCompleted calls this method again, when taking
        // the handler off a second time changes nothing; if a tutorial is active even then, it
        // waits once more.
        LifecycleManagerEvents.GameSessionStartedEvent -= OnGameSessionStarted;
        if (TutorialManager.IsActive)
            TutorialManager.OnTutorialCompleted += OnTutorialCompleted;
        else
            PrefetchBundles();
    }

    void OnTutorialCompleted()
    {
        TutorialManager.OnTutorialCompleted -= OnTutorialCompleted;
        OnGameSessionStarted();
    }
}
