using System;

namespace Vantro.Engine.Ui;

/// <summary>Movement towards a goal that starts and ends softly.</summary>
internal static class Spring
{
    /// <param name="time">About how long the way takes, in seconds.</param>
    public static float Step(float from, float to, ref float velocity, float time, float seconds)
    {
        // A critically damped spring, with the exponential as a short series.
        var rate = 2 / Math.Max(0.0001f, time);
        var x = rate * seconds;
        var decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
        var distance = from - to;
        var pull = (velocity + rate * distance) * seconds;
        velocity = (velocity - rate * pull) * decay;
        var next = to + (distance + pull) * decay;
        if (to > from == next > to)
        {
            (next, velocity) = (to, 0);
        }

        return next;
    }
}
