/*
 * Keeps the map alive from loading to clearing. PreLoad starts the asset load,
 * InstantiateRequiredAssets builds both views from the loaded assets, and OnUpdate then copies the
 * camera's state into the shared _viewData each frame, which the steps of a change of view read.
 * OnEnabled and OnDisabled attach and release events, input and screens. SetWatchNodeId decides
 * which system the server reports on. When a system may no longer be seen, LeaveForGalaxy starts
 * MoveToGalaxy, which waits for running section changes before it leads the player out.
 */
using System.Collections;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// The map: owns the view of the galaxy and that of a system, keeps <see cref="ViewData"/> true, and has the server tell of the
/// system on view. Changes of view, fleet orders and taps are files of their own.
/// </summary>
public partial class NavigationManager : Behaviour
{
    /// <summary>
    /// Counts only within the category "game_world". It also goes into the message's id when
    /// MoveToGalaxy tells the player why the system was left.
    /// </summary>
    const int DeepSpaceErrorCode = 7;
    /// <summary>
    /// Passed to SetWatchNodeId to end the watch, which works only while the value is 0 or less.
    /// </summary>
    const long NoNode = NodeAddress.InvalidNodeIdValue;

    static readonly int ZoomScaleId = NameHash.Of("_ZoomScale");

    [Stored] NavigationTransitionAnimator _transitionAnimator;
    [Stored] NavigationCamera _navigationCamera;
    [Stored] NavigationAssetLoader _assetLoader;
    [Stored] SystemProjectileCosmetics _systemProjectileCosmetics;
    /// <summary>
    /// Local positions of the two views under the map. The system's is also handed to the camera
    /// with the system's size, so view and camera limits have to share it.
    /// </summary>
    [Stored] Vector3 _galaxyPosition;
    [Stored] Vector3 _systemPosition;

    /// <summary>The error's code goes into its id.</summary>
    [Stored] LocaleTextContext _deepSpaceErrorTransientMessageContext = null!;

    /// <summary>
    /// One object for the manager's whole life. ViewData hands out this same object, so whoever
    /// holds it sees later changes without being told.
    /// </summary>
    readonly MutableNavigationViewData _viewData = new();

    /// <summary>
    /// Null until InstantiateRequiredAssets has placed the views, and again after Clear. AllowNull
    /// lets Clear assign null although the type says otherwise, so the compiler does not warn at
    /// uses that come too early or too late.
    /// </summary>
    [AllowNull] GalaxyViewMeshes _galaxyMeshes;
    [AllowNull] SolarSystemView _system;
    TerritoryOverlay _territoryOverlay = null!;
    NavigationOverlayCanvas? _entityUICanvas;
    NavigationInteractionUIViewController? _interaction;
    SceneObject? _galaxyManagers;
    SceneObject? _systemManagers;
    /// <summary>
    /// Made at first use and then kept. UnregisterEvents depends on that: it removes handlers by
    /// instance, so it must get the one that was registered.
    /// </summary>
    DeepSpaceGsErrorHandler DeepSpaceGsErrorHandler => field ??= new DeepSpaceGsErrorHandler(this);
    MissingFleetErrorHandler MissingFleetErrorHandler => field ??= new MissingFleetErrorHandler();
    /// <summary>
    /// The nearness to come back to at each depth. CenterOnFocusPosition uses it when a change has
    /// a position, crosses depths, and asks for neither a zoom of its own nor a ratio.
    /// </summary>
    ZoomLevels _galaxyZoom = ZoomLevels.Near;
    ZoomLevels _systemZoom = ZoomLevels.Middle;
    /// <summary>
    /// The views have been built. ResourcesLoaded says something else: that the bundles they are
    /// built from are in memory.
    /// </summary>
    bool _resourcesLoaded;
    /// <summary>
    /// Holds back a second return while one is under way. It stays set after the arrival in the
    /// galaxy, until LoadTarget loads the next system or MoveToGalaxy gives up.
    /// </summary>
    bool _movingBackToGalaxyDueToError;

    /// <summary>The map that the player has open, or had last.</summary>
    public static NavigationManager Current => NavigationSectionManager.Instance.NavigationManager;

