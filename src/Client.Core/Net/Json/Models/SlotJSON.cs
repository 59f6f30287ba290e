/*
 * Gives a position its length, distance, sum, equality and conversions, so that it can be passed
 * where a vector or a protobuf slot is expected, without a cast. Conversions and sums make a new
 * value and leave their operands as they are.
 */
using System;
using System.Numerics;

namespace Vantro.OrvexServer.Models;

/// <summary>A position inside a system. It lies in the ground plane: Y is the map's third axis.</summary>
public partial class SlotJSON
{
    public static readonly SlotJSON Zero = new SlotJSON();

    public SlotJSON()
    {
    }

    public SlotJSON(float x, float y)
    {
        X = x;
        Y = y;
    }

    public float Magnitude() => Length(X, Y);

    public static float Distance(SlotJSON a, SlotJSON b) => Length(a.X - b.X, a.Y - b.Y);

    /// <summary>
    /// The second coordinate moves to the third axis: (3, 4) becomes (3, 0, 4), while the Vector2
    /// below keeps (3, 4).
    /// </summary>
    public static implicit operator Vector3(SlotJSON slot) => new Vector3(slot.X, 0, slot.Y);
    public static implicit operator Vector2(SlotJSON slot) => new Vector2(slot.X, slot.Y);
    public static implicit operator SlotJSON(Vector2 point) => new SlotJSON(point.X, point.Y);
    public static implicit operator SlotJSON(PlanetSlotsConfig.Types.Slot slot) => new SlotJSON(slot.X, slot.Y);
    public static implicit operator PlanetSlotsConfig.Types.Slot(SlotJSON slot) => new PlanetSlotsConfig.Types.Slot { X = slot.X, Y = slot.Y };

    public static SlotJSON operator +(SlotJSON a, SlotJSON b) => new SlotJSON(a.X + b.X, a.Y + b.Y);

    /// <summary>
    /// The type must be exactly SlotJSON, so an instance of a derived class is unequal to others;
    /// coordinates are compared without tolerance.
    /// </summary>
    public override bool Equals(object? obj) =>
        ReferenceEquals(this, obj) || obj?.GetType() == typeof(SlotJSON) && obj is SlotJSON other && X == other.X && Y == other.Y;

    public override int GetHashCode() => X.GetHashCode() ^ Y.GetHashCode();

    public override string ToString() => $"[Point: X={X}, Y={Y}]";

    /// <summary>
    /// Squares in double, where the square of a large float does not overflow; (3, 4) gives 5.
    /// </summary>
    static float Length(double x, double y) => (float)Math.Sqrt(x * x + y * y);
}
