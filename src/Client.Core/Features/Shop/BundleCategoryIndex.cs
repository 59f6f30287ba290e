using System.Collections.Generic;
using System.Collections.ObjectModel;

namespace Vantro.OrvexPlatform.Content;

/// <summary>Offers by their shelf, in the order in which they came. Each lies on one shelf.</summary>
public class BundleCategoryIndex
{
    readonly List<Bundle>[] _index = new List<Bundle>[ShopCategory.Length];
    readonly ReadOnlyCollection<Bundle>[] _readOnlyLists = new ReadOnlyCollection<Bundle>[ShopCategory.Length];
    readonly Dictionary<long, (Bundle Bundle, ShopCategory Category)> _byId = [];
    readonly List<Bundle> _plcBundles = [];

    public BundleCategoryIndex(int listCapacity)
    {
        for (var i = 0; i < ShopCategory.Length; i++)
            _readOnlyLists[i] = (_index[i] = new List<Bundle>(listCapacity)).AsReadOnly();
    }

    /// <summary>The list goes on to follow its shelf. Null for no shelf.</summary>
    public IList<Bundle>? this[ShopCategory category] => IsShelf(category) ? _readOnlyLists[category] : null;

    /// <summary>Offers made for this player in this stage of the game, from all shelves.</summary>
    public IList<Bundle> PlayerLifecycleBundles => _plcBundles;

    public bool TryGetBundle(long bundleId, out Bundle? bundle)
    {
        var isKnown = _byId.TryGetValue(bundleId, out var entry);
        bundle = entry.Bundle;
        return isKnown;
    }

    /// <summary>Puts it on the shelf that it names. One with the same id makes room for it.</summary>
    /// <returns>False when there is no such shelf.</returns>
    public bool Add(Bundle bundle, out ShopCategory category)
    {
        category = bundle.Category;
        if (category == ShopCategory.Invalid)
            return false;

        var shelf = _index[category];
        if (_byId.TryGetValue(bundle.BundleId, out var old) && old.Category == category)
            shelf[shelf.IndexOf(old.Bundle)] = bundle;
        else
        {
            Remove(bundle.BundleId);
            shelf.Add(bundle);
        }

        _byId[bundle.BundleId] = (bundle, category);
        _plcBundles.Remove(old.Bundle);
        if (bundle.IsPlayerlifecycle)
            _plcBundles.Add(bundle);
        return true;
    }

    public bool Remove(long bundleId)
    {
        if (!_byId.Remove(bundleId, out var entry))
            return false;
        _plcBundles.Remove(entry.Bundle);
        return _index[entry.Category].Remove(entry.Bundle);
    }

    public void Clear(ShopCategory category)
    {
        foreach (var bundle in this[category]?.ToList() ?? [])
            Remove(bundle.BundleId);
    }

    public void Clear()
    {
        foreach (var shelf in _index)
            shelf.Clear();
        _byId.Clear();
        _plcBundles.Clear();
    }

    static bool IsShelf(ShopCategory category) => category.Value is >= 0 and < ShopCategory.Length;
}
