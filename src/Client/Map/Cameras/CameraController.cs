using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Client.CameraController;

/// <summary>
/// The one camera of the 3D scenes. A scene hands it a view; after each frame the camera goes where the view says, and from the view
/// before it by way of a <see cref="Transition"/>. The galaxy map has a camera of its own, and a session may begin there: whoever asks for
/// the instance before the station's scene has brought it would be given one without cameras, and the station's own would stay off.
/// </summary>
[ExecutionOrder(100)]
public class CameraController : MonoSingleton<CameraController>
{
    [Stored(Optional = true)] Camera? _primaryCamera;
    [Stored(Optional = true)] AudioListenerMonitor? _primaryCameraAudioListenerMonitor;
    [Stored(Optional = true)] Camera? _skyCamera;

    /// <summary>The part of the screen that the view has, but for what the HUD takes of it.</summary>
    [Stored] UIFrame _viewportFrame = UIFrame.Main;
    [Stored(Optional = true)] SceneObject? _globalAudioListener;
    [Stored(Optional = true)] OffsetController? _sectionOffsetController;
    [Stored(Optional = true)] Transition? _defaultTransition;

    readonly FrameOffset _offset = new();
    readonly FreeFrame _free = new();
    readonly EditableCameraFrame _previousProviderCacheFrame = new();
    readonly EditableCameraFrame _currentProviderCacheFrame = new();
    readonly List<AudioListenerMonitor> _audioListenerMonitors = new();

    FrameOffset _targetOffset = new();
    FrameProvider? _previousProvider;
    FrameProvider? _currentProvider;
    FrameProvider? _nextProvider;
    Transition? _currentTransition;
    Transition? _nextTransition;
    int _currentTransitionId;
    int _nextTransitionId;
    int _lastRequestId;
    float _transitionCurrentTime;
    float _transitionNormalizedTime;
    bool _isTransitionComplete;
    CameraFrame? _currentFrame;
    bool _cameraActive;

    /// <summary>A view is taken. The transition is null when it is shown at once.</summary>
    public static HubEvent<Transition?, int> WillStartTransitionEvent;

    /// <summary>A blend has reached its view, or a newer one cut it off.</summary>
    public static HubEvent<Transition, int> DidCompleteTransitionEvent;

    /// <summary>A view that was asked for will never be taken, as another one was asked for.</summary>
    public static event Action<Transition?, int>? AboutToCancelTransitionEvent;

    public Camera? PrimaryCamera => _primaryCamera;
    public SkyCamera? SkyCamera { get; private set; }
    public FrameProvider? CurrentProvider => _currentProvider;
    public OffsetController? SectionOffsetController => _sectionOffsetController;
    public EffectController EffectController { get => Late.Of(field); private set; }
    public SkyCamController SkyCamController { get => Late.Of(field); private set; }

    /// <summary>Seconds since the running blend began.</summary>
    public float TransitionCurrentTime => _transitionCurrentTime;

    public float TransitionNormalizedTime => _transitionNormalizedTime;
    public bool IsTransitioning => _currentTransition != null && !_isTransitionComplete;

    /// <summary>What is filmed now; null before the first view.</summary>
    public CameraFrame? CurrentFrame
    {
        get => _currentFrame;
        private set
        {
            _currentFrame = value;
            if (value == null || value.CameraEnabled == _cameraActive)
                return;

            _cameraActive = value.CameraEnabled;
            if (_primaryCameraAudioListenerMonitor == null)
                return;

            if (_cameraActive)
                _primaryCameraAudioListenerMonitor.RequestAudioListener();
            else
                _primaryCameraAudioListenerMonitor.ReleaseAudioListener();
        }
    }

    /// <inheritdoc cref="SetFrameProvider(FrameProvider, Transition, ref int, bool)"/>
    public static bool SetFrameProvider(FrameProvider provider, bool clearNextTransition) => SetFrameProvider(provider, null, clearNextTransition);

