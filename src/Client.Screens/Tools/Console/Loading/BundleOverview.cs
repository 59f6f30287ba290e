using System.Collections.Generic;

namespace Vantro.Client.Tools;

/// <summary>A row for each bundle that is loaded while one looks.</summary>
public class BundleOverview : Behaviour
{
    const int FramesBetweenCounts = 60;

    [Stored] BundleLoadItem _streamLoadItemPrefab;
    [Stored] Transform _streamLoadItemsHolder;

    readonly Dictionary<ushort, BundleOverviewMetaData> _bundleData = [];

    static AssetBundleManager Manager => Hub.AssetBundles.AssetBundleManager;

    protected override void OnEnabled()
    {
        Join(Manager);
        Hear(ref AssetBundleManager.OnDidInitializeEvent, Join);
        Hear(ref AssetBundleManager.WillUnloadAssetBundleEvent, UnloadBundle);
    }

    protected override void OnUpdate()
    {
        if (Clock.Frame % FramesBetweenCounts != 0)
            return;
        foreach (var data in _bundleData.Values)
            data.refCount = Manager.GetRefCount(data.bundleId);
    }

    protected override void OnDisabled()
    {
        Leave();
        _bundleData.Clear();
        foreach (var row in _streamLoadItemsHolder.Children)
            Destroy(row.SceneObject);
    }

    /// <summary>Some bundles are there before the index is. A login that begins anew forgets who listens to these.</summary>
    void Join(AssetBundleManager manager)
    {
        Leave();
        AssetBundleManager.DidAssetBundleDownloadBeginEvent += StartBundleDownload;
        AssetBundleManager.OnAssetBundleLoadOperationProgressEvent += BundleProgress;
        AssetBundleManager.DidAssetBundleDownloadCompleteEvent += FinishedBundleDownload;
        foreach (var bundle in manager.AssetBundleMasterIndexObject?.AssetBundles ?? [])
        {
            if (bundle.LoadedInMemory && !_bundleData.ContainsKey(bundle.ID))
                Add(bundle.ID).progress = 1;
        }
    }

    void Leave()
    {
        AssetBundleManager.DidAssetBundleDownloadBeginEvent -= StartBundleDownload;
        AssetBundleManager.OnAssetBundleLoadOperationProgressEvent -= BundleProgress;
        AssetBundleManager.DidAssetBundleDownloadCompleteEvent -= FinishedBundleDownload;
    }

    void StartBundleDownload(ushort bundleId, bool downloading)
    {
        if (bundleId != 0 && !_bundleData.ContainsKey(bundleId))
            Add(bundleId);
    }

    void BundleProgress(AssetBundleLoadOperation operation)
    {
        if (_bundleData.TryGetValue(operation.BundleID, out var data))
            data.progress = operation.Progress;
    }

    void FinishedBundleDownload(ushort bundleId, string? error)
    {
        if (_bundleData.TryGetValue(bundleId, out var data))
            (data.downloadFailed, data.progress) = (!string.IsNullOrEmpty(error), 1);
    }

    void UnloadBundle(ushort bundleId, bool force)
    {
        if (_bundleData.Remove(bundleId, out var data))
            data.unloaded = true;
    }

    BundleOverviewMetaData Add(ushort bundleId)
    {
        var name = Manager.AssetBundleMasterIndexObject?.FindBundleIndex(bundleId, Manager.ActiveVariants)?.Name ?? "";
        var data = _bundleData[bundleId] = new BundleOverviewMetaData { bundleId = bundleId, bundleName = name, refCount = Manager.GetRefCount(bundleId) };
        var row = Instantiate(_streamLoadItemPrefab, _streamLoadItemsHolder);
        row.SceneObject.SetActive(true);
        row.SetBundleOverviewMetaData(data);
        return data;
    }
}
