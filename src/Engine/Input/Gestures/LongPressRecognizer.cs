using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine.Input;

/// <summary>A touch that rests in its place. It is recognised while the finger is still down.</summary>
/// <param name="minDuration">In seconds.</param>
/// <param name="maxMovement">In centimetres.</param>
public sealed class LongPressRecognizer(float minDuration = 0.5f, float maxMovement = 1, int touchesRequired = 1) : GestureRecognizer
{
    public event Action<LongPressRecognizer>? Recognized;

    /// <summary>The finger of a recognised press was lifted.</summary>
    public event Action<LongPressRecognizer>? Completed;

    protected override bool TouchesBegan(IReadOnlyList<Touch> touches)
    {
        if (State != GestureState.Possible)
        {
            return false;
        }

        for (var i = 0; i < touches.Count && Tracked.Count < touchesRequired; i++)
        {
            if (!touches[i].IsIndirect)
            {
                Tracked.Add(touches[i]);
            }
        }

        if (Tracked.Count == touchesRequired)
        {
            State = GestureState.Began;
        }

        return Tracked.Count > 0;
    }

    protected override void TouchesMoved(IReadOnlyList<Touch> touches)
    {
        foreach (var touch in touches)
        {
            if (State == GestureState.Began && Vector2.Distance(touch.Position, touch.StartPosition) > maxMovement * Touches.PixelsPerCm)
            {
                State = GestureState.FailedOrEnded;
                return;
            }
        }
    }

    protected override void TouchesEnded(IReadOnlyList<Touch> touches)
    {
        var wasRecognized = State == GestureState.RecognizedAndStillRecognizing;
        State = GestureState.FailedOrEnded;
        if (wasRecognized)
        {
            Completed?.Invoke(this);
        }
    }

    protected override void TimePassed()
    {
        if (State == GestureState.Began && Clock.UnscaledTime - Tracked[^1].StartTime >= minDuration)
        {
            State = GestureState.RecognizedAndStillRecognizing;
        }
    }

    protected override void RaiseRecognized() => Recognized?.Invoke(this);
}
