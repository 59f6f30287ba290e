using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Tournaments;

/// <summary>
/// The groups of events of a screen, and the one that is open. What events sell comes along: that part is the shop's own context, and tells of its
/// changes, the chosen tab among them.
/// </summary>
public class TournamentSelectionSectionViewControllerContext : IDisposable, ITabBar, IReactiveResourceList, IShopContext
{
    public const long NoGroup = -1;

    readonly DirtyFlagsObservable _ownObservable = new(false);
    IList<TournamentGroup> _tournamentGroups = [];
    long _selectedGroupId = NoGroup;

    public TournamentViewType ViewType { get; private init; }

    /// <summary>Null for lists that sell nothing.</summary>
    public ShopSectionContext? ShopContext { get; private init; }

    /// <summary>An achievement that is to be in sight; -1 for none.</summary>
    public long SelectedAchievementOnToast { get; set; } = NoGroup;

    public IList<TournamentGroup> TournamentGroups
    {
        get => _tournamentGroups;
        set
        {
            _tournamentGroups = value;
            SetSelectedBucket(false);
        }
    }

    public long SelectedGroupId
    {
        get => _selectedGroupId;
        set
        {
            _selectedGroupId = value;
            SetSelectedBucket(false);
        }
    }

    public TournamentGroup? SelectedGroup { get; private set; }

    /// <summary>The name of the open group.</summary>
    public LocaleTextContext? Title { get; private set; }

    public DirtyFlagsObservable DirtyFlagsObservable => ShopContext?.DirtyFlagsObservable ?? _ownObservable;

    public bool IsStoreSection => SelectedTabIndex == (int)TournamentViewTabs.Store;
    public bool IsShelfInView => IsStoreSection;
    public bool IsTournamentGroupSection => !IsStoreSection && ViewType == TournamentViewType.TournamentGroup;

    public IList? DataTabs => ShopContext?.DataTabs;
    public PipTypeFilter?[]? Pips => ShopContext?.Pips;
    public int Pip => 0;
    public InputAction[]? ShortcutInputActions => null;

    public int SelectedTabIndex
    {
        get => ShopContext?.SelectedTabIndex ?? (int)TournamentViewTabs.Events;
        set
        {
            if (ShopContext != null)
                ShopContext.SelectedTabIndex = value;
        }
    }

    public int ResourceListFlag => ShopSectionContext.Elements.ResourceList;
    public GenericHudResourcesData ResourceList => ShopContext?.ResourceList ?? new GenericHudResourcesData();

    public List<BundleBucket>? BundleBuckets => ShopContext?.BundleBuckets;
    public BundleBucket? SelectedBundleBucket { get => ShopContext?.SelectedBundleBucket; set => ShopContext!.SelectedBundleBucket = value; }
    public SectionID ViewBucketContentSectionId { get => ShopContext?.ViewBucketContentSectionId ?? default; set => ShopContext!.ViewBucketContentSectionId = value; }
    public BundleGroupConfigList? SupportedBundleGroups => ShopContext?.SupportedBundleGroups;
    public IShopManager Owner => ShopSceneManager.Instance;
    public IList<Bundle> PlayerChests => ShopContext?.PlayerChests ?? [];
    public int BundlesCount => ShopContext?.BundlesCount ?? 0;
    public SortComparer? SortComparer => ShopContext?.SortComparer;
    public ShopCategory ShopCategory => ShopContext?.ShopCategory ?? ShopCategory.Invalid;
    public List<long> BundleImpressionsReported => ShopContext?.BundleImpressionsReported ?? [];
    public List<long> BucketImpressionsReported => ShopContext?.BucketImpressionsReported ?? [];
    public bool IsFetchingBundlesInProgress { get => ShopContext?.IsFetchingBundlesInProgress ?? false; set => ShopContext!.IsFetchingBundlesInProgress = value; }

    /// <param name="inAchievements">Their groups may have negative ids, too.</param>
    public static TournamentSelectionSectionViewControllerContext GenerateContext(TournamentViewType viewType, IList<TournamentGroup> groupedTournaments, ShopSectionContext? shopContext,
        long selectedGroupId, bool inAchievements, long selectedAchievementOnToast)
    {
        var context = new TournamentSelectionSectionViewControllerContext { ViewType = viewType, ShopContext = shopContext, SelectedAchievementOnToast = selectedAchievementOnToast };
        (context._tournamentGroups, context._selectedGroupId) = (groupedTournaments, selectedGroupId);
        context.SetSelectedBucket(inAchievements);
        return context;
    }

    public void SetSelectedBucket(bool inAchievements)
    {
        if (!inAchievements && (_selectedGroupId < 0 || _tournamentGroups.Count == 0))
        {
            (SelectedGroup, Title) = (null, null);
            return;
        }

        // A group whose events are all gone keeps its name until the player leaves.
        SelectedGroup = _tournamentGroups.FirstOrDefault(group => group.Id == _selectedGroupId) ?? SelectedGroup;
        if (SelectedGroup != null)
            Title = new LocaleTextContext(TournamentLocaleSettings.SharedSettings.TournamentGroupTitleContext) { Identifier = SelectedGroup.TransId };
    }

    public bool Sort() => ShopContext?.Sort() ?? false;

    public void Dispose()
    {
    }
}
