using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// A fleet's course: the line that is left to fly, a trail behind the fleet, a mark at the target, and a dotted line to an enemy that
/// it follows. A course that the player still thinks about has a line of its own.
/// </summary>
public class NavigationCourseEntity : NavigationAbstractEntity<CourseData>
{
    const string _delayedAnimationTrigger = "delayed";
    const string _normalAnimationTrigger = "normal";

    [Stored] NavigationCourseSettings _sharedSettings;
    [Stored] GalaxyCourseMesh _activeCourseMesh;
    [Stored] GalaxyCourseMesh _dottedEnemyLineMesh;
    [Stored] GalaxyCourseMesh _trailMesh;
    [Stored] GalaxyCourseMesh _plannedCourseMesh;
    [Stored] Color _inWarpRangeColour = Color.White;
    [Stored] Color _outOfWarpRangeColour = new(1, 0, 0);
    [Stored] SceneObject _targetMovement;
    [Stored] SceneObject _targetFight;
    [Stored] Animator _reticleAnimator;

    /// <summary>Half of each line's width.</summary>
    [Stored(Optional = true)] FloatVariable? _targetWidth;
    [Stored(Optional = true)] Vector3Variable? _targetScale;

    readonly List<CourseSection> _courseSections = new();

    // Points in pairs, each a piece of a line.
    readonly List<Vector3> _positionList = new();
    readonly List<Vector3> _enemyLineList = new();
    readonly List<Vector3> _trailList = new();

    SceneObject _currentTargetIcon = null!;
    bool _targetFleetFound;

    public override long ID => Data?.ID ?? -1;
    public NavigationCourseSettings SharedSettings => _sharedSettings;

    NodeDepth Depth => viewData.ViewingAddress.NodeDepth;
    bool IsUnderWay => Data.Type is CourseType.Engaged or CourseType.Active;

    public override void UpdateShowingEntity()
    {
        if (Data == null)
            return;

        var target = FindTarget();
        if (target != null && !_targetFleetFound)
        {
            _targetFleetFound = true;
            if (Data.TargetNode?.Address.InSameSystem(viewData.ViewingAddress) == true)
            {
                _currentTargetIcon = _targetFight;
                _targetMovement.SetActive(true);
                _targetFight.SetActive(true);
            }
        }

        if (_targetScale != null)
            _targetMovement.Transform.LocalScale = _targetFight.Transform.LocalScale = _targetScale.Value;
        if (!IsUnderWay)
            return;

        var depth = Depth;
        var position = Vector3.Zero;
        if (!NavigationManager.Current.GetClientSidePredictedPositionOrServerPosition(Data.DeployedFleet, depth, ref position))
        {
            // The server hasn't told of the fleet yet.
            if (Data.CurrentSection is not { } section)
                return;
            position = section.GetInterpolatedPosition(depth);
        }

        // Of several on one way most keep behind their true places.
        if (depth == NodeDepth.Galaxy && Data.DeployedFleet?.ClientSidePositionTransform is var seen && seen != null)
            position = seen.LocalPosition;

        PlaceIcons(target, depth);
        CollectLines(position, target != null, depth);
        if (target != null)
            SetupLineRenderer(_dottedEnemyLineMesh, _enemyLineList, depth);
        SetupLineRenderer(_activeCourseMesh, _positionList, depth);
        SetupLineRenderer(_trailMesh, _trailList, depth);
    }

    public void SetupLineRenderer(GalaxyCourseMesh lineRenderer, List<Vector3> pos, NodeDepth viewDepth)
    {
        lineRenderer.Clear();
        lineRenderer.ClearPointsList();
        if (pos.Count == 0)
            return;

        foreach (var point in pos)
            lineRenderer.AddPoint(new Vector2(point.X, point.Z));
        if (_targetWidth != null)
            lineRenderer.SetWidth(_targetWidth.Value);
        lineRenderer.SetUVMod(viewDepth == NodeDepth.Galaxy ? _sharedSettings.GalaxyUVMod : _sharedSettings.SystemUVMod);
        lineRenderer.PopulateMesh();
        if (viewDepth == NodeDepth.Galaxy)
            lineRenderer.SetColor(WayPlanner.IsTooFar(Data) ? _outOfWarpRangeColour : _inWarpRangeColour);
        lineRenderer.ClearPointsList();
    }

    protected override void DidBindData()
    {
        Transform.LocalPosition = viewData.Camera.GameSpaceToWorldSpace(Vector3.Zero);
        _courseSections.Clear();
        _positionList.Clear();
        var depth = Depth;
        var showIcon = IsUnderWay;
        var attackingStation = false;
        FleetDeployedData? target = null;
        if (Data.Sections != null && Data.Type != CourseType.Invalid)
        {
            CollectSections(depth);
            if (depth != NodeDepth.Galaxy)
            {
                if (Data.TargetNode is { } node)
                    showIcon &= node.Address.InSameSystem(viewData.ViewingAddress);
                target = Data.TargetDeployedFleetId.HasValue && Data.TargetAction != TargetAction.Attack ? null : FindTarget();
                attackingStation = Data.TargetAction == TargetAction.AttackStation;
            }
        }

        _currentTargetIcon = attackingStation || target != null ? _targetFight : _targetMovement;
        if (showIcon && Data.Type != CourseType.Invalid)
            PlaceIcon(_currentTargetIcon, target, depth);

        ShowFor(showIcon, attackingStation || target?.ActiveCourse != null, depth);
        SetRequiredLayer(true);
    }

