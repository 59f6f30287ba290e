/*
 * Ties an asset to a key, which is a number, a text or both. The static Find methods hand the
 * search to the lookup manager, while CreateInstance builds entries in code instead of from stored
 * data.
 */
using System.Collections.Generic;

namespace Vantro.Client.AssetLookup;

/// <summary>Says which asset belongs to a key of the game's data.</summary>
public class AssetDefinition
{
    /// <summary>
    /// Means no number, since IsValid accepts numbers from 0 up.
    /// </summary>
    [Stored] long _longKey = -1;
    [Stored] string _stringKey = "";
    [Stored] AssetBundleResource _resource = new();

    public long LongKey => _longKey;
    public string StringKey => _stringKey;
    public AssetBundleResource Resource => _resource;
    static AssetLookupManager Lookup => Hub.AssetBundles.AssetLookup;

    /// <summary>Null when the game has no such asset for that key.</summary>
    public static T? Find<T>(long key) where T : AssetDefinition => Lookup.FindDefinition<T>(key);

    /// <inheritdoc cref="Find{T}(long)"/>
    public static T? Find<T>(string key) where T : AssetDefinition => Lookup.FindDefinition<T>(key);

    public static T CreateInstance<T>(long longKey, string stringKey, AssetBundleResource resource) where T : AssetDefinition, new() =>
        new() { _longKey = longKey, _stringKey = stringKey, _resource = resource };

    public static T CreateInstance<T>(long longKey, AssetBundleResource resource) where T : AssetDefinition, new() => CreateInstance<T>(longKey, "", resource);
    public static T CreateInstance<T>(string stringKey, AssetBundleResource resource) where T : AssetDefinition, new() => CreateInstance<T>(0, stringKey, resource);

    /// <summary>
    /// Needs a resource and one usable key: number 0 with an empty text passes, -1 with an empty
    /// text doesn't.
    /// </summary>
    public virtual bool IsValid() => !_resource.IsEmpty && (_longKey >= 0 || !string.IsNullOrEmpty(_stringKey));

    public virtual void Release() => _resource.Release(true);

    /// <summary>
    /// Appends to the caller's list without clearing it, so one list can gather the ids of many
    /// entries.
    /// </summary>
    public virtual void GetAssetGroupGUIDs(List<string> list) => list.Add(_resource.Guid);
}
