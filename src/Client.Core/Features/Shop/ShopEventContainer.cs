/*
 * Collects store news in batches, which FireEvents sends out in a fixed order: changed states,
 * purchases, failures, what can be paid, what can't, and rebuilt shelves last. The service adds to
 * it while it works and fires once at the end of its tick, so listeners hear of a shelf after the
 * work on it is done.
 */
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexPlatform.Content;

/// <summary>Gathers until the end of the tick what has happened in the store. Of a shelf only the last word counts.</summary>
public class ShopEventContainer
{
    readonly EventBatch<Bundle> _stateChanged = new();
    readonly EventBatch<Bundle> _purchased = new();
    readonly EventBatch<(Bundle Bundle, PurchaseFailureReason Reason, GSError? Error)> _failed = new();
    /// <summary>
    /// Keyed by shelf, so a second entry in the same tick replaces the first, and shelves go out in
    /// the order of their numbers.
    /// </summary>
    SortedList<int, (List<Bundle> Can, List<Bundle> Cannot)> _affordable = [];
    SortedList<int, List<Bundle>> _rebuilt = [];

    public void AddBundleStateChange(Bundle bundleData) => _stateChanged.AddOnce(bundleData);
    public void AddPurchaseComplete(Bundle bundleData) => _purchased.AddOnce(bundleData);
    public void AddPurchaseFailed(Bundle bundleData, PurchaseFailureReason failureReason, GSError? error) => _failed.Add((bundleData, failureReason, error));

    /// <summary>The offers of a shelf: those that the player can pay and hasn't looked at, and the others.</summary>
    public void AddAffordable(ShopCategory category, List<Bundle> can, List<Bundle> cannot) => _affordable[category] = (can, cannot);

    /// <summary>
    /// Copied now, because the list of a shelf goes on changing with it.
    /// </summary>
    public void AddListRebuild(ShopCategory category, IList<Bundle> bundleDataList) => _rebuilt[category] = [.. bundleDataList];

    /// <summary>What listeners add waits for the next time. They may keep the lists.</summary>
    public void FireEvents()
    {
        if (_stateChanged.TryTake(out var changed))
        {
            ShopEvents.BundlesStateChangedEvent.Raise(changed);
            changed.ForEach(static bundle => bundle.DirtyFlagsObservable.TriggerReactiveEvent());
        }

        // Each batch is taken just before its own events. What a listener adds to a later batch,
        // such as a rebuilt shelf during a state change, therefore still goes out in this call.
        if (_purchased.TryTake(out var purchased))
            purchased.ForEach(static bundle => ShopEvents.PurchaseCompletedEvent.Raise(bundle));
        if (_failed.TryTake(out var failed))
            failed.ForEach(static failure => ShopEvents.PurchaseFailedEvent.Raise(failure.Bundle, failure.Reason, failure.Error));

        var affordable = _affordable;
        if (affordable.Count > 0)
        {
            // Replaced before anything is raised: a listener that adds a shelf would otherwise
            // change the list under the loop and make it throw.
            _affordable = [];
            foreach (var (category, (can, _)) in affordable.Where(static shelf => shelf.Value.Can.Count > 0))
                ShopEvents.BundlesCanAffordEvent.Raise(category, can);
            foreach (var (category, (_, cannot)) in affordable.Where(static shelf => shelf.Value.Cannot.Count > 0))
                ShopEvents.BundlesCannotAffordEvent.Raise(category, cannot);
        }

        var rebuilt = _rebuilt;
        if (rebuilt.Count == 0)
            return;
        _rebuilt = [];
        foreach (var (category, bundles) in rebuilt)
        {
            ShopEvents.BundleListReadyEvent.Raise(category, bundles);
            bundles.ForEach(static bundle => bundle.DirtyFlagsObservable.TriggerReactiveEvent());
        }
    }

    public void Clear()
    {
        // Drops what is pending without telling anybody.
        _stateChanged.Clear();
        _purchased.Clear();
        _failed.Clear();
        _affordable.Clear();
        _rebuilt.Clear();
    }
}
