/*
 * Preload only starts the load of _prefab, while LoadPrefabs also has Spawn place the station
 * under _holderTransform, where its MainHullSpawner, if it has one, loads the parts. OnHullSpawned
 * then gathers the streaming models of modules and hull into _LODList, which FullyInitialised
 * checks for visibility whenever it is asked. Unload destroys what was made and resets the state,
 * so that LoadPrefabs can begin anew.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.Utils;

/// <summary>Brings a whole station into the scene, and says when all of it can be seen.</summary>
public class StarbaseLargePrefabLoader : Behaviour
{
    [Stored] AssetBundleResource _prefab = new();

    /// <summary>Gets the station. Its locators hold the modules.</summary>
    [Stored] Transform _holderTransform;

    Action<SceneObject>? _skeletonLoadedCallback;
    MainHullSpawner? _mainHullSpawner;
    SceneObject? _spawnedObj;

    /// <summary>Holds the bundles as long as it exists.</summary>
    SceneObject? _objectReference;
    /// <summary>
    /// Null until OnHullSpawned has run; an empty list means that there is no model to wait for.
    /// </summary>
    List<AssetLODStreaming>? _LODList;
    bool _hasFailed;

    /// <summary>Ahead of time, after everything else.</summary>
    public void Preload() => Load(ResourceLoadPriority.Preload);

    /// <param name="callback">Gets the station as soon as it stands, still without its parts. May be null.</param>
    public void LoadPrefabs(Action<SceneObject> callback)
    {
        _skeletonLoadedCallback = callback;
        Load(ResourceLoadPriority.Required);
        if (_prefab.IsLoaded)
        {
            Spawn(_prefab);
            return;
        }

        // Takes off the handlers of an earlier call, so that asking twice doesn't subscribe Spawn
        // and Fail twice.
        Leave();
        _prefab.DidCompleteLoadEvent += Spawn;
        _prefab.DidFailLoadEvent += Fail;
    }

    /// <summary>True also when the station can't be had, so that nobody waits for it.</summary>
    public bool FullyInitialised() => _hasFailed || _spawnedObj != null && (_mainHullSpawner == null || _mainHullSpawner.IsDone) &&
        _LODList != null && _LODList.TrueForAll(static model => model == null || model.AllMeshVisible);

    public void Unload()
    {
        Leave();
        var bundles = Hub.AssetBundles.AssetBundleManager;
        foreach (var held in (ReadOnlySpan<EngineObject?>)[_spawnedObj, _mainHullSpawner, _objectReference])
        {
            if (held != null)
                bundles.DestroyObjectAndAssets(held);
        }

        (_spawnedObj, _mainHullSpawner, _objectReference, _LODList, _skeletonLoadedCallback, _hasFailed) = (null, null, null, null, null, false);
    }

    protected override void OnDestroyed()
    {
        Leave();
        _skeletonLoadedCallback = null;
    }

    void Load(ResourceLoadPriority priority)
    {
        if (_objectReference == null)
            _objectReference = AssetBundleResource.CreateTrackerObject();
        // A prefab still loading from Preload gets the Required priority once LoadPrefabs asks for
        // it; a loaded one keeps what it had.
        if (!_prefab.IsLoaded)
            _prefab.PriorityOverride = priority;
        _prefab.Load(null, _objectReference, false);
    }

    void Leave()
    {
        _prefab.DidCompleteLoadEvent -= Spawn;
        _prefab.DidFailLoadEvent -= Fail;
    }

    void Fail(AssetBundleResource prefab, string error)
    {
        Leave();
        _hasFailed = true;
        Debug.LogErrorFormat("{0} with GUID: {1} failed to load in starbase", prefab.ResourcePath, prefab.Guid);
    }

    void Spawn(AssetBundleResource prefab)
    {
        Leave();
        if (_spawnedObj != null || prefab.LoadedResource is not SceneObject template)
            return;

        _spawnedObj = Instantiate(template, _holderTransform, true);
        _mainHullSpawner = _spawnedObj.GetComponent<MainHullSpawner>();
        // Without a spawner no event would come, so the list is made here from the modules alone.
        if (_mainHullSpawner == null)
            OnHullSpawned([]);
        else
        {
            // Subscribed first, as LoadAll raises the event before it returns when the parts are
            // all loaded or empty.
            _mainHullSpawner.OnAllAssetsAreCreatedEvent += OnHullSpawned;
            _mainHullSpawner.LoadAll();
        }

        _skeletonLoadedCallback?.Invoke(_spawnedObj);
    }

    void OnHullSpawned(List<AssetLODStreaming> hull)
    {
        var modules = _holderTransform.SceneObject.GetComponentInChildren<LocatorManager>() is { } locators ? locators.GetLocators() : [];
        // Takes the first child of each occupied place and drops those without an
        // AssetLODStreaming: four places, one empty and one with a plain module, and a hull of
        // three models give 2 + 3 = 5 entries.
        _LODList = [.. modules.Where(static place => place.Children.Count > 0).Select(static place => place.Children[0].SceneObject.GetComponent<AssetLODStreaming>())
            .OfType<AssetLODStreaming>(), .. hull];
    }
}
