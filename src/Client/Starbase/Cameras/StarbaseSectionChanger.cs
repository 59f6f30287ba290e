/*
 * Switches the station between its interior, exterior and alliance visuals and moves the camera to
 * match. A reset cuts to the default view through Begin, then TakeUserView starts the transition
 * to the view the player controls, and the rig's completion event closes it. Current and target
 * state tell where the camera is and where it is going; each change of TransitionState is raised
 * together with both, so the order in which they are set decides what listeners hear.
 */
using Rig = Vantro.Client.CameraController.CameraController;

namespace Vantro.Orvex.Starbase;

/// <summary>Leads the camera through the station, one view at a time: each half begins with its default view and is then in the player's hands.</summary>
public class StarbaseSectionChanger : Behaviour
{
    [Stored] Transition _cameraTransition;
    [Stored] InteriorCameraProviderSelector _interiorCameraProviderSelector;
    [Stored] ExteriorCameraProviderSelector _exteriorCameraProviderSelector;
    [Stored] SceneObject _interiorVisualsHolder;
    [Stored] SceneObject _exteriorVisualsHolder;
    [Stored] SceneObject _allianceVisualsHolder;

    /// <summary>Star, planet and light, for all that is seen from space.</summary>
    [Stored] SceneObject _universeHolder;

    StarbaseOverallTransitionState _transitionState;
    StarbaseFrameProviderState _inProgressTransitionFrameProviderState;
    /// <summary>
    /// Tells the transition last asked for here from all others the rig completes; -1 until the
    /// first.
    /// </summary>
    int _inProgressTransitionId = -1;

    public enum StarbaseFrameProviderState
    {
        None,
        InteriorDefaultView,
        ExteriorDefaultView,
        InteriorUserControlView,
        ExteriorUserControlView,
        InteriorModuleView,
        ExteriorModuleView,
    }

    public enum StarbaseOverallTransitionState
    {
        None,
        InTransition,
    }

    public enum StarbaseLoadingSection
    {
        Unknown,
        Exterior,
        Interior,
        Both,
    }

    /// <summary>The new state, the view that is shown, and the one that is to be shown.</summary>
    public static HubEvent<StarbaseOverallTransitionState, StarbaseFrameProviderState, StarbaseFrameProviderState> OnStarbaseTransitionStateChanged;

    /// <summary>The half whose models come first.</summary>
    public static StarbaseLoadingSection StarbaseShouldBeLoadingSection { get; set; }

    public StarbaseFrameProviderState CurrentFrameProviderState { get; private set; }
    public StarbaseFrameProviderState TargetFrameProviderState { get; private set; }
    public FrameProvider InteriorUserView => _interiorCameraProviderSelector.UserControlView;
    public FrameProvider ExteriorUserView => _exteriorCameraProviderSelector.UserControlView;

    /// <summary>
    /// Raises the event only on a real change, with the current and target views as they are at
    /// that moment. Whoever wants listeners to see new views must set those first.
    /// </summary>
    public StarbaseOverallTransitionState TransitionState
    {
        get => _transitionState;
        set
        {
            if (_transitionState == value)
                return;

            _transitionState = value;
            OnStarbaseTransitionStateChanged.Raise(value, CurrentFrameProviderState, TargetFrameProviderState);
        }
    }

    /// <summary>
    /// False does not mean exterior: None gives false too.
    /// </summary>
    public static bool IsInteriorState(StarbaseFrameProviderState state) => state is
        StarbaseFrameProviderState.InteriorDefaultView or StarbaseFrameProviderState.InteriorUserControlView or StarbaseFrameProviderState.InteriorModuleView;

    /// <summary>Opens a module, also from another one.</summary>
    public static void RequestSectionChangeToModule(int moduleID, bool postEvent)
    {
        if (postEvent)
            GameEvents.STARBASE_MODULE_SELECTED.Post();
        // Going from one module to another stays in the same section, which is why
        // allowSameSection is needed.
        Hub.SectionManager.TriggerSectionChange(SectionID.Starbase_ModuleDetails, moduleID, false, false, allowSameSection: true);
    }

