/*
 * Loads a bundle of tables once and then finds entries in them by key. The event of the bundle
 * manager leads to Initialize, which starts a composite load; when that ends, OnLoaded registers
 * the tables and sets Initialized. Tables are kept by entry type and optional subtype, and the
 * searches by key look at the one without a subtype. _configLoadOperation is set only while the
 * load runs, which also keeps a second one from starting. Initialized is static and would outlive
 * the instance, so OnDestroyed resets it.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.AssetLookup;

/// <summary>Finds the asset that belongs to a key of the game's data, in tables that come with the content.</summary>
public class AssetLookupManager : Behaviour
{
    public const string ConfigBundleName = "configs/assetlookup";

    /// <summary>
    /// The tables of _tables in the order they were registered, so that OnDestroyed can release
    /// them in reverse.
    /// </summary>
    readonly List<AssetIndex> _loadedIndex = new();
    /// <summary>
    /// A null SubType means a table without one and differs from every number, -1 included.
    /// </summary>
    readonly Dictionary<(Type Entry, long? SubType), AssetIndex> _tables = new();
    AssetBundleManager _assetBundleManager = null!;
    AssetBundleLoadOperationComposite? _configLoadOperation;

    /// <summary>The tables are there.</summary>
    public static HubEvent DidRegisterAssetIndexes;

    public static bool Initialized { get; private set; }

    public static AssetLookupManager InstantiateHubComponement(SceneObject hub, AssetBundleManager bundleManager)
    {
        var holder = new SceneObject("AssetLookupManager");
        holder.Transform.SetParent(hub.Transform, true);
        var lookup = holder.AddComponent<AssetLookupManager>();
        lookup._assetBundleManager = bundleManager;
        return lookup;
    }

    /// <summary>Loads the tables, once. The operation ends with an error when they can't be had.</summary>
    /// <param name="bootStrapLoad">Takes those of the package, for scenes that run without a server.</param>
    /// <returns>Null when they are there, or when there is no such bundle.</returns>
    public AssetBundleLoadOperationComposite? Initialize(string configBundleName = ConfigBundleName, bool bootStrapLoad = false)
    {
        // A second caller gets the running load to wait for, or null once the tables are there.
        if (Initialized || _configLoadOperation != null)
            return _configLoadOperation;

        _configLoadOperation = _assetBundleManager.LoadAllAssetsFromBundleAsync(configBundleName, ResourceLoadPriority.Required, bootStrapLoad);
        // Nothing is stored in this case, so a later call tries again.
        if (_configLoadOperation == null)
            Debug.LogError("[ASSETLOOKUP MANAGER] Unable to retrieve configuration files from asset bundle manager.");
        else
            _configLoadOperation.Completed += OnLoaded;
        return _configLoadOperation;
    }

    public void ResetInternals()
    {
        // A load that ends after the reset must not register its tables or set Initialized again.
        if (_configLoadOperation != null)
            _configLoadOperation.Completed -= OnLoaded;
        _configLoadOperation = null;
        Initialized = false;
        _loadedIndex.Clear();
        _tables.Clear();
    }

    /// <summary>Takes only the first of several tables for one type.</summary>
    public void RegisterIndex(AssetIndex index)
    {
        if (index == null)
            return;

        // The default of -1 is not used as a key, so a table without subtypes is found by its type
        // alone.
        long? subType = index.HasDefinitionSubType ? index.DefinitionSubType : null;
        if (_tables.TryAdd((index.EntryType, subType), index))
            _loadedIndex.Add(index);
        else if (subType == null)
            Debug.LogErrorFormat("AssetLookup already contains an index for type {0}.", index.EntryType);
        else
            Debug.LogErrorFormat("AssetLookup already contains an index for type {0}, subType {1}", index.EntryType, subType);
    }

    public T? FindDefinition<T>(long key) where T : AssetDefinition => Find<T>(entry => entry.LongKey == key);
    public T? FindDefinition<T>(string key) where T : AssetDefinition => Find<T>(entry => entry.StringKey == key);
    /// <summary>
    /// Enum keys are compared by their number with LongKey; the name of the enum value plays no
    /// part.
    /// </summary>
    public T? FindDefinition<T>(Enum key) where T : AssetDefinition => FindDefinition<T>(Convert.ToInt64(key));

    /// <summary>
    /// The fallback is searched only when the desired key finds nothing, and the result is null
    /// when both fail.
    /// </summary>
    public T? FindDefinitionWithFallbackID<T>(long desiredKey, long fallbackKey) where T : AssetDefinition =>
        FindDefinition<T>(desiredKey) ?? FindDefinition<T>(fallbackKey);

    public T? FindDefinitionWithFallbackID<T>(string desiredKey, string fallbackKey) where T : AssetDefinition =>
        FindDefinition<T>(desiredKey) ?? FindDefinition<T>(fallbackKey);

    public T? FindDefinitionWithFallbackID<T>(Enum desiredKey, Enum fallbackKey) where T : AssetDefinition =>
        FindDefinition<T>(desiredKey) ?? FindDefinition<T>(fallbackKey);

    /// <summary>Null when there is no such table.</summary>
    public T[]? GetAssetIndexEntries<T>() where T : AssetDefinition => _tables.GetValueOrDefault((typeof(T), null))?.Entries as T[];

    /// <inheritdoc cref="GetAssetIndexEntries{T}()"/>
    public T[]? GetAssetIndexEntries<T>(long subType) where T : AssetDefinition => _tables.GetValueOrDefault((typeof(T), subType))?.Entries as T[];

    protected override void OnEnabled() => Hear(ref AssetBundleManager.OnDidInitializeEvent, OnBundlesReady);

    protected override void OnDestroyed()
    {
        // Has to come before ResetInternals, which empties this list.
        for (var i = _loadedIndex.Count - 1; i >= 0; i--)
            _loadedIndex[i].ReleaseAll();
        ResetInternals();
    }

    void OnBundlesReady(AssetBundleManager manager) => Initialize();

    void OnLoaded(AssetBundleLoadOperation operation)
    {
        // Cleared before the error check, so that Initialize can start a new load after a failure.
        _configLoadOperation = null;
        if (operation.HasError)
        {
            Debug.LogErrorFormat("[ASSETLOOKUP MANAGER] Unable to load the configuration files: {0}", operation.Error);
            return;
        }

        // OfType passes over whatever else lies in the bundle, so it may hold assets that are no
        // tables.
        foreach (var index in ((AssetBundleLoadOperationComposite)operation).Assets.OfType<AssetIndex>())
            RegisterIndex(index);
        // Set after the tables are registered and before the event, so that whoever hears it can
        // search at once.
        Initialized = true;

        // Whoever hears it goes on to load what only a server's index names.
        if (AssetBundleManager.Initialized)
            DidRegisterAssetIndexes.Raise();
    }

    /// <summary>
    /// Walks the table from the front, so the first of several entries with one key wins. A missing
    /// table and a missing key both give null, and the cost grows with the length of the table.
    /// </summary>
    T? Find<T>(Predicate<T> match) where T : AssetDefinition => GetAssetIndexEntries<T>() is { } entries ? Array.Find(entries, match) : null;
}
