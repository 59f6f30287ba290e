/*
 * Recognises a double tap by a touch that already carries a tap count of 2, so the taps aren't
 * counted here. TouchesBegan tracks that touch and notes the time; TouchesEnded decides by its
 * length and its way whether the gesture is recognised or has failed. RaiseRecognized then passes
 * the recogniser itself to the subscribers.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

/// <summary>Recognises a double tap: two quick ones at one place. It goes by the game's time.</summary>
public class TKDoubleTapRecognizer : GestureRecognizer
{
    readonly float _maxDurationForTapConsideration;

    // Compared with the square of the way.
    readonly float _maxDeltaMovementForTapConsideration;

    double _currentTouchBeganTime;

    public TKDoubleTapRecognizer() : this(0.5f, 5)
    {
    }

    /// <param name="maxDurationForTapConsideration">In seconds.</param>
    /// <param name="maxDeltaMovementForTapConsideration">In units of the size that gestures are designed for.</param>
    public TKDoubleTapRecognizer(float maxDurationForTapConsideration, float maxDeltaMovementForTapConsideration)
    {
        _maxDurationForTapConsideration = maxDurationForTapConsideration;
        _maxDeltaMovementForTapConsideration = maxDeltaMovementForTapConsideration * Gestures.DistanceFactor;
    }

    public event Action<TKDoubleTapRecognizer>? gestureRecognizedEvent;

    protected override bool TouchesBegan(IReadOnlyList<Touch> touches)
    {
        // Once a tap is followed the state is no longer Possible, so further touches are refused
        // until it is again.
        if (State != GestureState.Possible || touches.FirstOrDefault(static touch => touch.TapCount == 2) is not { } tap)
            return false;

        Tracked.Add(tap);
        // The time runs from the start of the second touch, so the limit covers how long that one
        // lasts and not the gap between the two.
        _currentTouchBeganTime = Clock.Time;
        State = GestureState.Began;
        return true;
    }

    protected override void TouchesMoved(IReadOnlyList<Touch> touches)
    {
    }

    protected override void TouchesEnded(IReadOnlyList<Touch> touches)
    {
        var tap = touches[0];
        // Only the start and the end are compared; a detour in between goes unnoticed, as
        // TouchesMoved does nothing.
        var rested = Vector2.DistanceSquared(tap.Position, tap.StartPosition) <= _maxDeltaMovementForTapConsideration;
        var wasQuick = Clock.Time < _currentTouchBeganTime + _maxDurationForTapConsideration;
        // A touch that finishes in another phase than Ended fails, however short and still it was.
        State = tap.Phase == TouchPhase.Ended && rested && wasQuick ? GestureState.Recognized : GestureState.FailedOrEnded;
    }

    protected override void RaiseRecognized() => gestureRecognizedEvent?.Raise(this);
}
