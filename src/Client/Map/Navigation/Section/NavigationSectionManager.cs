using System;
using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// The root of the map, and the one way in: whoever wants to show a place calls <see cref="ChangeNavigationSection(GotoNodeSceneData)"/>.
/// Both map sections share it.
/// </summary>
public class NavigationSectionManager : Behaviour
{
    public const string GotoNodeAction = "goto_node";
    public const string ViewFleetAction = "goto_fleet";
    public const string PlotInterceptAction = "plot_intercept";
    public const string NavigationRootName = "NavigationRoot";

    [AllowNull] static NavigationSectionManager _cachedInstance;

    [Stored] NavigationTransitionAnimator _transitionAnimator;
    [Stored] NavigationManager _navigationManager;

    /// <summary>The last change of section that was asked for here is under way.</summary>
    public static bool PendingSystemSectionChange { get; set; }

    /// <summary>Null while there is no map: what doesn't stand on it has to ask.</summary>
    public static NavigationSectionManager Instance
    {
        get
        {
            if (_cachedInstance == null && Scenes.FindWithTag(NavigationRootName) is { } root)
                _cachedInstance = root.GetComponent<NavigationSectionManager>();
            return _cachedInstance!;
        }
    }

    public static bool Initialized => _cachedInstance != null;

    public NavigationTransitionAnimator NavigationTransitionAnimator => _transitionAnimator;
    public NavigationManager NavigationManager => _navigationManager;
    public SceneState State { get; private set; }

    static StarbaseService Starbase => OrvexApp.Service<StarbaseService>();
    static GameWorldManager World => GameWorldManager.Instance;
    static SectionManager Sections => Hub.SectionManager;

    /// <param name="systemId">-1 for the player's own.</param>
    public static void ChangeNavigationSection(SectionID section, long systemId)
    {
        if (section is not (SectionID.Navigation_Galaxy or SectionID.Navigation_System))
        {
            Debug.LogErrorFormat("Invalid Navigation SectionID {0}", section);
            return;
        }

        var home = Starbase.GetStarbaseAddress();
        var system = systemId == NodeAddress.InvalidNodeIdValue ? home.System : systemId;
        if (section == SectionID.Navigation_System)
        {
            Show(new NodeAddress(system), Vector3.Zero);
            return;
        }

        World.TryGetGalaxyNode(system, out var node);
        Show(NodeAddress.GalaxyAddress, node.Index < 0 ? Vector3.Zero : node.GalaxyPosition);

        void Show(NodeAddress address, Vector3 position) => ChangeNavigationSection(new GotoNodeSceneData
        {
            NodeAddress = address,
            WorldSpacePosition = position,
            ForceShowSystemInfo = true,
            IsMapItself = systemId == NodeAddress.InvalidNodeIdValue
        });
    }

    /// <param name="worldPosition">What to look at, in the coordinates of the address's depth.</param>
    public static void ChangeNavigationSection(NodeAddress nodeAddress, Vector3? worldPosition, bool zoomUsingRatio, bool showSystemInfo, ZoomLevels? zoomLevel) =>
        ChangeNavigationSection(new GotoNodeSceneData
        {
            NodeAddress = nodeAddress,
            WorldSpacePosition = worldPosition,
            ZoomUsingRatio = zoomUsingRatio,
            ForceShowSystemInfo = showSystemInfo,
            Zoom = zoomLevel
        });

    public static void ChangeNavigationSectionToFleet(long fleetId, NodeAddress nodeAddress, Vector3 worldPosition, bool showSystemInfo) =>
        ChangeNavigationSection(new FleetSceneData { TargetFleetId = fleetId, NodeAddress = nodeAddress, WorldSpacePosition = worldPosition, ForceShowSystemInfo = showSystemInfo });

    /// <summary>
    /// Shows a place: by another section, or by moving the camera where the map shows it already. A system that the player may not
    /// look into is shown as a star of the galaxy.
    /// </summary>
    /// <exception cref="InvalidOperationException">There is no such star.</exception>
    public static void ChangeNavigationSection(GotoNodeSceneData gotoNodeData)
    {
        if (gotoNodeData.NodeAddress.NodeDepth == NodeDepth.SolarSystem && !World.TryGetGalaxyNode(gotoNodeData.NodeAddress, out _))
        {
            var message = "NavigationSectionManager:ChangeNavigationSection() You tried to jump to a Star that does not exist in the Galaxy model " +
                          $"({gotoNodeData.NodeAddress.System})";
            Debug.LogError(message);
            throw new InvalidOperationException(message);
        }

        ValidateGoToNodeAddress(gotoNodeData);
        var map = Instance;
        var current = Sections.CurrentSection;
        var address = gotoNodeData.NodeAddress;
        switch (address.NodeDepth)
        {
            case NodeDepth.SolarSystem when current == SectionID.Navigation_System && map == null:
                return;
            case NodeDepth.SolarSystem when current == SectionID.Navigation_System && map._navigationManager.ViewData.ViewingAddress.InSameNode(address):
                MoveCamera(gotoNodeData);
                return;
            case NodeDepth.SolarSystem:
                Enter(SectionID.Navigation_System, gotoNodeData);
                return;
            case NodeDepth.Galaxy when current == SectionID.Navigation_Galaxy && gotoNodeData.PoiToSelect > 0:
                map._navigationManager.SelectPoi(gotoNodeData.PoiToSelect);
                return;
            case NodeDepth.Galaxy when current == SectionID.Navigation_Galaxy:
                MoveCamera(gotoNodeData);
                return;
            case NodeDepth.Galaxy:
                Enter(SectionID.Navigation_Galaxy, gotoNodeData);
                return;
            default:
                Debug.LogErrorFormat("ChangeIntoNavigationScene Unknown NodeDepth - {0}", address.NodeDepth);
                return;
        }
    }

