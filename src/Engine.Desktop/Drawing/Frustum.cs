/*
 * Finds which boxes a camera can see. The constructor derives six planes from a view-projection
 * matrix, and Sees tests a box against each. The planes face inward and are not normalised, so
 * only the sign of a result counts, not its size as a distance.
 */
using System.Numerics;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>The six planes of what a camera sees.</summary>
internal struct Frustum
{
    private Planes planes;

    public Frustum(in Matrix4x4 m)
    {
        var x = new Vector4(m.M11, m.M21, m.M31, m.M41);
        var y = new Vector4(m.M12, m.M22, m.M32, m.M42);
        var z = new Vector4(m.M13, m.M23, m.M33, m.M43);
        var w = new Vector4(m.M14, m.M24, m.M34, m.M44);
        // Clip coordinates are dot products with the matrix's columns, so -w <= x becomes dot(w +
        // x, point) >= 0.
        planes[0] = w + x;
        planes[1] = w - x;
        planes[2] = w + y;
        planes[3] = w - y;
        planes[4] = w + z;
        planes[5] = w - z;
    }

    public readonly bool Sees(in Bounds box)
    {
        var (center, extents) = (box.Center, box.Extents);
        for (var i = 0; i < 6; i++)
        {
            var plane = planes[i];
            var normal = new Vector3(plane.X, plane.Y, plane.Z);
            // The right side is the box's reach along the normal: with reach 2, a centre at -3 is
            // outside and one at -1 is not. A box near a corner may pass though it is out of
            // sight.
            if (Vector3.Dot(normal, center) + plane.W < -Vector3.Dot(Vector3.Abs(normal), extents))
            {
                return false;
            }
        }

        return true;
    }

    [System.Runtime.CompilerServices.InlineArray(6)]
    private struct Planes
    {
        private Vector4 first;
    }
}
