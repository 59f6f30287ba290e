using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using ListFlags = Vantro.OrvexServer.Models.TerritoryCaptureServiceListData.ServiceListDirtyFlags;

namespace Vantro.Orvex.TerritoryCapture;

/// <summary>The embassy of a territory: whose it is, who fights for it and when, what its owner can switch on there, and the way into the fight.</summary>
public partial class TerritoryCaptureEmbassyViewController : ViewController<TerritoryContext>, IDataContextProvider
{
    const int Lock = (int)SectionID.TerritoryCapture_Embassy;

    static readonly int PopupShowHash = NameHash.Of("Popup.ShowTrigger");
    static readonly int PopupHideHash = NameHash.Of("Popup.HideTrigger");
    static readonly int ShowsStarsHash = NameHash.Of("ShowsStars");
    static readonly int BackgroundStatusHash = NameHash.Of("Background.LoadingStatus");
    static readonly int LeaderboardsStatusHash = NameHash.Of("Leaderboards.LoadingStatus");
    static readonly int ServicesStatusHash = NameHash.Of("Services.LoadingStatus");
    static readonly int IsPlayerOwnedHash = NameHash.Of("IsPlayerOwned");
    static readonly int JoinedTakeoverHash = NameHash.Of("JoinedTakeover");
    static readonly int TakeoverHasScoresHash = NameHash.Of("TakeoverHasScores");
    static readonly int HasPermsToAbandonHash = NameHash.Of("HasPermsToAbandon");
    static readonly int BoostEnabledHash = NameHash.Of("BoostEnabled");

    static readonly LocaleTextContext NoPoints = new("fight_without_points", "territory_capture");

    [Stored] Animator _animator;
    [Stored] TerritorySpriteDisplayer _backgroundDisplayer;

    /// <summary>Has the colour of the territory, where its picture ends.</summary>
    [Stored] Graphic _backgroundFadeOff;
    [Stored] GenericButtonWidget _embassyInfoButton;
    [Stored] GenericButtonWidget _viewSystemsButton;
    [Stored] GenericButtonWidget _systemsPopupCloseButton;
    [Stored] GenericButtonWidget _takeoverRulesButton;
    [Stored] GenericButtonWidget _joinTakeoverButton;
    [Stored] GenericButtonWidget _abandonButton;
    [Stored] TerritoryInfoWidget _territoryInfoWidget;
    [Stored] TerritoryOwnerStatusWidget _territoryOwnerStatusWidget;
    [Stored] TerritoryTakeoverStatusWidget _territoryTakeoverStatusWidget;

    /// <summary>Gets how many stars there are.</summary>
    [Stored] TextLocalizer _systemsTextLocalizer;
    [Stored] ViewLocationWidget[] _territorySystems = [];

    /// <summary>Says when the territory is fought for.</summary>
    [Stored] TextLocalizer _scheduleInfo;
    [Stored] TextLocalizer _takeoverJoinInfoLocalizer;
    [Stored] SmartScroller _takeoverScoresContainer;
    [Stored] ListDockDriver _dockedScoreWidget;
    [Stored] CarouselPositionHelper _carouselPositionHelper;
    [Stored] BaseListContainer _serviceList;

    /// <summary>Seconds. Whatever comes at once would only flash.</summary>
    [Stored] float _servicesLoadingDelay = 0.5f;

    readonly HyperlinkedInfoPopupContext _infoPopupContext = new();
    readonly HyperlinkedInfoPopupContext _rulesPopupContext = new();
    List<TerritoryTakeoverScore> _scoreContext = [];
    AllianceTerritorySlots? _cachedAllianceTerritorySlots;
    bool _takeoverWasActivePreviously;
    bool _showsSystems;
    Routine? _boostWait;
    Routine? _servicesDelay;

    static TerritoryCaptureManager Territories => TerritoryCaptureManager.Instance;

    long TerritoryId => CanvasContext?.TerritoryId ?? 0;
    static AllianceManager Alliances => AllianceManager.Instance;

    protected override void OnCreated()
    {
        var texts = Territories.Texts;
        _infoPopupContext.SetupTitle(texts.TerritoryEmbassyInfoTitleContext, texts.TerritoryEmbassyInfoBodyContext);
        _rulesPopupContext.SetupTitle(texts.TakeoverRulesInfoTitleContext, texts.TakeoverRulesInfoBodyContext);
        base.OnCreated();
    }