    /// <inheritdoc cref="SetFrameProvider(FrameProvider, Transition, ref int, bool)"/>
    public static bool SetFrameProvider(FrameProvider provider, Transition? transition, bool clearNextTransition)
    {
        var requestId = 0;
        return SetFrameProvider(provider, transition, ref requestId, clearNextTransition);
    }

    /// <summary>Films another view from the next frame on.</summary>
    /// <param name="transition">The usual one when null.</param>
    /// <param name="requestId">Comes back with the events of this change.</param>
    /// <param name="clearNextTransition">Without a transition: shows the view now, before this returns.</param>
    /// <returns>False when the view is filmed already.</returns>
    public static bool SetFrameProvider(FrameProvider provider, Transition? transition, ref int requestId, bool clearNextTransition) =>
        Instance.SetFrameProviderInternal(provider, transition, ref requestId, clearNextTransition);

    /// <summary>Keeps the object itself: later changes of it count.</summary>
    public static void SetFrameOffset(FrameOffset frameOffset) => Instance._targetOffset = frameOffset;

    public Vector3 WorldToViewportPoint(Vector3 world) => _primaryCamera == null ? Vector3.Zero : _primaryCamera.WorldToViewport(world);

    /// <summary>The last to ask gets the ears; whoever gives them back leaves them to the first of the others.</summary>
    public void RequestAudioListener(AudioListenerMonitor monitor)
    {
        if (!_audioListenerMonitors.Contains(monitor))
            _audioListenerMonitors.Add(monitor);
        MoveGlobalAudioListener(monitor.Transform);
    }

    public void ReleaseAudioListener(AudioListenerMonitor monitor)
    {
        _audioListenerMonitors.Remove(monitor);
        _audioListenerMonitors.RemoveAll(static other => other == null);
        MoveGlobalAudioListener(_audioListenerMonitors.Count > 0 ? _audioListenerMonitors[0].Transform : Transform);
    }

    public void MoveGlobalAudioListener(Transform parent)
    {
        if (_globalAudioListener == null)
            return;

        _globalAudioListener.Transform.SetParent(parent);
        _globalAudioListener.Transform.LocalPosition = Vector3.Zero;
        _globalAudioListener.SetActive(true);
    }

    protected override void Initialize()
    {
        if (_skyCamera != null)
        {
            SkyCamera = _skyCamera.GetComponent<SkyCamera>();
            _skyCamera.SceneObject.Tag = "SkyCamera";
        }

        if (_primaryCamera != null)
            _primaryCamera.SceneObject.Tag = "MainCamera";
        if (_defaultTransition == null)
        {
            _defaultTransition = SettingsAsset.Create<Transition>();
            _defaultTransition.Name = "DefaultInstantTransition";
        }

        EffectController = new EffectController(this);
        SkyCamController = new SkyCamController(this);
    }

    protected override void OnLateUpdate() => UpdateProviders();

    protected override void OnDestroyed() => EffectController.Dispose();

    bool SetFrameProviderInternal(FrameProvider provider, Transition? transition, ref int requestId, bool clearNextTransition)
    {
        if (provider == _currentProvider)
        {
            requestId = 0;
            return false;
        }

        if (_nextProvider != null)
            AboutToCancelTransitionEvent?.Raise(_nextTransition, _nextTransitionId);

        _nextTransition = transition != null ? transition : clearNextTransition ? null : _defaultTransition;
        _nextProvider = provider;
        requestId = _nextTransitionId = ++_lastRequestId;
        if (clearNextTransition && transition == null)
            UpdateProviders();
        return true;
    }

