using System;
using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>
/// Both sides of a fight beside each other, with their ships behind: the player's on the left, the target's on the right. From here the
/// player engages; then the screen closes by itself.
/// </summary>
public class ScanTargetViewController : ViewController<BattleTargetData>, IRefreshHandler, IVersusScreen
{
    static readonly int CargoHash = NameHash.Of("HasCargo");
    static readonly int RewardsHash = NameHash.Of("HasRewards");
    static readonly int BusyHash = NameHash.Of("Busy");
    static readonly int SelectedHash = NameHash.Of("Selected");
    static readonly int DetailsHash = NameHash.Of("Details");
    static readonly int TargetMultiSingleHash = NameHash.Of("TargetMultiSingle");
    static readonly int PlayerMultiSingleHash = NameHash.Of("PlayerMultiSingle");
    static readonly int ShowPopupHash = NameHash.Of("ShowPopup");
    static readonly int IsASBTarget = NameHash.Of("IsASBTarget");
    static readonly int IsASBPlayer = NameHash.Of("IsASBPlayer");

    // A side shows the one or the other.
    [Stored] protected TargetInfoWidget _playerInfoWidget;
    [Stored] protected TargetInfoWidget _singleTargetInfoWidget;
    [Stored(Optional = true)] protected MultiTargetInfoWidget? _multiPlayerInfoWidget;
    [Stored] protected MultiTargetInfoWidget _multiTargetInfoWidget;
    [Stored] ThreatLevelWidget _threatLevelWidget;
    [Stored] protected StatGroupWidget _cargoWidget;
    [Stored] ScanRewardsButtonWidget _rewardsButton;
    [Stored] Button _detailsToggleButton;
    [Stored] Animator _detailsButtonStateAnimator;
    [Stored] ScanEngageButtonsWidget _scanEngageButtonsWidget;
    [Stored] DeepScanResultWidget _deepScanResultWidget;
    [Stored] protected Animator _stateAnimator;
    [Stored] PreScanRewardsViewController _rewardsController;
    [Stored] protected BackButtonViewController _backButtonViewController;
    [Stored] VisibilityController _rewardsPopUpVisibilityController;

    /// <summary>Tells what a wild machine does.</summary>
    [Stored] ForbiddenTechItemTooltipWidget _forbiddenTechItemTooltipWidget;
    [Stored] TooltipWidget _itemTooltip;
    [Stored] ForbiddenTechSlotWidget _playerForbiddenTechSlotWidget;
    [Stored] ForbiddenTechSlotWidget _opponentForbiddenTechSlotWidget;

    protected TargetData? _localPlayerFleet;
    ITargetInfoWidgetBase? _currentTargetInfoWidget;
    ITargetInfoWidgetBase? _currentPlayerInfoWidget;
    bool _infoShowing;
    bool _hasDeepScan;

    /// <summary>A deep scan has found out all about the target.</summary>
    bool _isSeenThrough;

    /// <summary>The new state of the details.</summary>
    public HubEvent<bool> InfoShowStateChangedEvent;

    // The screen draws itself, but others may ask it to.
    public event Action<IRefreshHandler> AboutToRefreshEvent { add { } remove { } }
    public event Action<IRefreshHandler> DidRefreshEvent { add { } remove { } }

    public IVersusScreenLoader? ScreenLoader { get; set; }

    /// <summary>The details of both sides take the place of their ships.</summary>
    public bool IsInfoShowing => _infoShowing;

    public IShopManager ShopManager
    {
        set
        {
            _rewardsController.ShopManager = value;
        }
    }

    bool HasCargo => !CanvasContext.HasBattleHappened || CanvasContext is { IsStarbase: false, IsAllianceStarbase: false };

    public virtual void RefreshAppearance() => Refresh(true);

    public void UpdateScreenLoader()
    {
        if (ScreenLoader == null || CanvasContext == null)
            return;

        if (_infoShowing)
            ScreenLoader.SetVisible(false, false);
        else
        {
            ScreenLoader.SetVisible(CanvasContext.SelectedPlayerFleetVisible, CanvasContext.SelectedTargetFleetVisible);
            if (_isSeenThrough)
                ScreenLoader.SeeThroughTarget();
            if (CanvasContext.IsTargetLost)
                LoseTarget(false);
        }
    }

