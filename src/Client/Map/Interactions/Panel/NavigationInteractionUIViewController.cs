using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// The panel over the map. It hands taps to the <see cref="InteractionHandler"/>, shows what that makes of them, sends the fleet when
/// the player says so, and lets go of the choice when it isn't good any more.
/// </summary>
public partial class NavigationInteractionUIViewController : ViewController<NavigationInteractionUIContext>, IDataContextProvider, IActionHandler
{
    /// <summary>No panel offers a scan.</summary>
    public static bool AlwaysHideScanButton;

    [Stored] SetCourseWidget _setCourseWidget;
    [Stored] InvalidInputWidget _invalidInputWidget;
    [Stored] OutOfBoundsWidget _outOfBoundsWidget;
    [Stored] MissionLocationWidget _missionLocationWidget;

    /// <summary>The name of a mission or a system, by its id.</summary>
    [Stored] LocaleTextContext _entityTitleContext = null!;
    [Stored] LocaleTextContext _backButtonContext = null!;
    [Stored] LocaleTextContext _viewMissionButtonContext = null!;
    [Stored] FleetNavigationHelper _fleetNavHelper;
    [Stored] ParentObjectViewerLoadAndShow _objectViewerLoadAndShow;

    /// <summary>Resets that wait for a button to be free again, and whether they redraw the panel.</summary>
    readonly Dictionary<int, bool> _categoriesToWatch = new();

    InteractionHandler _interactionHandler = null!;
    bool _isListening;

    /// <summary>What was chosen when something opened over the map.</summary>
    MapChoice? _covered;
    Func<bool>? _isCovered;

    public ParentObjectViewerLoadAndShow ObjectViewerLoadAndShow => _objectViewerLoadAndShow;
    public FleetNavigationHelper FleetNavHelper => _fleetNavHelper;
    public bool IsObjectViewerOpen => _objectViewerLoadAndShow.IsOpen();

    static NavigationManager NavigationManager => Map.NavigationManager;
    static NavigationTransitionAnimator? TransitionAnimator => Map == null ? null : Map.NavigationTransitionAnimator;
    static NavigationSectionManager Map => NavigationSectionManager.Instance;
    static FleetsManager Fleets => FleetsManager.Instance;

    protected override void OnCreated()
    {
        base.OnCreated();
        canvasController.DidHideEvent += DidHideCanvasEventHandler;
        DeploymentEvents.OnSetCourseResponseEvent += OnSetCourseResponse;
    }

    protected override void OnDestroyed()
    {
        StopListening();
        base.OnDestroyed();
    }

    /// <summary>Null for nothing.</summary>
    public MapChoice? Choice => CanvasContext is { InputInteractionType: not (InputInteractionType.HideAll or InputInteractionType.TapOutOfBoundsLocation) } chosen
        ? new MapChoice(chosen.Poi == null ? 0 : chosen.Poi.ID, NavigationManager.ViewData.Camera.WorldSpaceToGameSpace(chosen.Position), NavigationManager.ViewData.ViewingAddress.NodeID) : null;

    public bool IsPointOnObjectViewer(Vector2 screenPoint) => _objectViewerLoadAndShow.IsPointOnCanvas(screenPoint);

    public bool CanSelectPOI() => !DialogueSystem.IsDialogueActive();

    /// <summary>Chooses it for the player. What is chosen already stays so.</summary>
    public void SelectPOI(POI poi)
    {
        _interactionHandler.StopInteraction();
        _interactionHandler.ProcessInteraction(poi);
    }

    /// <summary>Whether the place is chosen, and its panel says what can be done there.</summary>
    public bool IsOffering(long poi) => CanvasContext is { InputInteractionType: not InputInteractionType.HideAll, Poi: { } chosen } && chosen.ID == poi;

    /// <summary>Lets go of the choice, and of all that is shown for it.</summary>
    public void HideInteraction()
    {
        if (CanvasContext == null)
            return;

        ResetInteractionData(true);
        m_context.ClearPOI();
        if (Sections.Activation.NextSection != SectionID.Combat_Scan)
            StopTracking();
        _interactionHandler?.StopInteraction();
    }

    bool CloseOnBack()
    {
        if (!MapView.IsInSection || CanvasContext is not { InputInteractionType: not InputInteractionType.HideAll })
            return false;

        HideInteraction();
        return true;
    }

    /// <summary>The choice comes back once nothing covers the map any more, unless the player has gone on since.</summary>
    public void ChooseAfter(MapChoice? before, Func<bool> isCovered)
    {
        if (before != null)
            (_covered, _isCovered) = (before, isCovered);
    }

