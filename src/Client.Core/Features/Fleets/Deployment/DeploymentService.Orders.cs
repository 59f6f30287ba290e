using System;
using System.Collections;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>Orders to fly: to a place, home, behind another fleet, or not any more.</summary>
public partial class DeploymentService
{
    const int InvalidPathCode = 400;

    int _setCourseCounter;

    public bool IsFleetSettingCourse => _setCourseCounter > 0;

    StarbaseService StarbaseService => field ??= Services.GetRequiredService<StarbaseService>();

    /// <summary>Sends the fleet on its planned course.</summary>
    /// <param name="target">A place in the target system, or null.</param>
    /// <param name="actionId">What the action is about: a number, or the text that names a station's owner.</param>
    public void SetCourseRequest(long fleetId, long targetNode, PlanetSlotsConfig.Types.Slot? target, TargetAction action, object? actionId,
        CallbackContainer<int>? callbacks, bool isInstant)
    {
        var request = Dispatcher.PostToGame(GameServerEndpoints.SET_FLEET_COURSE, SyncLevel.Regular);
        var course = GetPlannedCourse(fleetId);
        // An order that is on its way has taken the course; a second one would fly the same way.
        if (course is not { Type: not CourseType.Engaged, PathFinderResult: { } path } || WayPlanner.ObstacleOn(course) != WayObstacle.None)
        {
            callbacks?.OnError?.Invoke(new GSError(InvalidPathCode, "You must pass a valid path to SetCourseRequest", nameof(GSError.ErrorType.CLIENT),
                request.RawPath, GSError.ErrorType.CLIENT, request.Uid, InvalidPathCode));
            return;
        }

        CourseRequest body = action == TargetAction.AttackStation
            ? new CourseRequestStation { TargetActionId = (string?)actionId }
            : new CourseRequestNode { TargetActionId = Convert.ToInt64(actionId, CultureInfo.InvariantCulture) is not -1 and var id ? id : 0 };
        course.ResetCourse();
        course.IsInstantWarp = isInstant;
        body.FleetId = fleetId;
        body.TargetNode = targetNode;
        body.TargetX = target?.X;
        body.TargetY = target?.Y;
        body.TargetAction = action;
        body.ClientWarpPath = path.Nodes ?? [];
        body.ClientWarpCost = PriceOf(course, isInstant ? FleetService.GetFleetPlayerData(fleetId) : null);
        body.IsInstantWarp = isInstant;

        Engage(fleetId, course, action);
        FleetService.GetFleetPlayerData(fleetId)?.UpdateActiveCourse(course);
        _setCourseCounter++;
        request.Body = JsonParse.ToJson(body, false);
        request.Priority = HttpRequest.RequestPriority.HIGH;
        long courseId = course.ID;
        Dispatcher.DispatchRequest(request, success => OnSetCourseResponse(request, success, fleetId, course, courseId, callbacks), null,
            callbacks?.CallbackErrorHandling ?? CallbackErrorHandling.HandleError);
    }

    /// <summary>Home, to the player's starbase.</summary>
    public void RecallFleet(long fleetId, CallbackContainer<int>? callbacks, bool isInstant) => Coroutine.StartCoroutine(PerformRecallFleet(fleetId, callbacks, isInstant));

    /// <summary>Sends the towed fleet's planned course.</summary>
    public void SetTowRequest(long towedFleetId, long towingFleetId, CallbackContainer<int>? callbacks)
    {
        if (!TryGetPlannedCourse(towedFleetId, out var course))
        {
            Debug.LogError("[DEPLOYMENT SERVICE] Planned course is null");
            return;
        }

        var request = Dispatcher.PostToGame(GameServerEndpoints.TOW_FLEET, SyncLevel.Regular, new TowRequest
        {
            TowingFleetId = towingFleetId,
            TowedFleetId = towedFleetId,
            ClientTowPath = course.PathFinderResult?.Nodes ?? [],
            ClientTowCost = AsPrice(GetTowCostData(FleetService.GetFleetPlayerData(towingFleetId), course.TotalWarpDistance)),
        });
        request.Priority = HttpRequest.RequestPriority.HIGH;
        Dispatcher.DispatchRequest(request, success =>
        {
            course.HasHadSuccessfulNetworkResponse = success;
            RemovePlannedCourse(towedFleetId);
            if (success)
            {
                // The server doesn't tell that such a warp takes no time.
                if (TryGetDeployedFleet(towedFleetId, out var towed) && towed.ActiveCourse is { } way)
                    way.IsInstantWarp = true;
                Answer(towedFleetId, callbacks);
                return;
            }

            Debug.LogErrorFormat("[DEPLOYMENT SERVICE] Failed to plan course for fleet {0}", towedFleetId);
            FleetCourseFailed(towedFleetId);
            callbacks?.OnError?.Invoke(Errors.FetchError(request.Uid));
        });
    }

