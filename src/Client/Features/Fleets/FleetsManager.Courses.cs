using System;
using System.Collections.Generic;
using Slot = Vantro.OrvexServer.Models.PlanetSlotsConfig.Types.Slot;

namespace Vantro.Orvex.FleetManagement;

/// <summary>
/// Sends fleets on the course that was planned for them. The player is asked first when the way takes a toll, or when the fleet
/// could be there at once for a price.
/// </summary>
public partial class FleetsManager
{
    const int DefaultTimeout = -1;
    const int NoCategory = 0;
    const long NoTarget = -1;
    const int ErrorWithDialog = 25;

    public bool IsFleetSettingCourse => DeploymentService.IsFleetSettingCourse;

    /// <param name="target">A place in the target system, or null.</param>
    public void SetWarpCourse(long fleetId, long targetNode, Slot? target, CallbackContainer<int>? callbacks) =>
        Order(fleetId, targetNode, target, TargetAction.Null, NoTarget, NoCategory, callbacks);

    public void SetWarpCourseToTarget(long fleetId, long targetNode, Slot? target, long targetId, TargetAction courseAction, CallbackContainer<int>? callbacks) =>
        Deployments.PerformFleetActionWithConfirmation(fleetId, () => Order(fleetId, targetNode, target, courseAction, targetId, EngageCourseCategoryHash, callbacks), null, isRecall: false);

    /// <param name="joinOnCreation">The player has just called it, and reads next who comes along.</param>
    public void SetArmadaJoinCourse(long fleetId, long targetNode, Slot? target, long targetId, CallbackContainer<int>? callbacks, TargetAction courseAction,
        bool joinOnCreation)
    {
        Order(fleetId, targetNode, target, courseAction, targetId, joinOnCreation ? CreateAndJoinArmada : NoCategory, new CallbackContainer<int>(
            result =>
            {
                // The order closes all panels. Whoever looks elsewhere by now stays there.
                if (joinOnCreation && SectionSceneChangeController.IsOnMap && TryGetMap(out var map) && map.ViewData.ViewingAddress.System == targetNode)
                    _poiToSelect.Value = targetId;
                callbacks?.OnSuccess?.Invoke(result);
            },
            error => callbacks?.OnError?.Invoke(error)));
    }

    /// <summary>Leads to a place within the system. Only whoever is on the way into the circle of an armada is asked first.</summary>
    /// <param name="targetId">A number, or the text that names a station's owner.</param>
    public void SetSystemCourseToTarget(long fleetId, long targetNode, Slot? target, object? targetId, CallbackContainer<int>? callbacks, TargetAction courseAction) =>
        Deployments.PerformFleetActionWithConfirmation(fleetId, () => SendWithinSystem(fleetId, targetNode, target, targetId, callbacks, courseAction), null, isRecall: false);

    void SendWithinSystem(long fleetId, long targetNode, Slot? target, object? targetId, CallbackContainer<int>? callbacks, TargetAction courseAction)
    {
        long instance = GetPlayerFleetIndex(fleetId);
        SemaphoreManager.RaiseSemaphore(EngageCourseCategoryHash, instance, DefaultTimeout);
        Deployments.SetCourseRequest(fleetId, targetNode, target, courseAction, targetId, new CallbackContainer<int>(
            result => HandleSetCourseSuccess(result, EngageCourseCategoryHash, instance, callbacks),
            error =>
            {
                HandleSetCourseFailure(error, EngageCourseCategoryHash, instance, callbacks);
                if (error?.Type != GSError.ErrorType.CLIENT && courseAction == TargetAction.Attack)
                    LookForTargetAgain(fleetId);
            },
            CallbackErrorHandling.Ignore), false);
    }

    public void ShowCoursePromptPopup(FleetPlayerData fleet, CourseData data, Action<int> selectionHandler)
    {
        bool hasInstantWarp = Deployments.HasInstantWarpAbility(fleet);
        Popups.CoursePromptLoadAndShow.LoadAndShowWithContext(new CoursePromptPopupDataContext
        {
            CourseData = data,
            OnSelection = selectionHandler,
            HasInstantWarp = hasInstantWarp,
            InstantWarpCost = hasInstantWarp ? GetInstantWarpCostForCourse(fleet, data.TotalWarpDistance) : null,
        });
    }

    public List<ResourceCostData> GetInstantWarpCostForCourse(FleetPlayerData fleetPlayerData, float warpDistance) =>
        Deployments.GetInstantWarpCostData(fleetPlayerData, warpDistance) is { } cost ? [cost] : [];

    /// <summary>How long a fleet must keep a course before it takes another one.</summary>
    public int GetMovementCooldownSeconds() => SpecService.GetFleetConfig()?.CourseChangeCoolDownSeconds ?? 0;