    public void HideSetCourseWidget() => _setCourseWidget.Hide();

    /// <summary>The chosen point stays.</summary>
    public void ResetInteractionData(bool refreshAppearance)
    {
        if (CanvasContext == null)
            return;

        m_context.TimeToPosition = 0;
        m_context.CourseInSameSystem = m_context.ValidNavigationInput = m_context.ShowSetCourseArm = true;
        m_context.DisableQuickScan = AlwaysHideScanButton;
        m_context.InvalidRadialState = InvalidRadialState.None;
        m_context.SetInputInteractionType(InputInteractionType.HideAll);
        if (refreshAppearance)
            RefreshWidgets();
        NavigationDataEvents.TriggerSelectionClearedEvent();
    }

    /// <summary>Waits until the buttons of that category are free again.</summary>
    public void ResetInteractionData(bool refreshAppearance, int semaphoreCategory) => _categoriesToWatch[semaphoreCategory] = refreshAppearance;

    public void SetInputInteractionType(InputInteractionType type)
    {
        // Only places in space can be offered without a point.
        if (m_context.Poi == null && type is not (InputInteractionType.TapLocationPlanningPath or InputInteractionType.TapEmptySpace
                or InputInteractionType.TapOutOfBoundsLocation or InputInteractionType.InvalidAction or InputInteractionType.InvalidFleetSelection))
            type = InputInteractionType.HideAll;

        NavigationDataEvents.TriggerInputInteractionSetEvent(type, Map.NavigationTransitionAnimator.WorldToDepth(m_context.Position), m_context.Poi);
        m_context.SetInputInteractionType(type);
        ScreenManager.ClosingOnBack += CloseOnBack;
        RefreshWidgets();
    }

    /// <param name="newPosition">For a place without a point.</param>
    public void UpdatePosition(POI? newPoi, Vector3? newPosition = null)
    {
        m_context.Position = newPoi != null ? newPoi.Transform.Position : newPosition ?? Vector3.Zero;
        m_context.Poi = newPoi;
        m_context.Planet = newPoi == null && MapView.IsAt(NodeDepth.SolarSystem) && NavigationManager.PlanetAt(m_context.Position) is { } planet ? GameWorldManager.Instance.GetTreeNode(planet.ID) : null;
    }

    /// <summary>The map's camera follows the point.</summary>
    public void Track(POI? poi)
    {
        if (TransitionAnimator != null)
            TransitionAnimator.MainPanCam.SetTrackingPOI(poi);
    }