    protected override void OnCreated() => _cachedInstance = this;

    protected override void OnDestroyed()
    {
        if (_cachedInstance == this)
            _cachedInstance = null;
    }

    /// <summary>The hub runs it, since the map may still be switched off.</summary>
    public void StartLoadScene(SceneArgs? args)
    {
        State = SceneState.Loading;
        LoadScene(args).RunApart();
    }

    public void SetManagerActive(bool active) => SceneObject.SetActive(active);

    /// <summary>The map shows what it was asked for, or can't.</summary>
    public void StopLoading() => State = SceneState.Active;

    /// <summary>Called before the map goes for good.</summary>
    public void ClearSceneMemory()
    {
        var sections = Sections;
        if (SectionSceneChangeController.IsNavigationSection(sections.CurrentSection) &&
            !(sections.IsSectionChangeInProgress && !SectionSceneChangeController.IsNavigationSection(sections.Activation.NextSection)))
        {
            Debug.LogError("NavigationSectionManager:ClearSceneMemory() Cannot clear scene memory while the Navigation sections are active");
            return;
        }

        _navigationManager.Clear();
        World.ClearServiceCache();
        Managers.SystemManager.Instance.ClearServiceCache();
        _cachedInstance = null;
    }

    static void ValidateGoToNodeAddress(GotoNodeSceneData gotoNodeData)
    {
        var address = gotoNodeData.NodeAddress;
        if (address.NodeDepth == NodeDepth.Galaxy || !World.TryGetGalaxyNode(address, out var node) || node.IsViewable)
            return;

        gotoNodeData.NodeAddress = address.FilterByDepth(NodeDepth.Galaxy);
        gotoNodeData.WorldSpacePosition = node.GalaxyPosition;
        gotoNodeData.Zoom = ZoomLevels.Near;
    }

    static void Enter(SectionID section, GotoNodeSceneData gotoNodeData)
    {
        // A map that wakes at once must not judge the system that was on view before.
        PendingSystemSectionChange = true;
        PendingSystemSectionChange = Sections.TriggerSectionChange(section, new SceneArgs { [GotoNodeAction] = gotoNodeData }, allowSameSection: true);
        if (PendingSystemSectionChange && gotoNodeData.PoiToSelect > 0 && Instance != null)
            Instance._navigationManager.SetPoiToSelect(gotoNodeData.PoiToSelect);
    }

    static void MoveCamera(GotoNodeSceneData gotoNodeData)
    {
        if (gotoNodeData.WorldSpacePosition is not { } position)
            return;

        var camera = Instance._navigationManager.NavigationCamera;
        if (gotoNodeData.Zoom is { } zoom)
            camera.SetFocusPositionAndZoom(position, zoom);
        else
            camera.SetFocusPosition(position);
    }

    IEnumerator LoadScene(SceneArgs? args)
    {
        while (!SceneObject.ActiveInHierarchy)
            yield return null;

        while (!_navigationManager.ResourcesLoaded)
            yield return null;
        yield return null;
        // Whoever begins on the map would lose its ships and stars with the scene of the login.
        while (SectionSceneChangeController.IsSceneGoing)
            yield return null;

        for (var steps = MakeAndOpen(args); this != null && TryStep(steps);)
            yield return null;
    }

    IEnumerator MakeAndOpen(SceneArgs? args)
    {
        for (var steps = _navigationManager.InstantiateRequiredAssets(); steps.MoveNext();)
            yield return null;
        Open(args);
    }

    /// <summary>Whoever waits for the map must not wait for ever.</summary>
    bool TryStep(IEnumerator steps)
    {
        try
        {
            return steps.MoveNext();
        }
        catch (Exception exception)
        {
            Debug.LogException(exception, this);
            StopLoading();
            return false;
        }
    }

    void Open(SceneArgs? args)
    {
        if (args?.HasArgs != true)
        {
            Debug.LogError("No scene args passed");
            Show(new NodeAddress(Starbase.GetStarbaseAddress().System), null);
        }
        else if (args[GotoNodeAction] is GotoNodeSceneData place)
        {
            Follow(place as FleetSceneData);
            _navigationManager.ChangeView(new ChangeViewData(place.NodeAddress, place.WorldSpacePosition, place.ZoomUsingRatio), place.Zoom);
        }
        else if (args[ViewFleetAction] is FleetSceneData fleet)
        {
            Show(fleet.NodeAddress, fleet.WorldSpacePosition);
        }
        else
        {
            // An order leaves the view as it is, and so does what the map doesn't know.
            if (args[PlotInterceptAction] is PlotInterceptData order)
                _navigationManager.PlotInterceptWithVerification(order);
            StopLoading();
        }
    }

    /// <summary>The fleet has flown on while the map was loaded.</summary>
    static void Follow(FleetSceneData? place)
    {
        if (place?.TargetFleetId is { } id && DeploymentManager.Instance.GetDeployedFleet(id) is { } fleet && fleet.Address.InSameNode(place.NodeAddress))
            place.UpdateWithLatestDeployedFleetData(fleet);
    }

    void Show(NodeAddress address, Vector3? position) => _navigationManager.ChangeView(new ChangeViewData(address, position, false), null);
}
