using System;
using System.Collections.Generic;

namespace Vantro.Engine.Input;

/// <summary>A touch that rests in its place. It is recognised while the finger is still down.</summary>
/// <param name="minDuration">In seconds.</param>
/// <param name="maxMovement">In centimetres.</param>
public sealed class LongPressRecognizer(float minDuration = 0.5f, float maxMovement = 1) : RestingRecognizer(maxMovement)
{
    public event Action<LongPressRecognizer>? Recognized;

    /// <summary>The finger of a recognised press was lifted.</summary>
    public event Action<LongPressRecognizer>? Completed;

    protected override void TouchesEnded(IReadOnlyList<Touch> touches)
    {
        var wasRecognized = State == GestureState.RecognizedAndStillRecognizing;
        State = GestureState.FailedOrEnded;
        if (wasRecognized)
        {
            Completed?.Raise(this);
        }
    }

    protected override void TimePassed()
    {
        if (State == GestureState.Began && Clock.UnscaledTime - Tracked[^1].StartTime >= minDuration)
        {
            State = GestureState.RecognizedAndStillRecognizing;
        }
    }

    protected override void RaiseRecognized() => Recognized?.Raise(this);
}
