/*
 * Keeps a box as centre and full size, and derives its corners from them whenever boxes are
 * joined, tested or transformed.
 */
using System.Numerics;

namespace Vantro.Engine;

/// <summary>An upright box.</summary>
public readonly record struct Bounds(Vector3 Center, Vector3 Size)
{
    public Vector3 Extents => Size / 2;

    public Vector3 Min => Center - Size / 2;

    public Vector3 Max => Center + Size / 2;

    public static Bounds FromMinMax(Vector3 min, Vector3 max) => new((min + max) / 2, max - min);

    public bool Contains(Vector3 p) => Vector3.Clamp(p, Min, Max) == p;

    /// <summary>
    /// A default box is a point at the origin, so joining onto it takes in the origin.
    /// </summary>
    public Bounds Including(Bounds other) => FromMinMax(Vector3.Min(Min, other.Min), Vector3.Max(Max, other.Max));

    public Bounds Including(Vector3 p) => FromMinMax(Vector3.Min(Min, p), Vector3.Max(Max, p));

    /// <summary>The upright box around this one after a placement.</summary>
    public Bounds Transformed(in Matrix4x4 m)
    {
        var e = Extents;
        // Half sizes. Abs keeps turned axes from cancelling out: a quarter turn about Z makes
        // extents (3, 1, 2) into (1, 3, 2).
        var size = new Vector3(
            System.Math.Abs(m.M11) * e.X + System.Math.Abs(m.M21) * e.Y + System.Math.Abs(m.M31) * e.Z,
            System.Math.Abs(m.M12) * e.X + System.Math.Abs(m.M22) * e.Y + System.Math.Abs(m.M32) * e.Z,
            System.Math.Abs(m.M13) * e.X + System.Math.Abs(m.M23) * e.Y + System.Math.Abs(m.M33) * e.Z);
        return new(Vector3.Transform(Center, m), size * 2);
    }
}
