/*
 * Starts a load for the listed resources and then polls them in OnUpdate until none is loading or
 * has tries left. Load makes the first try; OnUpdate repeats those that are neither loaded nor
 * loading, and raises OnComplete when nothing is left to wait for. IsLoadInProgress guards this
 * cycle: it refuses a second Load and switches the polling off. The resources still in the list
 * are released when the component is destroyed.
 */
using System;
using System.Collections.Generic;

namespace Vantro.Client.AssetBundles;

/// <summary>Loads a list of assets for its scene object, and says when all are there.</summary>
public class AssetBundleResourceListLoader : Behaviour, WillUnloadAllAssetBundlesListener
{
    /// <summary>
    /// Counts the first try too, so a failed resource is repeated twice at most.
    /// </summary>
    const int MaxTries = 3;

    [Stored] List<AssetBundleResource> _resources = new();
    [Stored] bool _loadOnStart;

    readonly Dictionary<AssetBundleResource, int> _tries = new();

    public event Action<AssetBundleResourceListLoader>? OnBegin;

    /// <summary>What could not be had after several tries is among them, and not loaded.</summary>
    public HubEvent<AssetBundleResourceListLoader, List<AssetBundleResource>> OnComplete;

    public List<AssetBundleResource> Resources => _resources;
    public bool IsLoadInProgress { get; private set; }
    /// <summary>
    /// Also true for an empty list.
    /// </summary>
    public bool IsAllLoaded => _resources.TrueForAll(resource => resource.IsLoaded);

    public bool AddResource(AssetBundleResource resource)
    {
        if (resource.IsEmpty)
            return false;

        _resources.Add(resource);
        return true;
    }

    public bool AddResources(List<AssetBundleResource> resources)
    {
        if (resources == null)
        {
            Debug.LogError("Cannot add null");
            return false;
        }

        // Empty resources are skipped without changing the result, which is true even if nothing
        // was added.
        foreach (var resource in resources)
            AddResource(resource);
        return true;
    }

    public void ClearResources() => _resources.Clear();

    /// <summary>Says nothing for an empty list but that it begins.</summary>
    public void Load()
    {
        if (IsLoadInProgress)
        {
            Debug.LogError("AssetBundleResourceListLoader: A Load is already in progress.");
            return;
        }

        // Raised before the list is counted, so a listener can still add resources to this load.
        OnBegin?.Raise(this);
        _tries.Clear();
        IsLoadInProgress = _resources.Count > 0;
        foreach (var resource in _resources)
            Try(resource);
    }

    public int FindIndexOfAssetName(string assetName) => FindIndexOfAssetName(assetName, _resources);

    /// <summary>-1 when no loaded asset of the list is called so.</summary>
    public static int FindIndexOfAssetName(string assetName, List<AssetBundleResource> resources)
    {
        // Null entries and those not loaded are passed over, and of several with the same name the
        // first is found.
        var index = resources.FindIndex(resource => resource is { IsLoaded: true } && resource.LoadedAssetName == assetName);
        if (index < 0)
            Debug.LogErrorFormat("FindIndexOfAssetName: Could not find asset {0} in resources list (count = {1}).", assetName, resources.Count);
        return index;
    }

    protected override void OnEnabled() => AssetBundleManager.AddWillUnloadAllAssetBundlesListener(this);

    protected override void OnStarted()
    {
        if (_loadOnStart)
            Load();
    }

    protected override void OnUpdate()
    {
        if (!IsLoadInProgress)
            return;

        var isWaiting = false;
        // Goes through a copy, so that a change of the list during a try can't break the loop. The
        // |= evaluates its right side even when isWaiting is true already; a short-circuiting ||
        // would hold back the retries behind the first waiting resource.
        foreach (var resource in _resources.ToArray())
            isWaiting |= !resource.IsLoaded && (resource.IsLoading || Try(resource));
        if (isWaiting)
            return;

        // Cleared before the event, so that a listener can call Load again from within it.
        IsLoadInProgress = false;
        OnComplete.Raise(this, _resources);
    }

    protected override void OnDisabled() => AssetBundleManager.RemoveWillUnloadAllAssetBundlesListener(this);

    protected override void OnDestroyed()
    {
        foreach (var resource in _resources)
            resource.Release(true);
        OnBegin = null;
        OnComplete = default;
    }

    /// <summary>
    /// Stops the polling, so the interrupted load is neither tried again nor reported through
    /// OnComplete.
    /// </summary>
    void WillUnloadAllAssetBundlesListener.OnWillUnloadAllAssetBundles() => IsLoadInProgress = false;

    /// <summary>False when it has failed too often.</summary>
    bool Try(AssetBundleResource resource)
    {
        // A resource without an entry, such as one added during the load, starts at 0. Counts 0, 1
        // and 2 lead to a try, and 3 ends it.
        var tries = _tries.GetValueOrDefault(resource);
        if (tries == MaxTries)
            return false;

        _tries[resource] = tries + 1;
        resource.Load(null, SceneObject, bootStrapLoad: true);
        return true;
    }
}
