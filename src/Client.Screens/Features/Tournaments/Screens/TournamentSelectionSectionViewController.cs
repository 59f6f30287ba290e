using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Tournaments;

/// <summary>Events as cards: what has something for the player first, then what runs, what comes, and what is over.</summary>
public class TournamentSelectionSectionViewController : ViewController<TournamentSelectionSectionViewControllerContext>, IDataContextProvider
{
    static readonly int HasEvents = NameHash.Of("HasEvents");
    static readonly int Tab = NameHash.Of("Tab");

    [Stored] BaseListContainer _selectableList;
    [Stored] Animator _stateAnimator;
    [Stored(Optional = true)] TextLocalizer? _title;

    List<TournamentSelectionCarouselWidgetContext> _cards = [];
    bool _isShown;

    /// <summary>Events that had a prize when the visit began. Their cards come first, and stay there when it is taken.</summary>
    HashSet<long>? _withPrize;

    TournamentViewTabs CurrentTab => (TournamentViewTabs)m_context.SelectedTabIndex;
    static TournamentManager Tournaments => TournamentManager.Instance;

    protected override void OnDidBindCanvasContext()
    {
        Hear(m_context.DirtyFlagsObservable, OnContextChanged, ShopSectionContext.Elements.SELECTED_TAB | ShopSectionContext.Elements.List);
    }

    protected override void AboutToShow()
    {
        if (_isShown)
            return;

        _isShown = true;
        Hear(ref TournamentStaticEvents.OnTournamentStateChangedEvent, UpdateClientModel);
        Hear(ref TournamentStaticEvents.OnTournamentAvailableEvent, OnAvailable);
        Hear(ref TournamentStaticEvents.OnDiscardedTournamentsEvent, OnTournamentsDiscarded);
        Hear(ref TournamentStaticEvents.OnScoreChangedEvent, OnScoreChanged);
        Hear(ref TournamentStaticEvents.OnClaimedTournamentRewardEvent, OnClaimed);
        Hear(ref AllianceEvents.OwnAllianceChangedEvent, RefreshCarouselData);
        if (_title != null && m_context.Title != null)
            _title.SetContext(m_context.Title);

        // Some may have come while the screen was being loaded.
        TakeGroups();
        ShowTab();
    }

    protected override void AboutToHide()
    {
        _isShown = false;
        _selectableList.ClearContents();
        DownloadCacheManager.ReleasePictures();
        Tournaments.ClearNewFlags();
    }

    /// <summary>Cards stay where they are as long as they are the same.</summary>
    public void RefreshCarouselData()
    {
        Tournaments.SortTournamentGroups(m_context.TournamentGroups);
        if (m_context.TournamentGroups.Count > 0)
            _withPrize ??= [.. m_context.TournamentGroups.SelectMany(static group => group.Tournaments).Where(TournamentListPredicates.IsClaimableEvent).Select(static shown => shown.EventId)];
        List<TournamentSelectionCarouselWidgetContext> cards =
            [.. MakeCards().Select(card => _cards.Find(card.IsSameCard) ?? card).OrderByDescending(card => card.TournamentList.Exists(shown => _withPrize?.Contains(shown.EventId) == true))];
        _stateAnimator.SetBoolSafe(HasEvents, cards.Count > 0);
        if (!_selectableList.IsInitialized || !cards.SequenceEqual(_cards))
            _selectableList.ClearAndGenerateContents(this, cards);
        _cards = cards;
        canvasController.RefreshAppearance();
    }

    public void UpdateClientModel(ITournament? updatedTournament)
    {
        if (!_isShown || updatedTournament == null)
            return;

        TakeGroups();
        RefreshCarouselData();
    }

    void TakeGroups()
    {
        Tournaments.TryGetTournamentGroups(TournamentSelectionDirector.CategoriesToShow, out var groups);
        m_context.TournamentGroups = groups;
    }

    IEnumerable<TournamentSelectionCarouselWidgetContext> MakeCards()
    {
        if (m_context.ViewType == TournamentViewType.Tournament)
            return m_context.SelectedGroup is { } open ? open.Tournaments.Select(tournament => new TournamentSelectionCarouselWidgetContext(open, tournament)) : [];

        return m_context.TournamentGroups.Where(group => group.Tournaments.Count > 0 && TournamentManager.IsOfSeason(group.Tournaments[0]) == (CurrentTab == TournamentViewTabs.BattlePass))
            .Select(TournamentSelectionCarouselWidgetContext.Of);
    }

    void ShowTab()
    {
        ShowStore();
        _stateAnimator.SetIntegerSafe(Tab, (int)CurrentTab);
        if (m_context.IsStoreSection)
            PipType.EventStoreBundlesCanAfford.SetCount(0);
        else
            RefreshCarouselData();
    }

    void OnContextChanged(int flags)
    {
        if (!_isShown)
            return;
        if ((flags & ShopSectionContext.Elements.SELECTED_TAB) != 0)
            ShowTab();
        else
            ShowStore();
    }

    /// <summary>Shows the store's tab, which can be opened while there is something on the shelf.</summary>
    void ShowStore()
    {
        if (m_context.DataTabs is [.., GenericButtonContext store] && m_context.DataTabs.Count > (int)TournamentViewTabs.Store)
            store.Interactable = m_context.PlayerChests.Count > 0;
    }

    void OnAvailable(EventCategoriesMask categories, IList<ITournament> tournaments) => UpdateClientModel(tournaments.FirstOrDefault());
    void OnTournamentsDiscarded(IList<long> tournaments) => UpdateClientModel(m_context.TournamentGroups.SelectMany(static group => group.Tournaments).FirstOrDefault());
    void OnScoreChanged(IList<ITournament> tournaments) => canvasController.RefreshAppearance();
    void OnClaimed(long tournament) => RefreshCarouselData();
}
