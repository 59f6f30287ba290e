using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.HUD;

/// <summary>
/// The chosen fleet above the bar: what it is doing and for how long, what it carries, and the orders that it takes now. The orders themselves are
/// in FleetLocalViewController.Actions.cs.
/// </summary>
public partial class FleetLocalViewController : LocalViewController<IFleetsContext, FleetPlayerData>, IDataContextProvider, IRefreshHandler
{
    /// <summary>Seconds for which a hand remembers where an order was.</summary>
    const double Habit = 15;

    [Stored] TextLocalizer _contextualLabel;
    [Stored] TimerWidget _timerWidget;
    [Stored(Optional = true)] ProgressBarWidget? _progressBar;
    [Stored] TextLocalizer _cargoLabel;
    [Stored] GenericButtonWidget _showCargoButtonWidget;
    [Stored] FleetInfoWidget _fleetInfo;
    [Stored] DynamicActionGroupWidget _actionGroupWidget;
    [Stored] ShipActionPanelLocalViewController _shipActionPanelLocalViewController;

    /// <summary>The places of the group. Those without an order are gone.</summary>
    [Stored] ActionElementWidget[] _orders = [];

    /// <summary>Lies over them when they have changed.</summary>
    [Stored] SteadyNews _ordersInPlace;

    /// <summary>Says in the place for the way home that the fleet flies, and whether it flies there.</summary>
    [Stored] SceneObject _homeward;
    [Stored] TextLocalizer _homewardWords;

    /// <summary>As wide as the order to stop, on the other side.</summary>
    [Stored] SceneObject _besideStop;

    /// <summary>Keeps the place of the order to manage the ship, which nobody can give while it fights or mines.</summary>
    [Stored] SceneObject _unmanaged;

    /// <summary>The button in the place for the way home.</summary>
    [Stored] GenericButtonWidget _recallButton;

    /// <summary>What tells of the ship, and is gone where there is none.</summary>
    [Stored] SceneObject[] _shipFacts = [];

    [Stored] ImageResourceLoader _picture;

    /// <summary>Chosen by the art id of the captain.</summary>
    [Stored] ImageSelector _officerIcon;

    /// <summary>The longest lane that the ship can fly. It is red while its planned way has a longer one.</summary>
    [Stored] TextLocalizer _warpRange;
    [Stored] ColourSelector _warpRangeColour;

    /// <summary>What comes out of a mine, and how much the fleet has of it.</summary>
    [Stored] ResourceWidget _mined;

    /// <summary>How much can be done for the ship in its dock.</summary>
    [Stored] NotificationPipWidget _shipManagePipWidget;

    /// <summary>Says that others fight for the territory around the fleet.</summary>
    [Stored] TerritoryCaptureNotJoinedWidget _notJoinedWidget;

    readonly GenericRewardContext _cargoRewardContext = SettingsAsset.Create<GenericRewardContext>();
    Action<IRefreshHandler>? _aboutToRefresh;
    Action<IRefreshHandler>? _didRefresh;
    float _sinceMined;

    /// <summary>The orders that the player has seen last, and until when a hand may still mean them.</summary>
    (long Fleet, ActionTypeMask Orders, bool IsAtWork) _seenOrders;
    double _seenUntil;

    public event Action<IRefreshHandler> AboutToRefreshEvent { add => _aboutToRefresh = _aboutToRefresh - value + value; remove => _aboutToRefresh -= value; }
    public event Action<IRefreshHandler> DidRefreshEvent { add => _didRefresh = _didRefresh - value + value; remove => _didRefresh -= value; }

    FleetPlayerData? Fleet => m_localContext ?? CanvasContext?.CurrentFleet;
    static HailingFrequenciesManager Hails => HailingFrequenciesManager.Instance;
    static FleetsManager Fleets => FleetsManager.Instance;
    static DeploymentManager Deployments => DeploymentManager.Instance;

    protected override void OnCreated()
    {
        base.OnCreated();
        _showCargoButtonWidget.SubscribeToOnClick(OnShowCargoButtonPressed);
    }

    public override void BindDataContext(IDataContextProvider? provider, object? dataContext)
    {
        base.BindDataContext(provider, dataContext);
        if (m_localContext is not { } fleet)
            return;

        _actionGroupWidget.BindDataContext(this, fleet);
        _shipActionPanelLocalViewController.BindDataContext(this, fleet);
        _notJoinedWidget.Present(this, fleet);
        Hear(ref fleet.OnStateChangedEvent, OnFleetStateChanged);
        Hear(ref fleet.ArmadaAttackReactivityTriggeredEvent, OnReactiveEvent);
        fleet.DirtyFlagsObservable.Subscribe(OnReactiveEvent);
        Hear(ref DeploymentEvents.OnSetCourseResponseEvent, OnSetCourseResponse);
        Hear(ref DeploymentEvents.OnCourseStartEvent, OnCoursesChanged);
        Hear(ref DeploymentEvents.OnCoursePlannedEvent, OnCoursesChanged);
        RefreshAppearance();
    }

