using System.Collections.Generic;
using System.Linq;

namespace Vantro.Client.AssetBundles;

/// <summary>The index that ships with the game: with it, what is packaged loads before any server is known.</summary>
public class PreBundleMasterIndex : BundleLookup
{
    public PreBundleMasterIndex(BundleIndex index) : base(index.Bundles)
    {
        MissedBundles = index.Missing.Select(record => new AssetBundleIndex(record)).ToArray();
        foreach (var bundle in AssetBundles)
            bundle.PreBundled = true;
    }

    /// <summary>What isn't packaged, in the order in which it is best downloaded.</summary>
    public IReadOnlyList<AssetBundleIndex> MissedBundles { get; }

    public bool BootStrapEnabled { get; private set; }

    public override void RefreshIndex()
    {
        base.RefreshIndex();
        BootStrapEnabled = true;
    }

    /// <summary>Forgets the places that the bundles had in the server's index, and who held them.</summary>
    public void Restore()
    {
        foreach (var bundle in AssetBundles)
        {
            bundle.RestoreIDs();
            bundle.ResetRefCount();
        }

        RefreshIndex();
    }
}
