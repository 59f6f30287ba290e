using System.Numerics;
using Rig = Vantro.Client.CameraController.CameraController;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// Builds what is seen of a star system on its map: sky, star, planets and what else stands there. The last few systems are kept, so that
/// the player comes back to them at once.
/// </summary>
public partial class PlanetViewUtils : Behaviour
{
    const string VisualKey = "u_asset_id";
    const string BackdropKey = "b_asset_id";
    const string VariationKey = "b_variationIndex";

    [Stored] NavigationPlanetSettings _sharedSettings;
    [Stored] SystemVariationSystem _systemVariationSystem;
    [Stored] Vector3 _systemOffset = new(0, -36, 0);

    GameObjectCache _solarSystemCache = null!;
    float _currentZoomScale = -1;
    PopulatedSystemData? _popData;
    SceneObject _cachedSystemsParent = null!;

    public bool IsBackdropEnabled
    {
        get => _popData != null && _popData.Backdrop != null && _popData.Backdrop.SceneObject.ActiveSelf;
        set
        {
            if (_popData != null && _popData.Backdrop != null)
                _popData.Backdrop.SceneObject.SetActive(value);
            ShowVariation(value);
        }
    }

    /// <summary>Shows a system. The map is told when all that belongs to it has arrived.</summary>
    public void Populate(NodeSystem system, long nodeId, NodeDepth depth)
    {
        SceneObject.SetActive(true);
        if (_popData != null && _popData.SystemId == system.ID)
            TellDataReceived();
        else
        {
            var kept = _solarSystemCache.RequestGameObjectFromCache(system.ID);
            PutAway();
            if (kept == null)
                Build(system);
            else
                TakeOut(kept, system, depth);
        }

        if (Rig.Initialized)
            Rig.Instance.SkyCamController.ResetSkyCameraZoomLevel();
    }

    public void Clear()
    {
        if (_popData != null)
            _popData.Clear();
    }

    public void PlayMoodSFX(bool play)
    {
        if (play)
            NavigationSoundMusicManager.PlayNavigationMoodSFX(_popData.OrNull()?.Backdrop.OrNull()?.MoodSFX?.GameEvent ?? GameEvents.ENVIRONMENT_NEUTRAL, GameEvents.ENVIRONMENT_NEUTRAL);
    }

    protected override void OnCreated()
    {
        _solarSystemCache = new GameObjectCache(QualityManager.SystemViewCacheAmount, GameObjectCache.StorageSizeClass.LARGE, replaceOldestObjectWhenFull: true);
        LifecycleManagerEvents.DidReceiveMemoryWarningEvent += _solarSystemCache.DidReceiveMemoryWarning;
        _cachedSystemsParent = new SceneObject("cached systems");
        _cachedSystemsParent.Transform.SetParent(Transform, false);
    }

    protected override void OnStarted()
    {
        NavigationCameraEvents.CameraMovedEvent += OnCameraMoved;
        NavigationCameraEvents.CameraZoomedEvent += OnCameraZoomed;
    }

    protected override void OnUpdate()
    {
        if (_popData == null || _popData.PlanetScalars.Count == 0 && _popData.StarPlanetObject == null
            || !NavigationUtils.CalcZoomScale(_currentZoomScale, _sharedSettings.NearScalePlanet, _sharedSettings.FarScalePlanet, out var scale))
            return;

        _currentZoomScale = scale;
        foreach (var (planet, platformScale) in _popData.PlanetScalars)
        {
            if (planet != null)
                planet.Transform.LocalScale = new Vector3(platformScale * scale);
        }

        if (_popData.StarPlanetObject != null)
            _popData.StarPlanetObject.Transform.LocalScale = new Vector3(_popData.StarPlanetPlatformScale * scale);
    }

    protected override void OnDestroyed()
    {
        LifecycleManagerEvents.DidReceiveMemoryWarningEvent -= _solarSystemCache.DidReceiveMemoryWarning;
        _solarSystemCache.ClearCache();
        if (Hub.AssetBundles.AssetBundleManager != null)
            Hub.AssetBundles.AssetBundleManager.ReleaseAssetsOf(SceneObject);
        Clear();
    }

    static void TellDataReceived() => NavigationSectionManager.Instance.OrNull()?.NavigationTransitionAnimator.OrNull()?.DataReceived();

    void PutAway()
    {
        if (_popData == null)
            return;

        var root = _popData.SceneObject;
        _popData = null;
        root.Transform.SetParent(_cachedSystemsParent.Transform, false);
        _solarSystemCache.AddGameObjectToCache(root, GameObjectCache.StoragePriority.CRITICAL, root.GetComponent<PopulatedSystemData>()!.SystemId);
    }

    void TakeOut(SceneObject root, NodeSystem system, NodeDepth depth)
    {
        root.SetActive(true);
        Place(root, system);
        ShowVariation(true);

        // The zoom may have changed meanwhile.
        _currentZoomScale = -1;
        if (depth == NodeDepth.SolarSystem)
            TellDataReceived();
    }

    /// <summary>Most systems have a backdrop instead.</summary>
    void ShowVariation(bool isShown)
    {
        if (isShown && _popData != null && _popData.VariationCollection != null)
            _systemVariationSystem.Load(_popData.VariationCollection, _popData.VariationConfig);
        else
            _systemVariationSystem.Unload();
    }

    void Place(SceneObject root, NodeSystem system)
    {
        _popData = root.GetComponent<PopulatedSystemData>()!;
        _popData.SystemId = system.ID;
        _popData.NodeSystem = system;
        root.Transform.SetParent(Transform, false);
        root.Transform.LocalPosition = _systemOffset;
    }

    void Build(NodeSystem system)
    {
        var root = new SceneObject($"SolarSystem{system.ID}");
        root.AddComponent<PopulatedSystemData>();
        Place(root, system);
        _currentZoomScale = -1;
        new Population(this, _popData!).Start(system);
    }

    void OnCameraMoved(Vector2 delta)
    {
        if (_popData != null && _popData.Backdrop != null && _popData.NodeSystem != null)
            _popData.Backdrop.UpdateInput(delta.X, delta.Y, _popData.NodeSystem.Radius);
    }

    void OnCameraZoomed(float zoomDistance, float normalizedZoom)
    {
        if (Rig.Initialized)
            Rig.Instance.SkyCamController.UpdateSkyCameraZoomLevel(1 - normalizedZoom);
    }
}
