using System;
using System.Collections;
using System.Linq;

namespace Vantro.Client.AssetBundles;

/// <summary>Who holds what, and what becomes of bundles that nobody holds.</summary>
public partial class AssetBundleManager
{
    Routine? _reclaiming;

    /// <summary>While unused assets are being unloaded no load begins.</summary>
    public bool IsBlockingAsyncLoad { get; private set; }

    public AssetBundleManagerStats GetStats()
    {
        var bundles = AssetBundleMasterIndexObject?.AssetBundles ?? [];
        return new AssetBundleManagerStats(bundles.Count(bundle => bundle.LoadedInMemory), bundles.Count(bundle => bundle is { LoadedInMemory: false, Loading: true }));
    }

    public int GetRefCount(ushort bundleId) => AssetBundleMasterIndexObject?.AssetBundles.ElementAtOrDefault(bundleId)?.ReferencedCount ?? 0;

    /// <summary>Destroys a scene object, and lets go of all that was loaded for it. What nobody else holds ends at once.</summary>
    public void DestroyObjectAndAssets(EngineObject? loaderReference)
    {
        if (loaderReference == null)
            return;

        Destroy(loaderReference);
        ReleaseAssetsOf(loaderReference);
    }

    /// <summary>Lets go of all that was loaded for somebody who can't do it any more.</summary>
    public void ReleaseAssetsOf(object loaderReference)
    {
        _tracker.Forget(loaderReference);
        UnloadUnheldBundles();
    }

    /// <summary>Adds a holder to an asset that is loaded already, or on its way.</summary>
    internal void Hold(AssetBundleLoadAssetOperation load, object? loaderReference)
    {
        // A load that has just failed has given everything back.
        if (!load.HasError)
            _tracker.Hold(load.NeededBundles, loaderReference, load.Key);
    }

    /// <summary>Ends an asset before its bundle, unless somebody else has it too.</summary>
    internal void UnloadAsset(AssetBundleLoadAssetOperation loaded, EngineObject asset)
    {
        if (_tracker.CountHolders(loaded.AssetBundleIndex, loaded.Key) <= 1)
            AssetLibrary.Current?.Unload(asset);
    }

    /// <summary>
    /// Lets go of what was held for objects that are gone, and frees the memory. While that runs, whoever asks again gets the same routine to
    /// wait for.
    /// </summary>
    public Routine SafeUnloadUnusedAssets(Action? onResourcesUnloaded)
    {
        return _reclaiming is { IsDone: false } ? _reclaiming : _reclaiming = StartRoutine(Reclaim());

        IEnumerator Reclaim()
        {
            while (IsBlockingAsyncLoad)
                yield return null;

            _tracker.ForgetDead();
            UnloadUnheldBundles();
            AssetLibrary.Current?.ForgetUnseenPictures();
            yield return SafeUnloadUnusedResources(GCAfter: true);
            onResourcesUnloaded?.Invoke();
        }
    }

    public IEnumerator SafeUnloadUnusedResources(bool GCAfter)
    {
        while (IsBlockingAsyncLoad)
            yield return null;

        IsBlockingAsyncLoad = true;
        while (_assetLoader.IsAsyncLoadingAssets)
            yield return null;

        if (GCAfter)
            // Collected beside the frames, and only where it is worth it: a player who changes the place waits for none of it.
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Optimized, blocking: false);
        yield return null;
        IsBlockingAsyncLoad = false;
    }

    /// <summary>Bundles that still load wait for a later frame.</summary>
    void UnloadUnheldBundles()
    {
        if (_tracker.Unheld.Count > 0)
            _tracker.Unheld.RemoveWhere(bundle => !bundle.SafeToUnload || TryUnload(bundle));
    }

    bool TryUnload(AssetBundleIndex bundle)
    {
        if (bundle.Loading || _assetLoader.IsLoading(bundle))
            return false;

        bundle.ReleaseAssetBundle(unloadAssets: true);
        return true;
    }
}