    public bool IsFleetInHazardousSystem(long fleetId) =>
        GetFleetPlayerData(fleetId)?.Address is { } address && GameWorldService.TryGetGalaxyNode(address, out var node) && node.IsHazardous;

    void Order(long fleetId, long targetNode, Slot? target, TargetAction action, long targetId, int category, CallbackContainer<int>? callbacks)
    {
        long instance = GetPlayerFleetIndex(fleetId);
        SetCourseWithInstantWarpChecks(fleetId, targetNode, target, action, targetId, category, new CallbackContainer<int>(
            result =>
            {
                HandleSetCourseSuccess(result, category, instance, callbacks);
                TeachOfTerritories(targetNode);
            },
            error => HandleSetCourseFailure(error, category, instance, callbacks),
            CallbackErrorHandling.Ignore));
    }

    void SetCourseWithInstantWarpChecks(long fleetId, long targetNode, Slot? target, TargetAction action, object? targetId, int semaphoreCategory,
        CallbackContainer<int> callbackContainer)
    {
        if (!Deployments.TryGetPlannedCourse(fleetId, out var course))
        {
            Debug.LogError("[FLEET MANAGER] Trying to set an invalid course");
            return;
        }

        var fleet = GetPlayerFleetDataById(fleetId);
        bool canWarpInstantly = fleet != null && Deployments.HasInstantWarpAbility(fleet);
        bool leavesSystem = course.StartNode?.ID != targetNode;
        if (fleet != null && (canWarpInstantly && leavesSystem || course.HasToll))
            ShowCoursePromptPopup(fleet, course, outcome => Handle(outcome, !canWarpInstantly));
        else
            Handle(CoursePromptOutcomes.RegularCourse, true);

        void Handle(int outcome, bool forceRegularCourse) =>
            CoursePromptOutcomeHandler(outcome, forceRegularCourse, fleetId, targetNode, target, action, targetId, semaphoreCategory, callbackContainer);
    }

    void CoursePromptOutcomeHandler(int coursePromptOutcome, bool forceRegularCourse, long fleetId, long targetNode, Slot? target, TargetAction action,
        object? targetId, int semaphoreCategory, CallbackContainer<int> callbackContainer)
    {
        long instance = GetPlayerFleetIndex(fleetId);
        if (coursePromptOutcome == CoursePromptOutcomes.Dismiss)
        {
            Clear(semaphoreCategory, instance, SemaphoreManager.Reason.Unspecified);
            return;
        }

        SemaphoreManager.RaiseSemaphore(SetCourseCategoryHash, instance, DefaultTimeout);
        if (semaphoreCategory != NoCategory)
            SemaphoreManager.RaiseSemaphore(semaphoreCategory, instance, DefaultTimeout);
        bool isInstant = !forceRegularCourse && coursePromptOutcome == CoursePromptOutcomes.InstantCourse;
        Deployments.SetCourseRequest(fleetId, targetNode, target, action, targetId, callbackContainer, isInstant);
    }

    void HandleSetCourseSuccess(int result, int semaphoreCategoryToClear, long instanceId, CallbackContainer<int>? callbacks)
    {
        Clear(semaphoreCategoryToClear, instanceId, SemaphoreManager.Reason.Success);
        callbacks?.OnSuccess?.Invoke(result);
    }

    /// <summary>The player reads why the server said no.</summary>
    void HandleSetCourseFailure(GSError? error, int semaphoreCategoryToClear, long instanceId, CallbackContainer<int>? callbacks)
    {
        Clear(semaphoreCategoryToClear, instanceId, SemaphoreManager.Reason.Error);
        if (error?.Type == GSError.ErrorType.CLIENT)
            Debug.LogErrorFormat("SetCourse failed with client error {0}", error.Message);
        else if (error?.Code == ErrorWithDialog)
            error.Show();
        else
            error.Mention();
        callbacks?.OnError?.Invoke(error);
    }

    static void Clear(int category, long instance, SemaphoreManager.Reason reason)
    {
        SemaphoreManager.ClearSemaphore(SetCourseCategoryHash, instance, reason);
        if (category != NoCategory)
            SemaphoreManager.ClearSemaphore(category, instance, reason);
    }

    /// <summary>The target of an attack may have moved away.</summary>
    void LookForTargetAgain(long fleetId)
    {
        if (GetPlayerFleetDataById(fleetId) is not { } fleet)
            Debug.LogErrorFormat("Couldn't find a valid FleetPlayerData with ID {0}", fleetId);
        else if (WayPlanner.ObstacleOf(fleet) == WayObstacle.None)
            SystemService.RefreshActiveSystem();
    }
}
