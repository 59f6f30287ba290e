using System;
using System.Linq;

namespace Vantro.Client.AssetBundles;

public partial class AssetBundleManager
{
    /// <summary>Begins to load an asset, or joins those who wait for it.</summary>
    /// <param name="hashedGuid">-1 when only the text is known.</param>
    /// <param name="assetGuid">The asset's id.</param>
    /// <param name="priority">Raises that of a load that still waits.</param>
    /// <param name="typeOverride">Null to load the asset as what it is.</param>
    /// <param name="loaderReference">For whom the bundle is held; best a scene object that ends in <see cref="DestroyObjectAndAssets"/>.</param>
    /// <param name="bootStrapLoad">Takes it from the package while the server's index isn't there.</param>
    /// <returns>Null when there is no such asset.</returns>
    public AssetBundleLoadAssetOperation? LoadAssetAsync(
        int hashedGuid, string assetGuid, ResourceLoadPriority priority, Type? typeOverride, object? loaderReference, bool bootStrapLoad)
    {
        if (!Initialized && PreBundleMasterIndex is not { BootStrapEnabled: true })
        {
            Debug.LogErrorFormat(
                "[ASSET BUNDLE] Impossible to load guid <b>{0}</b>: AssetBundleManager is not initialized and boot strapping is not enabled yet.", assetGuid);
            return null;
        }

        if (FindAssetIndex(hashedGuid, assetGuid, bootStrapLoad) is { } asset)
        {
            asset.Bundle.BootStrapLoad |= !Initialized;
            return LoadAsset(asset, priority, typeOverride, loaderReference);
        }

        Debug.LogErrorFormat(
            "[ASSET BUNDLE] LoadAssetAsync Could not find any asset in any assetbundle with the guid {0}, bootstrapload is {1}", assetGuid, bootStrapLoad);
        DidAssetBundleDownloadCompleteEvent.Raise((ushort)0, $"Could not find any asset in any assetbundle with the guid {assetGuid}");
        return null;
    }

    /// <summary>Null when the bundle isn't known.</summary>
    /// <param name="bootStrapLoad">Takes it from the package while the server's index isn't there.</param>
    public AssetBundleLoadOperationComposite? LoadAllAssetsFromBundleAsync(string bundleName, ResourceLoadPriority priority, bool bootStrapLoad = false)
    {
        var index = bootStrapLoad && !Initialized ? PreBundleMasterIndex : (BundleLookup?)AssetBundleMasterIndexObject;
        if (index?.FindBundleIndex(bundleName, ActiveVariants) is not { } bundle)
            return null;

        bundle.BootStrapLoad |= !Initialized;
        var group = new AssetBundleLoadOperationComposite(bundle, bundle.Assets.Select(asset => LoadAsset(asset, priority, null, null)).ToArray());
        _assetLoader.Add(group);
        return group;
    }

    public AssetIndex? FindAssetIndex(int hashedGuid, string assetGuid, bool bootStrapLoad)
    {
        var index = bootStrapLoad && !Initialized ? PreBundleMasterIndex : (BundleLookup?)AssetBundleMasterIndexObject;
        if (index != null)
            return index.FindAssetIndex(hashedGuid == NameHash.None ? NameHash.Of(assetGuid) : hashedGuid, ActiveVariants);

        Debug.LogError("[ASSET BUNDLE] FindAssetIndex called before initialization without bootstrapping. " +
            "Please initialize AssetBundleMasterIndex by calling AssetBundleManager.Initialize()");
        return null;
    }

    /// <summary>Lets a load that still waits begin earlier.</summary>
    public bool ReprioritizeLoadOperation(AssetBundleLoadAssetOperation operation, ResourceLoadPriority priority)
    {
        if (!_assetLoader.Reprioritize(operation, priority))
            return false;

        Request(operation.NeededBundles, priority);
        return true;
    }

    /// <summary>Gets a bundle, for the bulk download to the disk only.</summary>
    internal void LoadAssetBundleInternal(AssetBundleIndex bundle, ResourceLoadPriority priority) => _bundleLoader.RequestLoadBundle(bundle, priority);

    internal bool IsCached(AssetBundleIndex bundle) => _bundleLoader.IsCached(bundle);

    AssetBundleLoadAssetOperation LoadAsset(AssetIndex asset, ResourceLoadPriority priority, Type? type, object? loaderReference)
    {
        var key = new AssetKey(asset.HashedGuid, type);
        if (_assetLoader.Find(key) is { } operation)
        {
            ReprioritizeLoadOperation(operation, priority);
        }
        else
        {
            operation = new AssetBundleLoadAssetOperation(asset.Bundle, NeededBy(asset.Bundle), asset.Name, key);
            _assetLoader.Add(operation, priority);
            Request(operation.NeededBundles, priority);
        }

        _tracker.Hold(operation.NeededBundles, loaderReference, key);
        return operation;
    }

    void Request(AssetBundleIndex[] bundles, ResourceLoadPriority priority)
    {
        foreach (var bundle in bundles)
        {
            bundle.DownloadOnly = false;
            _bundleLoader.RequestLoadBundle(bundle, priority);
        }
    }

    /// <summary>The bundle itself is the last.</summary>
    AssetBundleIndex[] NeededBy(AssetBundleIndex bundle)
    {
        var index = Initialized ? AssetBundleMasterIndexObject : (BundleLookup?)PreBundleMasterIndex;
        var dependencies = bundle.DependencyIDs.Select(id => index?.FindBundleIndex(id, ActiveVariants)).OfType<AssetBundleIndex>().ToArray();
        foreach (var dependency in dependencies)
            dependency.BootStrapLoad |= !Initialized;
        return [.. dependencies, bundle];
    }
}
