using System.Linq;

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
        Tournaments.HasActiveBattlePasses() ? CategoriesToShowIgnoreBattlePassValidity : CategoriesToShowInEventScreenNoActiveBattlePass;

    protected override ShopSectionContext? _shopSectionContext => (_context as TournamentSelectionSectionViewControllerContext)?.ShopContext;
    static TournamentManager Tournaments => TournamentManager.Instance;

    /// <summary>What leads to an event hands it over as the argument.</summary>
    public static int TabOf(ITournament tournament) => (int)(TournamentManager.IsOfSeason(tournament) ? TournamentViewTabs.BattlePass : TournamentViewTabs.Events);

    /// <summary>The argument names a group or a tab, also on the way back. Any other visit begins at the events.</summary>
    protected override object? InitializeLocalContext(SectionStorage storage)
    {
        var (group, tab) = (_tournamentsContext?.SelectedGroupId ?? TournamentSelectionSectionViewControllerContext.NoGroup, TournamentViewTabs.Events);
        switch (storage.LastTriggerArgs)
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
        Tournaments.StopWaitingForNewcomer();

        // A link may lead to a group that is over.
        Tournaments.TryGetTournamentGroups(CategoriesToShow, out var groups);
        if (!groups.Any(group => group.Id == selectedGroup))
            selectedGroup = TournamentSelectionSectionViewControllerContext.NoGroup;

        // Without a chosen group the screen shows all of them.
        if (selectedGroup == TournamentSelectionSectionViewControllerContext.NoGroup)
            tournamentViewType = TournamentViewType.TournamentGroup;

        var shop = SceneManager.GetSharedContext<ShopSectionContext>(sectionID)!;
        shop.SelectedTabIndex = (int)selectedTab;
        return TournamentSelectionSectionViewControllerContext.GenerateContext(tournamentViewType, groups, shop, selectedGroup, false, TournamentSelectionSectionViewControllerContext.NoGroup);
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        Hear(ref ShopSceneManager.Instance.OnNonConvertiblePopupHiddenEvent, NonConvertiblePopUpHidden);
        return base.OnSectionEnterActivate(status, storage, ref answer);
    }

    /// <summary>Leads on after the popup: what the store asks for is won in events.</summary>
    void NonConvertiblePopUpHidden()
    {
        if (_tournamentsContext is { IsStoreSection: true })
            _tournamentsContext.SelectedTabIndex = (int)TournamentViewTabs.BattlePass;
    }

    protected override void StoreSectionData(SectionStorage storage)
    {
        if (_tournamentViewType == TournamentViewType.TournamentGroup && _tournamentsContext != null)
            storage.SetState(MySectionId, _tournamentsContext.SelectedTabIndex);
    }

    protected override void OnResourcesListChanged() => SectionResourcesSetter.SetSectionResources(_shopSectionContext, false);
}
