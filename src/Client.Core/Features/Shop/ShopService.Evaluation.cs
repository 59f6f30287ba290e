/*
 * Keeps cached offers up to date between fetches. Tick looks at all offers at a long interval and
 * moves their clocks at a short one; a clock that reports a change has its shelf looked at right
 * away. Evaluation notes changed states in the event container and queues the shelf for the next
 * moment at which one of its timers is due. One scheduler task serves the whole queue and fetches
 * the shelves that are due. What the player can pay is worked out apart from that, after state
 * changes, replies and changes of resources.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexPlatform.Content;

/// <summary>Changes without the server: offers begin and end, and the player can pay for more.</summary>
public partial class ShopService
{
    const float BundleRefreshTime = 10;
    const float TimerRefreshTime = 1 / 3f;
    const string SchedulerAutoRefreshTaskKey = "refresh_shop";

    readonly ShopRefreshQueue _refreshData = new();
    float _bundleRefreshTimer;
    float _bundleTimersRefreshTimer;

    /// <summary>Whether offers are looked at every few seconds. Their clocks go on without it.</summary>
    public bool EnableDataRefresh { get; set; } = true;

    /// <returns>True when a shelf will have to be fetched again.</returns>
    public bool EvaluateCachedBundles() => EvaluateCachedBundles(-1L);

    public bool EvaluateCachedBundles(ShopCategoryMask categories)
    {
        var willChange = false;
        // The |= keeps the loop going after the first true, so each chosen shelf is evaluated and
        // gets its own refresh queued.
        for (var index = 0; index < ShopCategory.Length; index++)
            willChange |= categories.Contains((ShopCategory)index) && EvaluateCachedBundles((ShopCategory)index);
        return willChange;
    }

    public bool EvaluateCachedBundles(ShopCategory category)
    {
        if (_bundleDataCache[category] is not { Count: > 0 } bundles)
            return false;

        // Read once, so that all offers of the shelf are judged by the same moment.
        var now = DateTimeUtils.UtcNow;
        var (hasChanged, next) = (false, DateTime.MaxValue);
        for (var i = 0; i < bundles.Count; i++)
        {
            var bundle = bundles[i];
            if (bundle.IsFactionUnknown)
                bundle.ParseFactionRequirements(Services.GetService<FactionsService>());
            // The single | is needed: both sides change the offer, and || would skip the loyalty
            // check whenever the state has changed.
            if (bundle.EvaluateState(now) | HasReachedLoyalty(bundle))
            {
                hasChanged = true;
                _eventContainer.AddBundleStateChange(bundle);
            }

            // Looks for the earliest timer still to come. At 12:00, with timers due at 11:50,
            // 12:05 and 12:30, it is 12:05; those already past don't count.
            next = FirstOf(next, bundle.CooldownTimerData);
            next = FirstOf(next, bundle.ExpiryTimerData);
        }

        if (hasChanged)
            CheckAndNotifyCanAffordBundles(category);
        if (next == DateTime.MaxValue)
            return false;
        // The whole shelf is queued under the currency of its first offer, which exists because
        // empty shelves have left above.
        ScheduleRefresh(next, category, bundles[0].CurrencyType);
        return true;

        DateTime FirstOf(DateTime known, ITimerData? timer) => timer != null && timer.DueTime > now && timer.DueTime < known ? timer.DueTime : known;
    }

    /// <summary>Looks for one price that the player can pay; what costs nothing counts as none.</summary>
    public bool CanAffordBundle(Bundle bundle) => bundle.RollCosts.Any(static cost => cost.BundleCost.CurrentCost.CanAfford);

    /// <summary>The player has looked at the shelf.</summary>
    public void ClearNewFlags(ShopCategory category)
    {
        if (_bundleDataCache[category] is not { } bundles)
            return;
        foreach (var bundle in bundles)
            _newFlagsHandler?.ClearNew(GetNewFlagForCategory(category), bundle.NewFlagID, clearBreadcrumb: true);
        // With nothing in the first list, listeners get all offers of the shelf as no longer new.
        // This replaces what was noted for the shelf earlier in the tick.
        _eventContainer.AddAffordable(category, [], [.. bundles]);
        _newFlagsHandler?.ReserialiseCacheIndex();
    }

    protected override void Tick()
    {
        base.Tick();
        if (EnableDataRefresh && IsTime(ref _bundleRefreshTimer, BundleRefreshTime))
            EvaluateCachedBundles();
        if (IsTime(ref _bundleTimersRefreshTimer, TimerRefreshTime))
            TickBundleTimers();
        // Comes last, so that what both passes have found goes out in the same tick, also while
        // EnableDataRefresh is off.
        _eventContainer.FireEvents();
    }

    static bool IsTime(ref float timer, float interval)
    {
        // Starts at 0, so the first call is true. A call that is true only resets the timer: with
        // an interval of 10 and steps of 0.5, the next true comes 21 calls later.
        var isTime = timer <= 0;
        timer = isTime ? interval : timer - Clock.Delta;
        return isTime;
    }

    /// <summary>
    /// Shelves without a flag type of their own share Default, so callers must pass the ids of
    /// their own shelf only.
    /// </summary>
    static NewFlagType GetNewFlagForCategory(ShopCategory category) => category.Value switch
    {
        ShopCategory.Values.Refining_Materials => NewFlagType.AffordableMaterialsRefinery,
        ShopCategory.Values.Refining_Resources => NewFlagType.AffordableResourcesRefinery,
        ShopCategory.Values.Refining_Lumerac => NewFlagType.AffordableLumeracRefinery,
        ShopCategory.Values.Refining_Event => NewFlagType.AffordableEventsRefinery,
        _ => NewFlagType.Default
    };

    /// <summary>What a clock was for has come: nobody waits for the next look at all offers. Comes by so often that it may allocate nothing.</summary>
    void TickBundleTimers()
    {
        for (var index = 0; index < ShopCategory.Length; index++)
        {
            if (TickTimers(_bundleDataCache[index]!))
                EvaluateCachedBundles((ShopCategory)index);
        }
    }

    static bool TickTimers(IList<Bundle> bundles)
    {
        var hasChanged = false;
        // Goes by index because a foreach over the interface would need an enumerator object. The
        // |= lets each clock move on, even after one has reported a change.
        for (var i = 0; i < bundles.Count; i++)
            hasChanged |= bundles[i].TickTimer(TimerRefreshTime);
        return hasChanged;
    }

    void ScheduleRefresh(DateTime refreshTime, ShopCategory category, CurrencyType currencyType)
    {
        if (_refreshData.Queue(refreshTime, category, currencyType))
            ScheduleNextRefresh();
    }

    void ScheduleNextRefresh()
    {
        // There is one task for all shelves, set to the earliest entry, so the old one has to go
        // before another is set.
        Scheduler.ClearTask(SchedulerAutoRefreshTaskKey);
        if (_refreshData.Next is not { Ticks: > 0 } next)
            return;

        // The scheduler passes over what is past.
        var now = DateTimeUtils.UtcNow;
        Scheduler.ScheduleTask(SchedulerAutoRefreshTaskKey, next > now ? next : now, RefreshCategory);
    }

    void RefreshCategory(Action onComplete)
    {
        // Takes out all entries that are due, not only the one that set the task. A shelf is
        // queued again once an evaluation finds another timer ahead.
        while (_refreshData.TryPop(DateTimeUtils.UtcNow, out var category, out var currency))
            FetchBundles(currency.Key, category, null);
        onComplete();
        ScheduleNextRefresh();
    }

    bool HasReachedLoyalty(Bundle bundle)
    {
        if (bundle.LoyaltyRequirement is not { IsMet: false })
            return false;
        bundle.ParseLoyaltyRequirements(Services.GetService<SpecService>(), ResourcesService);
        // Only the step from unmet to met counts. An offer whose requirement was met before, or
        // that has none, has left above, so it isn't reported at each look.
        if (bundle.LoyaltyRequirement is { IsMet: false })
            return false;
        bundle.DirtyFlagsObservable.SetFlag(Bundle.DirtyFlagsConsts.STATE);
        return true;
    }

    /// <summary>Points of loyalty and of factions are resources too.</summary>
    void OnResourcesChanged(PlayerResources playerResources)
    {
        // Goes first because the check below reads CurrentState. Evaluation alone isn't enough: it
        // checks prices only on shelves where a state changed, and a price can come within reach
        // without that.
        EvaluateCachedBundles();
        foreach (var category in ShelvesOf(-1L))
            CheckAndNotifyCanAffordBundles(category);
    }

    /// <summary>Finds new offers: one is new from the moment in which the player can have it until the player has looked at it.</summary>
    void CheckAndNotifyCanAffordBundles(ShopCategory category)
    {
        if (_bundleDataCache[category] is not { Count: > 0 } bundles)
            return;

        var type = GetNewFlagForCategory(category);
        var payable = bundles.ToLookup(bundle => bundle.CurrentState == BundleState.Ready && CanAffordBundle(bundle));
        _newFlagsHandler?.PurgeItems(type, payable[false].Select(static bundle => bundle.NewFlagID).ToList());
        // ToLookup asks IsNew once for each offer and keeps the answers. That matters because
        // IsNew also sets flags, and both groups are read below.
        var news = payable[true].ToLookup(IsNew);
        // The second list also holds payable offers already looked at. Of five offers with three
        // payable and one of those new, one goes into the first list and four into the second.
        _eventContainer.AddAffordable(category, [.. news[true]], [.. payable[false], .. news[false]]);

        bool IsNew(Bundle bundle)
        {
            // Stays true when there is no handler, so all payable offers then count as new. With
            // one, the value that IsKnown writes decides.
            var isNew = true;
            if (_newFlagsHandler?.IsKnown(type, bundle.NewFlagID, out isNew) == false)
                _newFlagsHandler.SetNew(type, bundle.NewFlagID, showBreadcrumb: true);
            return isNew;
        }
    }
}
