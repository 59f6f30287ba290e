/*
 * Finds where a ray first meets a mesh by trying its triangles one by one, once the ray has met
 * the box around them. Collider.Hit passes the ray in local space and takes a result below 0 as a
 * miss.
 */
using System.Numerics;

namespace Vantro.Engine;

/// <summary>The triangles of a mesh, seen from both sides; those of the object's own renderer when no mesh is given.</summary>
public sealed class MeshCollider : Collider
{
    [Stored(Optional = true)] private Mesh? mesh;

    public Mesh? Mesh
    {
        get => mesh == null && GetComponent<MeshRenderer>() is { } shown ? shown.Mesh : mesh;
        set => mesh = value;
    }

    protected override Bounds LocalBounds => Mesh is { } m ? m.Bounds : default;

    protected override float Meet(Vector3 origin, Vector3 way)
    {
        if (Mesh is not { } m || MeetBox(origin, way, m.Bounds) < 0)
        {
            return -1;
        }

        var nearest = -1f;
        foreach (var part in m.Parts)
        {
            for (var i = 0; i + 2 < part.Count; i += 3)
            {
                var t = MeetTriangle(origin, way, m.Positions[part[i]], m.Positions[part[i + 1]], m.Positions[part[i + 2]]);
                // While nearest is below 0 nothing has been hit, so the first hit counts at any
                // distance.
                if (t >= 0 && (nearest < 0 || t < nearest))
                {
                    nearest = t;
                }
            }
        }

        return nearest;
    }

    private static float MeetTriangle(Vector3 origin, Vector3 way, Vector3 a, Vector3 b, Vector3 c)
    {
        var (ab, ac) = (b - a, c - a);
        var p = Vector3.Cross(way, ac);
        var scale = Vector3.Dot(ab, p);
        // Zero when the ray runs parallel to the triangle or the triangle has no area; the
        // divisions below need another value.
        if (scale == 0)
        {
            return -1;
        }

        var o = origin - a;
        var u = Vector3.Dot(o, p) / scale;
        var q = Vector3.Cross(o, ab);
        var v = Vector3.Dot(way, q) / scale;
        // u and v are shares of ab and ac: 0.25 and 0.5 lie inside, 0.75 and 0.5 sum to 1.25 and
        // miss. A triangle behind the origin gives a negative result, which Meet drops.
        return u < 0 || v < 0 || u + v > 1 ? -1 : Vector3.Dot(ac, q) / scale;
    }
}
