using System;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>
/// Two fingers zoom at the point between them, at a pace that grows with their way and dies away after it. The wheel and the
/// keyboard change the distance by shares of itself, so that a notch feels the same from near and far.
/// </summary>
public partial class NavigationZoom
{
    /// <summary>May refuse a pinch. It hears where the two fingers began.</summary>
    public delegate bool CanZoomDelegate(Vector2 touchStart1, Vector2 touchStart2);

    const float InputScaler = 0.01f;
    const float ZoomDeltaLerp = 10;

    /// <summary>Seconds without a finger or a notch after which the player means something new.</summary>
    const float RestDuration = 0.25f;

    /// <summary>Whoever goes on turning the wheel for so many seconds means it.</summary>
    const float LongestRest = 0.5f;

    /// <summary>How much of an open glide is travelled in a second, as a rate.</summary>
    const float GlideRate = 11;

    /// <summary>The wheel leads to what lies at most so far from the pointer, as a share of the screen's height.</summary>
    const float WheelPull = 0.15f;

    [Stored] Curve _zoomCurve = Curve.Line(0, 0.35f, 1, 1);
    [Stored] float _dampStrength = 0.8f;
    [Stored] float _inertiaTarget = 1;
    [Stored] float _zoomDeltaMax = 0.4f;

    /// <summary>How much of the wheel's way the distance follows.</summary>
    [Stored] float _wheelStrength = 1.5f;

    float _zoomDelta;
    float _lastZoomDelta;
    float _speedMulti;
    float _zoomtotal;
    float _glide;
    float _restLeft;
    float _rested;

    /// <summary>Where the wheel turned last: 1 to come closer, -1 to back off.</summary>
    int _turn;
    bool _zoomingIn;
    bool _pinchStarted;
    bool _zoomDisallowed;
    Vector2 _zoomLocation;
    Vector2 _previousPinchDistance;
    Vector3 _worldPoint;
    CanZoomDelegate? _canZoom;

    /// <summary>Takes the place of the point between the fingers.</summary>
    public static Vector2? OverrideZoomLocation { get; set; }

    public event CanZoomDelegate CanZoom
    {
        add => _canZoom += value;
        remove => _canZoom -= value;
    }

    /// <summary>
    /// How far the player went on zooming at the end of the range, as a share of the distance: above 0 at the near end, below 0 at
    /// the far one. It fades with the movement.
    /// </summary>
    public float Overreach { get; private set; }

    /// <summary>The distance at which an open glide will end.</summary>
    public float Aim => Distance * MathF.Exp(-_glide);

    /// <summary>While somebody talks, and for a moment after it: no glide begins then.</summary>
    public bool IsResting => _restLeft > 0;

    /// <summary>Comes closer by a share of the distance, or backs off, in a glide.</summary>
    public void Glide(float share, Vector2 screenPoint)
    {
        if (_restLeft > 0)
        {
            _restLeft = RestDuration;
            return;
        }

        _glide += share;
        _zoomLocation = screenPoint;
    }

    /// <summary>Ends all movement that the player began, and what is still being done of it: whoever turns the wheel to get somewhere shall not rush on there.</summary>
    public void ClearInput()
    {
        (_zoomDelta, _lastZoomDelta, _glide, Overreach) = (0, 0, 0, 0);
        (_restLeft, _rested) = (RestDuration, 0);
    }

    protected override void OnUpdate()
    {
        _isZooming = false;
        _lastZoomDelta = 0;
        _zoomDelta *= _dampStrength;
        Overreach *= MathF.Exp(-Clock.Delta * 2);
        if (Touches.Count < 2)
            (_zoomingIn, _pinchStarted, _zoomtotal) = (false, false, 0);
        if (Gestures.IsBlocked || !TutorialManager.IsSceneInputAllowed)
            ClearInput();
        else if (HasTurnedBack())
            _restLeft = 0;
        if (_restLeft > 0)
        {
            _rested += Clock.UnscaledDelta;
            _restLeft = _rested >= LongestRest ? 0 : Touches.Count > 0 ? RestDuration : _restLeft - Clock.UnscaledDelta;
            _previousPinchDistance = Vector2.Zero;
            return;
        }

        if (Touches.Count == 2 && !_zoomDisallowed)
            Pinch(Touches.All[0], Touches.All[1]);
        else
            (_zoomDisallowed, _previousPinchDistance) = (_zoomDisallowed && Touches.Count == 2, Vector2.Zero);

        if (Vectors.AreClose(_zoomDelta, 0) || IgnoreIO || UserInputDisabled)
            return;

        _worldPoint = PointUnder(_zoomLocation);
        _lastZoomDelta = _zoomDelta * ZoomSpeed * _speedMulti;
        Step();
    }

