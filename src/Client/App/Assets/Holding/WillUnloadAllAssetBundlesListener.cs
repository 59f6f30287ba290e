namespace Vantro.Client.AssetBundles;

/// <summary>Wants to know, once, that all that it has from bundles is about to end.</summary>
public interface WillUnloadAllAssetBundlesListener
{
    void OnWillUnloadAllAssetBundles();
}