    public void EmergencyStop(long fleetId, CallbackContainer<int>? callbacks) =>
        Order(GameServerEndpoints.EMERGENCY_STOP_WARP, new EmergencyStopRequest { FleetId = fleetId }, callbacks);

    /// <summary>Works only while the warp still charges.</summary>
    public void CancelWarp(long fleetId, CallbackContainer<int>? callbacks)
    {
        if (FleetService.GetFleetPlayerData(fleetId) is not { } playerFleet)
        {
            Debug.LogErrorFormat("[DEPLOYMENT SERVICE] No fleet for the given fleet id: {0}", fleetId);
            return;
        }

        var address = (TryGetDeployedFleet(fleetId, out var fleet) ? fleet.DeployedFleet.NodeAddress : null) ?? playerFleet.Address;
        var request = Dispatcher.PostToGame(GameServerEndpoints.CANCEL_WARP_CHARGE, SyncLevel.Regular,
            new CancelWarpChargeRequest { FleetId = fleetId, SystemId = address.System });
        Dispatch(request, callbacks, () =>
        {
            playerFleet.CourseCancelled();
            ClearCourse(fleetId);
            return 1;
        }, errorHandling: CallbackErrorHandling.Ignore);
    }

    IEnumerator PerformRecallFleet(long fleetId, CallbackContainer<int>? callbacks, bool isInstant)
    {
        var playerFleet = FleetService.GetFleetPlayerData(fleetId);
        if (playerFleet is not { IsDeployed: true } || !TryGetDeployedFleet(fleetId, out var fleet))
        {
            Refuse($"PlayerFleet {fleetId} is not deployed so cannot Recall.", "Player Fleet is not Deployed!");
            yield break;
        }

        if (StarbaseService.PlayerStarbaseData is not { } home)
        {
            Refuse("Could not get home Starbase Location.", "Cannot find Home Location!");
            yield break;
        }

        if (!WayPlanner.CanRecall(playerFleet) || IsOrderUnderWay(fleetId))
        {
            Refuse("is not allowed.", "Cannot Recall Fleet!");
            yield break;
        }

        fleet.IsPlanningRecallCourse = true;
        yield return PlanCourse(fleet, home.Address, home.SystemPosition, null, null, null);
        fleet.IsPlanningRecallCourse = false;

        if (GetPlannedCourse(fleetId) is not { } course)
        {
            Refuse("Recalled Course does not exist.", "Failed to plot Course Home!");
            yield break;
        }

        var path = course.PathFinderResult;
        if (WayPlanner.ObstacleOn(course) is not WayObstacle.None and var obstacle)
        {
            Refuse($"Recalled Course failed to plot Course Home for Fleet ID {fleetId} (Reason: {path})",
                obstacle == WayObstacle.TooFar ? "Fleet is beyond its warp range and cannot return home!" : "Failed to plot Course Home!", obstacle);
            yield break;
        }

        course.IsRecallCourse = true;
        course.IsInstantWarp = isInstant;
        course.ResetCourse();
        var request = Dispatcher.PostToGame(GameServerEndpoints.RECALL_FLEET_WARP, SyncLevel.Regular, new RecallRequest
        {
            FleetId = fleetId,
            ClientWarpPath = path?.Nodes,
            ClientWarpCost = PriceOf(course, isInstant && HasInstantWarpAbility(playerFleet) ? playerFleet : null),
            IsInstantWarp = isInstant,
        });
        Engage(fleetId, course, TargetAction.Return);
        long courseId = course.ID;
        Dispatcher.DispatchRequest(request, success => OnRecallResponse(request, success, fleetId, course, courseId, callbacks));

        void Refuse(string reason, string message, WayObstacle obstacle = WayObstacle.None)
        {
            Debug.LogErrorFormat("[DEPLOYMENT SERVICE] PerformRecallFleet() {0}", reason);
            callbacks?.OnError?.Invoke(new GSError(RefusalOf(obstacle), message, "fleet_orders", GameServerEndpoints.RECALL_FLEET_WARP, GSError.ErrorType.CLIENT, "", 0));
        }
    }

