using System;
using Vantro.Client.AssetBundles;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Orvex.Ships;

namespace Vantro.Client.Utils;

/// <summary>Loads the models of ships for who shows them.</summary>
public static class ShipAssetSpawner
{
    /// <param name="OnCompleteLoadCallback">Is called at once when the model is there already, and never when it can't be had.</param>
    public static void RequestShipMeshSpawn(AssetBundleResource assetBundleResource, Action<AssetBundleResource> OnCompleteLoadCallback, SceneObject loaderReference)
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

        assetBundleResource.DidCompleteLoadEvent -= OnCompleteLoadCallback;
        assetBundleResource.DidCompleteLoadEvent += OnCompleteLoadCallback;
    }

    /// <inheritdoc cref="RequestShipMeshSpawn(AssetBundleResource, Action{AssetBundleResource}, SceneObject)"/>
    public static void RequestShipMeshSpawn(long shipArtId, Action<AssetBundleResource> OnCompleteLoadCallback, SceneObject loaderReference)
    {
        if (shipArtId < 0)
            Debug.LogError("ShipConstructionAssetSpawner::Invalid id supplied to RequestMeshSpawn");
        else if (Hub.AssetBundles.AssetLookup.FindDefinition<ShipDefinition>(shipArtId) is { } ship)
            RequestShipMeshSpawn(ship.Resource, OnCompleteLoadCallback, loaderReference);
    }
}
