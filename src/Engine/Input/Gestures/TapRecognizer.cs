using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine.Input;

/// <summary>A short touch that stays in its place.</summary>
/// <param name="maxDuration">In seconds.</param>
/// <param name="maxMovement">In centimetres.</param>
public sealed class TapRecognizer(float maxDuration = 0.5f, float maxMovement = 1) : GestureRecognizer
{
    public event Action<TapRecognizer>? Recognized;

    public int TapsRequired { get; set; } = 1;

    public int TouchesRequired { get; set; } = 1;

    protected override bool TouchesBegan(IReadOnlyList<Touch> touches)
    {
        if (State != GestureState.Possible)
        {
            return false;
        }

        for (var i = 0; i < touches.Count && Tracked.Count < TouchesRequired; i++)
        {
            if (!touches[i].IsIndirect)
            {
                Tracked.Add(touches[i]);
            }
        }

        if (Tracked.Count == TouchesRequired)
        {
            State = GestureState.Began;
        }

        return Tracked.Count > 0;
    }

    protected override void TouchesMoved(IReadOnlyList<Touch> touches)
    {
        foreach (var touch in touches)
        {
            if (Vector2.Distance(touch.Position, touch.StartPosition) > maxMovement * Touches.PixelsPerCm)
            {
                State = GestureState.FailedOrEnded;
                return;
            }
        }
    }

    protected override void TouchesEnded(IReadOnlyList<Touch> touches)
    {
        var first = touches[0];
        State = State == GestureState.Began && first.Phase == TouchPhase.Ended && first.TapCount >= TapsRequired
            && Clock.UnscaledTime - first.StartTime <= maxDuration
                ? GestureState.Recognized
                : GestureState.FailedOrEnded;
    }

    protected override void RaiseRecognized() => Recognized?.Invoke(this);
}
