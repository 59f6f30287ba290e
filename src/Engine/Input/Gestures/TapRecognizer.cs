using System;
using System.Collections.Generic;

namespace Vantro.Engine.Input;

/// <summary>A short touch that stays in its place.</summary>
/// <param name="maxDuration">In seconds.</param>
/// <param name="maxMovement">In centimetres.</param>
public sealed class TapRecognizer(float maxDuration = 0.5f, float maxMovement = 1) : RestingRecognizer(maxMovement)
{
    public event Action<TapRecognizer>? Recognized;

    public int TapsRequired { get; set; } = 1;

    /// <summary>How many there were in the same place until now, each soon after the last.</summary>
    public int Taps { get; private set; }

    protected override void TouchesEnded(IReadOnlyList<Touch> touches)
    {
        var first = touches[0];
        Taps = first.TapCount;
        State = State == GestureState.Began && first.Phase == TouchPhase.Ended && first.TapCount >= TapsRequired
            && Clock.UnscaledTime - first.StartTime <= maxDuration
                ? GestureState.Recognized
                : GestureState.FailedOrEnded;
    }

    protected override void RaiseRecognized() => Recognized?.Raise(this);
}
