using System;
using System.Linq;
using System.Runtime.CompilerServices;

namespace Vantro.Client.AssetBundles;

/// <summary>What the manager announces.</summary>
public partial class AssetBundleManager
{
    static readonly ConditionalWeakTable<WillUnloadAllAssetBundlesListener, object?> WillUnloadAllListeners = new();

    /// <summary>The bundle's id, and whether it comes over the network.</summary>
    public static HubEvent<ushort, bool> DidAssetBundleDownloadBeginEvent;

    /// <summary>The bundle's id, 0 for an asset that is in none, and what went wrong, if anything.</summary>
    public static HubEvent<ushort, string?> DidAssetBundleDownloadCompleteEvent;

    public static event Action<AssetBundleLoadOperation>? DidAssetBundleLoadOperationErrorEvent;
    public static HubEvent<AssetBundleLoadOperation> OnAssetBundleLoadOperationProgressEvent;

    public static HubEvent<AssetBundleManager> OnDidInitializeEvent;

    /// <summary>Raised for every load, whether it went well or not.</summary>
    public static HubEvent<AssetBundleLoadOperation> DidAssetBundleLoadOperationCompleteEvent;
    public static HubEvent<ushort, bool> WillUnloadAssetBundleEvent;
    public static HubEvent OnBulkDownloadCompleteEvent;

    public static void TriggerBulkDownloadCompleteEvent() => OnBulkDownloadCompleteEvent.Raise();

    /// <summary>The listener is told once and not kept alive.</summary>
    public static void AddWillUnloadAllAssetBundlesListener(WillUnloadAllAssetBundlesListener listener)
    {
        if (listener != null)
            WillUnloadAllListeners.TryAdd(listener, null);
    }

    public static void RemoveWillUnloadAllAssetBundlesListener(WillUnloadAllAssetBundlesListener listener) => WillUnloadAllListeners.Remove(listener);

    internal static void TellProgress(AssetBundleLoadOperation operation) => OnAssetBundleLoadOperationProgressEvent.Raise(operation);

    static void TriggerWillUnloadAllAssetBundlesEvent()
    {
        var listeners = WillUnloadAllListeners.Select(entry => entry.Key).ToArray();
        WillUnloadAllListeners.Clear();
        OneByOne.Do(listeners, "when the asset bundles went", static listener => listener.OnWillUnloadAllAssetBundles());
    }

    static void ForgetListenersOfSession()
    {
        DidAssetBundleDownloadBeginEvent = default;
        DidAssetBundleDownloadCompleteEvent = default;
        DidAssetBundleLoadOperationErrorEvent = null;
        OnAssetBundleLoadOperationProgressEvent = default;
    }
}
