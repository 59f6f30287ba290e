/*
 * Feeds the three HUD slots: the sale chest, the promotion chest and the event that the tournament
 * manager picks. InitializeContext ties shop and tournament signals to two refreshers, SetUp for
 * the offers and SetUpEvent for the event, and ends by running both so that the slots don't wait
 * for a signal. The refreshers read the managers afresh at each call, so the handlers ignore what
 * the signals carry. StopListening takes back what was hooked up without Hear.
 */
using System.Collections.Generic;

namespace Vantro.Orvex.Promotions;

/// <summary>Chooses what the HUD points at, again whenever the shop or the events have changed.</summary>
public class HudPromotionLoadAndShow : HUDLoadAndShow<PromotionHudViewControllerContext>
{
    [Stored] PromotionElement _saleElement = new();
    [Stored] PromotionElement _chestElement = new();
    [Stored] PromotionElement _eventElement = new();

    static TournamentManager Tournaments => TournamentManager.Instance;
    static ShopSceneManager Shop => ShopSceneManager.Instance;

    protected override void InitializeContext()
    {
        Context = new PromotionHudViewControllerContext(_saleElement, _chestElement, _eventElement);
        // Unhooks first, as a second initialisation would otherwise add SetUp and OnEnterSection
        // once more and run them twice for each signal.
        StopListening();
        Shop.OnBundleListChanged += SetUp;
        Hear(ref ShopEvents.BundlesStateChangedEvent, OnStatesChanged);
        Tournaments.RefreshHudDisplay.Callback = SetUpEvent;
        Hear(ref TournamentStaticEvents.OnTournamentAvailableEvent, OnTournamentsChanged);
        Hear(ref TournamentStaticEvents.OnRoundAboutToExpireEvent, OnTournamentsChanged);
        Hear(ref TournamentStaticEvents.OnTournamentStateChangedEvent, OnTournamentChanged);
        Hear(ref TournamentStaticEvents.OnClaimedTournamentRewardEvent, OnClaimed);
        Sections.OnEnterSection += OnEnterSection;
        // The list that arrives is dropped here, since SetUp reads the chosen chests from the
        // manager; only a failure is logged.
        Shop.FetchBundles(CurrencyType.Virtual, default(ShopCategoryMask) + ShopCategory.Chests + ShopCategory.Resources_DRP, new CallbackContainer<List<Bundle>>(static _ => { },
            static error => Debug.LogErrorFormat("[{0}] Failed to fetch bundles, GSError: {1}", nameof(HudPromotionLoadAndShow), error?.Message), CallbackErrorHandling.Ignore));
        SetUp();
        SetUpEvent();
    }

    protected override void OnDestroyed()
    {
        StopListening();
        base.OnDestroyed();
    }

    /// <summary>Forgets all, as another player may come.</summary>
    public override void ClearInternalState()
    {
        StopListening();
        _saleElement.SetBundle(null);
        _chestElement.SetBundle(null);
        _eventElement.SetTournament(null, TournamentSource.Solo, false);
        base.ClearInternalState();
    }

    /// <summary>
    /// Can be called as often as needed: SetBundle returns at once for an equal offer, and a null
    /// chest empties its slot.
    /// </summary>
    void SetUp()
    {
        _saleElement.SetBundle(Shop.SaleChest);
        _chestElement.SetBundle(Shop.PromotionChest);
    }

    void SetUpEvent()
    {
        // Whatever the manager leaves untouched in these ref values stands for no event, Solo and
        // no reward.
        var (tournament, source, hasReward) = ((ITournament?)null, TournamentSource.Solo, false);
        Tournaments.GetHUDTournamentContextData(ref tournament, ref source, ref hasReward);
        // Comes before SetTournament, which evaluates the state with this flag: with no event,
        // true gives Ready and false gives Hidden.
        _eventElement.IsAlwaysVisible = Tournaments.HasTournaments([EventCategories.Standard]);
        _eventElement.SetTournament(tournament, source, hasReward);
        Tournaments.UpdateEventDetails();
    }

    void OnStatesChanged(List<Bundle> bundles)
    {
        // Must run before SetUp, which reads the two chests from the manager.
        Shop.ForceUpdateBundles();
        SetUp();
    }

    void OnTournamentsChanged(EventCategoriesMask categories, IList<ITournament> tournaments) => SetUpEvent();
    void OnTournamentChanged(ITournament tournament) => SetUpEvent();
    void OnClaimed(long tournament) => SetUpEvent();

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        // Entering a section reports several phases, so the event is refreshed in just one of
        // them.
        if (phase == SectionEnterPhases._04_SectionActivated
            && (SectionSceneChangeController.IsNavigationSection(status.CurrentSection) || SectionSceneChangeController.IsStarbaseSection(status.CurrentSection)))
            SetUpEvent();
        return CheckFeedback.Ignore;
    }

    void StopListening()
    {
        // Each manager is touched only while it is initialised, as this also runs on destruction.
        if (ShopSceneManager.Initialized)
            Shop.OnBundleListChanged -= SetUp;
        if (TournamentManager.Initialized)
            Tournaments.RefreshHudDisplay.RemoveCallback(SetUpEvent);
        Sections.OnEnterSection -= OnEnterSection;
    }
}
