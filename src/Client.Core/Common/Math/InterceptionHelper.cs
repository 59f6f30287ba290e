/*
 * Finds the time t at which the target's distance from the shooter equals shotSpeed times t, with
 * all motion taken relative to the shooter. FirstOrderInterceptTime solves that equation,
 * TryFirstOrderIntercept turns the time into a point and checks its range, and FirstOrderIntercept
 * passes on the point without saying whether it is the fallback. Nothing is kept between calls.
 */
using System;
using System.Numerics;

namespace Vantro.Client.Utils;

/// <summary>Where a pursuer of constant speed meets a target that keeps its course.</summary>
public static class InterceptionHelper
{
    const float Negligible = 0.001f;

    /// <summary>The earliest time of a meeting; 0 when there is none.</summary>
    public static float FirstOrderInterceptTime(float shotSpeed, Vector3 targetRelativePosition, Vector3 targetRelativeVelocity)
    {
        float speedSquared = targetRelativeVelocity.LengthSquared();
        if (speedSquared < Negligible)
            return 0;
        // Squaring both sides gives a*t² + b*t + c = 0. For a target 10 ahead that flees at 3 from
        // a shot of speed 5, a is -16, b is 60 and c is 100; the roots are -1.25 and 5, and 5 is
        // returned.
        float a = speedSquared - shotSpeed * shotSpeed;
        float approach = Vector3.Dot(targetRelativeVelocity, targetRelativePosition);
        float c = targetRelativePosition.LengthSquared();
        // At nearly equal speeds the square term vanishes, and dividing by 2 * a would blow up, so
        // the linear rest is solved. A target 10 away that approaches at 5 meets a shot of speed 5
        // after 100 / 100 = 1.
        if (Math.Abs(a) < Negligible)
            return NotNegative(-c / (2 * approach));
        float b = 2 * approach;
        float discriminant = b * b - 4 * a * c;
        if (discriminant < 0)
            return 0;
        float root = MathF.Sqrt(discriminant);
        float first = (-b + root) / (2 * a), second = (-b - root) / (2 * a);
        // Negative roots lie in the past: of two positive ones the earlier counts, otherwise the
        // greater one if it is positive.
        return first > 0 && second > 0 ? Math.Min(first, second) : NotNegative(Math.Max(first, second));
    }

    /// <param name="pathEndPoint">The answer when they don't meet, or meet too far out.</param>
    /// <param name="maxMagnitude">The greatest distance from the origin.</param>
    public static Vector3 FirstOrderIntercept(Vector3 shooterPosition, Vector3 shooterVelocity, float shotSpeed, Vector3 targetPosition,
        Vector3 targetVelocity, Vector3 pathEndPoint, float maxMagnitude)
    {
        TryFirstOrderIntercept(shooterPosition, shooterVelocity, shotSpeed, targetPosition, targetVelocity, pathEndPoint, maxMagnitude, out Vector3 result);
        return result;
    }

    public static bool TryFirstOrderIntercept(Vector3 shooterPosition, Vector3 shooterVelocity, float shotSpeed, Vector3 targetPosition,
        Vector3 targetVelocity, Vector3 pathEndPoint, float maxMagnitude, out Vector3 resultPosition)
    {
        Vector3 relativeVelocity = targetVelocity - shooterVelocity;
        float time = FirstOrderInterceptTime(shotSpeed, targetPosition - shooterPosition, relativeVelocity);
        resultPosition = targetPosition + relativeVelocity * time;
        // A time of 0 normally means no meeting, but for a target that stands still it is
        // accepted, and the point is then the target's own position.
        if ((time > 0 || targetVelocity == Vector3.Zero) && resultPosition.LengthSquared() <= maxMagnitude * maxMagnitude)
            return true;
        resultPosition = pathEndPoint;
        return false;
    }

    static float NotNegative(float value) => value > 0 ? value : 0;
}
