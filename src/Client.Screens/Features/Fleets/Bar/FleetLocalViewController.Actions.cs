using System;
using System.Collections;
using System.Collections.Generic;
using System.Numerics;
using Reason = Vantro.Client.UI.SemaphoreManager.Reason;

namespace Vantro.Orvex.HUD;

/// <summary>The orders of the panel. While one is on its way its buttons are busy; the panel closes when the fleet has it.</summary>
public partial class FleetLocalViewController : IActionHandler
{
    const long NoFleet = -1;

    /// <summary>How far a fleet that was about to leave moves from its place.</summary>
    const float StepAside = 20;

    /// <summary>The way has been paid for.</summary>
    [Stored] MessageBoxContext _tolledWarpCancelWarning;

    long _requestedActionFleetId = NoFleet;
    ActionType _currentRequestedActionType = ActionType.Invalid;

    public ActionStatus GetGenericActionStatus(IActionData target, ActionType type, ActionBehaviour behaviourMask) =>
        type != ActionType.Manage || SectionSceneChangeController.IsOpen(SectionID.ShipManagement_Details) ? ActionStatus.Ready : ActionStatus.Disabled_Locked;

    public bool RequestAction(IActionData target, ActionType type, int index, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        if (!RequestAction(target, type, index, null, behaviourMask, callback))
            return false;
        Collapse();
        return true;
    }

    /// <param name="costs">Left to those who do it.</param>
    public bool RequestAction(IActionData target, ActionType type, int index, List<ResourceCostData>? costs, ActionBehaviour behaviourMask, Action<bool, ActionBehaviour>? callback)
    {
        if (target == null || m_localContext is not { } fleet)
            return false;

        (_requestedActionFleetId, _currentRequestedActionType) = (Fleets.GetSelectedFleetID(), type);
        switch (type.Value)
        {
            case ActionType.Values.View:
                HideInteraction();
                Fleets.RequestViewFleet(fleet, true);
                GameEvents.UI_FLEETBAR_PANEL_BUTTON.Post();
                return true;
            case ActionType.Values.Manage:
                SectionID.ShipManagement_Details.Enter(new ShipManagementViewContext { CurrentFleet = fleet });
                return true;
            case ActionType.Values.Promote:
                if ((behaviourMask & ActionBehaviour.Collect) != 0)
                    FleetBarViewController.CollectTierUp(fleet);
                else if ((behaviourMask & (ActionBehaviour.Instant | ActionBehaviour.Speedup | ActionBehaviour.AskHelp)) != 0)
                    Hub.JobsManager.RequestAction(target, type, index, behaviourMask, callback);
                return true;
            case ActionType.Values.Repair:
                return Fleets.RequestAction(target, type, index, behaviourMask, callback);
            case ActionType.Values.Recall:
                Recall(target, fleet, behaviourMask);
                return (behaviourMask & ActionBehaviour.Instant) != 0;
            case ActionType.Values.Remove:
                CancelWarp(target, fleet);
                return true;
            default:
                return false;
        }
    }

    void Recall(IActionData target, FleetPlayerData fleet, ActionBehaviour behaviourMask)
    {
        HideInteraction();
        if ((behaviourMask & ActionBehaviour.Instant) != 0)
        {
            Fleets.InstantRecallWithConfirmation(fleet.ID, Locked(target, ActionType.Recall, "Recall Error: {0}")).RunApart();
            return;
        }

        GameEvents.UI_FLEETBAR_PANEL_BUTTON.Post();
        Deployments.RecallFleet(fleet.ID, fleet.IsInWaveDefense, Locked(target, ActionType.Recall, "Recall Error: {0}"));
    }

