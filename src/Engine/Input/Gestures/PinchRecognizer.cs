using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine.Input;

/// <summary>Two fingers that move apart or together; the wheel counts as such.</summary>
/// <param name="minDistance">Centimetres by which their distance changes before the pinch starts.</param>
public sealed class PinchRecognizer(float minDistance = 0) : GestureRecognizer
{
    private float first;
    private float last;

    /// <summary>Raised with each movement.</summary>
    public event Action<PinchRecognizer>? Recognized;

    public event Action<PinchRecognizer>? Completed;

    /// <summary>How much the distance grew since the last event, as a share of the one at the start.</summary>
    public float ScaleDelta { get; private set; }

    protected override bool TouchesBegan(IReadOnlyList<Touch> touches)
    {
        for (var i = 0; i < touches.Count && Tracked.Count < 2; i++)
        {
            Tracked.Add(touches[i]);
        }

        if (State == GestureState.Possible && Tracked.Count == 2)
        {
            first = last = Math.Max(1, Distance());
            State = GestureState.Began;
        }

        return Tracked.Count == 2;
    }

    protected override void TouchesMoved(IReadOnlyList<Touch> touches)
    {
        if (Tracked.Count < 2 || (State == GestureState.Began && Math.Abs(Distance() - first) < minDistance * Touches.PixelsPerCm))
        {
            return;
        }

        var now = Distance();
        (ScaleDelta, last) = ((now - last) / first, now);
        State = GestureState.RecognizedAndStillRecognizing;
    }

    protected override void TouchesEnded(IReadOnlyList<Touch> touches)
    {
        var wasMoving = State == GestureState.RecognizedAndStillRecognizing;
        ScaleDelta = 0;
        State = GestureState.FailedOrEnded;
        if (wasMoving)
        {
            Completed?.Raise(this);
        }
    }

    protected override void RaiseRecognized() => Recognized?.Raise(this);

    private float Distance() => Vector2.Distance(Tracked[0].Position, Tracked[1].Position);
}