    public override void ReleaseDataContext()
    {
        if (m_localContext is { } fleet)
        {
            _seenUntil = Clock.UnscaledTime + Habit;
            fleet.DirtyFlagsObservable.Unsubscribe(OnReactiveEvent);
            _actionGroupWidget.ReleaseDataContext();
            _shipActionPanelLocalViewController.ReleaseDataContext();
            Bind(_timerWidget, null);
            Bind(_hailingFrequenciesTimer, null);
            Bind(_progressBar, null);
            _fleetInfo.Drop();
            _notJoinedWidget.Drop();
        }

        base.ReleaseDataContext();
    }

    public void RefreshAppearance()
    {
        if (m_localContext is not { } fleet)
            return;

        _aboutToRefresh?.Raise(this);
        _contextualLabel.SetIdentifierParams(StateToString(fleet));
        ShowTime(fleet);
        ShowOrders();
        ShowShip(fleet);
        ShowMined(fleet);
        ShowCargo(fleet);
        _fleetInfo.Present(this, fleet);
        _shipActionPanelLocalViewController.RefreshAppearance();
        _didRefresh?.Raise(this);
    }

    /// <summary>The part of the text's id that tells what the fleet is doing.</summary>
    public static string StateToString(FleetPlayerData fleet) => fleet.CurrentState switch
    {
        FleetState.IdleInSpace when fleet.ArmadaAttack?.HasFleetAsEligible(fleet.ID) == true => "armada",
        FleetState.IdleInSpace or FleetState.WarpCharging or FleetState.Warping or FleetState.Impulsing => "recall",
        FleetState.Docked when fleet.IsDamaged => "disabled",
        FleetState.Docked when !fleet.HasShip => "no_ships",
        FleetState.Docked => fleet.Captain == null ? "req_officers" : "in_dockyard",
        FleetState.Mining when fleet.IsMining => "mining",
        FleetState.Mining when fleet.HasAttribute(FleetStateAttributes.CargoFull) => "hold_full",
        FleetState.Mining => "recall",
        FleetState.Capturing => TerritoryCaptureManager.Instance.IsSystemFoughtFor(fleet.Address.System) ? "capturing" : "recall",
        FleetState.Destroyed => "disabled",
        FleetState.Repairing => "repairing",
        FleetState.Battling => "in_battle",
        _ => "waiting"
    };

    protected override void OnUpdate()
    {
        TickHailingFrequencyCooldown();
        if (m_localContext is not { } fleet || !fleet.IsMining && !fleet.IsCapturing || (_sinceMined += Clock.Delta) < 1)
            return;

        _sinceMined = 0;
        _contextualLabel.SetIdentifierParams(StateToString(fleet));
        ShowMined(fleet);
        ShowCargo(fleet);
    }

    void ShowShip(FleetPlayerData fleet)
    {
        GameObjectUtils.SetGameObjectsActive(_shipFacts, fleet.HasShip);
        _picture.ShowShip(fleet);
        _officerIcon.SetShown(fleet.Captain != null);
        _officerIcon.SetIdentifierParams(fleet.Captain?.Spec?.IdRefs?.ArtId ?? -1);
        _warpRange.SetTextParameters(fleet.GetStat(StatType.WarpDistance).CurrentValue);
        var isTooFar = Deployments.TryGetPlannedCourse(fleet.ID, out var planned) && WayPlanner.ObstacleOn(planned) == WayObstacle.TooFar;
        _warpRangeColour.Identifier = isTooFar ? ColourSelector.CommonColourRedIdentifier : ColourSelector.CommonColourWhiteIdentifier;

        (_shipManagePipWidget.ControlledByPipManager, _shipManagePipWidget.Count) = (false, Fleets.ShipAvailableUpgradeCount(fleet) + FleetsManager.CountSeatsToFill(fleet));
    }

    void ShowMined(FleetPlayerData fleet)
    {
        var mine = fleet.IsMining ? fleet.MiningData : null;
        var resource = mine == null ? null : SpecManager.Instance.GetResourceSpec(mine.ResourceId);
        _mined.SetShown(resource != null);
        _mined.Present(this, mine == null || resource == null ? null : new ResourceData(resource, (long)mine.AmountMined));
    }

    void ShowTime(FleetPlayerData fleet)
    {
        object? time = fleet.Job is { State: JobState.Active } work ? work : fleet.Timer;
        Bind(_timerWidget, time);
        Bind(_progressBar, fleet.Job ?? (object?)(fleet.MiningData as IProgressData) ?? fleet.Timer as IProgressData);
    }

