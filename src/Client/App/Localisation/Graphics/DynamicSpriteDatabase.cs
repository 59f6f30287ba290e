using System;
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.AssetBundles;
using Vantro.Client.Core;
using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Client.Localization;

/// <summary>
/// Sprites that are loaded when somebody first shows them, for art of which a player sees little at a time. There is room for so many; the
/// one that nobody has shown for longest makes way for a new one.
/// </summary>
public class DynamicSpriteDatabase : SpriteDatabase
{
    static readonly Dictionary<int, int> Users = new();

    /// <summary>Where the sprite of each entry lies.</summary>
    [Stored] AssetBundleResource[] _resources = [];
    [Stored] int _capacity = 64;

    // Those that were asked for last are at the end.
    readonly List<Slot> _slots = new();

    sealed record Slot(int Id, AssetBundleResource Resource, SceneObject Holder);

    /// <summary>Somebody shows it from now on.</summary>
    public static void Register(string identifier) => Count(identifier, 1);

    public static void Release(string identifier) => Count(identifier, -1);

    protected override bool TryGetAsset(int identifierHash, out Sprite asset)
    {
        asset = null;
        if (FindOrLoad(identifierHash) is not { } slot)
            return false;

        _slots.Remove(slot);
        _slots.Add(slot);
        asset = slot.Resource.LoadedResource as Sprite;
        return asset != null;
    }

    static void Count(string identifier, int change)
    {
        if (string.IsNullOrEmpty(identifier))
            return;

        var hash = NameHash.Of(identifier);
        Users[hash] = Math.Max(0, Users.GetValueOrDefault(hash) + change);
    }

    Slot FindOrLoad(int identifierHash)
    {
        if (_slots.Find(slot => slot.Id == identifierHash) is { } known)
            return known;

        var entry = Array.FindIndex(m_assetTable, entry => NameHash.Of(entry.Identifier) == identifierHash);
        if (_resources.ElementAtOrDefault(entry) is not { IsEmpty: false } resource)
            return null;

        if (_slots.Count >= _capacity && !TryMakeRoom())
        {
            Debug.LogErrorFormat("Atlas capacity exceeded, ignoring request for id {0}", m_assetTable[entry].Identifier);
            return null;
        }

        var slot = new Slot(identifierHash, resource, AssetBundleResource.CreateTrackerObject());
        _slots.Add(slot);
        resource.DidCompleteLoadEvent += OnLoaded;
        resource.DidFailLoadEvent += OnFailed;
        resource.Load<Sprite>(slot.Holder);
        return _slots.Contains(slot) ? slot : null;
    }

    bool TryMakeRoom()
    {
        var unused = _slots.Find(slot => Users.GetValueOrDefault(slot.Id) == 0);
        if (unused != null)
            Free(unused);
        return unused != null;
    }

    void Free(Slot slot)
    {
        _slots.Remove(slot);
        slot.Resource.DidCompleteLoadEvent -= OnLoaded;
        slot.Resource.DidFailLoadEvent -= OnFailed;
        Hub.AssetBundles.AssetBundleManager.DestroyObjectAndAssets(slot.Holder);
    }

    void OnLoaded(AssetBundleResource resource) => Announce(_slots.Find(slot => slot.Resource == resource).Id);

    /// <summary>Whoever asks again tries again.</summary>
    void OnFailed(AssetBundleResource resource, string error) => Free(_slots.Find(slot => slot.Resource == resource));
}
