/*
 * Raises a static event once when exactly the set number of fingers has been down, well apart, for
 * more than three seconds. One finger more or less starts everything over and permits the next
 * event.
 */
using System;
using System.Numerics;

namespace Vantro.Client.Core;

/// <summary>Hears three spread fingers that rest on the screen.</summary>
public class GestureListener : Behaviour
{
    const float HoldSeconds = 3;
    const float ClosestSquared = 100000;
    const float NoGesture = -1;

    [Stored] int _minFingerCount = 3;

    float fingersElapsedTime = NoGesture;
    bool fingersToggled;

    public static HubEvent ThreeFingersPressedEvent;

    protected override void OnUpdate()
    {
        var touches = Touches.All;
        if (touches.Count != _minFingerCount)
        {
            fingersToggled = false;
            fingersElapsedTime = NoGesture;
            return;
        }

        // Compares neighbours in the list by squared distance, so they must be about 316 units
        // apart. While two are closer the time stands still, but isn't lost.
        for (var i = 1; i < touches.Count; i++)
            if (Vector2.DistanceSquared(touches[i].Position, touches[i - 1].Position) < ClosestSquared)
                return;

        fingersElapsedTime = Math.Max(0, fingersElapsedTime) + Clock.UnscaledDelta;
        if (fingersElapsedTime <= HoldSeconds || fingersToggled)
            return;

        fingersToggled = true;
        ThreeFingersPressedEvent.Raise();
    }
}
