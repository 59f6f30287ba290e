namespace Vantro.Orvex.Navigation;

/// <summary>The panel's buttons.</summary>
public partial class NavigationInteractionUIViewController
{
    const long ViewedNode = -1;
    const long SelectedFleet = -1;

    void OnSetCourseButtonClick()
    {
        if (!CanSendSelectedFleet())
            return;

        GameEvents.UI_NAVIGATION_SET_COURSE.Post();
        OnSetCourseButtonClickInternal();
    }

    void OnSetCourseButtonClickInternal()
    {
        var (position, node) = (m_context.Position, ViewedNode);
        AnalyticsSystem.PostTap("NavigationInteractionUI", $"node:{node}--position:{position}", "SetCourse");
        if (m_context.Poi != null && m_context.Poi.InteractableType == InteractableType.Star
            && DeploymentManager.Instance.GetPlannedCourse(Fleets.GetSelectedFleetID())?.TargetNode is { } target)
            (position, node) = (target.SystemPosition, m_context.Poi.ID);
        NavigationManager.OnMoveFleetAction(position, node, SelectedFleet);
        m_context.ClearPOI();
    }

    void OnJoinWaveDefenseButtonClick()
    {
        if (!CanSendSelectedFleet() || Fleets.GetSelectedFleetData() is not { } fleet)
            return;

        var defense = WaveDefenseManager.Instance;
        defense.CreateOrJoinWaveDefense(defense.GetCurrentWaveDefenseSystemId(), fleet, null);
        m_context.ClearPOI();
        m_context.SetInputInteractionType(InputInteractionType.InvalidAction);
        HideSetCourseWidget();
    }

    void OnMissionLocationSetCourseButtonClick()
    {
        var poi = m_context.Poi;
        if (poi == null || MissionManager.Instance.GetActiveMissionDataForObjective(poi.ID) is not { } mission
                        || mission.ActiveObjective?.TryGetTargetAddress(out var address) != true)
        {
            m_context.ClearPOI();
            return;
        }

        if ((mission.AssignedFleet ?? Fleets.GetSelectedFleetData()) is not { } fleet)
            return;

        if (fleet.IsDestroyed)
        {
            m_context.SetInvalidActionContext(_fleetNavHelper.FleetDestroyedContext);
            m_context.SetInputInteractionType(InputInteractionType.InvalidAction);
            _missionLocationWidget.RefreshAppearance();
            _invalidInputWidget.RefreshAppearance();
            return;
        }

        GameEvents.UI_NAVIGATION_SET_COURSE.Post();
        // The player may still be asked for a price, and change their mind: the button stays, and is busy meanwhile.
        NavigationManager.OnMoveFleetAction(poi.Transform.Position, address.NodeID, fleet.ID);
    }

    /// <summary>The button that can't be followed says why.</summary>
    void OnInvalidCourseClick()
    {
        if (CanvasContext == null)
            return;

        if (m_context.Way?.LaneObstacle == WayObstacle.TooFar)
            GameEvents.UI_NAVIGATION_OUT_OF_RANGE.Post();
        else if (m_context.Way?.LaneObstacle == WayObstacle.Locked)
            GameEvents.UI_NAVIGATION_INACCESSIBLE.Post();
        Popups.ShowTransientBox(m_context.InvalidActionTextContext.Identifier, m_context.InvalidActionTextContext.Category);
    }

    bool CanSendSelectedFleet()
    {
        if (Fleets.GetSelectedFleetData() is not { } fleet)
        {
            Hub.ErrorDialogMan.AddError(new LocaleTextContext("network_button_error_dialog_title", NavigationLocaleCategory),
                new LocaleTextContext("navigation_error_7", NavigationLocaleCategory));
            return false;
        }

        LocaleTextContext? message = null;
        return _fleetNavHelper.NavigationValidateInput(fleet.ID, ref message);
    }
}