    protected override void AboutToReleaseData()
    {
        _targetFleetFound = false;
        _positionList.Clear();
        _courseSections.Clear();
        _enemyLineList.Clear();
        foreach (var mesh in (GalaxyCourseMesh?[])[_activeCourseMesh, _dottedEnemyLineMesh, _trailMesh, _plannedCourseMesh])
        {
            if (mesh != null)
                mesh.Clear();
        }

        _targetMovement.SetActive(false);
        _targetFight.SetActive(false);
    }

    /// <summary>Collects in the galaxy all of the course, in a system the next piece of it there.</summary>
    void CollectSections(NodeDepth depth)
    {
        foreach (var section in Data.Sections)
        {
            if (depth != NodeDepth.Galaxy && (section.Progress >= 1 || section.Address?.InSameNode(viewData.ViewingAddress) != true))
                continue;

            _courseSections.Add(section);
            _positionList.Add(section.StartNode.GetRelativePosition(depth));
            _positionList.Add(section.EndNode.GetRelativePosition(depth));
            if (depth != NodeDepth.Galaxy)
                return;
        }
    }

    void ShowFor(bool showIcon, bool showFight, NodeDepth depth)
    {
        var isPlanned = Data.Type == CourseType.Planned;
        _targetMovement.SetActive(IsUnderWay && showIcon);
        if (!IsUnderWay)
            _targetFight.SetActive(false);
        else if (showFight)
            _targetFight.SetActive(true);

        _activeCourseMesh.SceneObject.SetActive(IsUnderWay);
        _plannedCourseMesh.SceneObject.SetActive(isPlanned);
        _trailMesh.SceneObject.SetActive(IsUnderWay);
        _trailMesh.Trail = true;

        if (isPlanned)
            SetupLineRenderer(_plannedCourseMesh, _positionList, depth);
        else if (IsUnderWay && depth == NodeDepth.SolarSystem)
            GameEvents.UI_NAVIGATION_ON_SHOW_SET_COURSE_RETICLE.Post();
    }

    /// <summary>The fleet that the course is after; null when there is none, or nobody sees it.</summary>
    FleetDeployedData? FindTarget()
    {
        var id = Data.TargetDeployedFleetId ?? (Data.Course?.TargetAction == TargetAction.Attack ? Data.Course.TargetActionId : null);
        return id is { } fleet and not 0 ? DeploymentManager.Instance.GetDeployedFleet(fleet) : null;
    }

    void PlaceIcons(FleetDeployedData? target, NodeDepth depth)
    {
        var isMoving = target?.ActiveCourse != null;
        _reticleAnimator.SetBoolWrapper(_delayedAnimationTrigger, isMoving);
        _reticleAnimator.SetBoolWrapper(_normalAnimationTrigger, !isMoving);

        if (isMoving)
            PlaceIcon(_targetFight, target, depth);
        PlaceIcon(isMoving ? _targetMovement : _currentTargetIcon, null, depth);
    }

    /// <summary>Puts it at a fleet that moves, or else at the course's end.</summary>
    void PlaceIcon(SceneObject icon, FleetDeployedData? target, NodeDepth depth)
    {
        if (target?.ActiveCourse != null)
        {
            var position = Vector3.Zero;
            NavigationManager.Current.GetClientSidePredictedPositionOrServerPosition(target, depth, ref position);
            icon.Transform.LocalPosition = position;
        }
        else if (Data.TargetNode is { } node)
        {
            icon.Transform.LocalPosition = node.GetRelativePosition(depth);
        }
    }

    /// <summary>What is left of the course, from the fleet on.</summary>
    void CollectLines(Vector3 position, bool hasTarget, NodeDepth depth)
    {
        _positionList.Clear();
        _trailList.Clear();
        _enemyLineList.Clear();
        _courseSections.RemoveAll(static section => section.Progress >= 1);
        CourseSection? previous = null;
        foreach (var section in _courseSections)
        {
            if (section.Depth != depth)
                continue;

            var lineStart = position;
            var (start, end) = (section.StartNode.GetRelativePosition(depth), section.EndNode.GetRelativePosition(depth));
            if (depth == NodeDepth.SolarSystem && section.Address != null && Data.Address != null && !section.Address.InSameSystem(Data.Address))
                _positionList.AddRange([lineStart = start, end]);
            else if (previous == null && depth == NodeDepth.Galaxy && Vector3.Distance(position, start) + Vector3.Distance(position, end) > Vector3.Distance(start, end) + 1)
                _positionList.AddRange([position, start, start, end]);
            else if (previous == null)
                _positionList.AddRange([position, end]);
            else
                _positionList.AddRange([previous.EndNode.GetRelativePosition(depth), end]);

            if (hasTarget)
                _enemyLineList.AddRange([lineStart, _targetFight.Transform.LocalPosition]);
            previous = section;
        }

        if (previous != null)
            _trailList.AddRange([FindTrailEnd(position, depth), position]);
    }

    Vector3 FindTrailEnd(Vector3 position, NodeDepth depth)
    {
        var fleet = Data.DeployedFleet?.ClientSideRotationTransform;
        return fleet == null ? position : position - fleet.Forward * (depth == NodeDepth.Galaxy ? _sharedSettings.TrailMaxLengthGalaxy : _sharedSettings.TrailMaxLength);
    }
}
