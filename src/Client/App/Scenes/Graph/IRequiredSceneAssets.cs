using System.Collections.Generic;

namespace Vantro.Client.SceneManagement;

/// <summary>A component whose scene can't be shown without some assets. Both lists may be null.</summary>
public interface IRequiredSceneAssets
{
    List<AssetBundleResource>? GetRequiredAssetBundleResources();

    /// <summary>Is loaded afterwards, while the scene is shown.</summary>
    List<AssetBundleResource>? GetSecondaryAssetBundleResources();

    void OnRequiredAssetsLoaded(List<AssetBundleResource> resources);
}