    /// <summary>The server's code for the same refusal, which has words.</summary>
    static int RefusalOf(WayObstacle obstacle) => obstacle switch
    {
        WayObstacle.NoWay => 2,
        WayObstacle.TooFar => 3,
        WayObstacle.Locked => 4,
        _ => 12
    };

    void OnSetCourseResponse(HttpRequest request, bool success, long fleetId, CourseData course, long courseId, CallbackContainer<int>? callbacks)
    {
        _setCourseCounter--;
        course.HasHadSuccessfulNetworkResponse = success;
        DropPlan(fleetId, courseId);
        if (success)
            Answer(fleetId, callbacks);
        else
            TakeBack(request, fleetId, callbacks, "set course");
        DeploymentEvents.TriggerSetCourseResponseEvent(fleetId, success, false);
    }

    void OnRecallResponse(HttpRequest request, bool success, long fleetId, CourseData course, long courseId, CallbackContainer<int>? callbacks)
    {
        course.HasHadSuccessfulNetworkResponse = success;
        // Dropped after a failure, too: it is engaged, and the next plan would give way to it.
        DropPlan(fleetId, courseId);
        if (success)
            callbacks?.OnSuccess?.Invoke(1);
        else
            TakeBack(request, fleetId, callbacks, "recall");
        DeploymentEvents.TriggerSetCourseResponseEvent(fleetId, success, true);
    }

    /// <summary>The fleet flies at once; whoever looks at it sees no delay.</summary>
    void Engage(long fleetId, CourseData course, TargetAction action)
    {
        if (TryGetDeployedFleet(fleetId, out var fleet))
            fleet.EngagePlannedCourse(course, _fleetEventsContainer, action);
        else
            course.Engage(null, action);
        _engagedCourses[fleetId] = course;
        if (fleet != null)
            _fleetEventsContainer.AddCourseStarted(course);
        SetupTween(fleetId, course);
    }

    void TakeBack(HttpRequest request, long fleetId, CallbackContainer<int>? callbacks, string order)
    {
        Debug.LogErrorFormat("[DEPLOYMENT SERVICE] Failed to {0} for fleet {1}", order, fleetId);
        _engagedCourses.Remove(fleetId);
        KillTween(fleetId);
        FleetCourseFailed(fleetId);
        callbacks?.OnError?.Invoke(Errors.FetchError(request.Uid));
    }

    void DropPlan(long fleetId, long courseId)
    {
        if (_plannedCourses.TryGetValue(fleetId, out var planned) && planned.ID == courseId)
            _plannedCourses.Remove(fleetId);
    }

    bool IsOrderUnderWay(long fleetId) => TryGetPlannedCourse(fleetId, out var planned) && planned.Type == CourseType.Engaged;

    /// <summary>A fleet that the reply doesn't name hasn't gone anywhere.</summary>
    void Answer(long fleetId, CallbackContainer<int>? callbacks)
    {
        if (IsKnownFleet(fleetId))
            callbacks?.OnSuccess?.Invoke(1);
        else
            callbacks?.OnError?.Invoke(new GSError());
    }

    void Order<T>(string path, T body, CallbackContainer<int>? callbacks) =>
        Dispatch(Dispatcher.PostToGame(path, SyncLevel.Regular, body), callbacks, static () => 1);

    /// <param name="instantFleet">The fleet that pays for an instant warp, or null.</param>
    Dictionary<string, long> PriceOf(CourseData course, FleetPlayerData? instantFleet)
    {
        var price = AsPrice((course.HasToll ? course.TollCost : null) ?? []);
        if (instantFleet != null && GetInstantWarpCostData(instantFleet, course.TotalWarpDistance) is { } warp)
            price[KeyOf(warp)] = warp.Cost.Amount;
        return price;
    }

    static Dictionary<string, long> AsPrice(params IEnumerable<ResourceCostData?> costs) =>
        costs.OfType<ResourceCostData>().ToDictionary(KeyOf, static cost => cost.Cost.Amount);

    static string KeyOf(ResourceCostData cost) => cost.Cost.ID.ToString(CultureInfo.InvariantCulture);
}
