using System;
using System.Collections.Generic;
using System.Globalization;
using System.Numerics;

namespace Vantro.Orvex.HUD;

/// <summary>The player's fleets side by side. A tap chooses one for everything, a second one opens and closes its panel.</summary>
public class FleetBarViewController : ViewController<FleetBarContext>, ICarouselSelectHandler, IActionHandler
{
    const int DefaultTimeout = -1;
    const float SecondsAside = 0.2f;

    [Stored] SelectableList _fleetbarListContainer;
    [Stored] DynamicListContainer _listContainerSpawner;
    [Stored] FleetLocalViewController _fleetPanelController;

    /// <summary>The drydocks that the player can build next, after the fleets.</summary>
    [Stored] GotoModuleWidget _nextDrydockModuleWidget;

    /// <inheritdoc cref="_nextDrydockModuleWidget"/>
    [Stored] GotoModuleWidget _premiumDryDockButton;
    [Stored] EmptyArmadaWidget _emptyArmadaWidget;
    [Stored] HudVisibilityController _hudVisibilityController;

    /// <summary>Stand above the station's large buttons on a display that is upright, as there is no room beside those.</summary>
    [Stored] RectTransform _raisedUpright;
    [Stored] float _riseUpright = 190;
    bool _isRaised;

    /// <summary>Stand over the fleets, however many rows those need.</summary>
    [Stored] RectTransform[] _overFleets = [];
    [Stored] float _overFleetsGap = 20;

    /// <summary>How far the fleet's panel moves for one beside the map: with all its orders it has no room in the middle then.</summary>
    [Stored] float _besidePanel = 68;

    Action<int, object?>? _selectedElementChanged;

    public event Action<int, object?> SelectedElementChangedEvent { add => _selectedElementChanged = _selectedElementChanged - value + value; remove => _selectedElementChanged -= value; }

    public int SelectedElementIndex => _fleetbarListContainer.SelectedIndex;
    static HUDManager Hud => Hub.HudManager;

    protected override void OnCreated()
    {
        base.OnCreated();
        UIEvents.OnInteractionUIStateChange.Callback += UIStateChanged;
        FleetsManager.DidSelectPlayerFleetEvent += OnDidSelectPlayerFleet;
        FleetsManager.DidSelectTargetFleetEvent += OnDidSelectTargetFleet;
        FleetEvents.PlayerFleetsAddedEvent += OnPlayerFleetsAdded;
        ArmadaEvents.PlayerArmadaUpdatedEvent += OnPlayerArmadaChanged;
        ArmadaEvents.PlayerArmadaRemovedEvent += OnPlayerArmadaChanged;
        _listContainerSpawner.AllContentAdded += SetNextDrydockLast;
        ScreenManager.ScreenOrientationChangedEvent += StandOver;
        StandOver(ScreenManager.Orientation);
    }

    protected override void OnStarted()
    {
        base.OnStarted();
        _hudVisibilityController.AboutToShowPanelEvent += OnPanelAboutToShow;
        _hudVisibilityController.AboutToHidePanelEvent += OnPanelAboutToHide;
        _hudVisibilityController.DidHidePanelEvent += OnPanelDidHide;
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        UIEvents.OnInteractionUIStateChange.RemoveCallback(UIStateChanged);
    }

    protected override void AboutToShow()
    {
        GameEvents.UI_FLEETBAR_APPEAR.Post();
        RegenerateLists();
        OnPlayerArmadaChanged(null);
    }

    protected override void AboutToHide() => GameEvents.UI_FLEETBAR_DISAPPEAR.Post();

    void StandOver(ScreenOrientation orientation)
    {
        var isRaised = ScreenManager.IsPortrait(orientation);
        if (isRaised == _isRaised)
            return;

        _isRaised = isRaised;
        _raisedUpright.AnchoredPosition += new Vector2(0, isRaised ? _riseUpright : -_riseUpright);
    }

