/*
 * Gives positions as immutable float pairs with vector arithmetic, so that a place can be built
 * from a centre plus an offset and a distance read as the Length of a difference.
 */
using System;
using System.Text.Json.Nodes;
using System.Text.Json.Serialization;

namespace Orvex.LocalServer.Galaxy;

/// <summary>A place on the plane of a system, or of the galaxy.</summary>
internal readonly record struct Spot(float X, float Y)
{
    /// <summary>
    /// Derived from X and Y, so System.Text.Json leaves it out.
    /// </summary>
    [JsonIgnore]
    public float Length => MathF.Sqrt(X * X + Y * Y);

    public static Spot operator +(Spot a, Spot b) => new(a.X + b.X, a.Y + b.Y);

    public static Spot operator -(Spot a, Spot b) => new(a.X - b.X, a.Y - b.Y);

    public static Spot operator *(Spot a, float factor) => new(a.X * factor, a.Y * factor);

    /// <summary>
    /// The angle is in radians: At(0, 5) is (5, 0), and At(Math.PI / 2, 5) is about (0, 5).
    /// </summary>
    public static Spot At(double angle, double radius) => new((float)(radius * Math.Cos(angle)), (float)(radius * Math.Sin(angle)));

    public JsonObject ToJson() => new() { ["x"] = X, ["y"] = Y };
}
