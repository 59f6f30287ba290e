using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Client.UI;

/// <summary>
/// Takes the picture of one thing for one panel, for as long as that is shown. Stages stand far from all scenes and from each other, and have a light
/// of their own.
/// </summary>
public class POPController : Behaviour, IRenderTextureProvider
{
    const string Layer = "POP";
    const float Apart = 500;

    static readonly Vector3 s_first = new(0, -24000, 24000);

    /// <summary>Stages by their places; a free one is null.</summary>
    static readonly List<POPController?> s_stages = [];

    [Stored] TextureProvider _textureProvider;
    [Stored] LODTransitionRunner _transitionRunner;

    /// <summary>The thing to look at hangs here.</summary>
    [Stored] Transform _anchor;
    [Stored] AssetBundleResource _starbaseResource = new();

    /// <summary>What is shown to whoever asks for neither a ship nor a station.</summary>
    [Stored(Optional = true)] AssetBundleResource _resource = new();

    /// <summary>What shows on a ship how it is, in the measures of its hull. Other things need none.</summary>
    [Stored(Optional = true)] ShipFxHandle? _effects;

    /// <summary>What the largest measure of a thing becomes.</summary>
    [Stored] float _size = 6;

    /// <summary>The size of a planet, which is as high as it is wide.</summary>
    [Stored] float _planetSize = 4.8f;

    AssetBundleResource? _loading;
    Action<Texture?>? _renderTextureCreatedCallback;
    RenderTextureContext? _context;
    SceneObject? _gameObject;
    bool _isShown;

    /// <summary>The size of the picture, in pixels.</summary>
    public Vector2 Resolution { set => _textureProvider.SetTextureSizeOverride(value); }

    protected override void OnCreated()
    {
        var place = s_stages.IndexOf(null);
        if (place < 0)
        {
            place = s_stages.Count;
            s_stages.Add(null);
        }

        s_stages[place] = this;
        Transform.Position = s_first + new Vector3(place * Apart, 0, 0);
        var layer = Layers.IndexOf(Layer);
        Layers.Set(SceneObject, layer);
        _textureProvider.GetComponent<Camera>()!.CullingMask = 1 << layer;
        foreach (var light in GetComponentsInChildren<Light>(includeInactive: true))
            light.CullingMask = 1 << layer;
    }

    protected override void OnUpdate()
    {
        if (_gameObject == null || _isShown || !ShipFit.TryFitAny(_gameObject, _context is PlanetRenderTextureContext ? _planetSize : _size, isSeenAslant: _context is ShipRenderTextureContext))
            return;

        _isShown = true;
        _textureProvider.CaptureEveryFrame = true;
        _textureProvider.ProcessFrame();
        _renderTextureCreatedCallback?.Invoke(_textureProvider.Target);
    }

    protected override void OnDestroyed()
    {
        ReleaseResources();
        s_stages[s_stages.IndexOf(this)] = null;
    }

    void IRenderTextureProvider.CreateRenderTexture(object context, Action<Texture?> renderTextureCreatedCallback) =>
        CreateRenderTexture(context as RenderTextureContext, renderTextureCreatedCallback);

    /// <param name="renderTextureCreatedCallback">Gets the picture when the thing is in it, and nothing when there is none. A newer request takes its place.</param>
    public void CreateRenderTexture(RenderTextureContext? context, Action<Texture?> renderTextureCreatedCallback)
    {
        ReleaseResources();
        var resource = Find(context);
        if (resource == null)
        {
            renderTextureCreatedCallback(null);
            return;
        }

        (_context, _renderTextureCreatedCallback, _loading) = (context, renderTextureCreatedCallback, resource);
        if (context!.Resolution != Vector2.Zero)
            Resolution = context.Resolution;
        resource.DidCompleteLoadEvent += OnLoaded;
        resource.Load<SceneObject>(this);
        if (resource.IsLoaded)
            OnLoaded(resource);
    }

    public void ReleaseResources()
    {
        _textureProvider.CaptureEveryFrame = false;
        _transitionRunner.Reset();
        // Effects that are still in the picture when it ends go with it.
        if (_effects != null && _effects.Transform.Parent != Transform)
        {
            _effects.Transform.SetParent(Transform, false);
            _effects.SetModel(null);
            _effects.SetupWithoutPlayerData();
        }

        if (_gameObject != null)
            Destroy(_gameObject);
        if (_loading != null)
            _loading.DidCompleteLoadEvent -= OnLoaded;
        (_gameObject, _loading, _context, _renderTextureCreatedCallback, _isShown) = (null, null, null, null, false);
    }

    AssetBundleResource? Find(RenderTextureContext? context)
    {
        switch (context)
        {
            case null:
                return null;
            case ShipRenderTextureContext ship:
                if (ship.ArtID >= 0 && ShipCosmeticsUtils.TryGetShipCosmeticResource(ship.ArtID, ship.SkinArtID, out var model))
                    return model;
                Debug.LogErrorFormat("Ship resource for ID {0} not found.", ship.ArtID);
                return null;
            case StarbaseRenderTextureContext:
                return _starbaseResource;
            case ModelRenderTextureContext thing:
                return thing.Model;
            default:
                return _resource.IsEmpty ? null : _resource;
        }
    }

    void OnLoaded(AssetBundleResource resource)
    {
        resource.DidCompleteLoadEvent -= OnLoaded;
        if (_gameObject != null || resource != _loading)
            return;

        if (resource.LoadedResource is not SceneObject template)
        {
            _renderTextureCreatedCallback?.Invoke(null);
            return;
        }

        var isShip = _context is ShipRenderTextureContext;
        _gameObject = isShip ? AssetLODStreaming.Wrap(resource, _anchor) : Instantiate(template, _anchor);
        Layers.Set(_gameObject, SceneObject.Layer);
        if (_context is StarbaseRenderTextureContext station)
            StationModel.Show(_gameObject, station.NumberOfDrydocks, station.IsShielded);
        if (isShip && _context!.InitialTransitionEnabled)
            _transitionRunner.InitTransition(_gameObject, StateCallback);
        else
            SetupContext();
    }

    void StateCallback(TransitionState transitionState)
    {
        if (transitionState == TransitionState.Finished)
            SetupContext();
    }

    void SetupContext()
    {
        if (_context is not ShipRenderTextureContext ship || _effects == null)
            return;

        _effects.Transform.SetParent(_gameObject!.Transform, false);
        _effects.SetModel(_gameObject);
        if (ship.FleetDeployedData != null)
            _effects.SetData(ship.FleetDeployedData);
        else
            _effects.SetupWithoutPlayerData(health: ship.Health);
    }
}
