/*
 * Turns touches into placing, turning, moving, lifting and scaling the ship. ListenToFingers makes
 * the recognizers when the manager is enabled, and LeaveFingers removes them when it is disabled.
 * Pan, pinch and long press report to Touch, which keeps the three flags and tells the context
 * when handling begins or ends. Handle does the work of the Move and Height tools for taps, drags
 * and held fingers; in Rotation it does nothing, and OnPan turns the ship itself.
 */
using System;
using System.Numerics;

namespace Vantro.Client.AR;

// How the player handles the ship: a tap places it, and then each tool has a drag, a tap and a long press of its own.
public partial class ArManager
{
    /// <summary>Centimetres that a finger has to move before the view does.</summary>
    const float MinimumPan = 0.5f;

    /// <summary>Degrees for each unit that the finger moves in a second.</summary>
    [Stored] float _rotationMultiplier = 3;

    GestureRecognizer[] _gestures = [];
    bool _isPanning;
    bool _isPinching;
    bool _isLongPress;

    void ListenToFingers()
    {
        _isPanning = _isPinching = _isLongPress = false;
        var pan = new PanRecognizer(MinimumPan) { MaxTouches = 1 };
        pan.Recognized += OnPan;
        pan.Completed += _ => Touch(false, _isPinching, _isLongPress);
        var tap = new TapRecognizer();
        tap.Recognized += OnTap;
        var pinch = new PinchRecognizer();
        pinch.Recognized += OnPinch;
        pinch.Completed += _ => Touch(_isPanning, false, _isLongPress);
        var press = new LongPressRecognizer();
        press.Recognized += _ => Touch(_isPanning, _isPinching, true);
        press.Completed += _ => Touch(_isPanning, _isPinching, false);
        _gestures = [pan, tap, pinch, press];
        foreach (var gesture in _gestures)
        {
            gesture.AddValidator(RaycastTouchValidator.RayCastBlockersNotValid);
            Gestures.Add(gesture);
        }
    }

    void LeaveFingers()
    {
        foreach (var gesture in _gestures)
            Gestures.Remove(gesture);
    }

    /// <summary>A finger that rests on the ship holds it.</summary>
    void FollowFinger()
    {
        if (_isLongPress && Touches.Count == 1)
            Handle(Touches.All[0].Position);
    }

    void OnTap(TapRecognizer tap)
    {
        if (IsPlaced)
        {
            // While a long press lasts, FollowFinger already handles the finger.
            if (!_isLongPress)
                Handle(tap.Position);
        }
        else if (TryFindSurface(out var place))
        {
            Place(place);
        }
    }

    void OnPan(PanRecognizer pan)
    {
        // A drag ends the long press, or FollowFinger would handle the same finger as well.
        Touch(true, _isPinching, false);
        if (!IsPlaced)
            return;
        if (_context?.CurrentControlState is not ArControlState.Rotation)
        {
            Handle(pan.Position);
            return;
        }

        // With a multiplier of 3 and a Delta of 0.02, a translation of 600 gives 36 degrees, about
        // 0.63 radians.
        var turn = pan.Translation * _rotationMultiplier * Clock.Delta * MathF.PI / 180;
        var (ship, eye) = (_arObjectRoot.Transform, _camera.Transform);
        // The product applies from right to left: the ship's present rotation first, then the
        // turns about the camera's axes. So a drag turns the ship as the player sees it, however
        // it already stands.
        ship.Rotation = Quaternion.CreateFromAxisAngle(eye.Right, turn.Y) * Quaternion.CreateFromAxisAngle(eye.Up, -turn.X) * ship.Rotation;
    }

    void OnPinch(PinchRecognizer pinch)
    {
        Touch(_isPanning, true, _isLongPress);
        if (IsPlaced && Touches.Count > 1)
            SetShipScale(_currentScale * (1 + pinch.ScaleDelta));
    }

    /// <summary>Moves or lifts the ship to a point of the screen.</summary>
    void Handle(Vector2 point)
    {
        var ship = _arObjectRoot.Transform;
        if (_context?.CurrentControlState is ArControlState.Move)
        {
            var ray = _camera.ScreenRay(point);
            // Finds where the ray meets the height of the surface: from 1.5 above it, with a
            // Direction.Y of -0.5, the distance is 3. A level ray gives no finite number and one
            // that points away a negative one; both leave the ship where it is.
            var distance = (_initialYPos - ray.Origin.Y) / ray.Direction.Y;
            if (float.IsFinite(distance) && distance > 0)
                SetShipPosition((ray.Origin + ray.Direction * distance) with { Y = _initialYPos }, true);
        }
        else if (_context?.CurrentControlState is ArControlState.Height)
        {
            var distance = Vector3.Distance(ship.Position, _camera.Transform.Position);
            // The point is taken at the ship's distance from the camera. Only its height is used,
            // and the surface is the lowest it can go.
            ship.Position = ship.Position with { Y = Math.Max(_initialYPos, _camera.ScreenToWorld(new Vector3(point, distance)).Y) };
        }
    }

    void Touch(bool isPanning, bool isPinching, bool isLongPress)
    {
        // Judged over all three flags together, so a pan that ends while a pinch goes on raises
        // nothing.
        var (before, now) = (_isPanning || _isPinching || _isLongPress, isPanning || isPinching || isLongPress);
        (_isPanning, _isPinching, _isLongPress) = (isPanning, isPinching, isLongPress);
        if (before != now)
            _context?.TriggerOnInteractingWithShipEvent(now);
    }
}
