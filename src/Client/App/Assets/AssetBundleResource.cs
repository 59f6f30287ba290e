using System;
using System.Collections;
using System.Diagnostics.CodeAnalysis;

namespace Vantro.Client.AssetBundles;

/// <summary>
/// Names an asset of the bundles, and loads it when it is needed. In content files it is written as the asset's id. Whoever loads it says for
/// whom; the asset lives at least as long as that object.
/// </summary>
[AssetId]
public class AssetBundleResource : IParsable<AssetBundleResource>, IDisposable, WillUnloadAllAssetBundlesListener
{
    static AssetBundleManager? _manager;

    [Stored] string _editorGuid = "";
    [Stored] int _instanceId;
    [Stored] ResourceLoadPriority _priority = ResourceLoadPriority.Default;

    ResourceLoadPriority _overridePriority = ResourceLoadPriority.None;
    AssetBundleLoadAssetOperation? _loadOperation;

    public AssetBundleResource()
    {
    }

    public AssetBundleResource(AssetBundleResource other) => (_editorGuid, _priority) = (other._editorGuid, other._priority);

    public HubEvent<AssetBundleResource> DidCompleteLoadEvent;
    public HubEvent<AssetBundleResource, string> DidFailLoadEvent;

    /// <summary>Whoever shows the asset has to stop now.</summary>
    public HubEvent<AssetBundleResource> WillReleaseResourceEvent;

    /// <summary>The id of the asset.</summary>
    public string Guid => _editorGuid;

    public int HashedGUID => NameHash.Of(_editorGuid);

    /// <summary>True when it names no asset.</summary>
    public bool IsEmpty => string.IsNullOrEmpty(_editorGuid);

    [MemberNotNullWhen(true, nameof(LoadedResource), nameof(_loadOperation))]
    public bool IsLoaded => LoadedResource != null && _loadOperation != null;

    [MemberNotNullWhen(true, nameof(_manager), nameof(_loadOperation))]
    public bool IsLoading { get; private set; }

    public EngineObject? LoadedResource { get; private set; }
    public ushort LoadedBundleID => IsLoaded ? _loadOperation.BundleID : (ushort)0;
    public string LoadedAssetName => IsLoaded ? _loadOperation.AssetName : "";
    public bool HasFailed { get; private set; }
    public string Error { get; private set; } = "";

    /// <summary>Set by a holder who can't wait any longer.</summary>
    public bool LoadingInterupted { get; set; }

    public float Progress => IsLoaded ? 1 : IsLoading ? _loadOperation.Progress : 0;
    public ResourceLoadPriority TransientPriority => _overridePriority != ResourceLoadPriority.None ? _overridePriority : _priority;

    /// <summary>The path, for messages.</summary>
    public string ResourcePath => _manager == null || _manager.AssetBundleMasterIndexObject == null ? "No name available"
        : _manager.FindAssetIndex(HashedGUID, _editorGuid, false)?.ToString() ?? "No name available";

    /// <summary>Holds for the next load only, or for the one that waits now.</summary>
    public ResourceLoadPriority PriorityOverride
    {
        set
        {
            if (IsLoading)
                _manager.ReprioritizeLoadOperation(_loadOperation, value);
            else
                _overridePriority = value;
        }
    }

    [return: NotNullIfNotNull(nameof(guid))]
    public static AssetBundleResource? GenerateAssetBundleResource(string? guid, ResourceLoadPriority priority = ResourceLoadPriority.Default)
    {
        if (!string.IsNullOrEmpty(guid))
            return new AssetBundleResource { _editorGuid = guid, _priority = priority };

        Debug.LogError("[ASSET BUNDLE RESOURCE] Can't instantiate new AssetBundleResource without the guid set.");
        return null;
    }

    /// <summary>An object to load assets for, where the code has none of its own. Give it to <see cref="AssetBundleManager.DestroyObjectAndAssets"/> at the end.</summary>
    public static SceneObject CreateTrackerObject(string name = "ABR_REFERENCE")
    {
        var tracker = new SceneObject(name);
        tracker.KeepAcrossScenes();
        return tracker;
    }

    public static AssetBundleResource Parse(string s, IFormatProvider? provider) => new() { _editorGuid = AuthoredValue.SaysNone(s) ? "" : s };

    public static bool TryParse(string? s, IFormatProvider? provider, [MaybeNullWhen(false)] out AssetBundleResource result)
    {
        result = s == null ? null : Parse(s, provider);
        return result != null;
    }

    public void Load<T>(object? loaderReference) => Load(typeof(T), loaderReference, false);

