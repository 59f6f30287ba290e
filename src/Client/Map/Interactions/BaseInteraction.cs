/*
 * Gives the frame for answering a tap: Execute clears the last run, takes the chosen fleet and
 * point, works out the target position and hands over to the subclass in OnExecute. The subclass
 * can call PlanPath, which runs a routine on the panel, writes the course into the shared
 * InteractionUIContext and ends in OnPlanCreated. Finish raises OnSuccess or OnFail and then
 * resets, whereas Stop resets without raising either.
 */
using System;
using System.Collections;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>What a tap on one kind of target leads to: it checks the chosen fleet, plans its way, and tells the panel what to offer.</summary>
public abstract class BaseInteraction(InteractionHandler chooser)
{
    /// <summary>Fleets that come from elsewhere don't all arrive at one spot.</summary>
    const int ArrivalScatter = 700;

    /// <summary>
    /// Held while a plan is under way, so that ResetState can stop it.
    /// </summary>
    Routine? _planning;

    public event Action? OnSuccess;
    public event Action? OnFail;

    protected InteractionHandler InteractionHandler { get; } = chooser;
    protected NavigationInteractionUIViewController Panel => InteractionHandler.NavigationInteractionUIViewController;
    protected NavigationInteractionUIContext InteractionUIContext => Panel.CanvasContext;

    /// <summary>Null when the player has chosen none.</summary>
    protected FleetPlayerData? SelectedFleet { get; private set; }
    protected POI? Poi { get; private set; }

    /// <summary>The place in the coordinates of the target's system.</summary>
    protected Vector3 TargetPosition { get; set; }
    protected NodeAddress TargetAddress { get; set; } = NodeAddress.InvalidAddress;
    protected bool Running { get; private set; }

    public void Execute()
    {
        // Execute also comes again in the middle of a run, when the player chooses another fleet.
        // Without the reset the old plan would go on beside the new one.
        ResetState();
        SelectedFleet = LocalPlayer.SelectedFleet;
        Poi = InteractionHandler.Poi;
        // Reads Poi, so it has to come after that is set. OnExecute runs later and may still
        // replace the position.
        TargetPosition = CalculateTargetPosition();
        Running = true;
        OnExecute();
    }

    public void Stop()
    {
        // Comes before the reset, so that an override still sees the fleet, the point and Running.
        OnStop();
        ResetState();
    }

    protected abstract void OnExecute();

    protected virtual void OnPlanCreated() => Finish(true);

    protected virtual void OnStop()
    {
    }

    /// <summary>Whether the fleet can take an order. The panel learns why not.</summary>
    protected virtual bool CheckForValidateNavigationInput()
    {
        // No message is set here for a missing fleet; HasFleet does that.
        if (SelectedFleet == null)
            return false;

        LocaleTextContext? message = null;
        var isValid = InteractionHandler.FleetNavHelper.NavigationValidateInput(SelectedFleet.ID, ref message);
        // The helper also fills the message for a fleet that can go, so it is passed on only for
        // one that can't. Null clears the old text.
        InteractionUIContext.SetInvalidActionContext(isValid ? null : message);
        return isValid;
    }

    /// <summary>Whether there is a fleet, whatever state it is in.</summary>
    [MemberNotNullWhen(true, nameof(SelectedFleet))]
    protected bool HasFleet()
    {
        if (SelectedFleet != null)
            return true;

        InteractionUIContext.SetInvalidActionContext(InteractionHandler.FleetNavHelper.FleetDisabledContext);
        Panel.SetInputInteractionType(InputInteractionType.InvalidFleetSelection);
        // This resets the whole run, so a caller should return at once when it gets false.
        Finish(false);
        return false;
    }

    protected void PlanPath(InputInteractionType type, FleetDeployedData? targetDeployedFleet) => StartPlanning(type, targetDeployedFleet, null, null);
    protected void PlanPath(InputInteractionType type, StarbaseData? starbase) => StartPlanning(type, null, starbase, null);
    protected void PlanPath(InputInteractionType type, AllianceStarbaseData? starbase) => StartPlanning(type, null, null, starbase);

    protected void Finish(bool success)
    {
        (success ? OnSuccess : OnFail)?.Invoke();
        ResetState();
    }

    void StartPlanning(InputInteractionType type, FleetDeployedData? fleet, StarbaseData? starbase, AllianceStarbaseData? allianceStarbase) =>
        _planning = Panel.StartRoutine(TryPlanPath(type, fleet, starbase, allianceStarbase));

    /// <summary>
    /// TargetAddress is left as it was, and Execute doesn't set it either. A subclass has to assign
    /// it before it plans, or the plan goes to the last address.
    /// </summary>
    void ResetState()
    {
        if (_planning != null)
            Panel.StopRoutine(_planning);
        Running = false;
        (_planning, SelectedFleet, Poi) = (null, null, null);
    }

    Vector3 CalculateTargetPosition()
    {
        if (Poi == null)
            return Vector3.Zero;

        var view = NavigationManager.Current.ViewData;
        // In the galaxy view a star's place in the scene says nothing about a place inside its
        // system, so the fleet gets a random spot within 700 of the origin along X and Z.
        return view.ViewingAddress.NodeDepth == NodeDepth.Galaxy
            ? new Vector3(Chance.Source.Next(-ArrivalScatter, ArrivalScatter), 0, Chance.Source.Next(-ArrivalScatter, ArrivalScatter))
            : view.Camera.WorldSpaceToGameSpace(Poi.Transform.Position);
    }

    IEnumerator TryPlanPath(InputInteractionType type, FleetDeployedData? targetFleet, StarbaseData? starbase, AllianceStarbaseData? allianceStarbase)
    {
        Panel.SetInputInteractionType(InputInteractionType.TapLocationPlanningPath);
        if (SelectedFleet != null)
            yield return DeploymentManager.Instance.PlanCourse(SelectedFleet, TargetAddress, TargetPosition, targetFleet, starbase, allianceStarbase);
        // The run may have ended during the wait, and its answer must not reach the panel any
        // more.
        if (!Running)
            yield break;

        if (SelectedFleet != null && DeploymentManager.Instance.GetPlannedCourse(SelectedFleet.ID) is { } course)
            InteractionUIContext.UpdateWithCourse(course);
        // The refusal has to be in the context before SetInputInteractionType below, which redraws
        // the panel from it. It doesn't end the run: OnPlanCreated still follows.
        if (InteractionUIContext.Way?.LaneObstacle is WayObstacle.TooFar or WayObstacle.Locked)
            Refuse(InteractionUIContext.Way.LaneObstacle);
        Panel.SetInputInteractionType(type);
        yield return null;
        // OnPlanCreated usually leads to ResetState, which would otherwise stop this routine from
        // inside itself.
        _planning = null;
        OnPlanCreated();
    }

    void Refuse(WayObstacle obstacle)
    {
        if (Poi != null)
            Hub.AnalyticsSystem.PostUXEvent(AnalyticsTarget.Halvane, "flight_fail", obstacle == WayObstacle.TooFar ? "out_of_range" : "inaccessible", Poi.ID.ToString(), "POI", 0);
        InteractionUIContext.SetInvalidActionContext(InteractionHandler.FleetNavHelper.TextOf(obstacle));
    }
}
