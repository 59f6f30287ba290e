using System.Collections.Generic;
using System.Numerics;
namespace Vantro.Client.Core.Systems;

/// <summary>Keeps the bar of the place that is defended above it, while the player is in its system.</summary>
public class WaveDefenseCentralEntityDataSystem : RuntimeSystem
{
    [Stored] WaveDefenseCentralEntityHullWidget _widgetPrefab = null!;
    [Stored] CanvasVariable _canvas = null!;
    [Stored] CameraVariable _navCamera = null!;

    readonly List<INavigationPoolingState> _navigationPools = [];
    ObjectPool<WaveDefenseCentralEntityHullWidget>? _widgetPool;
    WaveDefenseCentralEntityHullWidget? _waveDefenseHullHP;
    bool _isShown;

    public override void Initialize()
    {
        _widgetPool = new ObjectPool<WaveDefenseCentralEntityHullWidget>(
            () => Instantiate(_widgetPrefab, _canvas.Value!.Transform), null, static bar => bar.OnVisibilityChanged(false), static bar => Destroy(bar.SceneObject), 1);
        Hear(ref SystemEvents.ActiveSystemChangedEvent, SystemChangedEventHandler);
        Hear(ref WaveDefenseEvents.ChallengeAddedEvent, () => SystemChangedEventHandler(SystemManager.Instance.ActiveSystemId));
        SystemChangedEventHandler(SystemManager.Instance.ActiveSystemId);
    }

    public override void LateUpdate()
    {
        var (camera, canvas) = (_navCamera.Value, _canvas.Value);
        // The map goes on while the player is at home. Its canvas doesn't, and takes the bar with it.
        if (_isShown && _waveDefenseHullHP == null && canvas != null)
            SystemChangedEventHandler(SystemManager.Instance.ActiveSystemId);
        if (_waveDefenseHullHP == null || MapView.Data == null || camera == null || canvas == null || !Matrix3x2.Invert(canvas.UiTransform!.ToScreen, out var toCanvas))
            return;

        var screen = camera.WorldToScreen(MapView.Data.Place(Vector3.Zero));
        _waveDefenseHullHP.Transform.LocalPosition = new Vector3(Vector2.Transform(new Vector2(screen.X, screen.Y), toCanvas), 0);
    }

    public override void Destroy()
    {
        RemoveWaveDefenseCentralEntityHull();
        _widgetPool?.Destroy();
    }

    void SystemChangedEventHandler(long systemId)
    {
        RemoveWaveDefenseCentralEntityHull();
        if (GameWorldManager.Instance.TryGetGalaxyNode(systemId, out var node) && node.IsWaveDefense)
            AddWaveDefenseCentralEntityHull();
    }

    void AddWaveDefenseCentralEntityHull()
    {
        // Only what is defended has a hull to lose.
        var combat = WaveDefenseManager.Instance.Combat;
        if (combat == null || WaveDefenseManager.Instance.GetCurrentWaveDefense() == null)
            return;

        combat.SetWaveDefenseCentralEntityData();
        _waveDefenseHullHP = _widgetPool!.Get();
        TellPoolingState(_waveDefenseHullHP, true);
        _waveDefenseHullHP.BindDataContext(null, combat.WaveDefenseCentralEntityData);
        _waveDefenseHullHP.RefreshAppearance();
        _waveDefenseHullHP.OnVisibilityChanged(true);
        _isShown = true;
    }

    void RemoveWaveDefenseCentralEntityHull()
    {
        _isShown = false;
        var bar = _waveDefenseHullHP;
        if (bar == null)
            return;

        _waveDefenseHullHP = null;
        bar.ReleaseDataContext();
        _widgetPool!.Release(bar);
        TellPoolingState(bar, false);
    }

    void TellPoolingState(WaveDefenseCentralEntityHullWidget bar, bool isActive)
    {
        bar.SceneObject.GetComponents(_navigationPools);
        foreach (var component in _navigationPools)
            component.PoolingStateChanged(isActive);
    }
}
