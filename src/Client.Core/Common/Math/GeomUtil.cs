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

        Frustum.FindPlanes(worldToProjection, planes);
    }
}
