using System;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>What a camera can see, as planes whose normals point inwards.</summary>
public static class Frustum
{
    /// <summary>Left, right, bottom, top, near, far; the normals have length 1.</summary>
    public static void FindPlanes(in Matrix4x4 m, Span<Plane> planes)
    {
        var w = new Vector4(m.M14, m.M24, m.M34, m.M44);
        for (var axis = 0; axis < 3; axis++)
        {
            var column = new Vector4(m[0, axis], m[1, axis], m[2, axis], m[3, axis]);
            planes[axis * 2] = Plane.Normalize(new(w + column));
            planes[axis * 2 + 1] = Plane.Normalize(new(w - column));
        }
    }

    public static void FindPlanes(Camera camera, Span<Plane> planes) => FindPlanes(camera.ViewProjection, planes);

    /// <summary>False only when the box is surely outside.</summary>
    public static bool Sees(ReadOnlySpan<Plane> planes, in Bounds box)
    {
        foreach (var plane in planes)
        {
            var reach = Vector3.Dot(box.Extents, Vector3.Abs(plane.Normal));
            if (Plane.DotCoordinate(plane, box.Center) < -reach)
            {
                return false;
            }
        }

        return true;
    }

    public static bool Sees(ReadOnlySpan<Plane> planes, Vector3 center, float radius)
    {
        foreach (var plane in planes)
        {
            if (Plane.DotCoordinate(plane, center) < -radius)
            {
                return false;
            }
        }

        return true;
    }
}