    public void SetInfoEnabled(bool infoEnabled) => _detailsToggleButton.SetShown(infoEnabled);

    protected override void AboutToShow()
    {
        if (CanvasContext is not { } battle)
            return;

        StopListening();
        _localPlayerFleet = battle.MyPlayerFleet;
        Hear(ref BattleTargetData.Updated, RefreshAppearance);
        Hear(ref BattleTargetData.TargetLostEvent, OnTargetLost);
        Hear(ref DeploymentEvents.OnSetCourseResponseEvent, OnSetCourseResponse);
        Hear(ref ScreenManager.ClosingOnBack, CloseDetails);
        canvasController.DidHideEvent += OnHidden;
        _stateAnimator.SetBoolSafe(IsASBTarget, battle is { IsAllianceStarbase: true, IsPlayerAllianceStarbase: false });
        _stateAnimator.SetBoolSafe(IsASBPlayer, battle is { IsAllianceStarbase: true, IsPlayerAllianceStarbase: true });
        _stateAnimator.SetIntegerSafe(PlayerMultiSingleHash, (int)battle.PlayerFleetType);
        _stateAnimator.SetIntegerSafe(TargetMultiSingleHash, (int)battle.TargetFleetType);
        _backButtonViewController.OnBackButtonClicked += OnBackButtonClicked;

        _currentPlayerInfoWidget = BindSide(battle.PlayerFleetType, _multiPlayerInfoWidget, _playerInfoWidget, _localPlayerFleet);
        _currentTargetInfoWidget = BindSide(battle.TargetFleetType, _multiTargetInfoWidget, _singleTargetInfoWidget, battle.TargetFleets[0]);
        _threatLevelWidget.Present(this, battle);
        _cargoWidget.Present(this, _localPlayerFleet);
        _rewardsButton.Present(this, battle);
        _scanEngageButtonsWidget.Present(this, battle);
        _hasDeepScan = ActivatedAbilityManager.Instance.TryGetActiveAbilityMetaData(EntityType.DeployedFleet, battle.TargetID, out var found);
        _isSeenThrough = _hasDeepScan && found?.IsSuccessful == true;
        _deepScanResultWidget.SetShown(_hasDeepScan);
        if (_hasDeepScan)
        {
            _deepScanResultWidget.Present(this, found);
            canvasController.DidShowEvent += TellDeepScan;
        }

        _detailsToggleButton.Clicked.Add(OnInfoToggleClicked);
        _detailsToggleButton.SetShown(!battle.IsStarbase);

        _rewardsController.BindDataContext(this, battle);
        _rewardsPopUpVisibilityController.AboutToShowEvent += OnPopupShown;
        _rewardsPopUpVisibilityController.AboutToHideEvent += OnPopupHidden;

        foreach (var slot in new[] { _playerForbiddenTechSlotWidget, _opponentForbiddenTechSlotWidget })
        {
            if (slot != null)
                slot.ShowInfoTooltipRequest += ShowMachine;
        }

        Refresh(true);
        canvasController.RefreshAppearance();
    }

    protected override void AboutToHide()
    {
        StopListening();
        _currentPlayerInfoWidget?.ReleaseDataContext();
        _currentTargetInfoWidget?.ReleaseDataContext();
        foreach (var widget in (Widget?[])[_multiTargetInfoWidget, _threatLevelWidget, _cargoWidget, _rewardsButton, _scanEngageButtonsWidget, _deepScanResultWidget])
            widget.Drop();
        foreach (var slot in new[] { _playerForbiddenTechSlotWidget, _opponentForbiddenTechSlotWidget })
        {
            if (slot != null)
                slot.ShowInfoTooltipRequest -= ShowMachine;
        }

        _forbiddenTechItemTooltipWidget.Drop();
        _rewardsController.ReleaseDataContext();
        _stateAnimator.SetBoolSafe(ShowPopupHash, false);
        _infoShowing = false;
        _detailsButtonStateAnimator.SetBoolSafe(SelectedHash, false);
        _detailsButtonStateAnimator.SetBoolSafe(BusyHash, false);
    }

    /// <summary>Whether the way back goes on.</summary>
    protected virtual bool OnBackButtonClicked()
    {
        // The player comes back to the same target.
        if (CanvasContext is { IsTargetLost: false } battle && NavigationSectionManager.Instance is var map && map != null && map.NavigationManager != null)
            map.NavigationManager.SetPoiToSelect(battle.PoiID);
        ScanningManager.Instance.ReleaseBattleTargetData();
        return true;
    }

