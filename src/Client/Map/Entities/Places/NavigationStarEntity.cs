using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>A star system in the galaxy, with the strongest of the player's fleets that are there.</summary>
public class NavigationStarEntity : NavigationAbstractEntity<GalaxyNode>
{
    static readonly int ColourValue = NameHash.Of("_Color");

    [Stored] NavigationStarMeshSelector _meshSelector;
    [Stored] NavigationStarSettings _settings;
    [Stored] NavigationFleetSettings _shipSettings;
    [Stored] RendererMaterialListManager _recticules;
    [Stored] RendererMaterialListManager _centres;

    /// <summary>A mesh for each strength that a fleet can have.</summary>
    [Stored] FleetMeshSelector.FleetMesh[] _pipMeshes = [];
    [Stored] FleetMeshSelector.PipOverridePair[] _pipOverrides = [];

    /// <summary>The part that changes its size.</summary>
    [Stored] Transform _scalingTransform;
    [Stored] Tutorial3dComponent _ftueComponent;
    [Stored] SceneObject[] _superHighwayMeshes = [];

    /// <summary>Stands around the star while an armada gathers there that concerns the player.</summary>
    [Stored] MeshRenderer _gathering;
    [Stored] NavigationArmadaSettings _armadaSettings;

    FleetMeshSelector.FleetMesh? _activeMesh;
    int _strengthIndex;
    float _currentFleetScale = 1;

    /// <summary>The player's fleets in this system.</summary>
    public List<FleetPlayerData> InjectedFleets { get; set; } = new();

    public override long ID => Data.ID;
    public NavigationStarSettings SharedSettings => _settings;

    protected override void OnEnabled() => Hear(ref GalaxyNode.GalaxyNodeChangedEvent, ShowArmada);

    public override void UpdateShowingEntity()
    {
        if (!FollowsScale)
            return;

        Scale();
        if (_activeMesh?.Object is { ActiveSelf: true })
            ScalePip();
    }

    public float GetNodeScaleFactor()
    {
        var scale = _settings.ScaleFactor;
        return !Data.Visited ? scale.NotVisited : Data.Priority switch
        {
            GalaxyNodePriority.Primary => scale.VisitedLandmark,
            GalaxyNodePriority.Major => scale.VisitedMajor,
            GalaxyNodePriority.Minor => scale.VisitedMinor,
            _ => scale.Visited
        };
    }

    public void UpdateReticules()
    {
        _recticules.SetAll(Choose(_settings.Recticule));
        _centres.SetAll(Choose(_settings.Center));
        _centres.SetColor(_settings.ColorOf(Data.ArtAssetId));

        Material? Choose(NavigationStarSettings.StarMaterialState looks) => Data.Home ? looks.Home : Data.Visited ? looks.Visited : looks.NotVisited;
    }

    public void UpdateSuperHighwayMeshes()
    {
        if (_superHighwayMeshes.Length == 0)
            return;

        var isConnected = Data.IsConnectedToSuperHighway();
        foreach (var mesh in _superHighwayMeshes)
            mesh.SetActiveWithNullCheck(isConnected);
    }

    public void UpdatePlayerFleetsIcon()
    {
        // The entity may have stood for another system before.
        _activeMesh?.Object.SetActiveWithNullCheck(false);
        if (Data.Home || InjectedFleets.Count == 0)
            return;

        var (strongest, best) = (InjectedFleets[0], 0d);
        foreach (var fleet in InjectedFleets)
            if (StrengthOf(fleet) is var strength && strength > best)
                (strongest, best) = (fleet, strength);
        UpdatePlayerFleetIcon(strongest);
    }

    public void UpdatePlayerFleetIcon(FleetPlayerData fleet)
    {
        if (fleet == null)
            return;

        _strengthIndex = NavigationFleetStrengthParameters.IndexOf(_settings.ThresholdList, StrengthOf(fleet), -1);
        var pip = GetPipOverridePair(fleet.Hull?.IdRefs?.ArtId ?? -1).Mesh;
        if (pip == null && _strengthIndex >= 0 && _strengthIndex < _pipMeshes.Length)
            pip = _pipMeshes[_strengthIndex];
        _activeMesh = pip ?? _activeMesh;
        if (_activeMesh == null)
            return;

        _activeMesh.Object.SetActiveWithNullCheck(true);
        ScalePip();
        _activeMesh.Material = GetFarFleetMaterial(fleet);
    }

    public FleetMeshSelector.PipOverridePair GetPipOverridePair(long artId) => FleetMeshSelector.PipOverridePair.Find(_pipOverrides, artId);

    public Material GetFarFleetMaterial(FleetPlayerData fleet) =>
        fleet.HasAttribute(FleetStateAttributes.IsCloaking) ? _shipSettings.CloakedMaterial : _shipSettings.PlayerPipSystemMaterial;

    public void SetupFTUEId() => _ftueComponent.TutorialId = TutorialManager.Instance.GetGalaxyNodeTutorialID(Data);

    protected override void DidBindData()
    {
        Transform.LocalPosition = viewData.Place(Data, NodeDepth.Galaxy);
        Scale();
        if (_poi != null)
            _poi.ID = Data.ID;
        UpdateReticules();
        _meshSelector.Select(Data.Priority);
        UpdateSuperHighwayMeshes();
        UpdatePlayerFleetsIcon();
        SetupFTUEId();
        ShowArmada();
    }

    protected override void DidReleaseData() => InjectedFleets.Clear();

    void ShowArmada()
    {
        var armada = viewData == null ? null : Data.RelevantArmada;
        _gathering.SceneObject.SetActive(armada != null);
        if (armada != null)
            _gathering.Values.SetColor(ColourValue, _armadaSettings.GetColorsForArmada(armada).RotatingPattern);
    }

    static double StrengthOf(FleetPlayerData fleet) => fleet.GetStat(StatType.TotalStrength)?.CurrentValue ?? 0;

    void Scale() => _scalingTransform.LocalScale = new Vector3(GetNodeScaleFactor() * CurrentScale);

    void ScalePip()
    {
        _currentFleetScale = _shipSettings.GalaxyScaleAt(MapView.NormalizedZoom);
        var place = _activeMesh?.Object.OrNull()?.Transform.Parent;
        if (place != null)
            place.LocalScale = new Vector3(_currentFleetScale);
    }
}