    /// <summary>When the asset is there or on its way already, this adds a holder and no event follows for it alone.</summary>
    /// <param name="typeOverride">Null to load the asset as what it is.</param>
    /// <param name="loaderReference">For whom it is loaded.</param>
    /// <param name="bootStrapLoad">Takes it from the package before the login has found the server.</param>
    public void Load(Type? typeOverride, object? loaderReference, bool bootStrapLoad)
    {
        if (_manager == null)
            return;

        if (IsLoaded || IsLoading)
        {
            _manager.Hold(_loadOperation, loaderReference);
            return;
        }

        (HasFailed, Error, LoadingInterupted) = (false, "", false);
        var priority = TransientPriority;
        _overridePriority = ResourceLoadPriority.None;
        if (priority == ResourceLoadPriority.Required)
            StreamingLoadingScreenManager.AddBlockingStreamingResource(this, false);

        _loadOperation = _manager.LoadAssetAsync(HashedGUID, _editorGuid, priority, typeOverride, loaderReference, bootStrapLoad);
        if (_loadOperation == null)
        {
            Fail($"Failed to load asset with guid: \"{_editorGuid}\"");
            return;
        }

        IsLoading = true;
        if (StreamingLoadingScreenManager.OnAllItemAdded.Count > 0)
            StreamingLoadingScreenManager.AddLoadingResource(this, true);
        AssetBundleManager.AddWillUnloadAllAssetBundlesListener(this);
        _loadOperation.Completed += OnCompleted;
    }

    /// <summary>Loads the asset and hands it on, at once when it is there.</summary>
    /// <param name="host">Runs the routine.</param>
    /// <param name="fileAvailableCallback">Gets none when the asset is of another type.</param>
    /// <param name="fileFailedLoadCallback">Is told what went wrong. May be null.</param>
    /// <param name="loaderReference">For whom it is loaded.</param>
    public Routine? GetLoadedResource<T>(Behaviour host, Action<T>? fileAvailableCallback, Action<string>? fileFailedLoadCallback, object? loaderReference) where T : EngineObject
    {
        if (IsLoaded && fileAvailableCallback != null)
        {
            Load(null, loaderReference, false);
            fileAvailableCallback(As<T>()!);
            return null;
        }

        if (host == null)
            return null;

        if (host.IsActiveAndEnabled)
            return host.StartRoutine(LoadAndWaitUntilDone(fileAvailableCallback, fileFailedLoadCallback, loaderReference));

        var problem = $"{host.GetType().Name} of '{host.Name}' is switched off and can't load '{_editorGuid}'.";
        Debug.LogError(problem, host);
        fileFailedLoadCallback?.Invoke(problem);
        return null;
    }

    public IEnumerator LoadAndWaitUntilDone<T>(Action<T>? fileAvailableCallback, object? loaderReference) where T : EngineObject =>
        LoadAndWaitUntilDone(fileAvailableCallback, null, loaderReference);

    /// <summary>Forgets the asset. It stays in memory for the others who hold it, and for those for whom it was loaded.</summary>
    /// <param name="clearMemory">Ends the asset itself when nobody else holds it. Templates stay until their bundle goes.</param>
    public void Release(bool clearMemory)
    {
        if (IsLoading || _manager == null)
            return;

        WillReleaseResourceEvent.Raise(this);
        if (clearMemory && IsLoaded && LoadedResource is not SceneObject)
            _manager.UnloadAsset(_loadOperation, LoadedResource);
        Dispose();
    }

    /// <summary>Forgets the asset and tells nobody.</summary>
    public void Dispose()
    {
        AssetBundleManager.RemoveWillUnloadAllAssetBundlesListener(this);
        if (_loadOperation != null)
            _loadOperation.Completed -= OnCompleted;
        IsLoading = false;
        _loadOperation = null;
        LoadedResource = null;
    }

    void WillUnloadAllAssetBundlesListener.OnWillUnloadAllAssetBundles()
    {
        WillReleaseResourceEvent.Raise(this);
        Dispose();
    }

    internal static void InitializeManager(AssetBundleManager manager) => _manager = manager;

    IEnumerator LoadAndWaitUntilDone<T>(Action<T>? fileAvailableCallback, Action<string>? fileFailedLoadCallback, object? loaderReference) where T : EngineObject
    {
        if (IsEmpty)
            Debug.LogError("[ABR] wants to load a resource with no guid setup!");

        Activity.Hasten();
        yield return null;
        yield return WaitForLoadedResource.LoadAndWait(this, loaderReference, false);
        if (IsLoaded)
            fileAvailableCallback?.Invoke(As<T>()!);
        else
            fileFailedLoadCallback?.Invoke(Error);
    }

    void OnCompleted(AssetBundleLoadOperation operation)
    {
        if (operation != _loadOperation)
            return;

        if (operation.HasError)
        {
            Fail(operation.Error);
            return;
        }

        _loadOperation.Completed -= OnCompleted;
        IsLoading = false;
        LoadedResource = operation.GetAsset(_instanceId);
        DidCompleteLoadEvent.Raise(this);
    }

    void Fail(string error)
    {
        Dispose();
        (HasFailed, Error) = (true, error);
        DidFailLoadEvent.Raise(this, error);
    }

    /// <summary>A template answers for the components on it.</summary>
    T? As<T>() where T : EngineObject => LoadedResource switch
    {
        T asked => asked,
        SceneObject template => template.GetComponent(typeof(T)) as T,
        _ => null,
    };
}
