using System;
using System.Diagnostics.CodeAnalysis;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>One of the player's fleets on its way between systems. The deployment service says where it is.</summary>
public class NavigationGalaxyFleetEntity : NavigationAbstractEntity<FleetPlayerData>
{
    const long NoFleet = -1;
    const float Apart = 24;

    [Stored] NavigationFleetSettings _sharedSettings = null!;

    /// <summary>A mesh for each strength that a fleet can have.</summary>
    [Stored] FleetMeshSelector.FleetMesh[] _pipMeshes = [];
    [Stored] FleetMeshSelector.PipOverridePair[] _pipOverrides = [];

    /// <summary>Carries the heading and the size that belongs to the zoom.</summary>
    [Stored] Transform _fleetRotationTransform = null!;

    /// <summary>Is drawn out in the warp.</summary>
    [Stored] Transform _fleetWarpScaleTransform = null!;

    bool _justSpawned = true;
    int _strengthIndex;
    Vector3 _uiOffset;
    FleetMeshSelector.FleetMesh? _activeMesh;
    [AllowNull] FleetDeployedData _deployedFleet;

    public override long ID => Data?.ID ?? NoFleet;
    public NavigationFleetSettings SharedSettings => _sharedSettings;

    protected override void OnEnabled() => _justSpawned = true;

    public float GetZoomScale() => CurrentScale;

    public override void UpdateShowingEntity()
    {
        var (position, rotation, scale) = (Transform.LocalPosition, _fleetRotationTransform.LocalRotation, _fleetWarpScaleTransform.LocalScale);
        FleetsManager.Instance.UpdateVisibleGalaxyFleetEntity(Data, ref position, ref rotation, ref scale);
        Transform.LocalPosition = position + FindRoom();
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

    /// <summary>How far it keeps from its place, to hide none of the fleets that fly with it. Those on one lane stay on it.</summary>
    Vector3 FindRoom()
    {
        if (_deployedFleet?.ActiveCourse?.CurrentSection is not { Depth: NodeDepth.Galaxy } lane)
            return Vector3.Zero;

        var scale = GetZoomScale();
        var aside = Vector3.Zero;
        foreach (var other in FleetsManager.Instance.GetAllPlayerFleets())
        {
            if (other.Index == Data.Index || other.ActiveCourse?.CurrentSection is not { Depth: NodeDepth.Galaxy } way)
                continue;

            var between = lane.GetInterpolatedGalaxyPosition() - way.GetInterpolatedGalaxyPosition();
            // At the same place they stand side by side.
            var direction = Vectors.Unit(between + new Vector3(Math.Sign(Data.Index - other.Index) * scale, 0, 0));
            aside += direction * Math.Max(Apart * scale - between.Length(), 0) / 2;
        }

        return aside;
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

    Material GetFarFleetMaterial() => _deployedFleet.HasActiveStatusEffect(StatusEffectType.Cloaked) ? _sharedSettings.CloakedMaterial
        : _sharedSettings.PipMaterialOf(_deployedFleet) ?? _sharedSettings.PlayerPipSystemMaterial;
}
