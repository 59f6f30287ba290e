/*
 * Gathers direct touches until the required number is down, then holds the state at Began while
 * they rest. Failing resets the recogniser through the state's setter. Derived classes decide when
 * resting counts as recognised.
 */
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine.Input;

/// <summary>Base of the gestures whose fingers stay in their place. One finger more, and it is another gesture.</summary>
/// <param name="maxMovement">In centimetres.</param>
public abstract class RestingRecognizer(float maxMovement) : GestureRecognizer
{
    public int TouchesRequired { get; set; } = 1;

    protected override bool TouchesBegan(IReadOnlyList<Touch> touches)
    {
        foreach (var touch in touches)
        {
            if (!touch.IsIndirect)
            {
                Tracked.Add(touch);
            }
        }

        // With two required, the first finger leaves the state at Possible, so the second may come
        // in a later frame; once begun, another touch ends it.
        if (Tracked.Count > TouchesRequired || (Tracked.Count > 0 && State != GestureState.Possible))
        {
            State = GestureState.FailedOrEnded;
        }
        else if (Tracked.Count == TouchesRequired)
        {
            State = GestureState.Began;
        }

        return Tracked.Count > 0;
    }

    protected override void TouchesMoved(IReadOnlyList<Touch> touches)
    {
        foreach (var touch in touches)
        {
            // Measured from where each touch began, so slow drift adds up too.
            if (State == GestureState.Began && Vector2.Distance(touch.Position, touch.StartPosition) > maxMovement * Touches.PixelsPerCm)
            {
                State = GestureState.FailedOrEnded;
                return;
            }
        }
    }
}