    public Vector3 SystemPosition => _systemPosition;
    public NavigationCamera NavigationCamera => _navigationCamera;
    public NavigationViewData ViewData => _viewData;
    public NavigationAssetLoader AssetLoader => _assetLoader;
    public SystemProjectileCosmetics SystemProjectileCosmetics => _systemProjectileCosmetics;
    public NavigationOverlayCanvas? EntityUICanvas => _entityUICanvas;

    /// <summary>Whose space it is; null until the map is there.</summary>
    public TerritoryOverlay TerritoryOverlay => _territoryOverlay;

    /// <summary>Null until its screen is there.</summary>
    public NavigationInteractionUIViewController? NavigationInteractionUIViewController => _interaction;

    public bool ResourcesLoaded
    {
        get
        {
            foreach (var resource in _assetLoader.GetAssetBundleResources())
            {
                // A resource that is loading again counts as missing, even if an earlier load
                // succeeded. With no resources at all the answer is true.
                if (!resource.IsLoaded || resource.IsLoading)
                    return false;
            }

            return true;
        }
    }

    NavigationZoom Zoom => _navigationCamera.NavZoomCamera;
    NavigationPan Pan => _transitionAnimator.MainPanCam;
    /// <summary>
    /// Follows the address on view, which OnViewChanged replaces on arrival. During a flight this
    /// is still the depth being left.
    /// </summary>
    NodeDepth ViewingDepth => _viewData.ViewingAddress.NodeDepth;
    static GameWorldManager World => GameWorldManager.Instance;
    static SystemManager Systems => SystemManager.Instance;
    static SectionManager Sections => Hub.SectionManager;
    static NavigationSectionManager Map => NavigationSectionManager.Instance;
    static FleetsManager Fleets => FleetsManager.Instance;
    static GsErrorHandler ErrorHandler => Hub.GsErrorHandler;
    static DeploymentManager Deployments => DeploymentManager.Instance;

    protected override void OnCreated()
    {
        Hub.App.ActionHandlerRegistry.RegisterHandler(Domain.Poi, this);
        POI.CreateInteractionSpheres(_interactionSpheres);
    }

    /// <summary>
    /// Can run before anything is loaded, so the canvas and the loading dots are shown only if they
    /// exist. The last step asks again whether the system on view may still be seen, as that can
    /// change while the map is away.
    /// </summary>
    protected override void OnEnabled()
    {
        RegisterEvents();
        WakeInput();
        ShowEntityCanvas();
        if (_resourcesLoaded)
            _assetLoader.LoadingDotsLoader.Show();
        ExitSolarSystemIfNotViewable();
    }

    protected override void OnDisabled()
    {
        // Has to read the zoom while the address on view still tells which depth it belongs to.
        RememberZoom();
        // The next change of view then skips the blur at its start and holds the old picture until
        // the map has been drawn.
        _transitionAnimator.IsInSight = false;
        if (!ShouldKeepObservingCurrentSystem())
            SetWatchNodeId(NoNode, triggerChange: true, clearStarbaseDataCache: true);

        UnregisterEvents();
        DestroyInput();
        // ChangeView refuses while a change is marked as running, so one that is cut off here must
        // not stay behind.
        _viewData.MutableChangeViewData.Reset();
        if (_interaction != null)
            _interaction.HideInteraction();
        Hide(_assetLoader.EntityUILoader);
        Hide(_assetLoader.LoadingDotsLoader);
    }

    protected override void OnUpdate()
    {
        if (!ResourcesLoaded)
            return;

        // CompleteViewChange waits for this flag to fall and ChangeView refuses while it is up.
        // Both learn of the animator's end only through this line.
        _viewData.MutableChangeViewData.MutableChangingView = _transitionAnimator.ViewTransitioning;
        _viewData.MutablePan.Update(_transitionAnimator.CurrentPosition);
        _viewData.MutableZoom.Update(Zoom.CurrentZoomLevel, Zoom.NormalizedZoom, Zoom.ZoomLocation);
        DepthChanged();
        // Comes after the copies, so that a change of section it starts finds this frame's pan,
        // zoom and camera in _viewData.
        ZoomThrough();
    }

    public void PreLoad()
    {
        if (!_assetLoader.LoadTriggered)
            _assetLoader.StartLoadProcess();
    }

