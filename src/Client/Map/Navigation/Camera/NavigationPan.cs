using System;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// The point of the map that the camera looks at. A finger drags it, it coasts on, and it stays within the galaxy or near the
/// system. It can also follow something until the player drags. Its local position is in the coordinates of the depth on view.
/// </summary>
public partial class NavigationPan : Behaviour
{
    /// <summary>Seconds. The map coasts by steps of this length, however long a frame is.</summary>
    const float CoastingStep = 1f / 30;

    [Stored] float _farMagRadiusRatioSystemNormal = 0.85f;
    [Stored] float _farMagRadiusRatioSystemExtended = 0.6f;
    [Stored] float _nearMagRadiusRatioSystemNormal = 0.05f;
    [Stored] float _nearMagRadiusRatioSystemExtended = 0.225f;

    /// <summary>What a step leaves of the coasting.</summary>
    [Stored] float _deltaScaler = 0.92f;

    /// <summary>Centimetres before a finger drags.</summary>
    [Stored] float _minPanDistance = 0.3f;

    /// <summary>How much of the finger's way the map follows from the farthest; from the nearest it is all.</summary>
    [Stored] float _minPanSpeed = 1;
    [Stored] UIFrame _viewportFrame = UIFrame.Main;

    /// <summary>Seconds in which the limits take hold again after something was followed beyond them.</summary>
    [Stored] float _afterTrackingCoolDown = 1;

    NavigationZoom MapZoom => Below(ref field);
    PanRecognizer? _panRecognizer;
    GalaxyExtents _galaxyExtends;
    NodeDepth _nodeDepth;
    Vector3 _systemPosition;
    float _viewRadius;
    float _wasTrackingCoolDown;
    double _lastClickTime = -1;

    /// <summary>The map's way in a step.</summary>
    Vector2 _lastDelta;
    bool _panningStarted;
    bool _isCurrentPanIgnored;
    Tween? _tween;

    /// <summary>The map's place belongs to a change of view; nobody else moves it.</summary>
    public static bool BlockPan { get; set; }

    public Vector3 CurrentPosition => Transform.LocalPosition;
    public Camera SceneCamera => MapZoom.SceneCamera;

    static bool IsNavigationPanEnabled => TutorialManager.IsSceneInputAllowed && !DialogueSystem.IsDialogueActive();
    static bool IsHeld => Touches.Count > 0 || Mouse.IsDown(MouseButton.Left);
    static DeploymentManager Deployments => DeploymentManager.Instance;

    protected override void OnCreated()
    {
        Follow();
    }

    protected override void OnStarted()
    {
        _panRecognizer = new PanRecognizer(_minPanDistance) { MinTouches = 1, MaxTouches = 1 };
        _panRecognizer.AddValidator(RaycastTouchValidator.IsFTUERaycastValid);
        _panRecognizer.AddValidator(RaycastTouchValidator.IsNobodysDrag);
        _panRecognizer.FingersDown += OnFingerDown;
        _panRecognizer.Recognized += OnPanRecognised;
        _panRecognizer.Completed += OnPanCompleted;
        Gestures.Add(_panRecognizer);
    }

    protected override void OnEnabled()
    {
        if (_panRecognizer != null)
            Gestures.Add(_panRecognizer);
    }

    protected override void OnDisabled()
    {
        if (_panRecognizer != null)
            Gestures.Remove(_panRecognizer);
        (_panningStarted, _isCurrentPanIgnored) = (false, false);
    }

    protected override void OnUpdate()
    {
        if (BlockPan)
            return;

        Track();
        // A finger that rests holds the map.
        if (IsHeld && Clock.Time > _lastClickTime + 0.1)
            _lastDelta = Vector2.Zero;
    }

    protected override void OnLateUpdate()
    {
        if (BlockPan || !IsNavigationPanEnabled || IsHeld || _trackingPOI != null || _lastDelta == Vector2.Zero)
            return;

        var left = MathF.Pow(_deltaScaler, Clock.Delta / CoastingStep);
        MoveCamera(_lastDelta * (1 - left) * _deltaScaler / (1 - _deltaScaler), isMomentum: true);
        _lastDelta *= left;
    }

    public void ClearInput() => _lastDelta = Vector2.Zero;

    public void SetFocusPosition(Vector3 focusPosition)
    {
        PrepareMove();
        Transform.LocalPosition = ClampPositionInside(focusPosition);
    }

    public void SetFocusPositionNow(Vector3 focusPosition) => SetFocusPosition(focusPosition);

    public void MoveCameraTo(Vector3 position)
    {
        PrepareMove();
        _tween = Tweens.MoveLocal(Transform, ClampPositionInside(position), 0.5f);
    }

    public void Move(Vector3 delta)
    {
        if (!BlockPan && _trackingPOI == null && !Vectors.AreClose(delta.LengthSquared(), 0))
            Transform.LocalPosition = ClampPositionInside(CurrentPosition + delta);
    }

