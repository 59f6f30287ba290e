using System;

namespace Vantro.Client.UI;

/// <summary>Tells a flick to the side from a press. What counts is how fast the pointer is when it lets go. Sides are those of its canvas.</summary>
public class SwipeController : Behaviour, IPointerDownHandler, IPointerUpHandler
{
    /// <summary>Pixels that a finger moves in a sixtieth of a second, at least.</summary>
    [Stored] float _swipeThreshHold = 20;

    const float Sixtieth = 1 / 60f;

    PointerEvent? _pointer;
    bool _isSwipeDetected;
    Direction _swipeDirection;
    float _lastX;
    float _sinceLastX;

    public enum Direction
    {
        Left = 0, Right = 1
    }

    /// <summary>A handler is held once.</summary>
    public HubEvent<Direction> OnSwipeEvent;

    /// <inheritdoc cref="OnSwipeEvent"/>
    public HubEvent OnPressEvent;

    public bool IsSwipeDetected => _isSwipeDetected;

    protected override void OnUpdate()
    {
        if (_pointer == null)
        {
            _isSwipeDetected = false;
            return;
        }

        // However short its frames are, a fast screen doesn't ask for a faster finger.
        _sinceLastX += Clock.UnscaledDelta;
        if (_sinceLastX < Sixtieth)
            return;

        var way = (_pointer.Position.X - _lastX) * Sixtieth / _sinceLastX;
        (_lastX, _sinceLastX) = (_pointer.Position.X, 0);
        _isSwipeDetected = Math.Abs(way) > _swipeThreshHold;
        if (_isSwipeDetected)
            _swipeDirection = way * Fonts.Side < 0 ? Direction.Left : Direction.Right;
    }

    public void OnPointerDown(PointerEvent e) => (_pointer, _isSwipeDetected, _lastX, _sinceLastX) = (e, false, e.Position.X, 0);

    public void OnPointerUp(PointerEvent e)
    {
        _pointer = null;
        if (_isSwipeDetected)
            OnSwipeEvent.Raise(_swipeDirection);
        else
            OnPressEvent.Raise();
    }
}
