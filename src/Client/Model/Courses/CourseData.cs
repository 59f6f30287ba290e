/*
 * Models a fleet's course for three kinds of consumer at once: the map sees a location, timer
 * displays see a timer and progress bars see a progress value. The target references and the flags
 * with setters are stored as assigned from outside. The remaining answers are fixed: no sections
 * or nodes, zero durations and no progress. Methods that would advance, engage or cancel a course
 * change no state, and those with a bool result return false.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Vantro.Client.Core;
using Vantro.OrvexServer.Services;

namespace Vantro.OrvexServer.Models;

/// <summary>One course of one fleet, from the moment the player plans it until the fleet arrives.</summary>
[NotBuilt]
public class CourseData : IVisibleLocationData, ITimerData, IProgressData, IDisposable
{
    /// <summary>
    /// Keeps neither the course nor the fleet, so Course and DeployedFleet are null afterwards.
    /// </summary>
    public CourseData(GameWorldService gameWorldService, ResourcesService resourcesService, Course course, FleetDeployedData fleet)
    {
    }

    /// <summary>
    /// The target is optional in three forms: a fleet, a station or an alliance station. With none
    /// of them the course aims at a bare position. None is copied into the target properties below.
    /// </summary>
    public CourseData(GameWorldService gameWorldService, ResourcesService resourcesService, ICourseTarget playerFleet, FleetDeployedData deployedFleet,
        Vector3 targetPosition, PathFinderResultData pathFinderResultData, FleetDeployedData targetDeployedFleet = null, StarbaseData starbaseData = null,
        AllianceStarbaseData allianceStarbaseData = null)
    {
    }

    /// <summary>In seconds.</summary>
    public static int ChargeWarpTime { get; set; }

    public long ID => 0;
    /// <summary>
    /// Invalid marks the course as having no usable type, so a switch over the type needs a branch
    /// for it.
    /// </summary>
    public CourseType Type => CourseType.Invalid;
    public Course Course => null;
    public PathFinderResultData PathFinderResult => null;
    public FleetPlayerData PlayerFleet => null;
    public FleetDeployedData DeployedFleet => null;
    /// <summary>
    /// Null, not empty, so check before indexing or looping; CurrentSection is null as well.
    /// </summary>
    public CourseSection[] Sections => null;
    public CourseSection CurrentSection => null;
    public MutableCourseNode StartNode => null;
    public MutableCourseNode TargetNode => null;
    public MutableCourseNode NextNode => null;
    public long FleetID => 0;
    public bool HasToll => false;
    /// <summary>
    /// Null goes together with HasToll being false, so test HasToll before reading the list.
    /// </summary>
    public List<ResourceCostData> TollCost => null;

    /// <summary>
    /// Nullable, so a course without a target fleet differs from one whose target has the id 0.
    /// </summary>
    public long? TargetDeployedFleetId { get; set; }
    public StarbaseData TargetStarbase { get; set; }
    public AllianceStarbaseData TargetAllianceStarbase { get; set; }
    public bool HasHadSuccessfulNetworkResponse { get; set; }
    public bool IsInUse { get; set; }
    public bool HasWarpedIn { get; set; }
    /// <summary>
    /// Plain storage: setting it changes neither the durations nor IsWarpCourse.
    /// </summary>
    public bool IsInstantWarp { get; set; }
    public bool IsRecallCourse { get; set; }

    public bool IsWarpCourse => false;
    public bool IsInGalaxyCourseSection => false;
    public bool CanCancelWarp => false;
    public bool IsWarpCharging => false;
    /// <summary>
    /// Stays false, so a loop that waits for it needs another way to end.
    /// </summary>
    public bool IsDone => false;
    public bool ShouldDispose => false;

    /// <summary>In seconds.</summary>
    public float TotalDuration => 0;
    public float GalaxyDuration => 0;
    public float TotalWarpDistance => 0;
    public int LargestWarpDistance => 0;
    public Vector3 TravelDirection => default;
    public TargetAction TargetAction => default;

    public Vector3 GalaxyPosition => default;
    public Vector3 SystemPosition => default;
    public NodeAddress Address => null;
    public bool Static => false;
    public bool MinorData => false;

    public TimerTypes TimerType => default;
    public TimerStates TimerState => default;
    /// <summary>
    /// Implemented explicitly because the public TotalDuration is already a float and C# cannot
    /// overload a property by type. Through CourseData a caller gets the float in seconds, through
    /// ITimerData a TimeSpan.
    /// </summary>
    TimeSpan ITimerData.TotalDuration => default;
    public TimeSpan RemainingTime => default;
    public DateTime StartTime => default;
    public DateTime DueTime => default;
    public CountDirections CountDirection => default;
    public bool ShowTimerLabel => false;
    public double CurrentValue => 0;
    public double MinValue => 0;
    public double MaxValue => 0;
    /// <summary>
    /// Given directly instead of being computed: with minimum and maximum both 0, dividing by the
    /// range would give NaN.
    /// </summary>
    public double NormalizedValue => 0;
    public ProgressDataDisplayType Display => default;
    /// <summary>
    /// Null, so code that wants to observe the course has to check before subscribing.
    /// </summary>
    public DirtyFlagsObservable DirtyFlagsObservable => null;

    /// <summary>Where a course from another system enters this one.</summary>
    public static Vector3 GetBorderEdgePoint(double radius, Vector3 inSystemPoint, Vector3 parentNodePoint, Vector3 otherNodePoint) => default;

    internal static Vector3 Direction(Vector3 way) => default;

    /// <summary>
    /// This form takes a server course, the next one a list of system ids with start and target
    /// positions. Both return null, so callers cannot loop over the result unchecked.
    /// </summary>
    public CourseSection[] CreateSections(GameWorldService gameWorldService, Course course, float impulseSpeed, float warpSpeed) => null;

    public CourseSection[] CreateSections(GameWorldService gameWorldService, IList<long> systemsIds, Vector3 startSystemPosition, Vector3 targetPosition,
        float impulseSpeed, float warpSpeed) => null;

    public void CalculateTollsFromServerCourse(GameWorldService gameWorldService, ResourcesService resourcesService, IList<long> systemsIds)
    {
    }

    /// <summary>
    /// TimeSpan.Zero, in line with the zero TotalDuration.
    /// </summary>
    public TimeSpan EvaluateTotalDuration() => default;

    public bool UpdateProgress() => false;

    /// <summary>
    /// False for any time step, negative ones included, and nothing accumulates between calls.
    /// </summary>
    public bool Tick(float deltaTime) => false;

    public void UpdateNodes()
    {
    }

    /// <summary>
    /// The action is not remembered, so TargetAction keeps its default value.
    /// </summary>
    public void Engage(FleetDeployedData fleet, TargetAction action)
    {
    }

    public bool Cancel() => false;

    public void ResetCourse()
    {
    }

    public void ResetProgress()
    {
    }

    public void ResetEngagedPlannedCourseType()
    {
    }

    public bool ShouldWarpIn() => false;

    /// <summary>
    /// False for any argument, even the same instance or null.
    /// </summary>
    public bool IsSameAsEngagedCourse(Course other) => false;

    /// <summary>
    /// False whatever the server sends, and the given fleet does not become DeployedFleet.
    /// </summary>
    public bool UpdateCourse(Course serverCourse, FleetDeployedData fleet, DeploymentService deploymentService, ResourcesService resourcesService,
        GameWorldService gameWorldService) => false;

    public void WarpCancelled(GameWorldService gameWorldService, DeploymentService deploymentService, ResourcesService resourcesService, Course serverCourse,
        FleetDeployedData fleet)
    {
    }

    public Vector3 GetRelativePosition(NodeDepth depth) => default;
    /// <summary>
    /// Every flag maps to 0, so the original type cannot be told from the result.
    /// </summary>
    public int RemapTimerReactiveFlag(int type) => 0;
    public int RemapReactiveFlag(int type) => 0;
    /// <summary>
    /// False even for the course itself; a test for the same object should use ReferenceEquals.
    /// </summary>
    public bool Equals(ILocationData other) => false;
    public bool Equals(IProgressData other) => false;

    /// <summary>
    /// Holds nothing to release, so repeated calls are harmless and the object can still be read
    /// afterwards.
    /// </summary>
    public void Dispose()
    {
    }
}
