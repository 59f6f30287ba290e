using System;
using System.Numerics;
using static Vantro.Orvex.Navigation.NavigationDirector;

namespace Vantro.Orvex.Navigation.UI;

/// <summary>
/// Finds the way on the map: arrows that point home and to the chosen fleet while they are out of sight, the bookmarks, the views of the galaxy in a drawer, and in a
/// system how dangerous it is and the view for battles.
/// </summary>
public partial class HomeLocationViewController : Behaviour
{
    const string _galaxyMiningToggleInfoSeen = "GalaxyMiningToggleInfoSeen";

    /// <summary>How far from the middle of the view a star may be to be seen well, as a share of the camera's distance.</summary>
    const float InSight = 0.35f;

    /// <summary>Shown while home is out of sight.</summary>
    [Stored] SceneObject _homeLocator;
    [Stored] Transform _homePointer;
    [Stored] Button _homeButton;

    /// <summary>Points at the chosen fleet, in the system where it is.</summary>
    [Stored] SceneObject _fleetLocator;
    [Stored] Transform _fleetPointer;
    [Stored] Button _fleetButton;
    [Stored] Button _bookmarksButton;
    [Stored] Button _openDrawerButton;
    [Stored] GalaxyToggleHandler _galaxyToggleHandler;
    [Stored] Animator _animator;
    [Stored] HazardInfoWidget _hazardInfoWidget;
    [Stored] SystemLocationWidget _systemLocationWidget;

    /// <summary>Said once, when the player first looks for resources.</summary>
    [Stored] MessageBoxContext _galaxyMiningInfoMessageContext;

    CachedService<StarbaseService> _starbases;
    NavigationManager Map => Above(ref field);
    AnimatorParameterInfo _galaxyViewAnimatorParameter;
    AnimatorParameterInfo _collapseAnimatorParameter;
    bool _collapsed = true;

    /// <summary>Whether the drawer is open now.</summary>
    public static HubEvent<bool> DrawerToggledEvent;

    static GameWorldManager World => GameWorldManager.Instance;
    static SectionManager Sections => Hub.SectionManager;
    static FleetsManager Fleets => FleetsManager.Instance;

    /// <summary>Called by a button of the drawer.</summary>
    public void ChangeGalaxyViewInfo(GalaxyViewToggle mode)
    {
        UpdateDrawer(mode);
        CollapseDrawer();
        if (mode == GalaxyViewToggle.Default)
            return;

        // From further away stars don't tell it.
        var camera = Map.NavigationCamera.NavZoomCamera;
        if (MapView.ZoomLevel != ZoomLevels.Near)
            Map.NavigationCamera.CameraZoom(camera.SightOfGalaxy, force: true, null);
        ShowNearest(mode, MathF.Min(camera.Distance, camera.SightOfGalaxy) * InSight);
    }

    public void CollapseDrawer() => SetDrawerCollapsed(true);

    /// <summary>Where the player looks there may be none.</summary>
    void ShowNearest(GalaxyViewToggle mode, float sight)
    {
        var (pan, nearest, least) = (MapView.Pan!, Vector3.Zero, float.PositiveInfinity);
        for (var i = 0; i < World.Galaxy?.NodesCount; i++)
        {
            var star = new GalaxyNode(i);
            var distance = Vector3.Distance(star.GalaxyPosition, pan.CurrentPosition);
            if (distance < least && World.IsMarkedIn(mode, star))
                (nearest, least) = (star.GalaxyPosition, distance);
        }

        if (least > sight && least < float.PositiveInfinity)
            pan.MoveCameraTo(nearest);
    }

    protected override void OnCreated()
    {
        _galaxyViewAnimatorParameter = new AnimatorParameterInfo(_animator, "GalaxyView", rebindAnimator: true);
        _collapseAnimatorParameter = new AnimatorParameterInfo(_animator, "Collapse", rebindAnimator: true);
        _homeButton.Clicked.Add(OnHomeButtonActivated);
        _fleetButton.Clicked.Add(OnFleetButtonActivated);
        _bookmarksButton.Clicked.Add(OnBookmarksClick);
        _openDrawerButton.Clicked.Add(ToggleDrawer);
        CreateBattleView();

        // Also while the map sleeps behind a page.
        Sections.OnLeaveSection += OnLeaveSection;
    }