    /// <summary>Makes the views, once, from what <see cref="PreLoad"/> has loaded. All at once it would hold up a frame.</summary>
    public IEnumerator InstantiateRequiredAssets()
    {
        // A later call ends here. The flag rises only after the last step, so until then the rest
        // of the code treats the map as not yet built.
        if (_resourcesLoaded)
            yield break;

        _system = Place<SolarSystemView>(_assetLoader.SystemPrefab, _systemPosition, NodeDepth.SolarSystem);
        _galaxyMeshes = Place<GalaxyViewMeshes>(_assetLoader.GalaxyPrefab, _galaxyPosition, NodeDepth.Galaxy);
        // The overlay comes and goes with the galaxy.
        _territoryOverlay = Instantiate((SceneObject)_assetLoader.TerritoryOverlayPrefab.LoadedResource!, _galaxyMeshes.Transform).GetComponent<TerritoryOverlay>()!;
        // The overlay did not exist when Place set the galaxy's layer, so it needs the same layer
        // set for itself.
        Layers.Set(_territoryOverlay.SceneObject, NavigationTransitionAnimator.LayerOf(NodeDepth.Galaxy));
        _transitionAnimator.InitViewTransforms(_galaxyMeshes.Transform, _system.Transform);
        yield return null;
        if (_interaction == null && _assetLoader.InteractionUILoader != null)
        {
            _assetLoader.InteractionUILoader.LoadAndShow();
            // Stays null when the loader has no controller, which is why users of _interaction
            // check it first.
            _interaction = _assetLoader.InteractionUILoader.Controller.OrNull()?.GetComponent<NavigationInteractionUIViewController>();
        }

        yield return null;
        ShowEntityCanvas();
        if (_assetLoader.LoadingDotsLoader != null)
            _assetLoader.LoadingDotsLoader.LoadAndShow();
        yield return null;
        _galaxyManagers = Instantiate((SceneObject)_assetLoader.GalaxyManagers.LoadedResource!);
        yield return null;
        _systemManagers = Instantiate((SceneObject)_assetLoader.SystemManagers.LoadedResource!);
        yield return null;
        _resourcesLoaded = true;
    }

    public void Clear(bool clearPools = true)
    {
        // Once the flag is set both managers have been made. With clearPools false they are left
        // standing.
        if (clearPools && _resourcesLoaded)
        {
            DestroyNow(_galaxyManagers);
            DestroyNow(_systemManagers);
        }

        ClearGalaxyMeshes();
        if (_system != null)
            _system.Clear();
        (_galaxyMeshes, _system) = (null, null);
    }

    public void ClearGalaxyMeshes()
    {
        if (_galaxyMeshes != null)
            _galaxyMeshes.Clear();
    }

    public void CreateGalaxyMeshes()
    {
        // Builds only when the galaxy is known and differs from the one already drawn, so
        // ChangeView can call this on each way to the galaxy at little cost.
        if (World.Galaxy is { } galaxy && _galaxyMeshes.Galaxy != galaxy)
            _galaxyMeshes.Create(galaxy, World.PlayerCanSeeSuperHighways());
    }

    /// <summary>The camera shows another depth, or another part of the scene.</summary>
    public void DepthChanged()
    {
        // Without a root for the depth on show, the offset given to the camera data is zero.
        var root = _transitionAnimator.CurrentDepthTransform;
        _viewData.MutableCamera.Update(_transitionAnimator.NormalCamera, root == null ? Vector3.Zero : root.LocalPosition);
    }

    /// <summary>Has the server tell what happens in a system; 0 or less ends that.</summary>
    public void SetWatchNodeId(long id, bool triggerChange, bool clearStarbaseDataCache)
    {
        // A request made before the service is ready is dropped, not kept for later.
        if (!Systems.IsServiceReady)
            return;

        if (id <= 0)
        {
            Systems.DisableSystemWatch(triggerChange, clearStarbaseDataCache);
            return;
        }

        // triggerChange has no effect on this path; it is passed on only when a watch ends.
        Systems.SetActiveSystem(id, clearStarbaseDataCache);
        HalvanePlatform.LeaveErrorReportingBreadcrumb($"Entering system {id}");
    }

    public void ReloadSystem()
    {
        // Ends the watch and begins it anew for the same system, clearing the starbase cache each
        // time. RefreshSystem leaves the watch running.
        SetWatchNodeId(NoNode, triggerChange: true, clearStarbaseDataCache: true);
        SetWatchNodeId(_viewData.ViewingAddress.NodeID, triggerChange: true, clearStarbaseDataCache: true);
    }

