using System;
using System.Collections;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>The mark around what the player has chosen on the map.</summary>
public class SelectionReticleEntity : NavigationAbstractEntity<SelectionReticleData>
{
    const string VisibilityLayerName = "Visibility";

    /// <summary>The circle is so many times as wide as the planet in it, and surrounds the ring of a mine or mooring.</summary>
    const float RoomAroundPlanet = 2.1f;

    /// <summary>The same for a station and its own ring.</summary>
    const float RoomAroundStation = 1.45f;

    /// <summary>Units from which a fight is watched.</summary>
    const float CloseView = 150;

    static readonly int _introStateHash = NameHash.Of("Intro");
    static readonly int _outroHash = NameHash.Of("destination_selected_outro");
    static readonly int _outroStateHash = NameHash.Of("Outro");

    [Stored] SelectionReticleSettings _sharedSettings;
    [Stored] SceneObject _mesh;
    [Stored] Animator _animator;
    [Stored] RendererMaterialListManager _materialManager;
    [Stored] float _invalidActionAutoHideTime = 0.25f;

    int _visibilityLayerIndex;
    Routine? _autoHideRoutine;

    /// <summary>Pooled: by now it may show another fleet than the chosen one.</summary>
    NavigationFleetEntity? _ship;

    /// <summary>Of a planet or mooring.</summary>
    Transform? _body;
    POI? _station;

    public override long ID => Data?.ID ?? -1;
    public SelectionReticleSettings SharedSettings => _sharedSettings;

    NavigationFleetEntity? Ship => _ship.OrNull() is { } ship && ship.ID == Data?.ID ? ship : null;

    public override void UpdateShowingEntity()
    {
        var isLeaving = Data is { } shown && shown.Remove();
        if (isLeaving)
            PlayOutroAnimation();

        UpdateScale();
        if (Data is { Targeting: true, IsFleetPOI: true })
            Place();

        // A ship in a fight flies elsewhere than its record says.
        if (Ship != null)
            Transform.Position = Ship.Transform.Position;

        // Its ship may have burst, and it would shine up once more.
        if (!isLeaving)
            ShowMark();
    }

    public void PlayOutroAnimation()
    {
        if (_animator.GetCurrentState(_visibilityLayerIndex).NameHash != _outroStateHash)
            _animator.SetTriggerWrapper(_outroHash);
    }

    /// <summary>Scales the mark: at the near end of the zoom its size is that of the settings' near scale, and so on.</summary>
    public void UpdateScale()
    {
        var scale = float.Lerp(_sharedSettings.NearScale, _sharedSettings.FarScale, MapView.NormalizedZoom);
        if (viewData?.ViewingAddress.NodeDepth == NodeDepth.Galaxy)
            scale *= _sharedSettings.GalaxyViewMultiplier;
        if (_body != null)
        {
            Transform.Position = _body.Position;
            scale = MathF.Max(scale, _body.WorldScale.X * RoomAroundPlanet);
        }

        if (_station.OrNull() is { } station)
            scale = station.PictureRadius * RoomAroundStation;
        _mesh.Transform.LocalScale = new Vector3(scale);
    }

    protected override void OnCreated() => _visibilityLayerIndex = _animator.LayerIndex(VisibilityLayerName);

    protected override void DidBindData()
    {
        if (_poi != null)
            _poi.ID = Data.ID;
        Place();
        _ship = Data is { Targeting: true, Static: false } ? POI.GetOfType(Data.ID, InteractableType.Fleet)?.GetComponent<NavigationFleetEntity>() : null;
        _body = Data.Targeting ? FindBody(Data.ID) : null;
        _station = Data.Targeting ? POI.GetOfType(Data.ID, InteractableType.Starbase) ?? POI.GetOfType(Data.ID, InteractableType.AllianceStarbase) : null;
        UpdateScale();
        ShowMark();
        _materialManager.SetAll(Data.Targeting ? _sharedSettings.TargetMaterial : _sharedSettings.NormalMaterial);
        SetRequiredLayer(true);
        GameEvents.UI_NAVIGATION_RETICLE.Post();

        // It is pooled, and would stay as it was at its end.
        _animator.Play(_introStateHash, _visibilityLayerIndex);
        StopRoutine(_autoHideRoutine);
        if (Data.AutoHide)
            _autoHideRoutine = StartRoutine(AutoHide());
    }

    static Transform? FindBody(long id)
    {
        if (POI.GetOfType(id, InteractableType.Planet) is { } planet)
            return planet.GetComponent<NavigationPlanetEntity>()?.Body;
        return POI.GetOfType(id, InteractableType.CelestialObject)?.GetComponent<NavigationCelestialObjectEntity>()?.Body;
    }

    /// <summary>From near the mark would outshine a ship that fights.</summary>
    void ShowMark()
    {
        var isFighting = Ship.OrNull() is { FleetEntitySteeringState: NavigationFleetEntity.SteeringState.VehicleSteer };
        _mesh.SetActive(!isFighting || MapView.Zoom.OrNull() is not { Distance: < CloseView });
    }

    void Place() => Transform.LocalPosition = viewData.Place(Data);

    IEnumerator AutoHide()
    {
        yield return _invalidActionAutoHideTime;
        PlayOutroAnimation();
    }
}
