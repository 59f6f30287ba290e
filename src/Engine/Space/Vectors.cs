using System;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>What the game means by equal, by a direction and by a smooth way.</summary>
public static class Vectors
{
    /// <summary>Nearer to each other than a hundred-thousandth.</summary>
    public static bool AreEqual(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < 1e-10f;

    /// <summary>Equal up to a millionth of the larger number.</summary>
    public static bool AreClose(float a, float b) =>
        MathF.Abs(b - a) < MathF.Max(1e-6f * MathF.Max(MathF.Abs(a), MathF.Abs(b)), float.Epsilon * 8);

    /// <summary>The direction with length 1; zero for what is too short to have one.</summary>
    public static Vector3 Unit(Vector3 v) => v.Length() is > 1e-5f and var length ? v / length : Vector3.Zero;

    /// <summary>The angle between two directions, in degrees.</summary>
    public static float Angle(Vector3 a, Vector3 b) =>
        float.RadiansToDegrees(MathF.Atan2(Vector3.Cross(a, b).Length(), Vector3.Dot(a, b)));

    /// <summary>Turns a direction towards another, at an even pace for even steps.</summary>
    public static Vector3 Slerp(Vector3 from, Vector3 to, float share)
    {
        var turn = Vector3.Cross(from, to);
        // Opposite directions have no shortest way; any will do.
        var axis = turn.LengthSquared() > 1e-10f ? turn : MathF.Abs(from.Y) > 0.9f ? Vector3.UnitX : Vector3.UnitY;
        var angle = MathF.Atan2(turn.Length(), Vector3.Dot(from, to)) * Math.Clamp(share, 0, 1);
        return Vector3.Transform(from, Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), angle));
    }

    /// <summary>Goes at most this far towards the target, never past it.</summary>
    public static Vector3 MoveTowards(Vector3 from, Vector3 to, float distance)
    {
        var way = to - from;
        var length = way.Length();
        return length <= distance || length == 0 ? to : from + way / length * distance;
    }

    public static float MoveTowards(float from, float to, float distance) =>
        MathF.Abs(to - from) <= distance ? to : from + MathF.Sign(to - from) * distance;

    /// <summary>Follows a target like a damped spring that never overshoots, and gets there in about the given time.</summary>
    public static float SmoothDamp(float from, float to, ref float velocity, float time, float seconds, float maximumSpeed = float.PositiveInfinity)
    {
        var (at, v) = (new Vector3(from, 0, 0), new Vector3(velocity, 0, 0));
        at = SmoothDamp(at, new(to, 0, 0), ref v, time, seconds, maximumSpeed);
        velocity = v.X;
        return at.X;
    }

    public static Vector3 SmoothDamp(Vector3 from, Vector3 to, ref Vector3 velocity, float time, float seconds, float maximumSpeed = float.PositiveInfinity)
    {
        if (seconds <= 0)
        {
            return from;
        }

        time = MathF.Max(time, 1e-4f);
        var omega = 2 / time;
        var x = omega * seconds;
        // A cheap form of e^-x that is exact enough for every frame step.
        var decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
        var change = from - to;
        var limit = maximumSpeed * time;
        if (change.Length() > limit)
        {
            change *= limit / change.Length();
        }

        var goal = from - change;
        var temporary = (velocity + omega * change) * seconds;
        velocity = (velocity - omega * temporary) * decay;
        var result = goal + (change + temporary) * decay;
        if (Vector3.Dot(to - from, result - to) > 0)
        {
            velocity = default;
            return to;
        }

        return result;
    }

    /// <summary>Works as <see cref="SmoothDamp(float, float, ref float, float, float, float)"/>, the shorter way round, in degrees.</summary>
    public static float SmoothDampAngle(float from, float to, ref float velocity, float time, float seconds, float maximumSpeed = float.PositiveInfinity) =>
        SmoothDamp(from, from + Turns.Between(from, to), ref velocity, time, seconds, maximumSpeed);
}
