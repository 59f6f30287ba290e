/*
 * Takes asset loads from a priority queue, where they wait for their bundles, to a list of running
 * loads. Update polls the running loads first, then fails or starts queued ones, and polls the
 * groups last, so a group sees its last member end in the same step. _byAsset keeps a load from
 * Add until it completes, which is how Find returns one that is still pending. CompletedLoads is
 * emptied at the start of Update, so it has to be read between two steps.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Client.AssetBundles;

/// <summary>Loads assets as soon as their bundles are in memory, the most urgent first and not too many at once.</summary>
public class AssetLoader(int maxLoads, int maxPreloads)
{
    readonly PriorityList<AssetBundleLoadOperation> _queued = new();
    readonly List<AssetBundleLoadOperation> _inProgress = new();
    readonly List<AssetBundleLoadOperationComposite> _groups = new();
    readonly Dictionary<AssetKey, AssetBundleLoadAssetOperation> _byAsset = new();

    public int MaxConcurrentAssetLoads { get; set; } = maxLoads;
    public int MaxConcurrentAssetPreloads { get; set; } = maxPreloads;

    /// <summary>What ended in the last step, well or not.</summary>
    public List<AssetBundleLoadOperation> CompletedLoads { get; } = new();

    public bool IsAsyncLoadingAssets => _inProgress.Count > 0;

    /// <summary>The load of an asset that hasn't ended yet.</summary>
    public AssetBundleLoadAssetOperation? Find(AssetKey key) => _byAsset.GetValueOrDefault(key);

    public void Add(AssetBundleLoadAssetOperation operation, ResourceLoadPriority priority)
    {
        // Throws when the key is still pending, so a caller has to ask Find first and share the
        // load it returns.
        _byAsset.Add(operation.Key, operation);
        operation.Priority = priority;
        _queued.Add(operation, priority);
    }

    /// <summary>Takes no place of the loads that it waits for.</summary>
    public void Add(AssetBundleLoadOperationComposite group) => _groups.Add(group);

    /// <summary>Raises the priority of what still waits; it never falls.</summary>
    public bool Reprioritize(AssetBundleLoadOperation operation, ResourceLoadPriority priority)
    {
        // A load that has already started is no longer queued, so Remove finds nothing and its
        // priority stays as it was.
        if (operation.Priority >= priority || !_queued.Remove(operation))
            return false;

        operation.Priority = priority;
        _queued.Add(operation, priority);
        return true;
    }

    public bool IsLoading(AssetBundleIndex bundle)
    {
        return _inProgress.Exists(Needs) || _queued.Exists(Needs);

        // Looks through all needed bundles, so a bundle that is a mere dependency of a load counts
        // as in use too.
        bool Needs(AssetBundleLoadOperation operation) => Array.IndexOf(operation.NeededBundles, bundle) >= 0;
    }

    /// <param name="mayStart">False while unused assets are being unloaded.</param>
    public void Update(bool mayStart)
    {
        CompletedLoads.Clear();
        for (var i = 0; i < _inProgress.Count; i++)
        {
            var operation = _inProgress[i];
            Try(operation, static o => o.Update());
            if (!operation.IsDone())
                continue;

            // Stepping back makes up for the entries that move down by one; without it the next
            // load would be skipped.
            _inProgress.RemoveAt(i--);
            Complete(operation);
        }

        for (var i = 0; i < _queued.Count; i++)
        {
            var operation = _queued[i];
            // Checked before mayStart, so a load with a failed bundle ends even while nothing may
            // start.
            if (operation.FailedBundle is { } failed)
            {
                operation.Fail($"The asset bundle {failed} can't be loaded.");
                Complete(operation);
            }
            else if (mayStart && operation.IsReadyToStart && _inProgress.Count < CapFor(operation.Priority))
            {
                Try(operation, static o => o.Start());
                _inProgress.Add(operation);
            }
            else
            {
                // A load that can't start yet doesn't block the queue; a less urgent one behind it
                // may go first if its bundles are there.
                continue;
            }

            _queued.RemoveAt(i--);
        }

        for (var i = 0; i < _groups.Count; i++)
        {
            Try(_groups[i], static o => o.Update());
            if (!_groups[i].IsDone())
                continue;

            CompletedLoads.Add(_groups[i]);
            _groups.RemoveAt(i--);
        }
    }

    public void Clear()
    {
        _queued.Clear();
        _inProgress.Clear();
        _groups.Clear();
        _byAsset.Clear();
        CompletedLoads.Clear();
    }

    /// <summary>Somebody waits for each load, so it ends, whatever happens on the way.</summary>
    static void Try(AssetBundleLoadOperation operation, Action<AssetBundleLoadOperation> step)
    {
        try
        {
            step(operation);
        }
        catch (Exception exception)
        {
            Debug.LogException(exception);
            operation.Fail($"{operation.AssetName} can't be read: {exception.Message}");
        }
    }

    /// <summary>
    /// Priorities below 0 are preloads. With caps of 8 loads and 3 preloads, a preload starts while
    /// fewer than 3 loads of any kind run, which leaves 5 places for the others.
    /// </summary>
    int CapFor(ResourceLoadPriority priority) => priority < 0 ? Math.Min(MaxConcurrentAssetPreloads, MaxConcurrentAssetLoads) : MaxConcurrentAssetLoads;

    void Complete(AssetBundleLoadOperation operation)
    {
        CompletedLoads.Add(operation);
        if (operation is AssetBundleLoadAssetOperation asset)
            _byAsset.Remove(asset.Key);
    }
}
