using System;
using System.Collections;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>The mark around what the player has chosen on the map.</summary>
public class SelectionReticleEntity : NavigationAbstractEntity<SelectionReticleData>
{
    const string VisibilityLayerName = "Visibility";

    /// <summary>The circle is so many times as wide as the planet in it, and surrounds the ring of a mine.</summary>
    const float RoomAroundPlanet = 2.1f;

    /// <summary>The same for a station and its own ring.</summary>
    const float RoomAroundStation = 1.45f;

    static readonly int _introStateHash = NameHash.Of("Intro");
    static readonly int _outroHash = NameHash.Of("destination_selected_outro");
    static readonly int _outroStateHash = NameHash.Of("Outro");

    [Stored] SelectionReticleSettings _sharedSettings = null!;
    [Stored] SceneObject _mesh = null!;
    [Stored] Animator _animator = null!;
    [Stored] RendererMaterialListManager _materialManager = null!;
    [Stored] float _invalidActionAutoHideTime = 0.25f;

    int _visibilityLayerIndex;
    Routine? _autoHideRoutine;
    POI? _followed;
    NavigationPlanetEntity? _planet;
    POI? _station;

    public override long ID => Data?.ID ?? -1;
    public SelectionReticleSettings SharedSettings => _sharedSettings;

    public override void UpdateShowingEntity()
    {
        if (Data is { } shown && shown.Remove())
            PlayOutroAnimation();

        UpdateScale();
        if (Data is { Targeting: true, IsFleetPOI: true })
            Place();

        // A ship in a fight flies elsewhere than its record says.
        if (_followed.OrNull() is { } thing && thing.ID == Data?.ID)
            Transform.Position = thing.Transform.Position;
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
        if (_planet != null)
        {
            Transform.Position = _planet.Body.Position;
            scale = MathF.Max(scale, _planet.Body.WorldScale.X * RoomAroundPlanet);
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
        _followed = Data is { Targeting: true, Static: false } ? POI.GetOfType(Data.ID, InteractableType.Fleet) : null;
        var planet = Data.Targeting ? POI.GetOfType(Data.ID, InteractableType.Planet) : null;
        _planet = planet == null ? null : planet.GetComponent<NavigationPlanetEntity>();
        _station = Data.Targeting ? POI.GetOfType(Data.ID, InteractableType.Starbase) : null;
        UpdateScale();
        _materialManager.SetAll(Data.Targeting ? _sharedSettings.TargetMaterial : _sharedSettings.NormalMaterial);
        SetRequiredLayer(true);
        GameEvents.UI_NAVIGATION_RETICLE.Post();

        // It is pooled, and would stay as it was at its end.
        _animator.Play(_introStateHash, _visibilityLayerIndex);
        StopRoutine(_autoHideRoutine);
        if (Data.AutoHide)
            _autoHideRoutine = StartRoutine(AutoHide());
    }

    void Place() => Transform.LocalPosition = viewData.Place(Data);

    IEnumerator AutoHide()
    {
        yield return _invalidActionAutoHideTime;
        PlayOutroAnimation();
    }
}
