/*
 * Drives asset loading frame by frame: the bundle loader brings bundles into memory, the asset
 * loader takes assets out of them, and the tracker keeps account by bundle and asset key.
 * InitializeBootStrap opens the packaged content, SetSourceAssetBundleURL names the server,
 * Initialize requests the master index, and SetMasterIndex puts it in place. From then on OnUpdate
 * moves downloads first, then asset loads, and last lets go of bundles that nobody holds.
 * ResetInternals goes back to the packaged state, after which Initialize can be called again.
 */
using System.Linq;

namespace Vantro.Client.AssetBundles;

/// <summary>
/// Loads assets by their id: finds the bundle in the quality of the device, gets it from the package or from the content server, and lets it
/// go when nobody holds it any more.
/// </summary>
public partial class AssetBundleManager : Behaviour
{
    const int RetryBundleDownloadCount = 3;
    const int ConcurrentDownloads = 10;
    const int ConcurrentAssetLoads = 10;
    const int ConcurrentAssetPreloads = 2;
    const string MasterIndexName = "master_index";
    const string PreBundleMasterIndexName = "prebundle_master_index";

    readonly RemoteBundleLoader _bundleLoader = new(ConcurrentDownloads, RetryBundleDownloadCount);
    readonly AssetLoader _assetLoader = new(ConcurrentAssetLoads, ConcurrentAssetPreloads);
    readonly AssetBundleTracker _tracker = new();
    AssetBundleLoadMasterIndexOperation? _initialization;
    BulkDownloader? _bulkDownloader;

    /// <summary>Whether the server's index is there, and with it every asset.</summary>
    public static bool Initialized { get; private set; }

    /// <summary>The content server, with the folders of the version and of the platform.</summary>
    public string BaseDownloadingURL { get; private set; } = "";

    /// <summary>The qualities that the device shows. To be set between <see cref="Initialize"/> and the arrival of the index.</summary>
    public AssetBundleVariantsMask ActiveVariants { get; set; } = AssetBundleVariants.HD;

    public bool AllowBackgroundDownloading { get; set; }
    /// <summary>
    /// Filled by SetMasterIndex and null again after ResetInternals. While it is filled, Initialize
    /// refuses to run.
    /// </summary>
    public AssetBundleMasterIndex? AssetBundleMasterIndexObject { get; private set; }
    public PreBundleMasterIndex? PreBundleMasterIndex { get; private set; }
    public BulkDownloader BulkDownloader => _bulkDownloader ??= new BulkDownloader(this);
    public bool IsDownloadingRequiredBundles => _bundleLoader.IsDownloadingRequiredBundles;

    public int MaxConcurrentAssetLoads
    {
        get => _assetLoader.MaxConcurrentAssetLoads;
        set => _assetLoader.MaxConcurrentAssetLoads = value;
    }

    public int MaxConcurrentAssetPreloads
    {
        get => _assetLoader.MaxConcurrentAssetPreloads;
        set => _assetLoader.MaxConcurrentAssetPreloads = value;
    }

    public int MaxConcurrentDownloads
    {
        get => _bundleLoader.MaxConcurrentDownloads;
        set => _bundleLoader.MaxConcurrentDownloads = value;
    }

    /// <summary>Makes ready what is packaged, which can be loaded from now on.</summary>
    public void InitializeBootStrap()
    {
        // Comes before the check for the packaged index, because AssetBundleResource.Load does
        // nothing without a manager, and assets have to be loadable even when the package brings
        // no index.
        AssetBundleResource.InitializeManager(this);
        if (PackagedResources.Load<byte[]>(PreBundleMasterIndexName) is not { } content)
            return;

        PreBundleMasterIndex = new PreBundleMasterIndex(BundleIndex.Read(content));
        PreBundleMasterIndex.RefreshIndex();
    }

    public void SetSourceAssetBundleURL(string absolutePath)
    {
        _bundleLoader.SetRemoteUrl(absolutePath);
        BaseDownloadingURL = _bundleLoader.RemoteUrl;
    }

    /// <summary>Gets the server's index. The operation ends with an error when there is none.</summary>
    public AssetBundleLoadMasterIndexOperation? Initialize()
    {
        // The index covers the time after its arrival, the operation the time of the wait. A
        // second call during the wait gets the running operation; after a successful load it gets
        // null, because Complete has cleared the field. A load that failed before SetMasterIndex
        // leaves both null, so the call may be repeated.
        if (AssetBundleMasterIndexObject != null || _initialization != null)
        {
            Debug.LogError("AssetBundleManager:LoadMasterIndexAssetBundle() Master Index initialized twice");
            return _initialization;
        }

        // No index exists yet in which this bundle could be looked up, so its record is made by
        // hand from the name alone. Force makes OnUpdate announce it as a real download.
        var bundle = new AssetBundleIndex(new BundleRecord(MasterIndexName, "", 0, 0, [], [], 0, 0, [])) { Force = true };
        _initialization = new AssetBundleLoadMasterIndexOperation(bundle, SetMasterIndex);
        _assetLoader.Add(_initialization, ResourceLoadPriority.Required);
        _bundleLoader.RequestLoadBundle(bundle, ResourceLoadPriority.Required);
        return _initialization;
    }

