using System;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>One of the player's fleets on its way between systems. The deployment service says where it is.</summary>
public class NavigationGalaxyFleetEntity : NavigationAbstractEntity<FleetPlayerData>
{
    const long NoFleet = -1;
    const float Apart = 32;

    [Stored] NavigationFleetSettings _sharedSettings;
    [Stored] Material _material;

    /// <summary>A mesh for each strength that a fleet can have.</summary>
    [Stored] FleetMeshSelector.FleetMesh[] _pipMeshes = [];
    [Stored] FleetMeshSelector.PipOverridePair[] _pipOverrides = [];

    /// <summary>Carries the heading and the size that belongs to the zoom.</summary>
    [Stored] Transform _fleetRotationTransform;

    /// <summary>Is drawn out in the warp.</summary>
    [Stored] Transform _fleetWarpScaleTransform;

    bool _justSpawned = true;
    int _strengthIndex;
    Vector3 _uiOffset;

    /// <summary>How far it keeps back for others, at a scale of 1.</summary>
    float _behind;
    FleetMeshSelector.FleetMesh? _activeMesh;
    [AllowNull] FleetDeployedData _deployedFleet;

    public override long ID => Data?.ID ?? NoFleet;
    public NavigationFleetSettings SharedSettings => _sharedSettings;

    protected override void OnEnabled() => (_justSpawned, _behind) = (true, 0);

    public float GetZoomScale() => CurrentScale;

    public override void UpdateShowingEntity()
    {
        var (position, rotation, scale) = (Transform.LocalPosition, _fleetRotationTransform.LocalRotation, _fleetWarpScaleTransform.LocalScale);
        FleetsManager.Instance.UpdateVisibleGalaxyFleetEntity(Data, ref position, ref rotation, ref scale);
        KeepBehindOthers(ref position, ref rotation);
        Transform.LocalPosition = position;
        _fleetRotationTransform.LocalRotation = rotation;
        _fleetWarpScaleTransform.LocalScale = scale;
        if (FollowsScale)
            ScaleMeshes();
    }

    public void ScaleMeshes()
    {
        _fleetRotationTransform.LocalScale = new Vector3(GetZoomScale());
        _uiOffset.X = _sharedSettings.ZoomScaleUIOffsetCurve.At(MapView.NormalizedZoom) * _sharedSettings.UiOffsetCurveMultiplier;
        // Without an anchor of its own the label stands on the fleet itself.
        if (UiAnchor != Transform)
            UiAnchor.LocalPosition = _uiOffset;
    }

    /// <summary>Whoever reaches the next star later keeps back on the way, so that fleets neither hide each other nor are seen beyond their goal.</summary>
    void KeepBehindOthers(ref Vector3 position, ref Quaternion rotation)
    {
        if (_deployedFleet?.ActiveCourse is not { CurrentSection: { Depth: NodeDepth.Galaxy } lane } course)
            return;

        var (left, length, room, scale) = (WayLeft(lane, lane), LengthOf(lane), float.MinValue, GetZoomScale());
        foreach (var (way, index) in FleetsManager.Instance.GetAllPlayerFleets().Select(fleet => (WayLeft(fleet.ActiveCourse?.CurrentSection, lane), fleet.Index)).Order())
        {
            room = MathF.Max(way, room + Apart * scale);
            if (index == Data.Index)
                break;
        }

        // Whoever overtakes another, or is alone again, glides to the new place.
        _behind = Vectors.MoveTowards(_behind, (room - left) / scale, 2 * Apart * Clock.Delta);
        room = left + _behind * scale;
        position += lane.Forward * (left - MathF.Min(room, length));
        if (room <= length || Array.IndexOf(course.Sections, lane) is not (> 0 and var i) || course.Sections[i - 1] is not { Depth: NodeDepth.Galaxy } before)
            return;

        // It has passed a star, before which it is still seen.
        position -= before.Forward * MathF.Min(room - length, LengthOf(before));
        rotation = Turns.Look(before.Forward);
    }

    static float LengthOf(CourseSection lane) => Vector3.Distance(lane.StartNode.GalaxyPosition, lane.EndNode.GalaxyPosition);

    /// <summary>To the end of that lane; below 0 for who has just passed it, and endless for who flies elsewhere.</summary>
    static float WayLeft(CourseSection? way, CourseSection lane)
    {
        if (way is not { Depth: NodeDepth.Galaxy })
            return float.PositiveInfinity;

        var (star, left) = (lane.EndNode.Address.System, Vector3.Distance(way.GetInterpolatedGalaxyPosition(), lane.EndNode.GalaxyPosition));
        return way.EndNode.Address.System == star ? left : way.StartNode.Address.System == star ? -left : float.PositiveInfinity;
    }

    public FleetMeshSelector.PipOverridePair GetPipOverridePair(long artId) => FleetMeshSelector.PipOverridePair.Find(_pipOverrides, artId);

    protected override void DidBindData()
    {
        ForgetDeployedFleet();
        _deployedFleet = DeploymentManager.Instance.GetDeployedFleet(Data.ID);
        if (_deployedFleet == null)
        {
            Debug.LogErrorFormat("No DeployedFleetData for player fleet {0}, exiting.", Data.ID);
            return;
        }

        OnFleetDeployedDataUpdated();
        if (_justSpawned)
        {
            _justSpawned = false;
            ScaleMeshes();
        }

        _deployedFleet.ClientSidePositionTransform = Transform;
        _deployedFleet.ClientSideRotationTransform = _fleetRotationTransform;
        _deployedFleet.OnGameDataUpdated += OnFleetDeployedDataUpdated;
    }

    protected override void AboutToReleaseData()
    {
        if (Data == null)
            Debug.LogError("Data should not be null when AboutToReleaseData is called");
        ForgetDeployedFleet();
    }

    void ForgetDeployedFleet()
    {
        if (_deployedFleet == null)
            return;

        _deployedFleet.ClientSidePositionTransform = null;
        _deployedFleet.ClientSideRotationTransform = null;
        _deployedFleet.OnGameDataUpdated -= OnFleetDeployedDataUpdated;
        _deployedFleet = null;
    }

    void OnFleetDeployedDataUpdated()
    {
        _strengthIndex = NavigationFleetStrengthParameters.IndexOf(_sharedSettings.ThresholdList, _deployedFleet.Strength, 0);
        _activeMesh?.Object.SetActiveWithNullCheck(false);
        var pip = GetPipOverridePair(_deployedFleet.Hulls.FirstOrDefault()?.IdRefs?.ArtId ?? NoFleet).Mesh;
        if (pip == null && _strengthIndex < _pipMeshes.Length)
            pip = _pipMeshes[_strengthIndex];
        _activeMesh = pip ?? _activeMesh;
        if (_activeMesh == null)
            return;

        _activeMesh.Object.SetActiveWithNullCheck(true);
        _activeMesh.Material = GetFarFleetMaterial();
    }

    Material GetFarFleetMaterial() => _deployedFleet.HasActiveStatusEffect(StatusEffectType.Cloaked) ? _sharedSettings.CloakedMaterial : _material;
}