    /// <param name="setFrameProvider">False leaves the camera to the caller.</param>
    public void ResetInteriorView(bool setFrameProvider)
    {
        if (setFrameProvider)
            Begin(_interiorCameraProviderSelector.DefaultView, StarbaseFrameProviderState.InteriorDefaultView, StarbaseFrameProviderState.InteriorUserControlView);
        // Without setFrameProvider only the visuals change; the current and target states keep
        // their last values.
        ShowHalf(StarbaseModuleSection.INTERIOR);
    }

    /// <inheritdoc cref="ResetInteriorView"/>
    public void ResetExteriorView(bool setFrameProvider)
    {
        if (setFrameProvider)
            Begin(_exteriorCameraProviderSelector.DefaultView, StarbaseFrameProviderState.ExteriorDefaultView, StarbaseFrameProviderState.ExteriorUserControlView);
        ShowHalf(StarbaseModuleSection.EXTERIOR);
    }

    /// <summary>Shows it without moving the camera.</summary>
    public void ShowHalf(StarbaseModuleSection half)
    {
        // The universe belongs to both halves seen from space: EXTERIOR shows it with the exterior
        // visuals, ALLIANCE with the alliance's, and INTERIOR shows the rooms alone.
        _interiorVisualsHolder.SetActive(half == StarbaseModuleSection.INTERIOR);
        _universeHolder.SetActive(half != StarbaseModuleSection.INTERIOR);
        _exteriorVisualsHolder.SetActive(half == StarbaseModuleSection.EXTERIOR);
        _allianceVisualsHolder.SetActive(half == StarbaseModuleSection.ALLIANCE);
        UpdateSkyCamRender(half == StarbaseModuleSection.INTERIOR);
    }

    protected override void OnCreated() => Rig.DidCompleteTransitionEvent += OnCameraControllerDidCompleteTransition;

    protected override void OnDestroyed()
    {
        // The value is static and would otherwise outlive this station and steer the loading of
        // the next.
        StarbaseShouldBeLoadingSection = StarbaseLoadingSection.Unknown;
    }

    static void UpdateSkyCamRender(bool isInterior) =>
        Rig.Instance.SkyCamController.UpdateSkyCameraRenderMode(isInterior ? SkyCameraRenderMode.Skybox : SkyCameraRenderMode.Normal);

    /// <summary>
    /// Setting None first matters when a transition is still running: otherwise InTransition would
    /// be set over InTransition, and listeners would not hear of the new one. They get None with
    /// the old pair of views, then InTransition with the new pair, for example InteriorDefaultView
    /// and InteriorUserControlView.
    /// </summary>
    void Begin(FrameProvider defaultView, StarbaseFrameProviderState current, StarbaseFrameProviderState target)
    {
        Rig.SetFrameProvider(defaultView, null, true);
        TransitionState = StarbaseOverallTransitionState.None;
        (CurrentFrameProviderState, TargetFrameProviderState) = (current, target);
        _inProgressTransitionFrameProviderState = StarbaseFrameProviderState.None;
        TakeUserView(target == StarbaseFrameProviderState.InteriorUserControlView ? InteriorUserView : ExteriorUserView, target);
    }

    /// <summary>
    /// Notes the state to reach before the rig is asked to move, because the completion handler
    /// reads it. The rig gets the id by reference, and the handler compares against it.
    /// </summary>
    void TakeUserView(FrameProvider view, StarbaseFrameProviderState state)
    {
        TransitionState = StarbaseOverallTransitionState.InTransition;
        _inProgressTransitionFrameProviderState = state;
        view.ResetProvider(ResetMethod.Instant);
        Rig.SetFrameProvider(view, _cameraTransition, ref _inProgressTransitionId, false);
    }

    void OnCameraControllerDidCompleteTransition(Transition transition, int id)
    {
        if (id != _inProgressTransitionId)
            return;

        // The view is updated before the state, so listeners hear None with the current view
        // already equal to the target.
        CurrentFrameProviderState = _inProgressTransitionFrameProviderState;
        if (CurrentFrameProviderState == TargetFrameProviderState)
            TransitionState = StarbaseOverallTransitionState.None;
    }
}