    void ShowOrders()
    {
        _actionGroupWidget.RefreshAppearance();
        foreach (var order in _orders)
            order.SceneObject.SetActive(order.Context != null);
        if (m_localContext is not { } fleet)
            return;

        ShowFlight(fleet);
        KeepHabitsFromPressing(fleet);
        WaveDefenseManager.Instance.ExplainRecall(_recallButton, fleet);
        HandleHailingFrequenciesButtonState(fleet);
    }

    void ShowFlight(FleetPlayerData fleet)
    {
        var offered = fleet.EnabledActions;
        _besideStop.SetActive(offered.Contains(ActionType.Remove));
        _unmanaged.SetActive(offered.Contains(ActionType.Recall) && !offered.Contains(ActionType.Manage));
        _homeward.SetActive(!offered.Contains(ActionType.Recall) && (fleet.CurrentState & (FleetState.CanRemove | FleetState.Impulsing)) != 0);
        _homewardWords.SetIdentifierParams(fleet.IsRecalled ? "recalled" : "en_route");
    }

    /// <summary>Whoever has just given an order may press its place again, also in a panel that has been closed meanwhile.</summary>
    void KeepHabitsFromPressing(FleetPlayerData fleet)
    {
        var orders = (fleet.ID, fleet.EnabledActions, fleet.Job != null);
        if (_seenOrders.Fleet == fleet.ID && _seenOrders != orders && Clock.UnscaledTime < _seenUntil)
            _ordersInPlace.TakeLatePresses();
        (_seenOrders, _seenUntil) = (orders, double.PositiveInfinity);
    }

    static void Bind(Widget? widget, object? context)
    {
        if (widget == null)
            return;
        widget.SceneObject.SetActive(context != null);
        if (context == null)
            widget.ReleaseDataContext();
        else
            widget.BindDataContext(null, context);
        widget.RefreshAppearance();
    }

    void ShowCargo(FleetPlayerData fleet)
    {
        var carried = fleet.CargoHoldData.CurrentCargo;
        _showCargoButtonWidget.SceneObject.SetActive(carried.CurrentValue > 0 || fleet.IsMining);
        _cargoLabel.SetTextParameters(carried.CurrentValue, carried.MaxValue);
    }

    /// <summary>What is in the hold, and of a mine what the fleet has dug so far, also when it can take no more.</summary>
    void OnShowCargoButtonPressed()
    {
        if (Fleet is not { } fleet)
            return;

        var amounts = new Dictionary<long, long>();
        foreach (var (resource, amount) in fleet.Cargo?.Resources ?? [])
            amounts[resource] = (long)amount;
        if (fleet is { CurrentState: FleetState.Mining, MiningData: { } mine })
            amounts[mine.ResourceId] = amounts.GetValueOrDefault(mine.ResourceId) + (long)mine.AmountMined;
        _cargoRewardContext.SetRewardItems(amounts
            .Select(static cargo => new InventoryItem(new ResourceData(SpecManager.Instance.GetResourceSpec(cargo.Key), cargo.Value), isOwned: false)).ToList());
        _cargoRewardContext.TitleContext = new LocaleTextContext("own_cargo", "scanning_information");
        _cargoRewardContext.SetFooter(GetCargoFooterContext(fleet.CargoHoldData));
        Popups.ShowRewardsPreview(_cargoRewardContext);
    }

    /// <summary>What robbers can't take, and what is too much for the hold.</summary>
    static LocaleTextContext GetCargoFooterContext(CargoHoldData hold)
    {
        var carried = hold.CurrentCargo.CurrentValue;
        var safe = Math.Min(hold.ProtectedCargoProgress.MaxValue, carried);
        var oversized = carried * hold.OversizedCargoProgress.CurrentValue;
        return carried <= 0 ? new LocaleTextContext("fleet_cargo_footer_empty", "fleet_management")
            : oversized > 0 ? new LocaleTextContext("fleet_cargo_footer_protected_oversized_amount", "fleet_management") { TextParameters = [safe, oversized] }
            : safe > 0 ? new LocaleTextContext("fleet_cargo_footer_protected_amount", "fleet_management") { TextParameters = [safe] }
            : new LocaleTextContext("fleet_cargo_footer_unprotected", "fleet_management");
    }

    void OnFleetStateChanged()
    {
        RefreshAppearance();
        if (m_localContext is not { } fleet)
            return;

        // What it was to do before can't be done any more.
        if (fleet.CurrentState is FleetState.Warping or FleetState.Battling or FleetState.Destroyed)
        {
            Popups.HideActionPromptPopupViewController(fleet.ID);
            _shipActionPanelLocalViewController.Cancel();
        }
    }

    void OnReactiveEvent(int flags) => RefreshAppearance();

    void OnCoursesChanged(List<CourseData> courses)
    {
        if (m_localContext is { } fleet && courses.Exists(course => course.FleetID == fleet.ID))
            RefreshAppearance();
    }
}
