/*
 * Names the resources of two stored lists as those a scene requires, and once resources have been
 * loaded hands each list to the listeners of its own event.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.AssetBundles;

/// <summary>Holds the scene from which the player visits the officers until their screens and their stage are there.</summary>
public class OfficerRequiredAssetLoader : Behaviour, IRequiredSceneAssets
{
    [Stored] AssetBundleResourceListLoader _officerUIResources;
    [Stored] AssetBundleResourceListLoader _officerAssetResources;

    public event Action<List<AssetBundleResource>>? PostOfficerUILoaded;
    public event Action<List<AssetBundleResource>>? PostOfficerAssetsLoaded;

    public List<AssetBundleResource> GetRequiredAssetBundleResources() => [.. _officerUIResources.Resources, .. _officerAssetResources.Resources];

    public List<AssetBundleResource>? GetSecondaryAssetBundleResources() => null;

    public void OnRequiredAssetsLoaded(List<AssetBundleResource> resources)
    {
        Tell(_officerUIResources.Resources, PostOfficerUILoaded);
        Tell(_officerAssetResources.Resources, PostOfficerAssetsLoaded);

        void Tell(List<AssetBundleResource> own, Action<List<AssetBundleResource>>? loaded)
        {
            // The first resource stands for its whole list: when its Guid is among those loaded,
            // listeners get the stored list, not the loaded one. An empty list raises nothing.
            if (own.FirstOrDefault() is { } first && resources.Exists(resource => resource.Guid == first.Guid))
                loaded?.Invoke(own);
        }
    }
}
