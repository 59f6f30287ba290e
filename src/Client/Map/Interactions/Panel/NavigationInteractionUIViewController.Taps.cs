using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>What the player does on the map, and what else may end the choice.</summary>
public partial class NavigationInteractionUIViewController
{
    const string NavigationLocaleCategory = "navigation";
    const string NavigationOutOfBoundsKey = "navigation_out_of_bounds";

    static readonly GameEvents[] OtherScreens = [GameEvents.UI_DRAWER_OPEN_DRAWER_PANEL_UI, GameEvents.UI_FLEETBAR_VIEW_FLEET];

    void OnPOIInteraction(POI poi) => _interactionHandler.ProcessInteraction(poi);

    void OnMultiplePOIInteraction(List<POI> pois)
    {
        if (pois.Count > 0)
            InputEvents.OnPOISingleClick.Raise(pois[0]);
    }

    void OnEmptySpaceInteraction(Vector3 position)
    {
        if (m_context.InputInteractionType == InputInteractionType.TapLocationPlanningPath)
            return;

        var view = NavigationManager.ViewData;
        var isInSystem = view.ViewingAddress.NodeDepth != NodeDepth.Galaxy;
        if (isInSystem)
            position = view.Camera.GameSpaceToWorldSpace(NavigationUtils.BesideStar(view.Camera.WorldSpaceToGameSpace(position)));

        var wasViewerOpen = IsObjectViewerOpen;
        ResetInteractionData(false);
        UpdatePosition(null, position);
        HideSetCourseWidget();
        if (wasViewerOpen)
        {
            _interactionHandler.StopInteraction();
            StopTracking();
        }
        else if (isInSystem)
        {
            _interactionHandler.ProcessEmptySpaceInteraction(position);
        }
    }

    void OnOutOfBoundsInteraction(Vector3 position)
    {
        ResetInteractionData(false);
        HideSetCourseWidget();
        _interactionHandler.StopInteraction();
        StopTracking();
        UpdatePosition(null, position);
        SetInputInteractionType(InputInteractionType.TapOutOfBoundsLocation);
        Popups.ShowTransientBox(NavigationOutOfBoundsKey, NavigationLocaleCategory);
        GameEvents.UI_NAVIGATION_TAP_OUT_OF_BOUNDS.Post();
    }

    /// <summary>Takes what is offered.</summary>
    void OnDoubleClicked()
    {
        if (SectionID.Navigation_Galaxy.IsCurrent || m_context.InputInteractionType != InputInteractionType.TapEmptySpace || !_setCourseWidget.IsOffering)
            return;

        // What can't be taken stays in sight and says why.
        if (Press(_setCourseWidget.SetCourseButton) || Press(_setCourseWidget.JoinWaveDefenseButton))
            HideInteraction();

        static bool Press(SemaphoreButtonListener button)
        {
            if (!button.SceneObject.ActiveInHierarchy || !button.Button.Interactable)
                return false;

            button.Button.Clicked.Invoke();
            return true;
        }
    }

    void CameraPannedEventHandler(float distance)
    {
        _covered = null;
        ResetInteractionData(m_context.InputInteractionType != InputInteractionType.HideAll);
        LetGo();
    }

    void Hide(NodeDepth depth) => HideInteraction();

    void OtherUIOpened(HashedGameEvent what, object? data) => ClosedByOtherUI();

    void MakeRoomForWords()
    {
        ChooseAfter(Choice, static () => DialogueSystem.IsBusy);
        ClosedByOtherUI();
    }

    void ClosedByOtherUI()
    {
        if (m_context.InputInteractionType == InputInteractionType.HideAll && (TransitionAnimator == null || TransitionAnimator.MainPanCam.GetTrackingPOI() == null))
            return;

        StopTracking();
        m_context.ClearPOI();
        ResetInteractionData(true);
    }

    void OnPointGone(POI point)
    {
        if (m_context.Poi == point)
            HideInteraction();
    }

    void OnFleetSelected(FleetPlayerData fleet)
    {
        BindLocks(fleet);
        Reevaluate();
    }

    /// <summary>A fight or a repair that begins or ends changes what the fleet can do. The panels of things follow its flights by themselves, the offer of a free place doesn't.</summary>
    void PlayerFleetsChangedEventHandler(List<FleetPlayerData> fleets)
    {
        var changes = m_context.Poi == null ? FleetState.CannotMove : FleetState.Battling | FleetState.CannotLaunch;
        if (Fleets.GetSelectedFleetData() is not { } fleet || !fleets.Contains(fleet) || ((fleet.CurrentState | fleet.PreviousState) & changes) == 0)
            return;

        // Whoever has sent it elsewhere has no use for the offer any more.
        if (m_context.InputInteractionType == InputInteractionType.TapEmptySpace && fleet.CurrentState is FleetState.WarpCharging or FleetState.Warping)
            HideInteraction();
        else
            Reevaluate();
    }

    /// <summary>What is chosen stays; what can be done there is another matter.</summary>
    void Reevaluate()
    {
        if (m_context.Poi != null)
            _interactionHandler.SelectedFleetChanged();
        else if (m_context.InputInteractionType is InputInteractionType.TapEmptySpace or InputInteractionType.InvalidAction)
            _interactionHandler.ReevaluateEmptySpaceInteraction();
    }

    void LetGo()
    {
        m_context.ClearPOI();
        StopTracking();
        _interactionHandler.StopInteraction();
    }
}
