using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using System.Numerics;

namespace Vantro.Client.Localization;

/// <summary>
/// Small pictures that are loaded when somebody first shows them, for art of which a player sees little at a time. There is room for so many; the
/// one that nobody has shown for longest makes way for a new one. Those of a row share a texture, which is made when the first of them comes:
/// where the processor draws, room for all would take a frame of its own.
/// </summary>
public class DynamicSpriteDatabase : SpriteDatabase
{
    /// <summary>Pixels around each, so that no neighbour shines through at its edge.</summary>
    const int Gap = 1;

    static readonly Dictionary<int, int> Users = new();

    /// <summary>Where the picture of each entry lies.</summary>
    [Stored] AssetBundleResource[] _resources = [];
    [Stored] int _capacity = 64;

    /// <summary>Width and height of the largest picture.</summary>
    [Stored] Vector2 _slotSize = new(128);

    // Pictures in the order in which they were asked for, the last at the end.
    readonly List<DynamicSpriteData> _slots = new();
    readonly Dictionary<int, Texture> _rows = new();

    /// <param name="Holder">Keeps the bundle open, from which the picture may have to come again.</param>
    sealed record DynamicSpriteData(int Id, Place Place, AssetBundleResource Resource, SceneObject Holder)
    {
        /// <summary>Null until the picture is there.</summary>
        public Sprite? Sprite { get; set; }

        /// <summary>A worker writes it to its place.</summary>
        public bool IsCopying { get; set; }

        /// <summary>A game that has ended takes with it what was on its way.</summary>
        public bool IsComing => Resource.IsLoading || IsCopying && Holder != null;
    }

    /// <summary>Whoever writes there holds it.</summary>
    /// <param name="index">Counted through all rows.</param>
    sealed class Place(int index)
    {
        public int Index => index;

        /// <summary>Those before it have nothing to write any more.</summary>
        public DynamicSpriteData? Owner { get; set; }

        /// <summary>A picture has stood there, of which a smaller one would leave something.</summary>
        public bool IsUsed { get; set; }
    }

    Place[] Places => field ??= [.. Enumerable.Range(0, _capacity).Select(static index => new Place(index))];
    int Columns => (int)Math.Ceiling(Math.Sqrt(_capacity));

    /// <summary>Somebody shows it from now on.</summary>
    public static void Register(string identifier) => Count(identifier, 1);

    public static void Release(string identifier) => Count(identifier, -1);

    protected override bool TryGetAsset(int identifierHash, [MaybeNullWhen(false)] out Sprite asset)
    {
        asset = null;
        if (FindOrLoad(identifierHash) is not { } slot)
            return false;

        _slots.Remove(slot);
        _slots.Add(slot);
        asset = slot.Sprite;
        return asset != null;
    }

    static void Count(string identifier, int change)
    {
        if (string.IsNullOrEmpty(identifier))
            return;

        var hash = NameHash.Of(identifier);
        Users[hash] = Math.Max(0, Users.GetValueOrDefault(hash) + change);
    }

    DynamicSpriteData? FindOrLoad(int identifierHash)
    {
        if (_slots.Find(slot => slot.Id == identifierHash) is { } known)
        {
            if (known.Sprite != null || known.IsComing)
                return known;
            // A reload has come between.
            Free(known);
        }

        var entry = Array.FindIndex(m_assetTable, entry => NameHash.Of(entry.Identifier) == identifierHash);
        if (_resources.ElementAtOrDefault(entry) is not { IsEmpty: false } resource)
            return null;

        if (_slots.Count >= _capacity && !TryMakeRoom())
        {
            Debug.LogErrorFormat("Atlas capacity exceeded, ignoring request for id {0}", m_assetTable[entry].Identifier);
            return null;
        }

        var place = Array.Find(Places, place => !_slots.Exists(slot => slot.Place == place))!;
        var slot = new DynamicSpriteData(identifierHash, place, resource, AssetBundleResource.CreateTrackerObject("small picture"));
        place.Owner = slot;
        _slots.Add(slot);
        resource.DidCompleteLoadEvent += OnLoaded;
        resource.DidFailLoadEvent += OnFailed;
        resource.Load<Texture>(slot.Holder);
        return _slots.Contains(slot) ? slot : null;
    }

    bool TryMakeRoom()
    {
        var unused = _slots.Find(slot => Users.GetValueOrDefault(slot.Id) == 0);
        if (unused != null)
            Free(unused);
        return unused != null;
    }

    void Free(DynamicSpriteData slot)
    {
        _slots.Remove(slot);
        slot.Resource.DidCompleteLoadEvent -= OnLoaded;
        slot.Resource.DidFailLoadEvent -= OnFailed;
        slot.Holder.DestroyWithAssets();
    }

    void OnLoaded(AssetBundleResource resource)
    {
        if (_slots.Find(slot => slot.Resource == resource) is not { } slot)
            return;

        var picture = resource.LoadedResource as Texture;
        if (picture == null || picture.Width > _slotSize.X || picture.Height > _slotSize.Y)
        {
            Debug.LogErrorFormat("{0} is no picture of at most {1} by {2} pixels, as {3} wants them.", resource.Guid, _slotSize.X, _slotSize.Y, Name);
            Free(slot);
            return;
        }

        Copy(picture.Share(), slot);
        resource.Release(clearMemory: true);
    }

    /// <summary>Whoever asks again tries again.</summary>
    void OnFailed(AssetBundleResource resource, string error)
    {
        if (_slots.Find(slot => slot.Resource == resource) is { } slot)
            Free(slot);
    }

    /// <summary>Some screens want dozens at once, which would take several frames.</summary>
    void Copy(Texture picture, DynamicSpriteData slot)
    {
        var (width, height) = ((int)_slotSize.X + 2 * Gap, (int)_slotSize.Y + 2 * Gap);
        var (row, column) = Math.DivRem(slot.Place.Index, Columns);
        if (!_rows.TryGetValue(row, out var atlas))
            _rows[row] = atlas = new Texture(Columns * width, height, picture.Format) { Name = Name };

        // Its bytes are made here, where nobody else makes them meanwhile.
        _ = atlas.Data;
        var part = new TexturePart(column * width, 0, width, height);
        slot.IsCopying = true;
        Activity.Run("small picture", () =>
        {
            lock (slot.Place)
            {
                if (slot.Place.Owner == slot)
                    Write(picture, atlas, part, slot.Place);
            }

            MainThread.Post(() => Show(slot, new Sprite(atlas, new Rect(part.X + Gap, part.Y + Gap, picture.Width, picture.Height), new Vector2(0.5f)), part));
        });
    }

    static void Write(Texture picture, Texture atlas, TexturePart part, Place place)
    {
        if (place.IsUsed)
            CompressedTexturePacker.WriteTextureData(new Texture(part.Width, part.Height, picture.Format), atlas, part.X, part.Y);
        place.IsUsed = true;
        CompressedTexturePacker.WriteTextureData(picture, atlas, part.X + Gap, part.Y + Gap);
    }

    void Show(DynamicSpriteData slot, Sprite sprite, TexturePart part)
    {
        if (!_slots.Contains(slot))
            return;

        (slot.Sprite, slot.IsCopying) = (sprite, false);
        sprite.Texture!.Apply(part);
        Announce(slot.Id);
    }
}
