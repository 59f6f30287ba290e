using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Vantro.Client.AssetBundles;

/// <summary>The server's index: all bundles of the current content, each at the position of its id.</summary>
public class AssetBundleMasterIndex : BundleLookup
{
    public AssetBundleMasterIndex(BundleIndex index) : base(index.Bundles)
    {
        if (AssetBundles.Where((bundle, position) => bundle.ID != position).Any())
            throw new InvalidDataException("The index has bundles at wrong places.");
    }

    /// <summary>What a download of everything fetches, in this order.</summary>
    public List<AssetBundleIndex> OrderedBundles { get; } = new();

    /// <summary>Reads from the package what the server has unchanged.</summary>
    public void MergeWithPreBundledIndex(PreBundleMasterIndex prebundleIndex, AssetBundleVariantsMask activeVariants)
    {
        var downloadedByName = new Dictionary<string, AssetBundleIndex>();
        foreach (var bundle in AssetBundles.Where(IsEligible))
            downloadedByName[bundle.Name] = bundle;

        foreach (var shipped in prebundleIndex.AssetBundles.Where(IsEligible))
        {
            if (!downloadedByName.TryGetValue(shipped.Name, out var downloaded))
                continue;

            if (!shipped.BootStrapLoad)
            {
                downloaded.PreBundled = shipped.Hash == downloaded.Hash;
                continue;
            }

            // Objects of such a bundle are in use already.
            if (shipped.Hash != downloaded.Hash)
                Debug.LogError("Boot Strap Loaded Bundle was updated via OTA, new version will be ignored!!");
            shipped.RemapIDs(downloaded);
            AssetBundles[shipped.ID] = shipped;
        }

        OrderedBundles.Clear();
        OrderedBundles.AddRange(prebundleIndex.MissedBundles.Where(IsEligible)
            .Select(missed => downloadedByName.GetValueOrDefault(missed.Name)).OfType<AssetBundleIndex>());

        bool IsEligible(AssetBundleIndex bundle) => bundle.Variant == AssetBundleVariants.None || activeVariants.Contains(bundle.Variant);
    }

    /// <summary>The bundle in each active quality that it has.</summary>
    public List<AssetBundleIndex>? FindAllBundleIndices(ushort bundleID, AssetBundleVariantsMask activeVariants)
    {
        if (bundleID >= AssetBundles.Count)
        {
            Debug.LogError("Can't find bundle with ID = " + bundleID);
            return null;
        }

        var bundle = AssetBundles[bundleID];
        return bundle.VariantIDs.Length == 0 ? [bundle]
            : VariantsOf(bundle).Append(bundle).Where(variant => activeVariants.Contains(variant.Variant)).OrderBy(variant => variant.Variant.Value).ToList();
    }
}
