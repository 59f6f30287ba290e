using System.Collections.Generic;

namespace Vantro.Orvex.Shop;

/// <summary>What lists of offers read of the shop's context.</summary>
public interface IShopContext
{
    /// <summary>Null while no offer lies in one.</summary>
    List<BundleBucket>? BundleBuckets { get; }

    /// <summary>The one whose offers are shown; null for the whole shelf.</summary>
    BundleBucket? SelectedBundleBucket { get; set; }

    /// <summary>Where the offers of a bucket are shown.</summary>
    SectionID ViewBucketContentSectionId { get; set; }
    BundleGroupConfigList? SupportedBundleGroups { get; }
    IShopManager Owner { get; }

    /// <summary>The offers on display, in their order.</summary>
    IList<Bundle> PlayerChests { get; }
    int BundlesCount { get; }
    SortComparer? SortComparer { get; }
    ShopCategory ShopCategory { get; }
    bool Sort();

    /// <summary>Offers that were already told to have been seen.</summary>
    List<long> BundleImpressionsReported { get; }
    List<long> BucketImpressionsReported { get; }
    bool IsFetchingBundlesInProgress { get; set; }

    /// <summary>Offers on a tab that isn't open are put up when the player turns to it.</summary>
    bool IsShelfInView => true;
}
