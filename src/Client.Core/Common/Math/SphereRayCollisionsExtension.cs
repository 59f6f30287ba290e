using System;
using System.Numerics;

namespace Vantro.Client.Core;

public static class SphereRayCollisionsExtension
{
    /// <summary>Also true from inside the sphere. The direction may have any length.</summary>
    public static bool RayHasIntersected(this Ray r, BoundingSphere sphere)
    {
        var way = sphere.Position - r.Origin;
        var along = Vector3.Dot(way, r.Direction);
        var distance = way.LengthSquared();
        var radius = sphere.Radius * sphere.Radius;
        if (along < 0 && distance > radius)
            return false;

        var length = r.Direction.LengthSquared();
        return distance * length - along * along <= radius * length;
    }

    /// <summary>How far the surface is along a ray of length 1; -1 where the ray passes by.</summary>
    public static float SphereIntersection(this Ray r, BoundingSphere sphere)
    {
        var way = sphere.Position - r.Origin;
        var along = Vector3.Dot(way, r.Direction);
        var depth = sphere.Radius * sphere.Radius - (way.LengthSquared() - along * along);
        return depth < 0 ? -1 : along - MathF.Sqrt(depth);
    }
}
