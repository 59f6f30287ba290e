using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.AssetBundles;

/// <summary>Finds bundles and assets in the quality that the device shows.</summary>
public abstract class BundleLookup
{
    readonly Dictionary<int, AssetIndex> _lookupIndex = new();
    readonly Dictionary<int, AssetBundleIndex> _bundleLookupIndex = new();

    protected BundleLookup(IEnumerable<BundleRecord> bundles) => AssetBundles = bundles.Select(record => new AssetBundleIndex(record)).ToList();

    public List<AssetBundleIndex> AssetBundles { get; }

    /// <summary>Has to be called after each change of the bundles or of their ids.</summary>
    public virtual void RefreshIndex()
    {
        _lookupIndex.Clear();
        _bundleLookupIndex.Clear();
        foreach (var bundle in AssetBundles)
        {
            _bundleLookupIndex.Add(bundle.ID, bundle);

            // The lower qualities are found through the highest.
            if (bundle.Variant != AssetBundleVariants.None && bundle.Variant != AssetBundleVariants.HD)
                continue;
            foreach (var asset in bundle.Assets)
                _lookupIndex.Add(asset.HashedGuid, asset);
        }
    }

    /// <summary>The bundle in the first of its qualities that is active, or else the one that was asked for.</summary>
    public AssetBundleIndex? FindBundleIndex(int bundleID, AssetBundleVariantsMask activeVariants)
    {
        if (_bundleLookupIndex.TryGetValue(bundleID, out var bundle))
            return VariantsOf(bundle).FirstOrDefault(variant => activeVariants.Contains(variant.Variant)) ?? bundle;

        Debug.LogError($"{GetType().Name}: FindBundleIndex - Can't find bundle with ID = {bundleID}");
        return null;
    }

    /// <param name="bundleName">With or without the variant.</param>
    /// <param name="activeVariants">What the device shows.</param>
    public AssetBundleIndex? FindBundleIndex(string bundleName, AssetBundleVariantsMask activeVariants)
    {
        if (AssetBundles.Find(bundle => bundle.Name == bundleName || bundle.AssetBundleFullName == bundleName) is { } found)
            return FindBundleIndex(found.ID, activeVariants);

        Debug.LogError("NO FindBundleIndex for " + bundleName);
        return null;
    }

    /// <summary>Null when there is no such asset in an active quality.</summary>
    public AssetIndex? FindAssetIndex(int hashedGuid, AssetBundleVariantsMask activeVariants)
    {
        if (!_lookupIndex.TryGetValue(hashedGuid, out var asset))
            return null;
        if (asset.Bundle.Variant == AssetBundleVariants.None || activeVariants == 0 || activeVariants.Contains(AssetBundleVariants.HD))
            return asset;

        return VariantsOf(asset.Bundle).Where(bundle => activeVariants.Contains(bundle.Variant)).OrderBy(bundle => bundle.Variant.Value)
            .SelectMany(bundle => bundle.Assets).FirstOrDefault(other => other.Name == asset.Name);
    }

    protected IEnumerable<AssetBundleIndex> VariantsOf(AssetBundleIndex bundle) =>
        bundle.VariantIDs.Select(id => _bundleLookupIndex.GetValueOrDefault(id)).OfType<AssetBundleIndex>();
}