    protected virtual void OnInfoToggle()
    {
        _infoShowing = !_infoShowing;
        Refresh(true);
        InfoShowStateChangedEvent.Raise(_infoShowing);
    }

    ITargetInfoWidgetBase? BindSide(BattleFleetType type, MultiTargetInfoWidget? several, TargetInfoWidget? single, TargetData? fleet)
    {
        several.SetShown(type == BattleFleetType.Multi);
        single.SetShown(type == BattleFleetType.Single);
        if (type == BattleFleetType.Multi)
        {
            several.Present(this, CanvasContext);
            return several;
        }

        if (fleet != null)
            single.Present(this, new TargetDataContext(fleet, CanvasContext.BattleType, CanvasContext.IsPlayerInitiator));
        return single;
    }

    void Refresh(bool updateScreenLoader)
    {
        if (CanvasContext is not { } battle)
            return;

        _stateAnimator.SetBoolSafe(CargoHash, HasCargo);
        _stateAnimator.SetBoolSafe(RewardsHash, battle.IsRewardDataReady);
        _stateAnimator.SetBoolSafe(DetailsHash, _infoShowing);
        _detailsButtonStateAnimator.SetBoolSafe(SelectedHash, _infoShowing);
        _detailsButtonStateAnimator.SetBoolSafe(BusyHash, !battle.IsQuickScanDataReady);
        _currentPlayerInfoWidget?.ToggleInfo(_infoShowing);
        _currentTargetInfoWidget?.ToggleInfo(_infoShowing);
        // The details lie where it stands.
        _deepScanResultWidget.SetShown(_hasDeepScan && !_infoShowing);
        _threatLevelWidget.RefreshAppearance();
        _rewardsButton.RefreshAppearance();
        if (updateScreenLoader)
            UpdateScreenLoader();
    }

    void OnTargetLost() => LoseTarget(true);

    void LoseTarget(bool updateScreenLoader)
    {
        _infoShowing = false;
        ScreenLoader?.TargetLost();
        if (NavigationSectionManager.Instance is var map && map != null && map.NavigationTransitionAnimator != null)
            map.NavigationTransitionAnimator.MainPanCam.SetTrackingPOI(null);
        Refresh(updateScreenLoader);
    }

    /// <summary>The fight begins.</summary>
    void OnSetCourseResponse(long fleetId, bool success, bool isRecall)
    {
        if (!success || CanvasContext == null || fleetId != CanvasContext.PlayerID)
            return;

        ScanningManager.Instance.ReleaseBattleTargetData();
        SectionManager.GoBack();
    }

    void OnInfoToggleClicked()
    {
        _detailsToggleButton.ChangeMeaning();
        OnInfoToggle();
    }

    bool CloseDetails()
    {
        if (!_infoShowing)
            return false;

        OnInfoToggle();
        return true;
    }

    void OnPopupShown(IVisibilityHandler popup, object? context) => _stateAnimator.SetBoolSafe(ShowPopupHash, true);

    void OnPopupHidden(IVisibilityHandler popup, object? context) => _stateAnimator.SetBoolSafe(ShowPopupHash, false);

    void TellDeepScan(IVisibilityHandler screen, object? context)
    {
        canvasController.DidShowEvent -= TellDeepScan;
        _deepScanResultWidget.Open();
    }

    void ShowMachine(ForbiddenTech machine, Vector3 place) => _forbiddenTechItemTooltipWidget.ShowAt(machine, _itemTooltip, place);

    void OnHidden(IVisibilityHandler screen, object? context)
    {
        canvasController.DidHideEvent -= OnHidden;
        _multiTargetInfoWidget.UnloadShipImages();
    }

    void StopListening()
    {
        canvasController.DidShowEvent -= TellDeepScan;
        _backButtonViewController.OnBackButtonClicked -= OnBackButtonClicked;
        _detailsToggleButton.Clicked.Remove(OnInfoToggleClicked);
        _rewardsPopUpVisibilityController.AboutToShowEvent -= OnPopupShown;
        _rewardsPopUpVisibilityController.AboutToHideEvent -= OnPopupHidden;
    }
}
