/*
 * Turns what the player wants of a fleet into courses that the Fleets service sets. Free moves
 * pass a cooldown and a confirmation first; attacks on fleets compute a meeting point, and attacks
 * on stations go straight to the station's slot. Joining an armada and searching for a cloaked
 * target run as routines, because a course must be planned before it can be set. Handlers for
 * ended courses and cloaked targets play sounds or start that search. The cooldown rests on
 * _lastMoveTime, which the input code of this class also sets.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Slot = Vantro.OrvexServer.Models.PlanetSlotsConfig.Types.Slot;

namespace Vantro.Orvex.Navigation;

/// <summary>Orders for fleets that begin on the map: go there, attack that, join an attack.</summary>
public partial class NavigationManager
{
    /// <summary>
    /// Put on top of the cooldown when a fleet is selected, so that rounding can't leave the
    /// elapsed time just short. With a cooldown of 2 at time 100 the last move becomes 97.99, and
    /// 2.01 have passed.
    /// </summary>
    const float MoveCooldownPadding = 0.01f;

    /// <summary>How far from its lost target a fleet looks around.</summary>
    const float SearchRadius = 20;
    /// <summary>
    /// Bounds the search for a free place, which might otherwise go on for long when the target was
    /// lost at the rim.
    /// </summary>
    const int MaxSearches = 20;

    [Stored] LocaleTextContext _targetFleetCloakedContext = null!;

    /// <summary>
    /// In seconds of Clock.Time. One value serves all fleets, which is why selecting a fleet moves
    /// it back.
    /// </summary>
    double _lastMoveTime = -1;
    /// <summary>
    /// Kept so that a new join can stop an earlier one that is still planning.
    /// </summary>
    Routine? _joinArmadaRoutine;

    public static int ScanButtonCategoryHash => (int)GameEvents.UI_NAVIGATION_SCAN;
    public static int EngangeButtonCategoryHash => (int)GameEvents.UI_NAVIGATION_ENGAGE;

    /// <param name="position">Of the scene; null for the system as such.</param>
    /// <param name="nodeId">-1 for the node on view.</param>
    /// <param name="fleetId">-1 for the chosen fleet.</param>
    public void OnMoveFleetAction(Vector3? position, long nodeId, long fleetId)
    {
        if (Clock.Time - _lastMoveTime < Fleets.GetMovementCooldownSeconds())
            return;

        // Node and fleet are settled before the player is asked, so the order keeps its meaning if
        // the view or the selection changes while the box is open.
        var node = nodeId == NoNode ? _viewData.ViewingAddress.NodeID : nodeId;
        var fleet = fleetId == -1 ? Fleets.GetSelectedFleetID() : fleetId;
        Deployments.PerformFleetActionWithConfirmation(fleet, () => PlotCourseHelper(fleet, node, position), null, isRecall: false);
    }

    /// <summary>Sends the fleet on the course that is planned for it.</summary>
    public void PlotCourseHelper(long fleetId, long nodeId, Vector3? worldPosition)
    {
        // The scene's position is turned into that of the shown depth before it becomes a slot.
        // Without a position the slot stays null.
        var slot = worldPosition is { } position ? SlotAt(_transitionAnimator.WorldToDepth(position)) : null;
        Fleets.SetWarpCourse(fleetId, nodeId, slot, new CallbackContainer<int>(OnSuccess, OnError));

        void OnSuccess(int result)
        {
            // Only a successful order starts the cooldown; after a refused one the player may try
            // again at once.
            _lastMoveTime = Clock.Time;
            NavigationSoundMusicManager.PlayPlayerFleetMoveStartSFX(fleetId);
        }

        void OnError(GSError? error) => Debug.LogErrorFormat("ERROR PlotCourse {0} to {1}\n{2}", fleetId, slot.ToVec3XZ(), error);
    }

    public void PlotInterceptWithVerification(PlotInterceptData data) => Fleets.ValidateFleetStateAndThen(() => PlotInterceptHelper(data));

    public void PlotInterceptHelper(PlotInterceptData data)
    {
        // Stations are known by a string id, so they must branch off before TargetId is looked up
        // among the deployed fleets.
        if (data.TargetType == InteractableType.Starbase)
        {
            PlotInterceptStationHelper(data);
            return;
        }

        if (Deployments.GetDeployedFleet(data.TargetId) is not { } target)
        {
            Debug.LogErrorFormat("PlotIntercept: aborted. Target {0} not in watched node or not deployed", data.TargetId);
            MessageBoxContext.Message(
                new LocaleTextContext("navigation_no_fleet_error", "navigation"), new LocaleTextContext("navigation_no_fleet_error_description", "navigation")).ShowInTurn();
            return;
        }

        if (Fleets.GetPlayerFleetDataById(data.AttackingFleetId) is not { } attacker)
        {
            Debug.LogErrorFormat("No player fleet found with matching id {0}", data.AttackingFleetId);
            return;
        }

        // Null for the node lets the helper take it from the target's own address.
        PlotInterceptFleetHelper(attacker, target, null, newlyDeployed: false);
        if (data.ViewTargetNode)
            ChangeView(new ChangeViewData(target.Address, target.SystemPosition, false), null);
    }

    public void PlotInterceptStationHelper(PlotInterceptData data) => Fleets.SetSystemCourseToTarget(
        data.AttackingFleetId, data.NodeId, SlotAt(data.TargetsWorldPosition), data.TargetStringId, null, TargetAction.AttackStation);

    /// <summary>Sends the fleet to where it will meet its target.</summary>
    public void PlotInterceptFleetHelper(FleetPlayerData playerFleet, FleetDeployedData targetFleet, long? targetsNodeId, bool newlyDeployed)
    {
        // The meeting point is computed from positions within one system, so fleets in different
        // systems can't be compared. The order is dropped without a message.
        if (WayPlanner.ObstacleOf(playerFleet) != WayObstacle.None || !playerFleet.Address.InSameSystem(targetFleet.Address))
            return;

        if (GetActiveNodeData() is not { } system)
        {
            Debug.LogError("NavigationManager:PlotInterceptFleet current NodeSystem is null.");
            return;
        }

        var course = targetFleet.ActiveCourse;
        // A target without a course counts as standing still; one on its way is taken to fly at
        // its full impulse speed.
        var velocity = course == null ? Vector3.Zero : course.TravelDirection * targetFleet.MaxImpulseSpeed;
        // The end of the section being flown now, not of the whole course. Without one it is where
        // the target is.
        var end = course?.CurrentSection?.EndNode?.SystemPosition ?? targetFleet.SystemPosition;
        var meeting = InterceptionHelper.FirstOrderIntercept(
            playerFleet.SystemPosition, Vector3.Zero, playerFleet.MaxImpulseSpeed, targetFleet.SystemPosition, velocity, end, system.Radius);
        // Positions count from the system's middle, so the length is the distance from there. With
        // a radius of 500, a meeting at (300, 0, 400) is just allowed, and one at (400, 0, 400),
        // about 566 away, is dropped.
        if (meeting.Length() > system.Radius)
            return;

        // Hostiles' ids are below 0 only here.
        Fleets.SetSystemCourseToTarget(
            playerFleet.ID, targetsNodeId ?? targetFleet.Address.NodeID, SlotAt(meeting), Math.Abs(targetFleet.ID), null, TargetAction.Attack);
    }

    /// <param name="selectedFleetAtCreation">The fleet of whoever begins the attack; null for the chosen one, which joins.</param>
    public void JoinArmada(ArmadaAttack armadaAttack, Slot target, TargetAction courseAction, FleetPlayerData? selectedFleetAtCreation)
    {
        // Only one join is under way at a time; the last call wins.
        StopRoutine(_joinArmadaRoutine);
        var fleet = selectedFleetAtCreation ?? Fleets.GetSelectedFleetData();
        _joinArmadaRoutine = StartRoutine(Join());

        IEnumerator Join()
        {
            if (fleet == null)
            {
                Debug.LogErrorFormat("[NavigationManager] Failed to join armada {0}, no selected fleet found!", armadaAttack.Id);
                yield break;
            }

            var address = armadaAttack.NodeAddress;
            // The course below is built on the planned one, so the routine waits for the planning
            // and then checks that it left a course.
            yield return Deployments.PlanCourse(fleet, address, target.ToVec3XZ(), null, null, null);
            if (Deployments.GetPlannedCourse(fleet.ID) != null)
                Fleets.SetArmadaJoinCourse(fleet.ID, address.System, target, armadaAttack.Id, null, courseAction, selectedFleetAtCreation != null);
            else
                Debug.LogErrorFormat("[NavigationManager] Failed to join armada {0} with fleet {1}, no planned course found!", armadaAttack.Id, fleet.ID);
        }
    }

    /// <summary>Where a fleet is drawn: it moves on between two words of the server.</summary>
    public bool GetClientSidePredictedPositionOrServerPosition(FleetDeployedData? fleetData, NodeDepth nodeDepth, ref Vector3 position)
    {
        // The only case that returns false; the position is then zero and mustn't be used.
        if (fleetData == null)
        {
            position = Vector3.Zero;
            return false;
        }

        if (nodeDepth == NodeDepth.Galaxy)
        {
            // Among the stars the position comes from the fleet's visible entity, and from the
            // fleet's data if that gives none.
            if (!Fleets.UpdateVisibleGalaxyFleetEntity(fleetData, ref position))
                position = fleetData.GetRelativePosition(NodeDepth.Galaxy);
            return true;
        }

        var shown = fleetData.ClientSidePositionTransform;
        // The drawn ship stands in coordinates of the scene, so its position is converted to match
        // the server's, which is used when no ship is drawn.
        position = shown != null ? _viewData.Camera.WorldSpaceToGameSpace(shown.Position) : fleetData.GetRelativePosition(nodeDepth);
        return true;
    }

    public void HideInteraction()
    {
        if (_interaction == null)
            return;

        // Just one of the two is hidden by a call: the viewer if it is open, or else the course
        // widget.
        if (_interaction.IsObjectViewerOpen)
            _interaction.HideInteraction();
        else
            _interaction.HideSetCourseWidget();
    }

    /// <summary>
    /// The map lies flat in X and Z, and a slot's Y holds the Z. The height is lost: (12, 5, -30)
    /// becomes X 12, Y -30.
    /// </summary>
    static Slot SlotAt(Vector3 position) => new() { X = position.X, Y = position.Z };

    /// <summary>Looks again, as another fleet may go at once.</summary>
    void DidSelectPlayerFleetEventHandler(FleetPlayerData fleet) =>
        _lastMoveTime = Clock.Time - Fleets.GetMovementCooldownSeconds() - MoveCooldownPadding;

    void OnCourseEndEventHandler(List<CourseData> courses)
    {
        foreach (var fleet in Fleets.GetAllPlayerFleets() ?? [])
        {
            // Heard only for the player's fleets in the system on view, and only if the ended
            // course was an active one. Empty entries in the list are passed over.
            if (fleet.Address.InSameSystem(_viewData.ViewingAddress) && courses.Exists(course => course?.Type == CourseType.Active && course.FleetID == fleet.ID))
                NavigationSoundMusicManager.PlayPlayerFleetMoveEndSFX(fleet.ID);
        }
    }

    void OnCourseTargetsCloakedEventHandler(List<CourseData> courses)
    {
        // Done once for the whole list, even if none of its courses leads to a search.
        Pan.SetTrackingPOI(null);
        foreach (var course in courses.Where(static course => course?.Type is CourseType.Active or CourseType.Engaged))
        {
            UIManager.Instance.ShowTransientBox(_targetFleetCloakedContext);
            // A course without a target node still brings up the message, but leaves no place to
            // search around.
            if (course.TargetNode is { } target)
                StartRoutine(SearchAround(course.FleetID, target.SystemPosition));
        }
    }

    /// <summary>The fleet goes on to somewhere near where its target was.</summary>
    IEnumerator SearchAround(long fleetId, Vector3 lost)
    {
        if (Fleets.GetPlayerFleetDataById(fleetId) is not { } fleet ||
            World.GetSolarSystem(fleet.Address.System) is not { } system)
            yield break;

        var (dice, place) = (new Dice(Chance.Source.Next()), lost);
        for (var i = 0; i < MaxSearches; i++)
        {
            var way = dice.OnSphere() * SearchRadius;
            // The direction's Y is laid along Z, so the place keeps the height of the lost target.
            place = lost + new Vector3(way.X, 0, way.Y);
            // With a radius of 500 and a target lost at (490, 0, 0), a step of 15 outward gives
            // 505 and is thrown again; one of 15 inward gives 475 and is taken.
            if (place.Length() <= system.Radius)
                break;
        }

        // True only when every try fell outside; the fleet then goes to the very place where the
        // target was lost.
        if (place.Length() > system.Radius)
            place = lost;
        yield return Deployments.PlanCourse(fleet, fleet.Address, place, null, null, null);
        Fleets.SetWarpCourse(fleetId, fleet.Address.System, SlotAt(place), null);
    }
}