    protected override void OnDidBindCanvasContext()
    {
        if (CanvasContext.Territory is not { } territory)
        {
            Debug.LogError("TerritoryCaptureEmbassyViewController:: Context has not territory specified.");
            SetStatus(LeaderboardsStatusHash, DataStatus.Error);
            SetStatus(BackgroundStatusHash, DataStatus.Error);
            return;
        }

        Listen();
        SetStatus(LeaderboardsStatusHash, DataStatus.Loading);
        _takeoverWasActivePreviously = Territories.IsTerritoryTakeoverActive(territory.TerritoryId);
        Territories.TryGetAllianceTerritorySlots(out _cachedAllianceTerritorySlots);
        if (LocalPlayer.HasAlliance)
            Territories.RequestAllianceTerritorySlots();
        RequestTakeover();
        if (CanvasContext.TerritoryTakeover == null && Territories.TryGetTerritoryTakeoverData(territory.TerritoryId, out var takeover))
            CanvasContext.TerritoryTakeover = takeover;
        if (CanvasContext.TerritoryOwner == null && Territories.TryGetTerritoryOwnerData(territory.TerritoryId, out var owner))
            CanvasContext.TerritoryOwner = owner;

        _backgroundDisplayer.SetSpriteResourceId(territory.ArtId, TerritorySpriteType.Fullscreen);
        _backgroundFadeOff.Color = _backgroundDisplayer.SpriteDatabase.GetColorForArtID(territory.ArtId);
        foreach (var part in (Widget[])[_territoryInfoWidget, _territoryOwnerStatusWidget, _territoryTakeoverStatusWidget])
            part.Present(this, CanvasContext);
        _systemsTextLocalizer.SetTextParameters(territory.NodeIds.Count);
        for (var i = 0; i < _territorySystems.Length; i++)
            _territorySystems[i].SceneObject.SetActive(i < territory.NodeIds.Count && SetUpSystem(_territorySystems[i], territory.NodeIds[i]));
    }

    protected override void AboutToShow()
    {
        if (CanvasContext?.Territory == null)
            return;

        Hear(ref _infoPopupContext.LinkClickedEvent, OrvexApp.Follow);
        Hear(ref _rulesPopupContext.LinkClickedEvent, OrvexApp.Follow);
        Hear(ref ScreenManager.ClosingOnBack, CloseOnBack);
        RefreshServices();
        SetTakeoverState();
        SetOwnerState();
    }

    protected override void AboutToHide()
    {
        // A star in the list leads away from here.
        CloseSystems();
        _backgroundDisplayer.ResetLoading();
        _backgroundDisplayer.ClearSprite(release: true);
    }

    protected override void OnAboutToReleaseCanvasContext()
    {
        foreach (var part in (Widget[])[_territoryInfoWidget, _territoryOwnerStatusWidget, _territoryTakeoverStatusWidget])
            part.Drop();
        _takeoverScoresContainer.ClearContents();
        _dockedScoreWidget.ReleaseDataContext();
        _scoreContext = [];
        _cachedAllianceTerritorySlots = null;
        CanvasContext.TerritoryCaptureServiceListData = null;
        StopAllRoutines();
    }

    /// <summary>A row of the scores leads to its alliance; the docked one to its place in the list.</summary>
    public void TerritoryScoreSelected(TerritoryTakeoverScore score, bool isDocked)
    {
        var place = _scoreContext.IndexOf(score);
        if (isDocked)
        {
            _takeoverScoresContainer.TryScrollToIndex(place, 0.5f, 0.5f, 0, null);
            return;
        }

        if (place >= 0)
            _carouselPositionHelper.StoreCarouselPosition(place);
        Alliances.ShowAllianceCard(score.Alliance.Id);
    }

    static bool SetUpSystem(ViewLocationWidget place, long systemId)
    {
        if (!GameWorldManager.Instance.TryGetGalaxyNode(systemId, out var node))
        {
            Debug.LogErrorFormat("TerritoryCaptureEmbassyViewController:: Failed to get galaxy node {0}", systemId);
            return false;
        }

        place.Present(null, new ViewLocationContext(new Location(node.Address, node.GalaxyPosition, Vector3.Zero, NodeDepth.SolarSystem, 0), Territories.Texts.GetTerritoryName(systemId)));
        return true;
    }

    void SetStatus(int area, DataStatus status) => _animator.SetIntegerSafe(area, (int)status);

