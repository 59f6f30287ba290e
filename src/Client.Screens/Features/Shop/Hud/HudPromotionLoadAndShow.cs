using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Client.SceneManagement;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Networking.Core;
using Vantro.Orvex.HUD;
using Vantro.Orvex.Shop;
using Vantro.Orvex.Tournaments;
using Vantro.OrvexPlatform.Content;
using Vantro.OrvexPlatform.Models;
using Vantro.OrvexServer.Events;
using static Vantro.Client.Sections.SectionManager;

namespace Vantro.Orvex.Promotions;

/// <summary>Chooses what the HUD points at, again whenever the shop or the events have changed.</summary>
public class HudPromotionLoadAndShow : HUDLoadAndShow<PromotionHudViewControllerContext>
{
    [Stored] PromotionElement _saleElement = new();
    [Stored] PromotionElement _chestElement = new();
    [Stored] PromotionElement _eventElement = new();

    protected override void InitializeContext()
    {
        Context = new PromotionHudViewControllerContext(_saleElement, _chestElement, _eventElement);
        StopListening();
        ShopSceneManager.Instance.OnBundleListChanged += SetUp;
        ShopEvents.BundlesStateChangedEvent += OnStatesChanged;
        TournamentManager.Instance.RefreshHudDisplay.Callback = SetUpEvent;
        TournamentStaticEvents.OnTournamentAvailableEvent += OnTournamentsChanged;
        TournamentStaticEvents.OnRoundAboutToExpireEvent += OnTournamentsChanged;
        TournamentStaticEvents.OnTournamentStateChangedEvent += OnTournamentChanged;
        TournamentStaticEvents.OnClaimedTournamentRewardEvent += OnClaimed;
        Hub.SectionManager.OnEnterSection += OnEnterSection;
        ShopSceneManager.Instance.FetchBundles(CurrencyType.Virtual, default(ShopCategoryMask) + ShopCategory.Chests + ShopCategory.Resources_DRP, new CallbackContainer<List<Bundle>>(static _ => { },
            static error => Debug.LogErrorFormat("[{0}] Failed to fetch bundles, GSError: {1}", nameof(HudPromotionLoadAndShow), error.Message), CallbackErrorHandling.Ignore));
        SetUp();
        SetUpEvent();
    }

    protected override void OnDestroyed()
    {
        StopListening();
        base.OnDestroyed();
    }

    /// <summary>Another player may come.</summary>
    public override void ClearInternalState()
    {
        StopListening();
        _saleElement.SetBundle(null);
        _chestElement.SetBundle(null);
        _eventElement.SetTournament(null, TournamentSource.Solo, false);
        base.ClearInternalState();
    }

    void SetUp()
    {
        _saleElement.SetBundle(ShopSceneManager.Instance.SaleChest);
        _chestElement.SetBundle(ShopSceneManager.Instance.PromotionChest);
    }

    void SetUpEvent()
    {
        var (tournament, source, hasReward) = ((ITournament?)null, TournamentSource.Solo, false);
        TournamentManager.Instance.GetHUDTournamentContextData(ref tournament, ref source, ref hasReward);
        _eventElement.IsAlwaysVisible = TournamentManager.Instance.HasTournaments([EventCategories.Standard]);
        _eventElement.SetTournament(tournament, source, hasReward);
        TournamentManager.Instance.UpdateEventDetails();
    }

    void OnStatesChanged(List<Bundle> bundles)
    {
        ShopSceneManager.Instance.ForceUpdateBundles();
        SetUp();
    }

    void OnTournamentsChanged(EventCategoriesMask categories, IList<ITournament> tournaments) => SetUpEvent();
    void OnTournamentChanged(ITournament tournament) => SetUpEvent();
    void OnClaimed(long tournament) => SetUpEvent();

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._04_SectionActivated
            && (SectionSceneChangeController.IsNavigationSection(status.CurrentSection) || SectionSceneChangeController.IsStarbaseSection(status.CurrentSection)))
            SetUpEvent();
        return CheckFeedback.Ignore;
    }

    void StopListening()
    {
        ShopEvents.BundlesStateChangedEvent -= OnStatesChanged;
        TournamentStaticEvents.OnTournamentAvailableEvent -= OnTournamentsChanged;
        TournamentStaticEvents.OnRoundAboutToExpireEvent -= OnTournamentsChanged;
        TournamentStaticEvents.OnTournamentStateChangedEvent -= OnTournamentChanged;
        TournamentStaticEvents.OnClaimedTournamentRewardEvent -= OnClaimed;
        if (ShopSceneManager.Initialized)
            ShopSceneManager.Instance.OnBundleListChanged -= SetUp;
        if (TournamentManager.Initialized)
            TournamentManager.Instance.RefreshHudDisplay.RemoveCallback(SetUpEvent);
        if (Hub.Initialized)
            Hub.SectionManager.OnEnterSection -= OnEnterSection;
    }
}
