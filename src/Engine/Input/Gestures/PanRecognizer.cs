/*
 * Follows the middle of the direct touches and reports how far it moves between events.
 * TouchesBegan gathers fingers until there are enough, TouchesMoved waits for the minimum distance
 * and then reports each movement, and a finger too many or too few leads to End. The origin is set
 * anew whenever the pan goes on with other fingers.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine.Input;

/// <summary>Fingers that move together.</summary>
/// <param name="minDistance">Centimetres that they move before the pan starts.</param>
public sealed class PanRecognizer(float minDistance = 0.5f) : GestureRecognizer
{
    private Vector2 origin;

    /// <summary>The fingers are down, nothing has moved yet.</summary>
    public event Action<PanRecognizer>? FingersDown;

    /// <summary>Raised with each movement.</summary>
    public event Action<PanRecognizer>? Recognized;

    public event Action<PanRecognizer>? Completed;

    public int MinTouches { get; set; } = 1;

    public int MaxTouches { get; set; } = 2;

    /// <summary>Movement since the last event, in pixels of the screen.</summary>
    public Vector2 Translation { get; private set; }

    protected override bool TouchesBegan(IReadOnlyList<Touch> touches)
    {
        var before = Tracked.Count;
        foreach (var touch in touches)
        {
            if (!touch.IsIndirect)
            {
                Tracked.Add(touch);
            }
        }

        // Ending clears Tracked, and only touches that begin are offered again, so fingers still
        // down can't start another pan.
        if (Tracked.Count > MaxTouches)
        {
            End();
            return false;
        }

        if (Tracked.Count > before)
        {
            // A finger at x 100 joined by one at 300 shifts the middle to 200; with the old origin
            // that would count as movement.
            origin = Middle();
            if (State == GestureState.Possible && Tracked.Count >= MinTouches)
            {
                State = GestureState.Began;
                FingersDown?.Raise(this);
            }
        }

        return Tracked.Count > before;
    }

    protected override void TouchesMoved(IReadOnlyList<Touch> touches)
    {
        var now = Middle();
        if (State == GestureState.Possible
            || (State == GestureState.Began && Vector2.Distance(now, origin) < minDistance * Touches.PixelsPerCm))
        {
            // The origin stays, so small movements add up and the first Translation holds the
            // whole way.
            return;
        }

        (Translation, origin) = (now - origin, now);
        // Comes after Translation, since the setter raises Recognized at once.
        State = GestureState.RecognizedAndStillRecognizing;
    }

    protected override void TouchesEnded(IReadOnlyList<Touch> touches)
    {
        foreach (var touch in touches)
        {
            Tracked.Remove(touch);
        }

        if (Tracked.Count < MinTouches)
        {
            End();
        }
        else
        {
            origin = Middle();
        }
    }

    protected override void RaiseRecognized() => Recognized?.Raise(this);

    private void End()
    {
        // Read first, because the setter below resets the state to Possible.
        var wasMoving = State == GestureState.RecognizedAndStillRecognizing;
        Translation = Vector2.Zero;
        State = GestureState.FailedOrEnded;
        if (wasMoving)
        {
            Completed?.Raise(this);
        }
    }
}
