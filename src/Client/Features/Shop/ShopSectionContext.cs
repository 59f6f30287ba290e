using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Linq;

namespace Vantro.Orvex.Shop;

/// <summary>
/// What all screens of the shop look at: the chosen shelf, the offers on it and the chosen one, and what came out of the crates that were opened. The
/// shop's manager owns it, and tells once a frame what has changed.
/// </summary>
public partial class ShopSectionContext : IDisposable, IShopContext, IReactiveObservable, IReactiveResourceList, ITabBar
{
    const int UsualCount = 20;

    readonly IShopManager _owner;
    BundleGroupConfigList? _supportedBundleGroups;
    BundleGroupConfig _bundleGroup = BundleGroupConfig.InvalidGroup;
    SelectableListData<Bundle> _bundles = new(new List<Bundle>(UsualCount), null, DateTime.MinValue);
    GenericHudResourcesData _resourceList = new();
    ExtensionData _extensions = new();
    int _selectedFactionIdx;
    BundleBucket? _selectedBundleBucket;

    ShopSectionContext(IShopManager owner) => _owner = owner;

    /// <summary>What has changed.</summary>
    public static class Elements
    {
        public const int Any = 1;
        public const int SupportedGroups = 2;
        public const int CurrentGroup = 4;
        public const int List = 8;
        public const int TargetBundle = 16;
        public const int ContentList = 32;
        public const int ResourceList = 64;
        public const int SelectedFactionIdx = 128;
        public const int STATS_PROVIDER = 256;
        public const int SELECTED_TAB = 512;
        public const int SelectedBundleBucket = 1024;
        public const int FetchStatus = 2048;
        public const int Everything = -1;
    }

