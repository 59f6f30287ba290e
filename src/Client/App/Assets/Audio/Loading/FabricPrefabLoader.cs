/*
 * Brings sound templates into one group of the sound tree. LoadAll takes the whole family and
 * LoadSublist the named events; both fill the resource list and go on to LoadList, which starts
 * the object loader. When the objects are there, OnObjectsLoaded starts LoadFabricAssetsOneByOne,
 * which registers them one after another and finally tells the caller. The object loader and the
 * list loader are components of the same object, fetched by Connect. StopLoading can step in while
 * objects load or while they are being registered.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;

/// <summary>
/// Loads a family of sounds and puts them where audio events reach them: all of them, or those that somebody names. Sounds of some sections come
/// and go with these by themselves.
/// </summary>
public partial class FabricPrefabLoader : Behaviour
{
    [Stored] string _label = "";
    [Stored] AudioImportance _audioImportance = AudioImportance.Vital;
    [Stored] AudioSubType _audioSubType;
    [Stored] SectionID[] _sectionSpecificSections = [];
    [Stored] bool _loadAllOnStart;
    [Stored] bool _loadAllOnAssetIndexesInitialized;

    /// <summary>Gives the samples back before the sounds go.</summary>
    [Stored] bool _unloadPreloadedAudio;

    /// <summary>Waits between two sounds, so that no frame takes longer.</summary>
    [Stored] float _delayBetweenAudioLoadsSeconds = 0.01f;

    /// <summary>Sounds of this loader: others may have put some into the same part of the tree.</summary>
    readonly List<SceneObject> _loaded = new();
    string _fabricManagerHierarchyPath = "";
    /// <summary>
    /// Null until GetAllResources has put the list together; kept for later calls.
    /// </summary>
    List<AssetBundleResource>? _allResources;
    AsyncGameObjectLoader? _objectLoader;
    AssetBundleResourceListLoader? _resourceListLoader;
    /// <summary>
    /// There is room for one caller: a new LoadSublist replaces the one that waits, and TellCaller
    /// empties it.
    /// </summary>
    Action<FabricPrefabLoader>? _callback;
    Routine? _loadingCoroutine;
    /// <summary>
    /// Result of the last section check, kept for a session that starts later.
    /// </summary>
    bool _sectionIDMatched;
    /// <summary>
    /// Set once every sound has been worked through, and cleared by UnloadFabricAssets.
    /// </summary>
    bool _loadedAllFinished;
    /// <summary>
    /// Set from LoadAll until the objects arrive, the list proves empty, or the load is stopped or
    /// unloaded.
    /// </summary>
    bool _loadedAllStarted;

    public string LoaderLabel => _label;
    public AudioImportance LoaderAudioImportance => _audioImportance;

    static AssetLookupManager? Lookup => Hub.AssetBundles.AssetLookup;
    /// <summary>
    /// Looked up at each use, as the audio manager may be missing; then it is null.
    /// </summary>
    AudioComponent? Group => Audio.OrNull()?.Find(_fabricManagerHierarchyPath);
    static SectionManager Sections => Hub.SectionManager;
    static AudioManager? Audio => AudioManager.Instance;

    /// <summary>Does nothing while it is at it, also not with the callback.</summary>
    public void LoadAll(Action<FabricPrefabLoader>? callback)
    {
        if (_loadedAllStarted)
            return;

        (_callback, _loadedAllStarted) = (callback, true);
        Connect();
        if (_resourceListLoader == null)
            return;
        // A list that already has resources is loaded as it stands; only an empty one is filled
        // with the family.
        if (_resourceListLoader.Resources.Count == 0 && GetAllResources() is { } all)
            _resourceListLoader.AddResources(all);
        LoadList();
    }

    /// <summary>Loads only the sounds of these events.</summary>
    /// <param name="fabricEventUsageCounts">By the names of the events.</param>
    public void LoadSublist(Dictionary<string, int> fabricEventUsageCounts, Action<FabricPrefabLoader> callback)
    {
        _callback = callback;
        Connect();
        if (fabricEventUsageCounts == null)
        {
            // With no names there is nothing to load, but the caller is told at once and need not
            // wait.
            TellCaller();
            return;
        }

        if (IsAmbience)
        {
            Debug.LogError("FabricPrefabLoader::LoadSublist() the StarbaseAmbienceControllers deal with loading");
            return;
        }

        // Only the names count here; the usage numbers are not read.
        var found = Table().Where(entry => fabricEventUsageCounts.ContainsKey(entry.StringKey)).ToList();
        // Missing names are reported and the rest is loaded all the same: of three names with two
        // found, the log says 2/3 and then names the third.
        if (found.Count < fabricEventUsageCounts.Count)
        {
            Debug.LogErrorFormat("FabricPrefabLoader: LoadSublist did not load all of the sub list Loaded:{0}/{1}. Ensure the fabric prefabs are in the assetDatabase",
                found.Count, fabricEventUsageCounts.Count);
            foreach (var missing in fabricEventUsageCounts.Keys.Where(key => !found.Exists(entry => entry.StringKey == key)))
                Debug.LogErrorFormat("FabricPrefabLoader: LoadSublist missing:{0}", missing);
        }

        if (_resourceListLoader != null)
            _resourceListLoader.AddResources(found.ConvertAll(static entry => entry.Resource));
        LoadList();
    }

    /// <summary>Ends a load that is under way.</summary>
    public void StopLoading(bool unload)
    {
        if (_objectLoader is { IsLoadInProgress: true })
        {
            // Taken off before the stop, so that a completion raised while stopping can't start
            // the registering routine.
            _objectLoader.OnComplete -= OnObjectsLoaded;
            _objectLoader.StopLoading();
        }
        else if (_loadingCoroutine is { IsDone: false })
        {
            // By now some sounds may be registered already. They stay in the tree unless the
            // caller asked to unload.
            StopRoutine(_loadingCoroutine);
            _loadingCoroutine = null;
            if (unload)
                UnloadFabricAssets(true);
        }

        _loadedAllStarted = false;
    }

    public List<AssetBundleResource>? GetAllResources()
    {
        // Later calls hand out the same list, not a copy, so whoever changes it changes it for
        // all.
        if (_allResources != null)
            return _allResources;

        if (IsAmbience)
        {
            Debug.LogError("FabricPrefabLoader::GetAllResources() the StarbaseAmbienceControllers deal with loading all");
            return null;
        }

        // Environment sounds give an empty list. With no resources set beforehand, LoadAll then
        // goes straight to telling the caller.
        return _allResources = _audioSubType == AudioSubType.Environment ? new List<AssetBundleResource>() : Table().Select(static entry => entry.Resource).ToList();
    }

    /// <summary>
    /// Ambience families have no list here and count as 0, after the error has been logged.
    /// </summary>
    public int GetAllResourcesCount() => GetAllResources()?.Count ?? 0;

    /// <summary>
    /// With no sections listed this is false for every section.
    /// </summary>
    public bool IsASectionThisAudioShouldBeLoadedIn(SectionID sectionId) => Array.IndexOf(_sectionSpecificSections, sectionId) >= 0;

    bool IsAmbience => _audioSubType is AudioSubType.StarbaseInteriorAmbience or AudioSubType.StarbaseExteriorAmbience;

    void Connect()
    {
        _objectLoader = GetComponent<AsyncGameObjectLoader>();
        _resourceListLoader = GetComponent<AssetBundleResourceListLoader>();
        // Only logged: without the lookup Table yields no entries.
        if (Lookup == null)
            Debug.LogError("assetLookupManager is null, hub asset bundle initialization must not be complete");
    }

    /// <summary>
    /// Sounds of sections are collected for each listed section in turn, with the section's number
    /// as the key. The other families come from one table each.
    /// </summary>
    IEnumerable<AudioDefinition> Table() => _audioSubType switch
    {
        AudioSubType.SectionSpecificAudio => _sectionSpecificSections.SelectMany(static section => Lookup.OrNull()?.GetAssetIndexEntries<SectionSpecificAudioDefinition>((long)section) ?? []),
        AudioSubType.CommonUI => Lookup.OrNull()?.GetAssetIndexEntries<CommonUIAudioDefinition>() ?? [],
        AudioSubType.Officer => Lookup.OrNull()?.GetAssetIndexEntries<OfficerAudioDefinition>() ?? [],
        _ => Lookup.OrNull()?.GetAssetIndexEntries<BattleAudioDefinition>() ?? []
    };

    void LoadList()
    {
        // An empty list is an ordinary end: the caller hears of it, and the cleared flag lets
        // LoadAll be called again.
        if (_objectLoader == null || _resourceListLoader == null || _resourceListLoader.Resources.Count == 0)
        {
            _loadedAllStarted = false;
            TellCaller();
            return;
        }

        // Subscribed before the start, or a completion within Load itself would be missed.
        _objectLoader.OnComplete += OnObjectsLoaded;
        _objectLoader.Load();
    }

    void OnObjectsLoaded(AsyncGameObjectLoader loader, List<SceneObject?> sounds)
    {
        // LoadList subscribes anew for each load; without this a second load would run the handler
        // twice.
        loader.OnComplete -= OnObjectsLoaded;
        _loadedAllStarted = false;
        _loadingCoroutine = StartRoutine(LoadFabricAssetsOneByOne(sounds));
    }

    IEnumerator LoadFabricAssetsOneByOne(List<SceneObject?> objects)
    {
        foreach (var sound in objects)
        {
            // An object that isn't there is skipped without a pause.
            if (sound == null)
                continue;

            // Without a sound tree nobody would ever take them away again.
            if (Audio.OrNull()?.LoadAsset(sound, _fabricManagerHierarchyPath) == true)
                _loaded.Add(sound);
            else
                Destroy(sound);
            // Paid after each sound, also the last: with the default of 0.01 seconds, 50 sounds
            // take at least half a second.
            yield return _delayBetweenAudioLoadsSeconds;
        }

        // Comes after the loop, so that the group already contains every new sound when it loads
        // its samples. The other families are not loaded ahead here.
        if (_audioSubType is AudioSubType.SectionSpecificAudio or AudioSubType.CommonUI)
            Group.OrNull()?.LoadAudio();
        _loadedAllFinished = true;
        TellCaller();
    }

    void TellCaller()
    {
        // Emptied before the call, so that a callback can start another load with a callback of
        // its own without losing it, and is itself not called twice.
        var callback = _callback;
        _callback = null;
        callback?.Invoke(this);
    }
}
