using System;

namespace Vantro.Client.Utils;

/// <summary>Loads the models of ships for whoever shows them.</summary>
public static class ShipAssetSpawner
{
    /// <param name="OnCompleteLoadCallback">Is called at once when the model is there already, and never when it can't be had.</param>
    public static void RequestShipMeshSpawn(AssetBundleResource? assetBundleResource, Action<AssetBundleResource> OnCompleteLoadCallback, SceneObject loaderReference)
    {
        if (assetBundleResource is not { IsEmpty: false })
        {
            Debug.LogError("AssetBundleResourceSpawner::Invalid assetBundleResource specified!");
            return;
        }

        assetBundleResource.Load(null, loaderReference, false);
        if (assetBundleResource.IsLoaded)
        {
            OnCompleteLoadCallback(assetBundleResource);
            return;
        }

        assetBundleResource.DidCompleteLoadEvent += OnCompleteLoadCallback;
    }
}