    protected override void OnLateUpdate()
    {
        var height = _raisedUpright.AnchoredPosition.Y + _raisedUpright.Size.Y + _overFleetsGap;
        foreach (var part in _overFleets)
        {
            if (part.AnchoredPosition.Y != height)
                part.AnchoredPosition = new Vector2(part.AnchoredPosition.X, height);
        }

        var (panel, aside) = (_fleetPanelController.UiTransform!, ParentObjectViewerLoadAndShow.IsOpen && !_isRaised ? -_besidePanel : 0);
        if (panel.AnchoredPosition.X != aside)
            panel.AnchoredPosition = panel.AnchoredPosition with { X = Vectors.MoveTowards(panel.AnchoredPosition.X, aside, _besidePanel / SecondsAside * Clock.Delta) };
    }

    public void RequestSelect(Component element, bool simulated) => Select((element as IDataContextReceiver)?.Context as FleetPlayerData);

    public void RequestSelect(int index, bool simulated) => Select(CanvasContext.OrNull()?.FleetData is { } fleets && index >= 0 && index < fleets.Length ? fleets[index] : null);

    public void ElementAction(int index) => _fleetbarListContainer.ElementAction(index);

    public bool IsIndexSelected(int index) => _fleetbarListContainer.IsIndexSelected(index);

    /// <summary>Null for a fleet that the bar doesn't show.</summary>
    public RectTransform? GetHailingFrequenciesPopupAnchor(int index) => ItemOf(index)?.HailingFrequenciesPopupAnchor;

