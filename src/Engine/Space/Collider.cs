using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>A shape that rays hit. Nothing collides by itself.</summary>
public abstract class Collider : Behaviour
{
    private static readonly LiveSet<Collider> Live = new();
    private static readonly Comparison<RayHit> NearFirst = static (a, b) => a.Distance.CompareTo(b.Distance);

    private Matrix4x4 toLocal;
    private int placed = -1;
    private bool hasSize;

    public static IReadOnlyList<Collider> All => Live.Members;

    /// <summary>The box around it in the world.</summary>
    public Bounds Bounds => LocalBounds.Transformed(Transform.LocalToWorld);

    protected abstract Bounds LocalBounds { get; }

    /// <summary>All hits in these layers, nearest first, one for each collider.</summary>
    public static List<RayHit> CastAll(Ray ray, float distance = float.PositiveInfinity, int layers = Layers.All)
    {
        var hits = new List<RayHit>();
        CastAll(ray, hits, distance, layers);
        return hits;
    }

    /// <summary>The same, into a list that is cleared first.</summary>
    public static void CastAll(Ray ray, List<RayHit> hits, float distance = float.PositiveInfinity, int layers = Layers.All)
    {
        hits.Clear();
        foreach (var c in Live.Members)
        {
            if ((layers >> c.SceneObject.Layer & 1) != 0 && c.Hit(ray) is { } hit && hit.Distance <= distance)
            {
                hits.Add(hit);
            }
        }

        hits.Sort(NearFirst);
    }

    /// <summary>The nearest hit, or null.</summary>
    public static RayHit? Cast(Ray ray, float distance = float.PositiveInfinity, int layers = Layers.All)
    {
        RayHit? nearest = null;
        foreach (var c in Live.Members)
        {
            if ((layers >> c.SceneObject.Layer & 1) != 0 && c.Hit(ray) is { } hit && hit.Distance <= (nearest?.Distance ?? distance))
            {
                nearest = hit;
            }
        }

        return nearest;
    }

    /// <summary>Where the ray meets this shape first.</summary>
    public RayHit? Hit(Ray ray)
    {
        if (placed != Transform.Version)
        {
            placed = Transform.Version;
            hasSize = Matrix4x4.Invert(Transform.LocalToWorld, out toLocal);
        }

        if (!hasSize)
        {
            return null;
        }

        var origin = Vector3.Transform(ray.Origin, toLocal);
        var way = Vector3.TransformNormal(ray.Direction, toLocal);
        // The way keeps its scaled length, so that the answer is a distance in the world.
        var distance = Meet(origin, way);
        return distance >= 0 ? new(this, ray.At(distance), distance) : null;
    }

    /// <summary>The smallest t of at least 0 at which origin + way * t is on or in the shape; below 0 for none.</summary>
    protected abstract float Meet(Vector3 origin, Vector3 way);

    protected override void OnEnabled() => Live.Add(this);

    protected override void OnDisabled() => Live.Remove(this);

    private protected static float MeetSphere(Vector3 origin, Vector3 way, Vector3 center, float radius)
    {
        var o = origin - center;
        var c = o.LengthSquared() - radius * radius;
        if (c <= 0)
        {
            return 0;
        }

        var a = way.LengthSquared();
        var b = Vector3.Dot(o, way);
        var root = b * b - a * c;
        return root < 0 || b > 0 ? -1 : (-b - MathF.Sqrt(root)) / a;
    }

    private protected static float MeetBox(Vector3 origin, Vector3 way, in Bounds box)
    {
        var (enter, leave) = (0f, float.PositiveInfinity);
        for (var i = 0; i < 3; i++)
        {
            if (way[i] == 0)
            {
                if (origin[i] < box.Min[i] || origin[i] > box.Max[i])
                {
                    return -1;
                }

                continue;
            }

            var (a, b) = ((box.Min[i] - origin[i]) / way[i], (box.Max[i] - origin[i]) / way[i]);
            enter = MathF.Max(enter, MathF.Min(a, b));
            leave = MathF.Min(leave, MathF.Max(a, b));
        }

        return enter <= leave ? enter : -1;
    }
}
