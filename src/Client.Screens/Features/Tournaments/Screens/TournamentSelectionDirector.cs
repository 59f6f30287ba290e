using System.Linq;
using Vantro.Client.SceneManagement;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Orvex.Shop;
using Vantro.OrvexPlatform.Models;

namespace Vantro.Orvex.Tournaments;

/// <summary>The events, or those of one group. Their store is a list of the shop on a tab of the same screen.</summary>
public class TournamentSelectionDirector : ShopListDirector
{
    static readonly EventCategories[] CategoriesToShowInEventScreenNoActiveBattlePass = [EventCategories.Standard, EventCategories.Playerlifecycle, EventCategories.ServerClashEvent];

    public static readonly EventCategories[] CategoriesToShowIgnoreBattlePassValidity =
        [EventCategories.Standard, EventCategories.BattlePassSeason, EventCategories.BattlePassEvent, EventCategories.Playerlifecycle, EventCategories.ServerClashEvent];

    [Stored] TournamentViewType _tournamentViewType;

    TournamentSelectionSectionViewControllerContext? _tournamentsContext;

    /// <summary>A season that lacks one of its tracks isn't shown.</summary>
    public static EventCategories[] CategoriesToShow =>
        TournamentManager.Instance.HasActiveBattlePasses() ? CategoriesToShowIgnoreBattlePassValidity : CategoriesToShowInEventScreenNoActiveBattlePass;

    protected override ShopSectionContext? _shopSectionContext => (_context as TournamentSelectionSectionViewControllerContext)?.ShopContext;

    /// <summary>The argument names a group or a tab. Without one the player comes back to where he was.</summary>
    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        var (group, tab) = (_tournamentsContext?.SelectedGroupId ?? TournamentSelectionSectionViewControllerContext.NoGroup, TournamentViewTabs.Events);
        switch (storage.LastTriggerArgs ?? storage.GetState(MySectionId))
        {
            case SceneArgs arguments when arguments[TournamentSelectionSceneArguments.Key] is TournamentSelectionSceneArguments chosen:
                group = chosen.GroupId;
                break;
            case int index:
                tab = (TournamentViewTabs)index;
                break;
            case BundleGroupConfig shelf when shelf.Category == ShopCategory.Events:
                tab = TournamentViewTabs.Store;
                break;
        }

        return _tournamentsContext = PrepareContext(group, tab, _tournamentViewType, MySectionId);
    }

    public TournamentSelectionSectionViewControllerContext PrepareContext(long selectedGroup, TournamentViewTabs selectedTab, TournamentViewType tournamentViewType, SectionID sectionID)
    {
        // A link may lead to a group that is over.
        TournamentManager.Instance.TryGetTournamentGroups(CategoriesToShow, out var groups);
        if (!groups.Any(group => group.Id == selectedGroup))
            selectedGroup = TournamentSelectionSectionViewControllerContext.NoGroup;

        // Without one there is more to see among all.
        if (selectedGroup == TournamentSelectionSectionViewControllerContext.NoGroup)
            tournamentViewType = TournamentViewType.TournamentGroup;

        var shop = SceneManager.GetSharedContext<ShopSectionContext>(sectionID)!;
        shop.SelectedTabIndex = (int)selectedTab;
        return TournamentSelectionSectionViewControllerContext.GenerateContext(tournamentViewType, groups, shop, selectedGroup, false, TournamentSelectionSectionViewControllerContext.NoGroup);
    }

    protected override void StoreSectionData(SectionStorage storage)
    {
        if (_tournamentViewType == TournamentViewType.TournamentGroup && _tournamentsContext != null)
            storage.SetState(MySectionId, _tournamentsContext.SelectedTabIndex);
    }

    protected override void OnResourcesListChanged() => SectionResourcesSetter.SetSectionResources(_shopSectionContext, false);
}