    public void TogglePanel() => SetPanel(Hud.GetPanelState(HUDElements.FleetBar) == PanelState.Collapsed ? PanelState.Expanded : PanelState.Collapsed);

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) =>
        type == ActionType.View ? ActionStatus.Ready : ActionStatus.Unsupported;

    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        if (type != ActionType.View || target is not ModuleData module)
            return false;

        // The next ship comes to an empty drydock by itself.
        if (module.CurrentLevel > 0)
            SectionID.ShipConstruction_HullSelection.Enter();
        else
            StarbaseSectionChanger.RequestSectionChangeToModule(module.ModuleID, true);
        return true;
    }

    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        RequestAction(target, type, index, behaviourMask, callback);

    void Select(FleetPlayerData? fleet)
    {
        if (fleet == null || CanvasContext == null)
            return;

        ItemOf(fleet.UiOrderIndex)?.GetComponent<Button>()?.ChangeMeaning();
        if (fleet.FleetTierUpState == FleetTierUpState.TierUpReadyToCollect)
            CollectTierUp(fleet);
        if (fleet.CurrentState != FleetState.TieringUp && (fleet.HasAttribute(FleetStateAttributes.NoShip) || fleet.HasAttribute(FleetStateAttributes.NoCaptain)))
        {
            // Without a ship and a captain the fleet can do nothing, and gets them there.
            SectionID.ShipManagement_Details.Enter(fleet);
            return;
        }

        if (fleet.UiOrderIndex == CanvasContext.CurrentIndex)
        {
            Tell("TogglePanel", fleet);
            // A panel beside the map only keeps it from being closed.
            if (CanvasContext.CanTogglePanel || !_hudVisibilityController.IsPanelOpen)
                TogglePanel();
        }
        else if (FleetsManager.Instance.SelectPlayerFleet(fleet))
        {
            Tell("SelectFleet", fleet);
        }
        else
        {
            // The fleet was chosen already; only the bar didn't know.
            Tell("OpenPanel", fleet);
            CanvasContext.SelectFleet(fleet);
            SetPanel(PanelState.Expanded);
        }
    }

    /// <summary>The job's buttons elsewhere are busy meanwhile. Then the ship is shown with what has grown, unless the player has gone elsewhere.</summary>
    internal static void CollectTierUp(FleetPlayerData fleet)
    {
        if (fleet.Job is not { } job)
            return;

        var (category, id) = ((int)GameEvents.UI_JOB_BUTTON_COMPLETE, job.GetSemaphoreIdentifier());
        if (!SemaphoreManager.RaiseSemaphore(category, id, DefaultTimeout))
            return;

        var section = SectionManager.Current;
        Hub.JobsManager.CompleteJob(job.Uuid, new CallbackContainer<string>(
            _ =>
            {
                SemaphoreManager.ClearSemaphore(category, id);
                if (section.IsCurrent)
                    ShipManagementUpgradeViewController.OpenWithNewTier(fleet);
            },
            error =>
            {
                SemaphoreManager.ClearSemaphore(category);
                error.Show();
            }, CallbackErrorHandling.HandleError));
    }

    void RegenerateLists()
    {
        if (CanvasContext == null)
            return;

        _fleetbarListContainer.ClearAndGenerateContents(this, CanvasContext.FleetData);
        var station = StarbaseManager.Instance;
        Offer(_nextDrydockModuleWidget, station.OrNull()?.GetEmptyDrydockModuleData() ?? station.OrNull()?.GetNextUnbuiltDrydockModuleData());
        Offer(_premiumDryDockButton, station.OrNull()?.GetNextUnbuiltPremiumDrydockModuleData());
        _fleetbarListContainer.AutoSelect = AutoselectFleet;
        _fleetbarListContainer.ResetSelection();
        TellSelection(CanvasContext.CurrentFleet);
    }

    void Offer(GotoModuleWidget place, ModuleData? drydock)
    {
        place.SetShown(drydock != null);
        place.Present(this, drydock);
    }

    void SetNextDrydockLast()
    {
        foreach (var place in new[] { _nextDrydockModuleWidget, _premiumDryDockButton })
            place.Transform.SiblingIndex = place.Transform.Parent!.Children.Count - 1;
    }

    int AutoselectFleet() => CanvasContext.OrNull()?.CurrentIndex ?? -1;

    void OnDidSelectPlayerFleet(FleetPlayerData fleet)
    {
        if (CanvasContext == null)
            return;

        _fleetbarListContainer.SelectElement(fleet.UiOrderIndex);
        BindPanel(fleet);
        if (!_hudVisibilityController.IsPanelOpen)
            SetPanel(PanelState.Expanded);
        TellSelection(fleet);
    }

    void OnDidSelectTargetFleet(FleetDeployedData? fleet)
    {
        if (fleet is { IsLocalPlayer: true } && !_hudVisibilityController.IsPanelOpen)
            SetPanel(PanelState.Expanded);
    }

    void OnPlayerFleetsAdded(List<FleetPlayerData> all, List<FleetPlayerData> added) => RegenerateLists();

    void UIStateChanged(POI? poi, InputInteractionType type)
    {
        if (type == InputInteractionType.HideAll)
            SetPanel(PanelState.Collapsed);
    }

    void OnPanelAboutToShow(object? context)
    {
        GameEvents.UI_FLEETBAR_PANEL_SHOW.Post();
        BindPanel(CanvasContext.OrNull()?.CurrentFleet);
        _emptyArmadaWidget.RefreshAppearance();
    }

    void OnPanelAboutToHide(object? context) => GameEvents.UI_FLEETBAR_PANEL_HIDE.Post();

    void OnPanelDidHide(object? context)
    {
        _fleetPanelController.ReleaseDataContext();
        _emptyArmadaWidget.RefreshAppearance();
    }

    void OnPlayerArmadaChanged(ArmadaAttack? armada) => _emptyArmadaWidget.Present(this, ArmadaManager.Instance.GetPlayerArmada());

    void BindPanel(FleetPlayerData? fleet)
    {
        _fleetPanelController.ReleaseDataContext();
        if (fleet == null)
            return;

        _fleetPanelController.BindDataContext(this, fleet);
    }

    FleetBarItem? ItemOf(int index) => _fleetbarListContainer.GetComponentsInChildren<FleetBarItem>().Find(item => item.Context?.UiOrderIndex == index);

    void TellSelection(FleetPlayerData? fleet) => _selectedElementChanged?.Raise(fleet?.UiOrderIndex ?? -1, fleet);

    void SetPanel(PanelState state)
    {
        if (Hud != null)
            Hud.SetPanelState(HUDElements.FleetBar, state);
    }

    static void Tell(string button, FleetPlayerData fleet)
    {
        AnalyticsSystem.PostTap("fleetbar", fleet.ID.ToString(CultureInfo.InvariantCulture), button);
        GameEvents.UI_FLEETBAR_SELECT.Post();
    }
}
