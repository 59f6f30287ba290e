using System;
using System.Numerics;

namespace Vantro.Client.Core;

/// <summary>The numeric functions that the client shares.</summary>
public static partial class MathUtils
{
    const float RadiansToDegrees = 57.29578f;

    /// <summary>Halves go away from zero.</summary>
    public static int Round(float number) => (int)(number > 0 ? MathF.Floor(number + 0.5f) : MathF.Ceiling(number - 0.5f));

    /// <inheritdoc cref="Round"/>
    public static double RoundDouble(double number) => number > 0 ? Math.Floor(number + 0.5) : Math.Ceiling(number - 0.5);

    public static T Clamp<T>(T value, T min, T max) where T : IComparable<T> =>
        value.CompareTo(min) < 0 ? min : value.CompareTo(max) <= 0 ? value : max;

    public static float Lerp(float lhs, float rhs, float t) => lhs + (rhs - lhs) * t;

    /// <summary>Carries a value from one range into another and keeps it there. The ranges may run backwards.</summary>
    public static float LinearMap(float inVal, float inFrom, float inTo, float outFrom, float outTo) =>
        Math.Clamp(LinearMapUnclamped(inVal, inFrom, inTo, outFrom, outTo), Math.Min(outFrom, outTo), Math.Max(outFrom, outTo));

    /// <inheritdoc cref="LinearMap(float, float, float, float, float)"/>
    public static int LinearMap(int inVal, int inFrom, int inTo, int outFrom, int outTo)
    {
        var t = inFrom == inTo ? 0 : ((double)inVal - inFrom) / ((double)inTo - inFrom);
        var value = outFrom + Round((float)(t * ((double)outTo - outFrom)));
        return Math.Clamp(value, Math.Min(outFrom, outTo), Math.Max(outFrom, outTo));
    }

    public static float LinearMapUnclamped(float inVal, float inFrom, float inTo, float outFrom, float outTo) =>
        inFrom == inTo ? outFrom : Lerp(outFrom, outTo, (inVal - inFrom) / (inTo - inFrom));

    /// <summary>The remainder with the sign of the divisor.</summary>
    public static int Mod(int a, int b) => (a % b + b) % b;

    /// <summary>Brings whole degrees into 0 to 359. What lies between 359 and 360 comes out just below zero.</summary>
    public static float WrapAngle(float angle)
    {
        // Taking one turn after another from a huge angle never ends.
        angle %= 360;
        if (angle < 0)
            angle += 360;
        if (angle > 359)
            angle -= 360;
        return angle;
    }

    /// <summary>Measures degrees; positive when the turn from one to the other goes round the normal.</summary>
    public static float SignedAngle(Vector3 v1, Vector3 v2, Vector3 n) =>
        MathF.Atan2(Vector3.Dot(Vector3.Cross(v1, v2), n), Vector3.Dot(v1, v2)) * RadiansToDegrees;

    /// <summary>A point of the smooth curve through four points, between the second and the third.</summary>
    public static Vector3 Catrom(Vector3 a, Vector3 b, Vector3 c, Vector3 d, float t) =>
        0.5f * (2 * b + t * (c - a + t * (2 * a - 5 * b + 4 * c - d + t * (3 * b - a - 3 * c + d))));

    /// <summary>Theta is the elevation above the x-z plane, phi the way round from x towards z; both in radians.</summary>
    public static Vector3 SphericalToCartesian(float r, float theta, float phi) =>
        r * new Vector3(MathF.Cos(theta) * MathF.Cos(phi), MathF.Sin(theta), MathF.Cos(theta) * MathF.Sin(phi));

    /// <summary>How far a camera stands from a sphere that it is to show; the field of view in radians.</summary>
    public static float DistanceForFOV(float fov, float aspect, float radius) =>
        radius / MathF.Atan(MathF.Tan(fov * 0.5f) * aspect);

    /// <summary>Degrees of view that show a ball of this radius whole.</summary>
    public static float FOVForDistance(float distance, float aspect, float radius) =>
        2 * MathF.Atan(radius / distance) * RadiansToDegrees / aspect;

    /// <summary>Two fractions in one number, each in as many steps as the precision says.</summary>
    public static float Pack2In1(Vector2 unpacked, float precision) =>
        MathF.Floor(unpacked.Y * (precision - 1)) + MathF.Floor(unpacked.X * (precision - 1)) * precision;

    public static Vector2 Unpack1To2(float packed, float precision) =>
        new Vector2(MathF.Floor(packed / precision), packed % precision) / (precision - 1);
}