    /// <summary>What the shop of the factions adds.</summary>
    public class ExtensionData
    {
        public List<FactionsData> Factions = [];
        public List<FactionsData> FactionsWithBanner = [];
        public long JumpToFactionID;
    }

    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);
    public IShopManager Owner => _owner;

    /// <summary>An offer that comes along with the chosen one.</summary>
    public Bundle? TargetSecondaryBundle { get; set; }

    /// <summary>The showcase shows it instead of the chosen one.</summary>
    public Bundle? TargetBundleOverride { get; set; }
    public List<BundleBucket>? BundleBuckets { get; set; }
    public SectionID ViewBucketContentSectionId { get; set; }
    public List<long> BundleImpressionsReported { get; } = new(UsualCount);
    public List<long> BucketImpressionsReported { get; } = new(UsualCount);

    public BundleGroupConfigList? SupportedBundleGroups
    {
        get => _supportedBundleGroups;
        set => DirtyFlagsObservable.Set(ref _supportedBundleGroups, value, Elements.Any | Elements.SupportedGroups);
    }

    public BundleGroupConfig BundleGroup
    {
        get => _bundleGroup;
        set
        {
            if (_bundleGroup.IsSameInAll(value))
                return;
            _bundleGroup = value;
            DirtyFlagsObservable.SetFlag(Elements.Any | Elements.CurrentGroup);
        }
    }

    public ShopCategory ShopCategory => _bundleGroup.Category;

    /// <summary>Null while nothing is chosen, or what was chosen is no longer on display.</summary>
    public Bundle? TargetBundle
    {
        get => _bundles.CurrentElement;
        set => Mark(_bundles.TrySetCurrentElement(value!), Elements.Any | Elements.TargetBundle);
    }

    /// <summary>Chooses an offer, also one that lies elsewhere, as when a link or the way back from another shelf leads to it.</summary>
    public void Choose(Bundle offer)
    {
        TargetBundle = offer;
        if (TargetBundle != null)
            return;

        // What was looked at before would still choose what is listed.
        SortComparer = null;
        PlayerChests = new List<Bundle> { offer };
        TargetBundle = offer;
    }

    /// <summary>Setting them sorts them into buckets, too; null clears the list.</summary>
    [AllowNull]
    public IList<Bundle> PlayerChests
    {
        get => _selectedBundleBucket?.Bundles ?? (IList<Bundle>)_bundles.List;
        set => SetPlayerChests(value);
    }

    public int BundlesCount => _bundles.Count;

    public SortComparer? SortComparer
    {
        get => _bundles.SortOptions;
        set => Mark(_bundles.TryUpdateSortOptions(value!), Elements.Any | Elements.List);
    }

    public BundleBucket? SelectedBundleBucket { get => _selectedBundleBucket; set => DirtyFlagsObservable.Set(ref _selectedBundleBucket, value, Elements.SelectedBundleBucket); }

    public bool IsFetchingBundlesInProgress { get; set => DirtyFlagsObservable.Set(ref field, value, Elements.FetchStatus); }

    /// <summary>The bar above the offers shows these.</summary>
    public GenericHudResourcesData ResourceList { get => _resourceList; set => DirtyFlagsObservable.Set(ref _resourceList, value, Elements.ResourceList); }
    public int ResourceListFlag => Elements.ResourceList;

    public ExtensionData Extensions
    {
        get => _extensions;
        set
        {
            _extensions = value;
            DirtyFlagsObservable.SetFlag(Elements.Any);
        }
    }

    public int SelectedFactionIdx { get => _selectedFactionIdx; set => DirtyFlagsObservable.Set(ref _selectedFactionIdx, value, Elements.SelectedFactionIdx); }
    public FactionsData? SelectedFactionData => _selectedFactionIdx < 0 ? null : _extensions.Factions.ElementAtOrDefault(_selectedFactionIdx);

    /// <summary>What the refinery can do.</summary>
    public IStatData? StatsProvider { get; set => DirtyFlagsObservable.Set(ref field, value, Elements.STATS_PROVIDER); }

    public bool HasOddsInfo => IsTranslated("odds_info");
    public bool HasDescription => IsTranslated("description");

    public static ShopSectionContext GenerateContext(IShopManager owner)
    {
        var context = new ShopSectionContext(owner) { SupportedBundleGroups = Engine.SettingsAsset.Create<BundleGroupConfigList>() };
        context.DirtyFlagsObservable.SetFlag(Elements.Any);
        return context;
    }

    /// <summary>Finds the buckets of the offers; null when none lies in one. They keep their order unless there is a comparer.</summary>
    public static List<BundleBucket>? GetBundleBucketsOfBundles(IList<Bundle>? bundles, SortComparer? comparer)
    {
        var buckets = bundles?.Where(static bundle => bundle?.Metadata?.Bucket != null).GroupBy(static bundle => bundle.Metadata.Bucket)
            .Select(group => comparer == null ? new BundleBucket([.. group], group.Key) : new BundleBucket([.. group], group.Key, comparer)).ToList();
        return buckets is { Count: > 0 } ? buckets : null;
    }

    public BundleBucket? GetBundleBucketWithIdOf(long bucketId) => BundleBuckets?.Find(bucket => bucket.Bucket.Id == bucketId);

    public void Dispose()
    {
    }

    /// <summary>Tells nobody.</summary>
    public void ClearPlayerChests() => _bundles.Clear();

    public bool Sort() => Mark(_bundles.TrySort(), Elements.Any | Elements.List);
    public void MarkResourcesDirty() => DirtyFlagsObservable.SetFlag(Elements.ResourceList);
    public void MarkCarouselDirty() => DirtyFlagsObservable.SetFlag(Elements.Any | Elements.List);

    void SetPlayerChests(IList<Bundle>? bundles)
    {
        if (bundles == null)
        {
            _bundles.Clear();
            MarkCarouselDirty();
            return;
        }

        BundleBuckets = GetBundleBucketsOfBundles(bundles, SortComparer);
        if (_selectedBundleBucket != null)
            SelectedBundleBucket = GetBundleBucketWithIdOf(_selectedBundleBucket.Bucket.Id);
        var shown = _selectedBundleBucket?.Bundles ?? bundles;
        Mark(_bundles.TryUpdateElementList(shown as List<Bundle> ?? [.. shown], false, DateTime.MinValue), Elements.Any | Elements.List);
    }

    bool IsTranslated(string field) => TargetBundle?.Hinting?.TranslationKeys.Any(key => key.Field == field && key.IsTranslated) == true;

    bool Mark(int change, int elements)
    {
        if (change != 0)
            DirtyFlagsObservable.SetFlag(elements);
        return change != 0;
    }
}
