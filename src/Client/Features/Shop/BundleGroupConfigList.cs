using System;
using System.Collections;
using System.Linq;

namespace Vantro.Orvex.Shop;

/// <summary>The tabs of one screen of the shop, in their order. The first is where it opens.</summary>
public class BundleGroupConfigList : SettingsAsset, IList
{
    [Stored] BundleGroupConfig[] _bundleGroupConfigs = [];

    public int Count => _bundleGroupConfigs.Length;
    public bool IsFixedSize => true;
    public bool IsReadOnly => true;
    bool ICollection.IsSynchronized => false;
    object ICollection.SyncRoot => this;

    public BundleGroupConfig this[int i] => _bundleGroupConfigs[i];

    object? IList.this[int index]
    {
        get => _bundleGroupConfigs[index];
        set { }
    }

    /// <summary>
    /// The tab of the shelf, else <see cref="BundleGroupConfig.InvalidGroup"/>. A shelf that shares one lies on the last that names it, as the first may show them all.
    /// </summary>
    public BundleGroupConfig GetBundleGroupForCategory(ShopCategory category) => _bundleGroupConfigs.Where(group => group.Equals(category))
        .Concat(_bundleGroupConfigs.Where(group => group.Shelves.Contains(category)).Reverse())
        .DefaultIfEmpty(BundleGroupConfig.InvalidGroup).First();

    public bool Contains(object? value) => IndexOf(value) >= 0;
    public int IndexOf(object? value) => value is BundleGroupConfig group ? Array.IndexOf(_bundleGroupConfigs, group) : -1;
    public IEnumerator GetEnumerator() => _bundleGroupConfigs.GetEnumerator();
    void ICollection.CopyTo(Array array, int index) => _bundleGroupConfigs.CopyTo(array, index);

    // Lists of the interface ask for these; nobody changes the tabs while the game runs.
    int IList.Add(object? value) => -1;
    void IList.Clear() { }
    void IList.Insert(int index, object? value) { }
    void IList.Remove(object? value) { }
    void IList.RemoveAt(int index) { }
}
