/*
 * Passes a reference, which may be null, to the hub's asset bundle manager for destruction.
 */
namespace Vantro.Client.AssetBundles;

public static class EngineObjectAssets
{
    /// <inheritdoc cref="AssetBundleManager.DestroyObjectAndAssets"/>
    public static void DestroyWithAssets(this EngineObject? loaderReference) => Hub.AssetBundles.AssetBundleManager.DestroyObjectAndAssets(loaderReference);
}