    public void RefreshSystem() => Systems.RefreshActiveSystem(null);

    /// <summary>
    /// Asked while the map is being disabled, so the current section decides: in the combat scan or
    /// a navigation section the server goes on reporting, in others the watch ends.
    /// </summary>
    public bool ShouldKeepObservingCurrentSystem() =>
        Sections.CurrentSection is var section && (section == SectionID.Combat_Scan || SectionSceneChangeController.IsNavigationSection(section));

    /// <summary>The system on view; null in the galaxy.</summary>
    public NodeSystem? GetActiveNodeData() =>
        ViewingDepth == NodeDepth.SolarSystem ? World.GetSolarSystem(_viewData.ViewingAddress.NodeID) : null;

    public void DeepSpaceError() => LeaveForGalaxy(DeepSpaceErrorCode);

    public void ExitSolarSystemIfNotViewable()
    {
        // Three cases need no exit: a system is just being entered, a return is already running,
        // or no system is on view.
        if (NavigationSectionManager.PendingSystemSectionChange || _movingBackToGalaxyDueToError || ViewingDepth != NodeDepth.SolarSystem)
            return;

        // Only a star that is known and not viewable leads out. One missing from the galaxy data
        // leaves the player where they are.
        if (World.TryGetGalaxyNode(_viewData.ViewingAddress, out var node) && !node.IsViewable)
            LeaveForGalaxy(DeepSpaceErrorCode);
    }

    void LeaveForGalaxy(int? errorCode)
    {
        // MoveToGalaxy raises the flag itself, so a server error followed by a fleet update leads
        // to one return, not two.
        if (!_movingBackToGalaxyDueToError)
            StartRoutine(MoveToGalaxy(errorCode));
    }

    static void Hide(GenericLoadAndShowUI? loader)
    {
        if (loader != null && loader.IsLoaded)
            loader.Hide();
    }

    /// <summary>
    /// The template must be loaded and carry a T, as neither is checked. OnViewChanged later
    /// activates whichever view the camera has reached.
    /// </summary>
    T Place<T>(AssetBundleResource template, Vector3 position, NodeDepth depth) where T : Behaviour
    {
        var view = Instantiate((SceneObject)template.LoadedResource!, Transform);
        view.Transform.LocalPosition = position;
        // Other cameras would see it too; it is shown when the map's own gets there.
        view.SetActive(false);
        Layers.Set(view, NavigationTransitionAnimator.LayerOf(depth));
        return view.GetComponent<T>()!;
    }

    /// <summary>
    /// Called on enabling and again while the views are built, because either can come first: the
    /// call made before the loader is ready does nothing.
    /// </summary>
    void ShowEntityCanvas()
    {
        var loader = _assetLoader.EntityUILoader;
        if (loader == null || !loader.IsLoaded)
            return;

        loader.LoadAndShow();
        if (loader.Controller != null)
            _entityUICanvas = loader.Controller.GetComponent<NavigationOverlayCanvas>();
    }

    void RememberZoom()
    {
        if (ViewingDepth == NodeDepth.Galaxy)
            _galaxyZoom = Zoom.CurrentZoomLevel;
        else if (ViewingDepth == NodeDepth.SolarSystem)
            _systemZoom = Zoom.CurrentZoomLevel;
    }