    public void StopTracking() => Track(null);

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) =>
        CanvasContext.Owner.GetGenericActionStatus(target, type, behaviourMask);

    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback) =>
        CanvasContext.Owner.RequestAction(target, type, index, behaviourMask, callback);

    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask,
        Action<bool, ActionBehaviour>? callback) =>
        CanvasContext.Owner.RequestAction(target, type, index, costs, behaviourMask, callback);

    protected override void OnUpdate()
    {
        if (_covered is not { } before || _isCovered!())
            return;

        _covered = null;
        if (Choice == null && NavigationManager.ViewData.ViewingAddress.NodeID == before.View && !TutorialManager.IsLeading)
            NavigationManager.Choose(before);
    }

    protected override void AboutToShow()
    {
        if (m_context == null || TransitionAnimator == null)
            return;

        m_context.MainCamera = TransitionAnimator.NormalCamera;
        _interactionHandler ??= new InteractionHandler(this)
        {
            BackButtonContext = _backButtonContext,
            EntityTitleContext = _entityTitleContext,
            FleetNavHelper = _fleetNavHelper,
            ViewMissionButtonContext = _viewMissionButtonContext
        };
        foreach (var widget in Widgets)
            widget.BindDataContext(this, m_context);
        _objectViewerLoadAndShow.SetContext(m_context);
        _objectViewerLoadAndShow.PreInstantiate();
        StopListening();
        Listen();
        RefreshWidgets();
    }

    IEnumerable<Widget<NavigationInteractionUIContext>> Widgets => [_setCourseWidget, _invalidInputWidget, _outOfBoundsWidget, _missionLocationWidget];

    void RefreshWidgets()
    {
        foreach (var widget in Widgets)
            widget.RefreshAppearance();
    }

    void DidHideCanvasEventHandler(IVisibilityHandler screen, object? context)
    {
        m_context?.Dispose();
        StopListening();
        foreach (var widget in Widgets)
            widget.ReleaseDataContext();
    }

    void Listen()
    {
        _isListening = true;
        _setCourseWidget.SetCourseButton.SubscribeToEvent(OnSetCourseButtonClick);
        _setCourseWidget.JoinWaveDefenseButton.SubscribeToEvent(OnJoinWaveDefenseButtonClick);
        _setCourseWidget.InvalidActionButton.SubscribeToEvent(OnInvalidCourseClick);
        _missionLocationWidget.SetCourseButton.SubscribeToEvent(OnMissionLocationSetCourseButtonClick);
        _missionLocationWidget.InvalidActionButton.SubscribeToEvent(OnInvalidCourseClick);
        BindLocks(Fleets.GetSelectedFleetData());
        foreach (var opened in OtherScreens)
            opened.Subscribe(OtherUIOpened);
        // The next section comes while the panel is hiding, and still has to let go of the choice.
        Sections.OnEnterSection += OnEnterSection;
        Hear(ref DialogueSystem.OnDialogAboutToShow, MakeRoomForWords);
        Hear(ref InputEvents.OnPOISingleClick, OnPOIInteraction);
        Hear(ref InputEvents.OnMultiplePOISingleClick, OnMultiplePOIInteraction);
        Hear(ref InputEvents.OnEmptySpaceSingleClick, OnEmptySpaceInteraction);
        Hear(ref InputEvents.OnOutOfBoundsClickEvent, OnOutOfBoundsInteraction);
        Hear(ref InputEvents.OnDoubleClickComplete, OnDoubleClicked);
        Hear(ref NavigationCameraEvents.CameraPannedEvent, CameraPannedEventHandler);
        Hear(ref TransitionAnimatorEvents.OnMoveDownBegin, Hide);
        Hear(ref TransitionAnimatorEvents.OnMoveUpBegin, Hide);
        Hear(ref POI.GoneEvent, OnPointGone);
        Hear(ref SemaphoreManager.SemaphoreReleasedWithReasonEvent, SemaphoreManagerOnSemaphoreReleasedWithReasonEvent);
        Hear(ref FleetsManager.DidSelectPlayerFleetEvent, OnFleetSelected);
        Hear(ref FleetEvents.PlayerFleetsChangedEvent, PlayerFleetsChangedEventHandler);
    }

    void StopListening()
    {
        if (!_isListening)
            return;

        _isListening = false;
        _setCourseWidget.SetCourseButton.UnsubscribeFromEvent(OnSetCourseButtonClick);
        _setCourseWidget.JoinWaveDefenseButton.UnsubscribeFromEvent(OnJoinWaveDefenseButtonClick);
        _setCourseWidget.InvalidActionButton.UnsubscribeFromEvent(OnInvalidCourseClick);
        _missionLocationWidget.SetCourseButton.UnsubscribeFromEvent(OnMissionLocationSetCourseButtonClick);
        _missionLocationWidget.InvalidActionButton.UnsubscribeFromEvent(OnInvalidCourseClick);

        Hub.Events.EventMessenger.RemoveSpecificEventListenerForAllCallbacks(this);
        Sections.OnEnterSection -= OnEnterSection;
    }

    /// <summary>The buttons are busy while the order of this fleet is under way.</summary>
    void BindLocks(FleetPlayerData? fleet)
    {
        long index = fleet?.Index ?? 0;
        _setCourseWidget.SetCourseButton.SetSemaphoreIdentifiers(FleetsManager.SetCourseCategoryHash, index);
        _setCourseWidget.JoinWaveDefenseButton.SetSemaphoreIdentifiers(FleetsManager.JoiningWaveDefense);
        _missionLocationWidget.SetCourseButton.SetSemaphoreIdentifiers(FleetsManager.SetCourseCategoryHash, index);
    }

    void SemaphoreManagerOnSemaphoreReleasedWithReasonEvent(int category, long identifier, SemaphoreManager.Reason reason)
    {
        if (!_categoriesToWatch.Remove(category, out var refresh))
            return;

        if (reason == SemaphoreManager.Reason.Error)
            Debug.LogError("Navigation Interaction UI::SemaphoreManagerOnSemaphoreReleasedWithReasonEvent – Cannot reset interaction data as we are still blocking, waiting for a valid response from the server.");
        else
            ResetInteractionData(refresh);
    }

    void OnSetCourseResponse(long fleetId, bool success, bool isRecallRequest)
    {
        if (!success)
            return;

        if (TutorialManager.IsBlockingInput)
            ResetInteractionData(true);
        else
            ResetInteractionData(true, FleetsManager.SetCourseCategoryHash);
    }

    /// <summary>The map's section isn't the next one.</summary>
    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._01_PrepareSectionActivation && !SectionSceneChangeController.IsNavigationSection(status.NextSection))
            HideInteraction();
        return CheckFeedback.Ignore;
    }
}
