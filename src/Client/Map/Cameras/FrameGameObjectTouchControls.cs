using System.Numerics;

namespace Vantro.Client.Core;

/// <summary>
/// The player's hand on a <see cref="FrameGameObject"/>: a drag turns the view, a double click shows one thing of a group alone, and another one
/// beside it the whole group again. After a while the view drifts back to where it began.
/// </summary>
public class FrameGameObjectTouchControls : Behaviour
{
    const float DegreesPerUnit = 0.1f;
    const float Reach = 10000;

    /// <summary>Least and most degrees from where the view began. The next is for the heading, and the last two for one thing alone.</summary>
    [Stored] Vector2 _pitchRange = new(-10, 20);
    [Stored] Vector2 _headingRange = new(-30, 30);
    [Stored] Vector2 _singlePitchRange = new(-60, 60);
    [Stored] Vector2 _singleHeadingRange = new(-90, 90);

    /// <summary>How far beyond them a drag can pull. Let go, the view springs back.</summary>
    [Stored] float _softSpringPadding = 10;

    /// <summary>Seconds without a touch until the view moves by itself.</summary>
    [Stored] float _maxIdleDuration = 3;
    [Stored] float _idleAnimationSmoothTime = 6;
    [Stored] int _shipLayerMask = Layers.All;

    readonly MathUtils.SoftLimitedSpringData _pitch = new();
    readonly MathUtils.SoftLimitedSpringData _heading = new();
    readonly PanRecognizer _pan = new() { MaxTouches = 1 };
    readonly TKDoubleTapRecognizer _doubleTap = new(0.5f, 20);

    FrameGameObject Framer => Beside(ref field);
    SceneObject? _group;
    SceneObject? _single;
    Vector3 _start;
    Vector2 _dragged;
    float _smoothTime;
    double _lastTouch;

    /// <summary>Another one is shown, but not by <see cref="ForceShipSelected"/>; null for the whole group.</summary>
    public HubEvent<SceneObject?> ShipTapped;

    /// <summary>What is dragged while it is off would turn the view at once later.</summary>
    public bool UserPanAllowed => IsActiveAndEnabled;

    /// <param name="ship">Null for the whole group.</param>
    public void ForceShipSelected(SceneObject? ship)
    {
        Touch();
        _single = ship;
        Framer.Target = ship == null ? _group : ship;
        SetLimits();
        if (ship == null)
            (_pitch.current, _heading.current) = (0, 0);
    }

    protected override void OnStarted()
    {
        (_group, _start, _smoothTime) = (Framer.Target, Framer.DesiredEulerAngles, Framer.SmoothTime);
        SetLimits();
        _pan.Recognized += pan => _dragged += UserPanAllowed ? pan.Translation / Gestures.Scale : Vector2.Zero;
        _doubleTap.gestureRecognizedEvent += OnDoubleTap;
        foreach (GestureRecognizer gesture in (GestureRecognizer[])[_pan, _doubleTap])
        {
            gesture.AddValidator(RaycastTouchValidator.RayCastBlockersNotValid);
            Gestures.Add(gesture);
        }
    }

    protected override void OnDestroyed()
    {
        Gestures.Remove(_pan);
        Gestures.Remove(_doubleTap);
    }

    protected override void OnUpdate()
    {
        if (Framer.Target != _group && (_single == null || !_single.ActiveInHierarchy))
            Show(null);

        var isDragging = _dragged != Vector2.Zero;
        var isIdle = Clock.Time - _lastTouch > _maxIdleDuration && _single == null;
        if (isDragging)
            Touch();
        else if (isIdle)
            (Framer.SmoothTime, _pitch.current, _heading.current) = (_idleAnimationSmoothTime, 0, 0);

        (_pitch.dragging, _pitch.delta) = (isDragging, -_dragged.Y * DegreesPerUnit);
        (_heading.dragging, _heading.delta) = (isDragging, _dragged.X * DegreesPerUnit);
        _dragged = Vector2.Zero;
        Framer.DesiredEulerAngles = _start + new Vector3(MathUtils.SoftLimitedSpring(_pitch), MathUtils.SoftLimitedSpring(_heading), 0);
    }

    void OnDoubleTap(TKDoubleTapRecognizer tap)
    {
        var hit = Collider.Cast(GetComponent<Camera>()!.ScreenRay(tap.Position), Reach, _shipLayerMask)?.Collider.SceneObject;
        if (hit == _single)
            hit = null;
        if (hit == null && _single == null)
            return;

        Show(hit);
    }

    void Show(SceneObject? ship)
    {
        ForceShipSelected(ship);
        ShipTapped.Raise(ship);
    }

    void Touch() => (_lastTouch, Framer.SmoothTime) = (Clock.Time, _smoothTime);

    void SetLimits()
    {
        Limit(_pitch, _single == null ? _pitchRange : _singlePitchRange);
        Limit(_heading, _single == null ? _headingRange : _singleHeadingRange);
    }

    void Limit(MathUtils.SoftLimitedSpringData spring, Vector2 range)
    {
        (spring.softMin, spring.softMax) = (range.X, range.Y);
        (spring.hardMin, spring.hardMax) = (range.X - _softSpringPadding, range.Y + _softSpringPadding);
    }
}