    void RegisterEvents()
    {
        Hear(ref DeploymentEvents.OnStaleFleetDataDetectedHandler, RefreshSystem);
        Hear(ref TransitionAnimatorEvents.OnViewChanged, OnViewChanged);
        Hear(ref DeploymentEvents.OnCourseEndEvent, OnCourseEndEventHandler);
        // Added by hand and taken off in UnregisterEvents. Without that pairing, each enabling
        // would add one more call of ZoomCheck.
        Zoom.CanZoom += ZoomCheck;
        Hear(ref NavigationCameraEvents.CameraZoomedEvent, OnZoomChangeReported);
        Hear(ref Sections.OnEnterSection, SectionManagerOnEnterSection);
        Hear(ref DeploymentEvents.OnFleetsUpdatedEvent, FleetsUpdatedEventHandler);
        Hear(ref DeploymentEvents.OnFleetsDisposedEvent, FleetsUpdatedEventHandler);
        Hear(ref DeploymentEvents.OnCourseTargetsCloakedEvent, OnCourseTargetsCloakedEventHandler);
        Hear(ref GameWorldEvents.SuperHighwaysMinLevelReachedEvent, SuperHighwaysMinLevelReachedEventHandler);
        Hear(ref InputEvents.OnPOISingleClick, OnPOIClick);
        Hear(ref FleetsManager.DidSelectPlayerFleetEvent, DidSelectPlayerFleetEventHandler);

        ErrorHandler.AddOverrideHandler(DeepSpaceErrorCode, "game_world", DeepSpaceGsErrorHandler);
        // A code means something only together with its category: 1 stands under both "course" and
        // "game_world", while 7 of "game_world" goes to the handler above.
        foreach (var (code, category) in ((int, string)[])[(2, "scan"), (5, "deployment"), (6, "course"), (1, "course"), (1, "game_world")])
            ErrorHandler.AddOverrideHandler(code, category, MissingFleetErrorHandler);
    }

    void UnregisterEvents()
    {
        Zoom.CanZoom -= ZoomCheck;

        ErrorHandler.RemoveOverrideHandler(DeepSpaceGsErrorHandler);
        // One call per handler is enough, although this one was registered for five pairs.
        ErrorHandler.RemoveOverrideHandler(MissingFleetErrorHandler);
    }

    /// <summary>
    /// Set as a global shader value, so no material has to be told one by one.
    /// </summary>
    void OnZoomChangeReported(float distance, float normalizedZoom) => Shader.Globals.SetFloat(ZoomScaleId, normalizedZoom);

    /// <summary>
    /// The list is not read: whichever fleet came or went, the question is whether the system on
    /// view may still be seen.
    /// </summary>
    void FleetsUpdatedEventHandler(List<FleetDeployedData> fleets) => ExitSolarSystemIfNotViewable();

    void SuperHighwaysMinLevelReachedEventHandler()
    {
        if (_galaxyMeshes != null)
            _galaxyMeshes.SuperHighwaysRequiredLevelReached();
    }

    CheckFeedback SectionManagerOnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._01_PrepareSectionActivation && _interaction != null)
            _interaction.ResetInteractionData(true);
        return CheckFeedback.Ignore;
    }

    /// <summary>The system may not be seen any more.</summary>
    /// <param name="errorCode">Tells the player why; null when the reason is known.</param>
    IEnumerator MoveToGalaxy(int? errorCode)
    {
        var system = _viewData.ViewingAddress.System;
        // When loading failed on the way in, the camera has not arrived and the address on view
        // has no system yet. From the galaxy towards system 42, this takes 42 from the change's
        // target.
        if (system == NoNode)
            system = _viewData.ChangeViewData.Address.System;
        // The return centres on the star that was left. For an unknown star it stays null, and no
        // position is asked for.
        Vector3? position = World.TryGetGalaxyNode(system, out var node) ? node.GalaxyPosition : null;

        _movingBackToGalaxyDueToError = true;
        Map.StopLoading();
        while (Sections.IsSectionChangeInProgress)
            yield return null;
        yield return null;

        // This rests while the map is away, and the player may come back to another system.
        var now = NavigationSectionManager.PendingSystemSectionChange ? _viewData.ChangeViewData.Address.System : _viewData.ViewingAddress.System;
        // Sent out of 42 while the player has meanwhile gone to 57, this gives up, since 57 may
        // well be seen. With 42 still there, or no system at all, the return goes on.
        if (now != NoNode && now != system)
        {
            // Must fall here, or errors in the new system could not lead out of it.
            _movingBackToGalaxyDueToError = false;
            yield break;
        }

        NavigationSectionManager.ChangeNavigationSection(NodeAddress.GalaxyAddress, position, zoomUsingRatio: false, showSystemInfo: false, null);
        // The message waits for the change to end, so that it appears over the galaxy.
        while (Sections.IsSectionChangeInProgress)
            yield return null;

        if (errorCode == null)
            yield break;

        _deepSpaceErrorTransientMessageContext.IdentifierParameters = [errorCode];
        UIManager.Instance.ShowTransientBox(_deepSpaceErrorTransientMessageContext);
    }
}