    /// <summary>A fleet on its way stops where it is; one that still charges stays, and makes room where it lay.</summary>
    void CancelWarp(IActionData target, FleetPlayerData fleet)
    {
        HideInteraction();
        GameEvents.UI_FLEETBAR_PANEL_BUTTON.Post();
        if (fleet.CurrentState == FleetState.Warping)
        {
            DoWarpCancelCheck(fleet, () => Deployments.EmergencyStop(target.Id, Locked(target, ActionType.Remove, "Warp cancellation error: {0}")));
        }
        else if (fleet.CurrentState == FleetState.WarpCharging)
        {
            var courseBeforeCancel = fleet.ActiveCourse;
            Deployments.CancelWarp(target.Id, Locked(target, ActionType.Remove, "Warp charge cancellation error: {0}", () =>
            {
                if (fleet.PreviousState is FleetState.Mining or FleetState.Docked)
                    MoveFleetAfterWarpCancel(fleet, courseBeforeCancel).RunApart();
            }));
        }
    }

    void DoWarpCancelCheck(FleetPlayerData fleet, Action goOn)
    {
        if (fleet.ActiveCourse?.HasToll != true)
        {
            goOn();
            return;
        }

        _tolledWarpCancelWarning.IsStillTrue = () => fleet.ActiveCourse?.HasToll == true;
        _tolledWarpCancelWarning.Ask(goOn);
    }

    static IEnumerator MoveFleetAfterWarpCancel(FleetPlayerData fleet, CourseData? course)
    {
        if (GameWorldManager.Instance.GetSolarSystem(fleet.Address.System) is not { } system)
            yield break;

        var start = course?.StartNode?.SystemPosition ?? fleet.SystemPosition;
        var angle = Chance.Source.NextSingle() * MathF.Tau;
        var place = start + new Vector3(MathF.Cos(angle), 0, MathF.Sin(angle)) * (StepAside * Chance.Source.NextSingle());
        // From its edge the fleet steps towards the middle.
        if (place.Length() > system.Radius)
            place *= system.Radius / place.Length();

        yield return Deployments.PlanCourse(fleet, fleet.Address, place, null, null, null);
        Fleets.SetWarpCourse(fleet.ID, fleet.Address.System, new PlanetSlotsConfig.Types.Slot { X = place.X, Y = place.Z }, null);
    }

    /// <summary>The button that asked and those like it on other screens are busy until the answer comes. An error is told here.</summary>
    static CallbackContainer<int> Locked(IActionData target, ActionType type, string log, Action? onSuccess = null)
    {
        var (category, id) = (target.GetCategoryHash(type), target.Id);
        SemaphoreManager.RaiseSemaphore((int)GameEvents.UI_FLEETBAR_PANEL_BUTTON, type.Value);
        SemaphoreManager.RaiseSemaphore(category, id);
        return new CallbackContainer<int>(answer =>
        {
            Clear(Reason.Success);
            // 0 says that the player was asked, and thought better of it.
            if (answer != 0)
                onSuccess?.Invoke();
        }, error =>
        {
            Clear(Reason.Error);
            error.Mention();
            Debug.LogErrorFormat(log, error);
        }, CallbackErrorHandling.Ignore);

        void Clear(Reason reason)
        {
            SemaphoreManager.ClearSemaphore(category, id, reason);
            SemaphoreManager.ClearSemaphore((int)GameEvents.UI_FLEETBAR_PANEL_BUTTON, type.Value);
        }
    }

    static void HideInteraction()
    {
        var map = NavigationSectionManager.Instance;
        if (map != null && map.NavigationManager != null)
            map.NavigationManager.HideInteraction();
    }

    static void Collapse() => Hub.HudManager.SetPanelState(HUDElements.FleetBar, PanelState.Collapsed);

    void OnSetCourseResponse(long fleetId, bool requestSuccessful, bool isRecallRequest)
    {
        if (fleetId != _requestedActionFleetId)
            return;
        if (requestSuccessful && isRecallRequest && _currentRequestedActionType == ActionType.Recall && Hub.HudManager.GetLoader(HUDElements.FleetBar) is FleetBarShowAndLoad { PanelLocked: false })
            Collapse();
        (_requestedActionFleetId, _currentRequestedActionType) = (NoFleet, ActionType.Invalid);
    }
}
