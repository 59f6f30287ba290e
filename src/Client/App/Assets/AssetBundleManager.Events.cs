using System;
using System.Linq;
using System.Runtime.CompilerServices;
using Vantro.OrvexServer.Events;

namespace Vantro.Client.AssetBundles;

/// <summary>What the manager announces. A handler of an event that outlives the session is held once.</summary>
public partial class AssetBundleManager
{
    static readonly ConditionalWeakTable<WillUnloadAllAssetBundlesListener, object?> WillUnloadAllListeners = new();

    static Action<AssetBundleManager>? _onDidInitialize;
    static Action<AssetBundleLoadOperation>? _didAssetBundleLoadOperationComplete;
    static Action<ushort, bool>? _willUnloadAssetBundle;

    /// <summary>The bundle's id, and whether it comes over the network.</summary>
    public static event Action<ushort, bool>? DidAssetBundleDownloadBeginEvent;

    /// <summary>The bundle's id, 0 for an asset that is in none, and what went wrong, if anything.</summary>
    public static event Action<ushort, string?>? DidAssetBundleDownloadCompleteEvent;

    public static event Action<AssetBundleLoadOperation>? DidAssetBundleLoadOperationErrorEvent;
    public static event Action<AssetBundleLoadOperation>? OnAssetBundleLoadOperationProgressEvent;

    public static event Action<AssetBundleManager> OnDidInitializeEvent
    {
        add => _onDidInitialize = _onDidInitialize - value + value;
        remove => _onDidInitialize -= value;
    }

    /// <summary>Raised for every load, whether it went well or not.</summary>
    public static event Action<AssetBundleLoadOperation> DidAssetBundleLoadOperationCompleteEvent
    {
        add => _didAssetBundleLoadOperationComplete = _didAssetBundleLoadOperationComplete - value + value;
        remove => _didAssetBundleLoadOperationComplete -= value;
    }

    public static event Action<ushort, bool> WillUnloadAssetBundleEvent
    {
        add => _willUnloadAssetBundle = _willUnloadAssetBundle - value + value;
        remove => _willUnloadAssetBundle -= value;
    }

    public static HubEvent OnBulkDownloadCompleteEvent;

    public static void TriggerBulkDownloadCompleteEvent() => OnBulkDownloadCompleteEvent.Raise();

    /// <summary>The listener is told once and not kept alive.</summary>
    public static void AddWillUnloadAllAssetBundlesListener(WillUnloadAllAssetBundlesListener listener)
    {
        if (listener != null)
            WillUnloadAllListeners.TryAdd(listener, null);
    }

    public static void RemoveWillUnloadAllAssetBundlesListener(WillUnloadAllAssetBundlesListener listener) => WillUnloadAllListeners.Remove(listener);

    internal static void TellProgress(AssetBundleLoadOperation operation) => Tell(OnAssetBundleLoadOperationProgressEvent, operation);

    /// <summary>A handler that throws keeps nothing from the others.</summary>
    internal static void Tell<T>(Action<T>? handlers, T argument)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
            Guarded(() => handler(argument));
    }

    static void Tell<T1, T2>(Action<T1, T2>? handlers, T1 first, T2 second)
    {
        foreach (var handler in Delegate.EnumerateInvocationList(handlers))
            Guarded(() => handler(first, second));
    }

    static void TriggerWillUnloadAllAssetBundlesEvent()
    {
        var listeners = WillUnloadAllListeners.Select(entry => entry.Key).ToArray();
        WillUnloadAllListeners.Clear();
        foreach (var listener in listeners)
            Guarded(listener.OnWillUnloadAllAssetBundles);
    }

    static void ForgetListenersOfSession()
    {
        DidAssetBundleDownloadBeginEvent = null;
        DidAssetBundleDownloadCompleteEvent = null;
        DidAssetBundleLoadOperationErrorEvent = null;
        OnAssetBundleLoadOperationProgressEvent = null;
    }

    static void Guarded(Action step)
    {
        try
        {
            step();
        }
        catch (Exception exception)
        {
            Debug.LogException(exception);
        }
    }
}
