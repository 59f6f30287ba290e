using System;
using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Vantro.OrvexServer.Models;

/// <summary>What the player orders, and what the server makes of it.</summary>
public partial class CourseData
{
    // The server may move a target point a little.
    const float TargetTolerance = 1;

    /// <summary>The player sends the fleet off. A way to another system begins when the warp has charged.</summary>
    public void Engage(FleetDeployedData? fleet, TargetAction action)
    {
        DeployedFleet = fleet;
        if (Type != CourseType.Planned || WayPlanner.ObstacleOn(this) != WayObstacle.None)
            return;

        Type = CourseType.Engaged;
        _engageTime = DateTimeUtils.UtcNow.AddSeconds(IsWarpCourse ? ChargeWarpTime : 0);
        _isInWarpCharge = IsWarpCharging;
    }

    /// <returns>False for a course that nobody flies.</returns>
    public bool Cancel()
    {
        if (Type is not (CourseType.Engaged or CourseType.Active))
            return false;
        Type = CourseType.Cancelled;
        return true;
    }

    /// <summary>Makes it a plan again, from the beginning.</summary>
    public void ResetCourse()
    {
        ResetProgress();
        HasHadSuccessfulNetworkResponse = false;
        Type = CourseType.Planned;
    }

    public void ResetEngagedPlannedCourseType() => Type = CourseType.Planned;

    /// <summary>Whether the server answers the order that this course was sent with.</summary>
    public bool IsSameAsEngagedCourse(Course? other)
    {
        if (Type != CourseType.Engaged || other == null || TargetNode is not { } target || FleetID != other.FleetId || target.Address.NodeID != other.TargetNode)
            return false;

        // A fleet that is chased has moved since.
        if (TargetDeployedFleetId is { } chased)
            return chased == other.TargetActionId;
        return Math.Abs(target.SystemPosition.X - other.targetX) < TargetTolerance && Math.Abs(target.SystemPosition.Z - other.targetY) < TargetTolerance;
    }

    /// <returns>False when this course can't be the server's, so that a new one is needed.</returns>
    public bool UpdateCourse(Course? serverCourse, FleetDeployedData fleet, DeploymentService deploymentService, ResourcesService resourcesService,
        GameWorldService gameWorldService)
    {
        switch (Type)
        {
            case CourseType.Cancelled or CourseType.Invalid:
                Debug.LogErrorFormat("[COURSE DATA] Course {0} can't be updated with server data: current type is {1}.", ID, Type);
                return false;
            case CourseType.Engaged:
                TakeAnswer(serverCourse, fleet, resourcesService, gameWorldService);
                deploymentService.UpdateTweenFromRealCourse(fleet);
                UpdateProgress();
                return true;
        }

        if (!IsNewerWord(serverCourse))
            return false;

        // A new leg has begun.
        if (Course != null && Course.StartTime != serverCourse.StartTime)
            ResetSections();
        Course = serverCourse;
        serverCourse.SetTotalDuration(_totalDuration);
        CalculateTollsFromServerCourse(gameWorldService, resourcesService, serverCourse.Systems);
        UpdateProgress();
        return true;
    }

    /// <summary>The server has stopped the warp: the fleet goes on along another way.</summary>
    public void WarpCancelled(GameWorldService gameWorldService, DeploymentService deploymentService, ResourcesService resourcesService, Course? serverCourse,
        FleetDeployedData fleet)
    {
        if (serverCourse != null)
        {
            _sections = CreateSections(gameWorldService, serverCourse, fleet.MaxImpulseSpeed, fleet.MaxWarpSpeed);
            CalculateTollsFromServerCourse(gameWorldService, resourcesService, serverCourse.Systems);
        }

        Course = serverCourse;
        _isRecallCourse = false;
        var duration = MeasureTime();
        serverCourse?.SetTotalDuration(duration);
        deploymentService.WarpCancelled(fleet, this);
    }

    // The order's own times stay as they were shown.
    void TakeAnswer(Course? serverCourse, FleetDeployedData fleet, ResourcesService resourcesService, GameWorldService gameWorldService)
    {
        (DeployedFleet, Course) = (fleet, serverCourse);
        if (serverCourse == null || StartNode is not { } start || TargetNode is not { } target)
            return;

        if (TargetDeployedFleetId != null)
            start.UpdatePosition(start.GalaxyPosition, new Vector3(serverCourse.startX, 0, serverCourse.startY));
        target.UpdatePosition(target.GalaxyPosition, new Vector3(serverCourse.targetX, 0, serverCourse.targetY));
        CalculateTollsFromServerCourse(gameWorldService, resourcesService, serverCourse.Systems);
        UpdateDurations();
        serverCourse.SetTotalDuration(EvaluateTotalDuration());
    }

    bool IsNewerWord([NotNullWhen(true)] Course? serverCourse)
    {
        if (Course != null)
        {
            if (Course.IsSameCourseByUserRequest(serverCourse))
                return Course.startX == serverCourse.startX && Course.startY == serverCourse.startY;
            Debug.LogErrorFormat("[COURSE DATA] Course {0} can't be updated: server course model does not match.", ID);
            return false;
        }

        if (serverCourse != null && TargetNode is { } target
            && serverCourse.IsSameCourseByUserRequest(FleetID, target.Address.NodeID, target.SystemPosition.X, target.SystemPosition.Z))
            return true;
        Debug.LogErrorFormat("[COURSE DATA] Course {0} can't be set to Active: server course model does not match.", ID);
        return false;
    }
}