    protected override void OnDestroyed() => Sections.OnLeaveSection -= OnLeaveSection;

    protected override void OnEnabled()
    {
        Hear(ref ScreenManager.ClosingOnBack, CloseOnBack);
        Hear(ref NavigationCameraEvents.DidChangeViewEvent, SetupView);
        Hear(ref TerritoryCaptureEvents.TerritoryTakeoverUpdatedEvent, TerritoryTakeoverUpdatedEventHandler);
        Hear(ref WaveDefenseEvents.WaveDefenseJoinedEvent, BindWaveDefense);
        Hear(ref WaveDefenseEvents.WaveDefenseEndedEvent, ReleaseWaveDefense);
        Hear(ref WaveDefenseEvents.LeftChallengeEventDelegate, ReleaseWaveDefense);
        Hear(ref Sections.OnEnterSection, OnEnterSection);
        GameEvents.NAVIGATION_GALAXY_RESOURCES_TOGGLE_PRESSED.Subscribe(ResourceTogglePressedHandler);
        BindWaveDefense();
        if (Map.ViewData.ViewingAddress != NodeAddress.InvalidAddress)
            SetupView(Map.ViewData.ViewingAddress);
    }

    protected override void OnDisabled()
    {
        GameEvents.NAVIGATION_GALAXY_RESOURCES_TOGGLE_PRESSED.Unsubscribe(ResourceTogglePressedHandler);
        ReleaseWaveDefense();
    }

    protected override void OnLateUpdate()
    {
        var isSettled = !Map.ViewData.ChangeViewData.ChangingView;
        Point(_homeLocator, _homePointer, IsHomeAway(out var toHome) && isSettled, toHome);
        Point(_fleetLocator, _fleetPointer, IsFleetAway(out var toFleet) && isSettled, toFleet);
        _systemLocationWidget.UpdatePointer(Map);
    }

    static void Point(SceneObject locator, Transform pointer, bool isShown, Vector2 direction)
    {
        if (locator.ActiveSelf != isShown)
            locator.SetActive(isShown);
        if (isShown)
            MapPointer.Turn(pointer, direction);
    }

    void SetupView(NodeAddress viewed)
    {
        var isGalaxy = viewed.NodeDepth == NodeDepth.Galaxy;
        _animator.SetParameter(_galaxyViewAnimatorParameter, isGalaxy);
        CollapseDrawer();
        SetupHazardInfo(viewed, isGalaxy);
        SetupTerritoryInformation(viewed, isGalaxy);
        if (!isGalaxy && CurrentBattleViewMode != BattleViewMode.Off)
            SetupBattleView();
        ShowBattleViewState();
        _systemLocationWidget.SetStateBasedOnSection(isGalaxy ? SectionID.Navigation_Galaxy : SectionID.Navigation_System, viewed.System);
    }

    void SetupHazardInfo(NodeAddress viewed, bool isGalaxy)
    {
        _hazardInfoWidget.ReleaseDataContext();
        if (!isGalaxy && World.TryGetGalaxyNode(viewed.System, out var system) && system.IsHazardous)
            _hazardInfoWidget.BindDataContext(null, World.CreateHazardGalaxyViewContext(system));
        _hazardInfoWidget.RefreshAppearance();
    }

    void ToggleDrawer()
    {
        _openDrawerButton.ChangeMeaning();
        SetDrawerCollapsed(!_collapsed);
    }

    /// <summary>The drawer, or else the battle view.</summary>
    bool CloseOnBack()
    {
        if (!MapView.IsInSection || TutorialManager.IsBlockingInput || _collapsed && CurrentBattleViewMode == BattleViewMode.Off)
            return false;

        if (_collapsed)
            ToggleBattleView();
        else
            CollapseDrawer();
        return true;
    }

    void SetDrawerCollapsed(bool collapsed)
    {
        DrawerToggledEvent.Raise(!collapsed);
        if (_collapsed == collapsed)
            return;

        _collapsed = collapsed;
        _animator.SetParameter(_collapseAnimatorParameter, collapsed);
    }