    /// <summary>Goes along with a battle, which leaves the view where it is when it is followed.</summary>
    public void Drift(Vector3 delta)
    {
        if (!BlockPan && (_trackingPOI == null || _trackingPOI.InteractableType == InteractableType.Battle))
            Transform.LocalPosition = ClampPositionInside(CurrentPosition + delta);
    }

    /// <summary>Pushes the map along, as a finger would.</summary>
    public void Push(Vector2 delta)
    {
        if (BlockPan || !IsNavigationPanEnabled)
            return;

        SetTrackingPOI(null);
        MoveCamera(delta, isMomentum: false);
    }

    public void SetViewParameters(float radius, Vector3 systemPosition) => (_viewRadius, _systemPosition) = (radius, systemPosition);

    public void SetGalaxyViewExtends(GalaxyExtents extends) => _galaxyExtends = extends;

    /// <summary>Whether a point of the map lies in the system. It then ends the tracking.</summary>
    public bool ValidateDoubleTapZoom(Vector3 position)
    {
        if (_trackingPOI != null || Vector3.DistanceSquared(position with { Y = 0 }, _systemPosition) >= _viewRadius * _viewRadius)
            return false;

        SetTrackingPOI(null);
        return true;
    }

    void PrepareMove()
    {
        _tween?.Complete();
        SetTrackingPOI(null);
        _lastDelta = Vector2.Zero;
    }

    void OnFingerDown(PanRecognizer recognizer) =>
        _isCurrentPanIgnored = !ScreenManager.IsScreenPositionOverUiFrame(recognizer.Position, _viewportFrame);

    void OnPanRecognised(PanRecognizer recognizer)
    {
        if (_isCurrentPanIgnored || !_panningStarted && !RaycastTouchValidator.RayCastBlockersNotValid(recognizer.Position))
            return;

        _panningStarted = true;
        _lastClickTime = Clock.Time;
        SetTrackingPOI(null);
        if (BlockPan)
            return;

        var way = PointUnder(recognizer.Position) - PointUnder(recognizer.Position - recognizer.Translation);
        var speed = _minPanSpeed + (1 - MapZoom.NormalizedZoom) * (1 - _minPanSpeed);
        MoveCamera(new Vector2(way.X, way.Z) * speed, isMomentum: false);
    }

    void OnPanCompleted(PanRecognizer recognizer) => (_panningStarted, _isCurrentPanIgnored) = (false, false);

    /// <summary>Listeners hear of a move only when the limits didn't cut it short.</summary>
    void MoveCamera(Vector2 delta, bool isMomentum)
    {
        var wanted = CurrentPosition - new Vector3(delta.X, 0, delta.Y);
        var position = ClampPositionInside(wanted);
        var isFree = Vector3.DistanceSquared(position, wanted) < 0.01f;
        Transform.LocalPosition = position;

        if (isFree)
            NavigationCameraEvents.TriggerCameraMovedEvent(delta);
        if (isMomentum)
            return;

        _lastDelta = Clock.Delta > 0 ? delta * CoastingStep / Clock.Delta : delta;
        if (isFree)
            NavigationCameraEvents.TriggerCameraPannedEvent(delta.LengthSquared());
    }

    Vector3 ClampPositionInside(Vector3 position)
    {
        var inside = _nodeDepth == NodeDepth.Galaxy ? ClampToGalaxy(position) : ClampToSystem(position);
        if (_wasTrackingCoolDown <= 0)
            return inside;

        var hold = Math.Clamp((_afterTrackingCoolDown - _wasTrackingCoolDown) / _afterTrackingCoolDown, 0, 1);
        return Vector3.Lerp(position, inside, hold);
    }

    Vector3 ClampToGalaxy(Vector3 position) => new(
        Math.Clamp(position.X, _galaxyExtends.MinX, _galaxyExtends.MaxX), position.Y, Math.Clamp(position.Z, _galaxyExtends.MinZ, _galaxyExtends.MaxZ));

    /// <summary>Lets the player look farther out from near.</summary>
    Vector3 ClampToSystem(Vector3 position)
    {
        var (far, near) = GameSettingsManager.Instance.IsExtendedZoomOn
            ? (_farMagRadiusRatioSystemExtended, _nearMagRadiusRatioSystemExtended)
            : (_farMagRadiusRatioSystemNormal, _nearMagRadiusRatioSystemNormal);
        var limit = _viewRadius * (far + MathF.Max(0, 1 - MapZoom.NormalizedZoom) * near);
        return position.LengthSquared() > limit * limit ? Vector3.Normalize(position) * limit : position;
    }

    Vector3 PointUnder(Vector2 screenPoint) => MathUtils.GetMouseWorldPos(SceneCamera, new Vector3(screenPoint, 0));
}
