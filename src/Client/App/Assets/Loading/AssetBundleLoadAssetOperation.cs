/*
 * Starts one asynchronous read from a bundle in memory, polls it on each Update, and ends as Ready
 * or Error. OnStart must run before Update, which takes a missing request for a failure.
 */
namespace Vantro.Client.AssetBundles;

/// <summary>Loads one asset.</summary>
public class AssetBundleLoadAssetOperation(
    AssetBundleIndex bundle, AssetBundleIndex[] neededBundles, string assetName, AssetKey key)
    : AssetBundleLoadOperation(bundle, neededBundles, assetName)
{
    public AssetKey Key => key;

    protected AssetRequest? Request { get; private set; }

    public override EngineObject? GetAsset() => Request?.Asset as EngineObject;

    /// <summary>
    /// An id of 0, or a request with at most one asset, gives the main asset. With three assets, id
    /// 2 gives the last one and id 3 gives null.
    /// </summary>
    public override EngineObject? GetAsset(int instanceId) => instanceId == 0 || Request is not { AllAssets.Count: > 1 } ? GetAsset()
        : instanceId < Request.AllAssets.Count ? Request.AllAssets[instanceId] as EngineObject : null;

    public T? GetAsset<T>() where T : EngineObject => GetAsset() as T;

    internal override void Update()
    {
        if (Request is { IsDone: false })
            Progress = Request.Progress;
        else if (Request?.Asset != null)
            TakeAsset();
        else
            Fail($"The Asset {AssetName} retrieved from asset bundle {BundleID} is NULL");
    }

    protected override void OnStart() => Request = AssetBundleIndex.AssetBundle!.LoadAsync(AssetName, key.Type);

    protected virtual void TakeAsset() => Finish();
}