    /// <summary>Ends everything but what was loaded from the package before there was a server. The next login begins anew.</summary>
    public void ResetInternals()
    {
        StopAllRoutines();
        _reclaiming = null;
        // Left set, this would keep OnUpdate from starting asset loads in the next session.
        IsBlockingAsyncLoad = false;
        // Listeners are told while the bundles are still in memory: each AssetBundleResource
        // passes the warning on and drops its operation before the assets go below.
        TriggerWillUnloadAllAssetBundlesEvent();
        _assetLoader.Clear();
        _bundleLoader.Clear();
        _tracker.Clear();
        if (AssetBundleMasterIndexObject != null)
        {
            // Bootstrap bundles are passed over and stay usable. For the others the event goes out
            // before the release, so that a listener can still stop using the assets.
            foreach (var bundle in AssetBundleMasterIndexObject.AssetBundles.Where(bundle => bundle is { LoadedInMemory: true, BootStrapLoad: false }))
            {
                WillUnloadAssetBundleEvent.Raise(bundle.ID, true);
                bundle.ReleaseAssetBundle(unloadAssets: true);
            }

            AssetBundleMasterIndexObject = null;
            HalvanePlatform.LeaveErrorReportingBreadcrumb("setting master index to null");
        }

        PreBundleMasterIndex?.Restore();
        _initialization = null;
        // Not the HD of a new manager: the qualities have to be chosen again before the next index
        // arrives, since SetMasterIndex merges by them.
        ActiveVariants = AssetBundleVariants.None;
        Initialized = false;
        ForgetListenersOfSession();
    }

    protected override void OnCreated() => _bundleLoader.SetLocalUrl("Pre-Bundles", ".bundle");

    protected override void OnUpdate()
    {
        _bundleLoader.Update();
        // Works on a copy, so that a listener that asks for another bundle can't change the
        // collection under the loop. The flag is true for a forced bundle or one that is neither
        // cached nor packaged; a cached one without Force gives false.
        foreach (var bundle in _bundleLoader.StartedLoads.ToArray())
            DidAssetBundleDownloadBeginEvent.Raise(bundle.ID, bundle.Force || bundle is { IsCached: false, PreBundled: false });
        foreach (var (bundle, error) in _bundleLoader.CompletedLoads.ToArray())
        {
            if (error != null)
                Debug.LogError(error);
            DidAssetBundleDownloadCompleteEvent.Raise(bundle.ID, error);
        }

        // Blocking only withholds the permission to start. Operations that have completed are
        // still handed to Complete below.
        _assetLoader.Update(mayStart: !IsBlockingAsyncLoad);
        foreach (var operation in _assetLoader.CompletedLoads.ToArray())
            Complete(operation);
        // Comes last, so that listeners told in this frame have had their chance to hold a bundle
        // before the unheld ones go.
        UnloadUnheldBundles();
    }

    protected override void OnDestroyed()
    {
        TriggerWillUnloadAllAssetBundlesEvent();
        _bundleLoader.Clear();
        _assetLoader.Clear();
        // Static, so it would outlive this object and report an index that is no longer served.
        Initialized = false;
    }

    void SetMasterIndex(AssetBundleMasterIndex index)
    {
        HalvanePlatform.LeaveErrorReportingBreadcrumb("setting master index to: True");
        // Merging and refreshing come before the assignment, so that nobody finds a half-made
        // index in the property.
        if (PreBundleMasterIndex != null)
            index.MergeWithPreBundledIndex(PreBundleMasterIndex, ActiveVariants);
        index.RefreshIndex();
        AssetBundleMasterIndexObject = index;
    }

    void Complete(AssetBundleLoadOperation operation)
    {
        // The index bundle is released without its assets, and Initialized is settled before any
        // event below, so listeners already see the outcome.
        if (operation == _initialization)
        {
            _initialization.AssetBundleIndex.ReleaseAssetBundle(unloadAssets: false);
            _initialization = null;
            Initialized = !operation.HasError;
        }

        if (operation.HasError)
        {
            // Reverses the account of a load that brought nothing; otherwise the bundle would
            // count as held for an asset that never came.
            if (operation is AssetBundleLoadAssetOperation { AssetBundleIndex: { } bundle } failed)
                _tracker.TakeBack(bundle, failed.Key);
            // An error that came with a bundle is logged in OnUpdate when the bundle completes, so
            // only the others are logged here.
            if (operation.FailedBundle == null)
                Debug.LogError("[ASSET BUNDLE] " + operation.Error);
            DidAssetBundleLoadOperationErrorEvent?.Raise(operation);
        }

        // Those who wait for this operation hear first, then the general listeners.
        // OnDidInitializeEvent follows last and only for an index that arrived; a failed one ends
        // with the error and complete events.
        operation.TellCompleted();
        DidAssetBundleLoadOperationCompleteEvent.Raise(operation);
        if (operation is AssetBundleLoadMasterIndexOperation && Initialized)
            OnDidInitializeEvent.Raise(this);
    }
}