    void UpdateDrawer(GalaxyViewToggle mode)
    {
        if (mode == GalaxyViewToggle.Resources)
            ExplainOnce(_galaxyMiningToggleInfoSeen, _galaxyMiningInfoMessageContext);
        GalaxyViewMode = mode;
        _galaxyToggleHandler.SelectGalaxyMode();
        GameEvents.NAVIGATION_GALAXY_RESOURCES_TOGGLED.Post();
    }

    static void ExplainOnce(string key, MessageBoxContext explanation)
    {
        if (UserPrefs.GetInt(key, addUserKey: true) == 1)
            return;

        UserPrefs.SetInt(key, 1, addUserKey: true);
        MessageBox.Show(explanation);
    }

    void ResourceTogglePressedHandler(HashedGameEvent gameEvent, object? data)
    {
        if (Map.ViewData.ViewingAddress.NodeDepth == NodeDepth.Galaxy)
            ToggleDrawer();
        else
            ToggleBattleView();
    }

    void OnHomeButtonActivated()
    {
        var home = _starbases.Required.GetStarbaseAddress();
        var viewed = Map.ViewData.ViewingAddress;
        if (viewed.NodeDepth == NodeDepth.Galaxy)
            Map.NavigationCamera.SetFocusPosition(World.GetHomePosition());
        else if (viewed.InSameSystem(home))
            Map.NavigationCamera.SetFocusPosition(_starbases.Required.GetStarbaseCoordinates());
        else
            Fleets.OnViewLocationInSpace(home, _starbases.Required.GetStarbaseCoordinates(), true, null, 0, false);
    }

    static void OnFleetButtonActivated()
    {
        if (Fleets.GetSelectedFleetData() is { } fleet)
            Fleets.RequestViewFleet(fleet, false);
    }

    void OnBookmarksClick() => BookmarksManager.Instance.ViewBookmarks();

    void BindWaveDefense() => _systemLocationWidget.BindDataContext(null, WaveDefenseManager.Instance.GetWaveDefenseSystemLocationContext());

    void ReleaseWaveDefense()
    {
        _systemLocationWidget.ReleaseDataContext();
    }

    /// <summary>The section has just brought back all of the HUD.</summary>
    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._04_SectionActivated && status.CurrentSection == SectionID.Navigation_System && CurrentBattleViewMode != BattleViewMode.Off)
            SetupBattleView();
        return CheckFeedback.Ignore;
    }

    CheckFeedback OnLeaveSection(SectionStatus status, SectionLeavePhases phase, SectionStorage storage)
    {
        if (phase == SectionLeavePhases._02_Deactivate && ShouldResetBattleView(status.NextSection))
            CurrentBattleViewMode = BattleViewMode.Off;
        return CheckFeedback.Ignore;
    }

    /// <returns>False while home is in view. From another system every way home leads out of it, so there is no direction.</returns>
    bool IsHomeAway(out Vector2 direction)
    {
        direction = Vector2.UnitX;
        if (_starbases.Service is not { } starbases || starbases.GetStarbaseAddress() is not { System: > 0 } home)
            return false;

        var viewed = Map.ViewData.ViewingAddress;
        var isGalaxy = viewed.NodeDepth == NodeDepth.Galaxy;
        return !isGalaxy && viewed.System != home.System
            || MapPointer.IsOutOfView(Map, isGalaxy ? World.GetHomePosition() : starbases.GetStarbaseCoordinates(), out direction);
    }

    bool IsFleetAway(out Vector2 direction)
    {
        direction = Vector2.UnitX;
        var viewed = Map.ViewData.ViewingAddress;
        return viewed.NodeDepth == NodeDepth.SolarSystem && Fleets.GetSelectedFleetData() is { IsDeployed: true } selected
            && DeploymentManager.Instance.GetDeployedFleet(selected.ID) is { } fleet && fleet.Address?.InSameSystem(viewed) == true
            && MapPointer.IsOutOfView(Map, fleet.SystemPosition, out direction);
    }
}
