using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.AssetBundles;

/// <summary>
/// Knows for whom each bundle is held, and for which assets. A holder counts once for a bundle, however many of its assets it has, and keeps
/// nothing alive itself.
/// </summary>
sealed class AssetBundleTracker
{
    readonly Dictionary<AssetBundleIndex, Holding> _holdings = new();

    /// <summary>Bundles that have lost their last holder.</summary>
    public HashSet<AssetBundleIndex> Unheld { get; } = new();

    /// <param name="bundles">What is needed, the bundle itself as the last.</param>
    /// <param name="holder">With none the bundle is never given back, unless the load fails.</param>
    /// <param name="asset">What it is held for.</param>
    public void Hold(AssetBundleIndex[] bundles, object? holder, AssetKey asset)
    {
        if (!_holdings.TryGetValue(bundles[^1], out var holding))
            _holdings.Add(bundles[^1], holding = new Holding(bundles));

        var entry = holder == null ? null : holding.Holders.Find(other => ReferenceEquals(other.Target, holder));
        if (entry == null)
        {
            holding.Holders.Add(entry = new Holder(holder));
            foreach (var bundle in holding.Bundles)
                bundle.IncrementReferenceCount();
        }

        entry.Assets.Add(asset);
    }

    /// <summary>Gives back what a failed load has taken, and leaves what the same holders have of other assets.</summary>
    public void TakeBack(AssetBundleIndex bundle, AssetKey asset) => Drop(bundle, holder => holder.Assets.Remove(asset) && holder.Assets.Count == 0);

    public void Forget(object holder)
    {
        foreach (var bundle in _holdings.Keys.ToArray())
            Drop(bundle, other => ReferenceEquals(other.Target, holder));
    }

    public void ForgetDead()
    {
        foreach (var bundle in _holdings.Keys.ToArray())
            Drop(bundle, holder => holder.IsDead);
    }

    public int CountHolders(AssetBundleIndex bundle, AssetKey asset) =>
        _holdings.TryGetValue(bundle, out var holding) ? holding.Holders.Count(holder => !holder.IsDead && holder.Assets.Contains(asset)) : 0;

    public void Clear()
    {
        _holdings.Clear();
        Unheld.Clear();
    }

    void Drop(AssetBundleIndex bundle, Predicate<Holder> match)
    {
        if (!_holdings.TryGetValue(bundle, out var holding))
            return;

        for (var dropped = holding.Holders.RemoveAll(match); dropped > 0; dropped--)
        {
            foreach (var counted in holding.Bundles)
            {
                counted.DecrementReferenceCount();
                if (counted.SafeToUnload)
                    Unheld.Add(counted);
            }
        }

        if (holding.Holders.Count == 0)
            _holdings.Remove(bundle);
    }

    /// <param name="Bundles">Those that were counted for the first holder, so that the last one lets go of the same.</param>
    sealed record Holding(AssetBundleIndex[] Bundles)
    {
        public readonly List<Holder> Holders = new();
    }

    sealed class Holder(object? target)
    {
        readonly WeakReference? _target = target == null ? null : new WeakReference(target);

        public readonly HashSet<AssetKey> Assets = new();

        public object? Target => _target?.Target;
        public bool IsDead => _target != null && !Alive.IsAlive(_target.Target);
    }
}