    /// <summary>Eases the camera back into its range, and lets it glide.</summary>
    protected override void OnLateUpdate()
    {
        if (IgnoreIO)
            return;

        if (!UserInputDisabled && MathF.Abs(_glide) > 0.0005f)
        {
            var share = _glide * (1 - MathF.Exp(-Clock.Delta * GlideRate));
            _glide -= share;
            _lastZoomDelta += Distance * (1 - MathF.Exp(-share));
        }

        _worldPoint = PointUnder(_zoomLocation);
        Step();
    }

    /// <summary>Whoever turns the wheel the other way means something new.</summary>
    bool HasTurnedBack()
    {
        if (Touches.Count != 2 || Touches.All[0] is not { IsIndirect: true } first)
            return false;

        var second = Touches.All[1];
        var turn = MathF.Sign(Vector2.Distance(first.Position, second.Position) - Vector2.Distance(first.PreviousPosition, second.PreviousPosition));
        if (turn == 0 || turn == _turn)
            return false;

        _turn = turn;
        return true;
    }

    void Pinch(Touch first, Touch second)
    {
        var current = first.Position - second.Position;
        // One pair of fingers may follow another without a frame between them, as the wheel's do.
        var isNew = _previousPinchDistance == Vector2.Zero || first.Phase == TouchPhase.Began || second.Phase == TouchPhase.Began;
        var previous = isNew ? current : _previousPinchDistance;
        _previousPinchDistance = current;
        if (!_pinchStarted && !StartPinch(first, second))
            return;

        if (first.IsIndirect)
        {
            _glide += MathF.Log(MathF.Max(current.Length(), 1) / MathF.Max(previous.Length(), 1)) * _wheelStrength;
            return;
        }

        var delta = Math.Clamp((current.Length() - previous.Length()) * InputScaler, -_zoomDeltaMax, _zoomDeltaMax);
        _zoomDelta = MathUtils.Lerp(_zoomDelta, delta, Clock.Delta * ZoomDeltaLerp);
        if (_zoomingIn != _zoomDelta < 0)
            (_zoomtotal, _zoomingIn) = (0, !_zoomingIn);
        _zoomtotal += MathF.Abs(_zoomDelta);
        _speedMulti = _zoomCurve.At(Math.Clamp(_zoomtotal / _inertiaTarget, 0, 1));
    }

    /// <summary>A refusal holds until a finger is lifted.</summary>
    bool StartPinch(Touch first, Touch second)
    {
        foreach (var mayZoom in Delegate.EnumerateInvocationList(_canZoom))
        {
            if (!mayZoom(first.Position, second.Position))
            {
                (_zoomDisallowed, _previousPinchDistance) = (true, Vector2.Zero);
                return false;
            }
        }

        (_pinchStarted, _zoomtotal) = (true, 0);
        var middle = (first.Position + second.Position) / 2;
        _zoomLocation = OverrideZoomLocation ?? (first.IsIndirect ? POI.PullToNearest(SceneCamera, middle, Screen.Height * WheelPull) : middle);
        return true;
    }

    /// <summary>Zooms by the open way, and keeps what lay under the fingers there.</summary>
    void Step()
    {
        var before = Distance;
        if (_lastZoomDelta < 0 && !ZoomOutAllowed)
            _lastZoomDelta = 0;

        var allowed = _lastZoomDelta <= 0
            ? Math.Clamp(_lastZoomDelta, MathF.Min(before - Maximum, 0), 0)
            : Math.Clamp(_lastZoomDelta, 0, MathF.Max(before - Minimum, 0));
        Overreach += (_lastZoomDelta - allowed) / MathF.Max(before, 1);

        var distance = before - allowed;
        distance = MathUtils.Lerp(distance, Math.Clamp(distance, Minimum, Maximum), DistanceLerp);
        if (Vectors.AreClose(distance, before))
            return;

        Distance = distance;
        MapPan.Move(_worldPoint - PointUnder(_zoomLocation));
        ReportZoomChange();
    }

    Vector3 PointUnder(Vector2 screenPoint) => MathUtils.GetMouseWorldPos(SceneCamera, new Vector3(screenPoint, 0));
}