    /// <summary>Before a fight the schedule stands where the scores are while it is on, and until the first points come it says that there are none.</summary>
    void SetTakeoverState()
    {
        var isActive = _takeoverWasActivePreviously = Territories.IsTerritoryTakeoverActive(TerritoryId);
        _joinTakeoverButton.OverrideInteractable(true);
        _joinTakeoverButton.OverrideAppearance(isActive ? ButtonAppearanceType.Primary : ButtonAppearanceType.Secondary);
        ShowWayToFight();
        if (_boostWait != null)
            StopRoutine(_boostWait);
        _boostWait = null;
        if (isActive)
        {
            if (CanvasContext.TerritoryTakeover is { } takeover)
                _boostWait = StartRoutine(BoostMode.Follow(takeover, isOn => _animator.SetBoolSafe(BoostEnabledHash, isOn)));
            _scheduleInfo.SetContext(NoPoints);
            SetUpScores();
            return;
        }

        _animator.SetBoolSafe(BoostEnabledHash, false);
        _animator.SetBoolSafe(TakeoverHasScoresHash, false);
        _scheduleInfo.SetContext(Territories.GetTerritoryScheduleDescription(CanvasContext.Territory!));
        SetStatus(LeaderboardsStatusHash, DataStatus.Done);
    }

    void SetUpScores()
    {
        if (CanvasContext.TerritoryTakeover is not { } takeover)
        {
            _takeoverScoresContainer.ClearContents();
            _dockedScoreWidget.ReleaseDataContext();
            _animator.SetBoolSafe(TakeoverHasScoresHash, false);
            SetStatus(LeaderboardsStatusHash, DataStatus.Loading);
            return;
        }

        _scoreContext = Territories.GetTerritoryTakeoverScores(takeover, out var own);
        _animator.SetBoolSafe(TakeoverHasScoresHash, _scoreContext.Count > 0);
        _takeoverScoresContainer.Refill(this, _scoreContext);
        if (own != null)
            _dockedScoreWidget.BindDataContext(this, own);
        else
            _dockedScoreWidget.ReleaseDataContext();
        SetStatus(LeaderboardsStatusHash, DataStatus.Done);
    }

    void SetOwnerState()
    {
        var isOwned = IsOwned;
        _animator.SetBoolSafe(IsPlayerOwnedHash, isOwned);
        _animator.SetBoolSafe(JoinedTakeoverHash, HasJoined);
        _animator.SetBoolSafe(HasPermsToAbandonHash, MayAbandon);
        ShowWayToFight();
        var texts = Territories.Texts;
        _takeoverJoinInfoLocalizer.SetContext(isOwned ? texts.JoinNextTakeoverInfoOwnerContext : texts.JoinNextTakeoverInfoNotOwnerContext);
    }

    /// <summary>Whoever is in a fight is wanted at its stars.</summary>
    void ShowWayToFight() => _viewSystemsButton.OverrideAppearance(_takeoverWasActivePreviously && (IsOwned || HasJoined) ? ButtonAppearanceType.Gold : ButtonAppearanceType.Secondary);

    void RefreshServices()
    {
        SetStatus(ServicesStatusHash, DataStatus.Loading);
        if (CanvasContext.TerritoryCaptureServiceListData is not { } services)
        {
            Debug.LogError("TerritoryCaptureEmbassyViewController::TerritoryCaptureServiceListData is null");
            return;
        }

        var step = services.RequestState.CurrentRequestState;
        if (step == ServiceDataRequestFlowStatus.AllianceInventory || step == ServiceDataRequestFlowStatus.ServiceSlots && services.FetchStatus != DataStatus.Done)
        {
            if (services.FetchStatus == DataStatus.Error)
                SetStatus(ServicesStatusHash, DataStatus.Error);
            return;
        }

        _serviceList.ClearAndGenerateContents(this, services.Select(service => new ServicesContext(CanvasContext.TerritoryOwner, CanvasContext.TerritoryTakeover, service)).ToList());
        // Whether one can be bought is known at the end only.
        var isWhole = step == ServiceDataRequestFlowStatus.ActiveServices && services.FetchStatus == DataStatus.Done;
        foreach (var item in _serviceList.Instances.OfType<ServicesWidget>())
            item.Interactable = isWhole;
        if (_servicesDelay != null)
            StopRoutine(_servicesDelay);
        _servicesDelay = StartRoutine(ShowServicesAfterAWhile());
    }

    IEnumerator ShowServicesAfterAWhile()
    {
        yield return _servicesLoadingDelay;
        _servicesDelay = null;
        SetStatus(ServicesStatusHash, DataStatus.Done);
    }

    void OnServicesChanged(int flags)
    {
        if ((flags & (ListFlags.SERVICE_LIST | ListFlags.FETCH_STATUS)) != 0)
            RefreshServices();
    }
}
