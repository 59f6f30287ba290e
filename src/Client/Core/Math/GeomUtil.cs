/*
 * Reads the six planes of a view straight out of a combined world-to-projection matrix, by adding
 * and subtracting its columns, and writes them normalized into the caller's array.
 */
using System;
using System.Numerics;

namespace Vantro.Client.Core;

public static class GeomUtil
{
    /// <summary>The sides of what a camera sees: left, right, bottom, top, near, far; their normals point inwards.</summary>
    public static void CalculateFrustumPlanes(Plane[] planes, Matrix4x4 worldToProjection)
    {
        if (planes == null)
            throw new ArgumentNullException(nameof(planes), "Output array planes is null");
        if (planes.Length < 6)
            throw new ArgumentException("Output array must be at least 6 in length.", nameof(planes));

        var m = worldToProjection;
        // System.Numerics multiplies row vectors, so the dot product of a point with a column
        // gives one clip coordinate.
        var x = new Vector4(m.M11, m.M21, m.M31, m.M41);
        var y = new Vector4(m.M12, m.M22, m.M32, m.M42);
        var z = new Vector4(m.M13, m.M23, m.M33, m.M43);
        var w = new Vector4(m.M14, m.M24, m.M34, m.M44);
        // A point is inside when -w <= x, that is w + x >= 0, and the sum of the columns is that
        // plane.
        planes[0] = Plane.Normalize(new Plane(w + x));
        planes[1] = Plane.Normalize(new Plane(w - x));
        planes[2] = Plane.Normalize(new Plane(w + y));
        planes[3] = Plane.Normalize(new Plane(w - y));
        // Takes clip depth to run from -w to w; the matrix has to follow that range.
        planes[4] = Plane.Normalize(new Plane(w + z));
        planes[5] = Plane.Normalize(new Plane(w - z));
    }
}
