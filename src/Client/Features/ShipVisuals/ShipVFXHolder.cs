using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Ships;

/// <summary>
/// Holds what shows on a ship, and knows the places on its hull. These are the children of its children named "…Holder", under that name; a hull that
/// names no places tells them by its shape.
/// </summary>
public class ShipVFXHolder : Behaviour
{
    public const string Skin = "Skin";
    public const string Guns = "Guns";
    const string Suffix = "Holder";

    // Steps over the hull, as shares of the way, so that neighbours lie far from each other.
    const float First = 0.34f;
    const float Next = 0.43f;

    /// <summary>Groups whose pieces lie on the hull, wherever that is.</summary>
    [Stored] Transform[] _onSkin = [];

    readonly Dictionary<string, Transform[]> _vfxSlots = [];

    /// <summary>Empty for a name that the ship doesn't know.</summary>
    public Transform[] GetVfxLocators(string key) => _vfxSlots.GetValueOrDefault(key, []);

    /// <param name="ship">Null while there is none.</param>
    public void SetModel(SceneObject? ship)
    {
        if (ship != null && ship.GetComponentInChildren<HullModel>(includeInactive: true) is { Hull: { } hull })
        {
            Fill(Skin, hull.FindSkin());
            Fill(Guns, hull.FindGuns());
        }

        RefreshLocators();
        foreach (var piece in _onSkin.SelectMany(static group => group.Children))
            LayOnHull(piece);
    }

    public void RefreshLocators()
    {
        _vfxSlots.Clear();
        foreach (var holder in Transform.Children.Where(static child => child.SceneObject.Name.EndsWith(Suffix, StringComparison.Ordinal)))
            _vfxSlots[holder.SceneObject.Name[..^Suffix.Length]] = [.. holder.Children.OrderBy(static place => place.SceneObject.Name, StringComparer.Ordinal)];
    }

    /// <summary>A piece has come.</summary>
    public void OnAssetSpawned(SubAssetSpawner spawner, SceneObject piece)
    {
        if (Array.IndexOf(_onSkin, piece.Transform.Parent) >= 0)
            LayOnHull(piece.Transform);
    }

    void Fill(string key, Vector3[] places)
    {
        var holder = Transform.Children.FirstOrDefault(child => child.SceneObject.Name == key + Suffix) ?? Add(key + Suffix, Transform);
        foreach (var old in holder.Children.ToArray())
            EngineObject.DestroyNow(old.SceneObject);
        for (var i = 0; i < places.Length; i++)
            Add($"{i:00}", holder).LocalPosition = places[i];
    }

    static Transform Add(string name, Transform parent)
    {
        var added = new SceneObject(name).Transform;
        added.SetParent(parent, false);
        return added;
    }

    void LayOnHull(Transform piece)
    {
        var places = GetVfxLocators(Skin);
        if (places.Length == 0)
            return;

        var number = Array.IndexOf(_onSkin, piece.Parent) + 2 * piece.Parent!.Children.ToList().IndexOf(piece);
        piece.Position = places[(int)((First + Next * number) % 1 * places.Length)].Position;
    }
}