    void UpdateProviders()
    {
        if (_nextProvider != null)
            TakeNextProvider();

        UpdateCache(_previousProvider, _previousProviderCacheFrame);
        UpdateCache(_currentProvider, _currentProviderCacheFrame);
        if (_currentTransition != null && _transitionNormalizedTime < 1)
            Blend(_currentTransition!);
        else if (_currentProvider != null || _previousProvider != null)
        {
            CurrentFrame = _currentProviderCacheFrame;
            (_offset.FOVScale, _offset.Offset) = (_targetOffset.FOVScale, _targetOffset.OffsetNow);
        }

        if (_currentFrame != null)
        {
            if (_primaryCamera != null)
                Film(_primaryCamera!, _currentFrame);
            SkyCamController.Update(_currentFrame);
        }

        if (_isTransitionComplete)
        {
            var (transition, id) = (_currentTransition, _currentTransitionId);
            _currentTransition = null;
            _transitionCurrentTime = _transitionNormalizedTime = 0;
            _isTransitionComplete = false;
            DidCompleteTransitionEvent.Raise(transition!, id);
        }
    }

    void TakeNextProvider()
    {
        if (_currentProvider == null)
        {
            _previousProvider = null;
            _previousProviderCacheFrame.Snapshot(_currentProviderCacheFrame);
        }
        else
        {
            _previousProvider = _currentProvider;
            _previousProvider.FrameProviderInUse = false;
        }

        _currentProvider = _nextProvider;
        _nextProvider = null;
        _currentProvider!.FrameProviderInUse = true;
        if (_currentTransition != null && _transitionNormalizedTime < 1)
            DidCompleteTransitionEvent.Raise(_currentTransition!, _currentTransitionId);

        (_currentTransition, _currentTransitionId) = (_nextTransition, _nextTransitionId);
        (_nextTransition, _nextTransitionId) = (null, 0);
        _isTransitionComplete = false;
        _transitionCurrentTime = _transitionNormalizedTime = 0;
        WillStartTransitionEvent.Raise(_currentTransition, _currentTransitionId);
    }

    void UpdateCache(FrameProvider? provider, EditableCameraFrame cache)
    {
        if (provider == null)
            return;

        provider.UpdateProvider(_primaryCamera);
        cache.Snapshot(provider.PrimaryCameraFrame);
        if (provider.HasEffects)
            cache.Add(provider.EffectCameraFrame);
    }

    void Blend(Transition transition)
    {
        _transitionCurrentTime += Clock.Delta;
        _transitionNormalizedTime = transition.EvaluateNormalizedTime(_transitionCurrentTime);
        var share = Math.Clamp(_transitionNormalizedTime, 0, 1);
        _offset.FOVScale = float.Lerp(_offset.FOVScale, _targetOffset.FOVScale, share);
        _offset.Offset = Vector2.Lerp(_offset.Offset, _targetOffset.OffsetNow, share);
        _isTransitionComplete = transition.UpdateFrame(_previousProviderCacheFrame, _currentProviderCacheFrame, _transitionNormalizedTime);
        CurrentFrame = transition.CameraFrame;
    }

    void Film(Camera camera, CameraFrame frame)
    {
        camera.ResetProjection();
        camera.Clear = CameraClear.Depth;
        camera.SceneObject.SetActive(frame.CameraEnabled);
        camera.Transform.Position = frame.Position;
        camera.Transform.Rotation = frame.Rotation;
        (camera.FieldOfView, camera.Near, camera.Far) = (frame.FOV, frame.NearClipPlane, frame.FarClipPlane);
        (camera.Orthographic, camera.OrthographicSize) = (frame.Orthographic, frame.OrthographicSize);
        if (frame.Orthographic)
            return;

        var free = _free.Follow(_viewportFrame);
        var scale = Math.Min(free.Width, free.Height);
        camera.Projection = _offset.FOVScale == 0 || frame.FOV == 0
            ? CameraOffsetUtils.SetVanishingPoint(camera, Vector2.Zero, scale, free)
            : CameraOffsetUtils.SetVanishingPoint(camera, _offset.Offset * new Vector2(Fonts.Side, 1), _offset.FOVScale * scale, free);
    }
}
