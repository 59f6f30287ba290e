/*
 * Makes a copy of an asset at the first request and hands out the same one afterwards, found by
 * the asset's InstanceId. The cache owns the copies: Sweep disposes those whose asset is gone, and
 * Dispose frees the rest. Until one of them is called, a dead asset's copy stays in memory.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>What is held for drawing the engine's assets. It goes when its asset is destroyed or was forgotten, so it mustn't hold that itself.</summary>
internal sealed class GpuCache<TAsset, TCopy>(Func<TAsset, TCopy> make) : IDisposable
    where TAsset : EngineObject
    where TCopy : class, IDisposable
{
    private readonly Dictionary<int, (WeakReference<TAsset> Asset, TCopy Copy)> copies = [];
    private readonly List<int> dead = [];

    public TCopy Get(TAsset asset)
    {
        if (copies.TryGetValue(asset.InstanceId, out var found))
        {
            return found.Copy;
        }

        var copy = make(asset);
        copies.Add(asset.InstanceId, (new WeakReference<TAsset>(asset), copy));
        return copy;
    }

    public void Sweep()
    {
        foreach (var (id, (asset, copy)) in copies)
        {
            if (!asset.TryGetTarget(out var live) || live.IsDestroyed)
            {
                copy.Dispose();
                dead.Add(id);
            }
        }

        // Removed only after the loop above, so that the dictionary does not change while it is
        // walked.
        foreach (var id in dead)
        {
            copies.Remove(id);
        }

        dead.Clear();
    }

    public void Dispose()
    {
        foreach (var (_, copy) in copies.Values)
        {
            copy.Dispose();
        }

        copies.Clear();
    }
}
