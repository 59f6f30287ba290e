using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// One course of one fleet, from the moment the player plans it until the fleet arrives. It is planned here and then sent, or it is
/// made of a course that the server tells. Either way it moves on by the clock between two words of the server.
/// </summary>
public partial class CourseData : IVisibleLocationData, ITimerData, IProgressData, IDisposable
{
    const long FirstPlannedCourseId = -1;

    static long _nextPlannedCourseID = FirstPlannedCourseId;

    // Who flies, as it was given with the plan; none in a course that came from the server.
    ICourseTarget? _traveller;

    // Whom the course chases.
    ICourseTarget? _chased;
    CourseSection[] _sections = [];
    int _currentSectionIndex;
    bool _isInstantWarp;
    bool _isRecallCourse;

    /// <summary>A course that the server told.</summary>
    public CourseData(GameWorldService gameWorldService, ResourcesService resourcesService, Course course, FleetDeployedData fleet)
    {
        (DeployedFleet, Course) = (fleet, course);
        if (course == null)
        {
            (ID, Type) = (-1, CourseType.Invalid);
            return;
        }

        (ID, Type) = (course.GetHashCode(), CourseType.Active);
        CalculateTollsFromServerCourse(gameWorldService, resourcesService, course.Systems);
        _sections = CreateSections(gameWorldService, course, fleet.MaxImpulseSpeed, fleet.MaxWarpSpeed);
        course.SetTotalDuration(MeasureTime());
    }

    /// <summary>A plan of the player.</summary>
    /// <param name="deployedFleet">The one that flies, when it is in space.</param>
    /// <param name="targetPosition">Within the last system of the way.</param>
    /// <param name="targetDeployedFleet">The fleet that the course goes to, if any. The same holds for the stations.</param>
    public CourseData(GameWorldService gameWorldService, ResourcesService resourcesService, ICourseTarget playerFleet, FleetDeployedData? deployedFleet,
        Vector3 targetPosition, PathFinderResultData pathFinderResultData, FleetDeployedData? targetDeployedFleet = null, StarbaseData? starbaseData = null,
        AllianceStarbaseData? allianceStarbaseData = null)
    {
        PathFinderResult = pathFinderResultData;
        Type = pathFinderResultData?.Valid == true ? CourseType.Planned : CourseType.Invalid;

        (_traveller, PlayerFleet, DeployedFleet) = (playerFleet, playerFleet as FleetPlayerData, deployedFleet);
        (_chased, TargetDeployedFleetId) = (targetDeployedFleet, targetDeployedFleet?.ID);
        (TargetStarbase, TargetAllianceStarbase) = (starbaseData, allianceStarbaseData);

        ID = _nextPlannedCourseID--;
        if (_nextPlannedCourseID > 0)
            _nextPlannedCourseID = FirstPlannedCourseId;

        _sections = CreateSections(gameWorldService, pathFinderResultData?.Nodes, playerFleet.SystemPosition, targetPosition, playerFleet.MaxImpulseSpeed,
            playerFleet.MaxWarpSpeed);
        MeasureTime();

        HasToll = pathFinderResultData?.HasToll == true;
        if (pathFinderResultData?.TollCosts is { } tolls)
            TollCost = ToCostLines(resourcesService, tolls);
    }

    /// <summary>How long a fleet charges before it warps, in seconds.</summary>
    public static int ChargeWarpTime { get; set; }

    /// <summary>A plan has a negative id.</summary>
    public long ID { get; }
    public CourseType Type { get; private set; }

    /// <summary>The course that the server flies; null until it has said so.</summary>
    public Course? Course { get; private set; }
    public PathFinderResultData? PathFinderResult { get; private set; }
    public FleetPlayerData? PlayerFleet { get; private set; }
    public FleetDeployedData? DeployedFleet { get; private set; }

    /// <summary>-1 for nobody's course.</summary>
    public long FleetID => DeployedFleet?.ID ?? PlayerFleet?.ID ?? -1;

    public bool HasToll { get; private set; }
    public List<ResourceCostData>? TollCost { get; private set; }

    /// <summary>Null for a free way.</summary>
    public MultipleResourcesDataContext? Toll => TollCost is { Count: > 0 } tolls ? new MultipleResourcesDataContext { TheResourceTypes = [.. tolls.Select(static toll => toll.Cost)] } : null;

    public long? TargetDeployedFleetId { get; set; }
    public StarbaseData? TargetStarbase { get; set; }
    public AllianceStarbaseData? TargetAllianceStarbase { get; set; }

    /// <summary>The server has taken the order.</summary>
    public bool HasHadSuccessfulNetworkResponse { get; set; }

    /// <summary>A screen shows the plan.</summary>
    public bool IsInUse { get; set; }

    /// <summary>The map has shown the arrival.</summary>
    public bool HasWarpedIn { get; set; }

    /// <summary>The way between the systems takes no time.</summary>
    public bool IsInstantWarp
    {
        get => _isInstantWarp;
        set
        {
            _isInstantWarp = value;
            var duration = MeasureTime();
            Course?.SetTotalDuration(duration);
        }
    }

    /// <summary>Whether the course leads home.</summary>
    public bool IsRecallCourse
    {
        get => _isRecallCourse || Course?.TargetAction == TargetAction.Return;
        set => _isRecallCourse = value;
    }

    public TargetAction TargetAction => Course?.TargetAction ?? TargetAction.Null;

    public NodeAddress Address => DeployedFleet?.Address ?? NodeAddress.InvalidAddress;
    public Vector3 GalaxyPosition => Vector3.Zero;
    public Vector3 SystemPosition => Vector3.Zero;
    public bool Static => false;
    public bool MinorData => false;
    public DirtyFlagsObservable DirtyFlagsObservable { get; } = new(false);

    public Vector3 GetRelativePosition(NodeDepth depth) => Vector3.Zero;

    public void CalculateTollsFromServerCourse(GameWorldService gameWorldService, ResourcesService resourcesService, IList<long> systemsIds)
    {
        var tolls = systemsIds is not { Count: > 1 } || systemsIds[0] == systemsIds[^1] ? null : GalaxyPathFinder.FindTolls(gameWorldService.Galaxy, systemsIds);
        (HasToll, TollCost) = (tolls != null, tolls == null ? null : ToCostLines(resourcesService, tolls));
    }

    public bool Equals(ILocationData? other) => ReferenceEquals(this, other);
    public override bool Equals(object? obj) => obj is CourseData other && ID == other.ID;
    public override int GetHashCode() => ID.GetHashCode();

    public override string ToString() =>
        $"[Course: Type={Type}, Course={Course?.ToString() ?? "NULL"}, ID={ID}, Fleet={PlayerFleet?.ID ?? DeployedFleet?.ID ?? 0}, Sections={_sections?.Length.ToString() ?? "NULL"}]";

    public void Dispose()
    {
        (Course, DeployedFleet, PlayerFleet, _traveller, _chased, PathFinderResult) = (null, null, null, null, null, null);
        (TargetStarbase, TargetAllianceStarbase, TargetDeployedFleetId) = (null, null, null);
        (Type, _totalDuration, _remainingTime) = (CourseType.Invalid, TimeSpan.Zero, TimeSpan.Zero);
        foreach (var section in _sections ?? [])
            section.Dispose();
        _sections = [];
    }

    static List<ResourceCostData>? ToCostLines(ResourcesService resourcesService, List<Resource> tolls)
    {
        List<ResourceCostData>? lines = null;
        return resourcesService.TryConvertToResourceCost(tolls, ref lines, true) ? lines : null;
    }
}
