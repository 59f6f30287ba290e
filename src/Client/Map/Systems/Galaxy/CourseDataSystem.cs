using System.Collections.Generic;

namespace Vantro.Client.Core.Systems;

/// <summary>The courses that the map draws: those of the player's fleets, and one that is being planned. One system serves one depth of the map.</summary>
public class CourseDataSystem : MapDataSystem
{
    [Stored] NodeDepth _targetNodeDepth = NodeDepth.SolarSystem;
    [Stored][RuntimePropertyWrite] IVisibleLocationDataSet _totalCourseDataSet = null!;

    /// <summary>Courses that have to be drawn anew.</summary>
    [Stored][RuntimePropertyWrite] IVisibleLocationDataSet _updatedCourseDataSet = null!;

    readonly HashSet<IVisibleLocationData> _added = SameLocation.NewSet();
    readonly HashSet<IVisibleLocationData> _removed = SameLocation.NewSet();
    readonly HashSet<IVisibleLocationData> _currentCourseData = SameLocation.NewSet();

    public override void Initialize()
    {
        base.Initialize();
        Hear(ref DeploymentEvents.OnCoursePlannedEvent, OnFleetCoursePlan);
        Hear(ref DeploymentEvents.OnCourseStartEvent, OnFleetCourseStart);
        Hear(ref DeploymentEvents.OnCourseEndEvent, OnFleetCourseEnd);
        Hear(ref DeploymentEvents.OnCourseChangeEvent, OnFleetCourseChange);
        Hear(ref DeploymentEvents.OnFleetsUpdatedEvent, OnFleetsUpdated);
        Hear(ref DeploymentEvents.OnBattleStartEvent, OnBattleStart);
        Hear(ref NavigationDataEvents.SelectionClearedEvent, OnSelectionCleared);
    }

    public override void Update()
    {
        if (_added.Count == 0 && _removed.Count == 0)
            return;

        SameLocation.CancelOut(_removed, _added);
        for (var i = _totalCourseDataSet.Items.Count - 1; i >= 0; i--)
        {
            var course = _totalCourseDataSet.Items[i];
            if (_added.Remove(course))
                _updatedCourseDataSet.Add(course);
            if (!_removed.Remove(course))
                continue;

            _totalCourseDataSet.RemoveAt(i);
            _updatedCourseDataSet.Remove(course);
            _currentCourseData.Remove(course);
        }

        foreach (var course in _added)
            if (IsDrawn((CourseData)course) && _currentCourseData.Add(course))
                _totalCourseDataSet.Add(course);

        _removed.Clear();
        _added.Clear();
    }

    public override void LateUpdate()
    {
        _totalCourseDataSet.ClearTracked();
        _updatedCourseDataSet.Clear();
    }

    public override void Destroy()
    {
        _totalCourseDataSet.Clear();
        _updatedCourseDataSet.Clear();
        _added.Clear();
        _removed.Clear();
        // The system outlives the map, and the next one draws them again.
        _currentCourseData.Clear();
    }

    protected override void OnViewLeft()
    {
        foreach (var course in _totalCourseDataSet.Span)
            _removed.Add(course);
    }

    protected override void OnViewShown(NodeAddress address)
    {
        if (address.NodeDepth != _targetNodeDepth)
            return;

        foreach (var fleet in MapServices.Fleets?.GetAllPlayerFleets() ?? [])
            if (fleet is { IsDeployed: true, ActiveCourse: { } course } && Touches(fleet, course, address))
                _added.Add(course);
    }

    /// <summary>Draws all of the player's own courses, and of others only planned ones.</summary>
    static bool IsDrawn(CourseData course) => course.Type == CourseType.Planned || course.DeployedFleet is { IsLocalPlayer: true };

    /// <summary>Nothing comes in while another depth is shown, or none.</summary>
    bool ShouldIgnore() => !MapView.IsInSection || !MapView.IsAt(_targetNodeDepth);

    void OnFleetCoursePlan(List<CourseData> courses)
    {
        if (_targetNodeDepth == NodeDepth.Galaxy)
            OnFleetCourseStart(courses);
    }

    void OnFleetCourseStart(List<CourseData> courses)
    {
        if (ShouldIgnore())
            return;

        foreach (var course in courses)
            _added.Add(course);
    }

    void OnFleetCourseEnd(List<CourseData> courses)
    {
        foreach (var course in courses)
            _removed.Add(course);
    }

    /// <summary>A way is shown while the player thinks about it. The fleet still knows it, for an order that has yet to be confirmed.</summary>
    void OnSelectionCleared()
    {
        foreach (var course in _totalCourseDataSet.Span)
            if (((CourseData)course).Type == CourseType.Planned)
                _removed.Add(course);
    }

    void OnFleetCourseChange(List<CourseData> oldCourses, List<CourseData> newCourses)
    {
        OnFleetCourseStart(newCourses);
        OnFleetCourseEnd(oldCourses);
    }

    void OnFleetsUpdated(List<FleetDeployedData> fleets)
    {
        if (ShouldIgnore())
            return;

        foreach (var fleet in fleets)
            if (fleet.CurrentState is not (DeployedFleetState.Battling or DeployedFleetState.PreBattle) && fleet.ActiveCourse is { } course)
                _added.Add(course);
    }

    void OnBattleStart(List<FleetDeployedData> fleets)
    {
        foreach (var fleet in fleets)
            if (fleet.ActiveCourse is { } course)
                _removed.Add(course);
    }

    bool Touches(FleetPlayerData fleet, CourseData course, NodeAddress address) => _targetNodeDepth switch
    {
        NodeDepth.Galaxy => course.IsInGalaxyCourseSection,
        NodeDepth.SolarSystem => fleet.Address?.InSameSystem(address) == true || course.TargetNode == null || course.TargetNode.Address.InSameSystem(address),
        _ => true
    };
}
