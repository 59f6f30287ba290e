namespace Vantro.Client.Core;

public class AssetBundles
{
    public AssetBundles(SceneObject hub)
    {
        var holder = new SceneObject("AssetBundleManager");
        holder.Transform.SetParent(hub.Transform, true);
        AssetBundleManager = holder.AddComponent<AssetBundleManager>();
        AssetBundleManager.InitializeBootStrap();
        AssetLookup = AssetLookupManager.InstantiateHubComponement(hub, AssetBundleManager);
    }

    public AssetBundleManager AssetBundleManager { get; }
    public AssetLookupManager AssetLookup { get; }
    public BulkDownloader BulkDownloader => AssetBundleManager.BulkDownloader;
}
