using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Client.Meshes;

/// <summary>The smallest shape without hollows around some points. It begins with four of them and grows by each that lies outside.</summary>
public static class SimpleConvexHull
{
    /// <summary>What lies nearer to a face, as a share of the whole size, lies on it.</summary>
    const float Tolerance = 1e-5f;

    /// <summary>The corners of its faces, three for each, which look outwards. Null for points that span no space.</summary>
    public static List<int>? Process(IReadOnlyList<Vector3> points)
    {
        if (!TryBegin(points, out var start, out var tolerance))
            return null;

        var middle = start.Aggregate(Vector3.Zero, (sum, corner) => sum + points[corner]) / start.Length;
        var (a, b, c, d) = (start[0], start[1], start[2], start[3]);
        var faces = new List<Face> { Outwards(a, b, c), Outwards(d, a, b), Outwards(d, b, c), Outwards(d, c, a) };
        var seen = new List<Face>();
        var edges = new HashSet<(int, int)>();
        for (var i = 0; i < points.Count; i++)
        {
            seen.Clear();
            seen.AddRange(faces.Where(face => face.IsVisible(points[i], tolerance)));
            if (seen.Count == 0)
                continue;

            edges.Clear();
            edges.UnionWith(seen.SelectMany(static face => face.Edges));
            faces.RemoveAll(seen.Contains);
            // The rim of what the point sees: its other side belongs to a face that stays.
            foreach (var (from, to) in seen.SelectMany(static face => face.Edges))
            {
                if (!edges.Contains((to, from)))
                    faces.Add(new Face(points, i, from, to));
            }
        }

        return faces.SelectMany(static face => new[] { face.I0, face.I1, face.I2 }).ToList();

        Face Outwards(int i0, int i1, int i2) => new Face(points, i0, i1, i2) is var face && face.IsVisible(middle, 0) ? new Face(points, i1, i0, i2) : face;
    }

    /// <summary>The points that are corners of it, each once.</summary>
    public static List<Vector3> FindCorners(IReadOnlyList<Vector3> points) => Process(points)?.Distinct().Select(corner => points[corner]).ToList() ?? [];

    /// <summary>The first four points that lie neither on one line nor on one plane.</summary>
    static bool TryBegin(IReadOnlyList<Vector3> points, out int[] start, out float tolerance)
    {
        (start, tolerance) = ([], 0);
        if (points.Count < 4)
            return false;

        var first = points[0];
        var size = points.Max(point => Vector3.Distance(point, first));
        var limit = tolerance = size * Tolerance;
        var second = Find(point => Vector3.Distance(point, first) > limit);
        if (second < 0)
            return false;

        var line = Vector3.Normalize(points[second] - first);
        var third = Find(point => Vector3.Cross(line, point - first).Length() > limit);
        if (third < 0)
            return false;

        var up = Vector3.Normalize(Vector3.Cross(line, points[third] - first));
        var fourth = Find(point => float.Abs(Vector3.Dot(up, point - first)) > limit);
        start = [0, second, third, fourth];
        return fourth >= 0;

        int Find(System.Func<Vector3, bool> fits)
        {
            for (var i = 1; i < points.Count; i++)
            {
                if (fits(points[i]))
                    return i;
            }

            return -1;
        }
    }

    readonly record struct Face(int I0, int I1, int I2, Vector3 Normal, float Distance)
    {
        public Face(IReadOnlyList<Vector3> points, int i0, int i1, int i2)
            : this(i0, i1, i2, Vector3.Cross(points[i1] - points[i0], points[i2] - points[i0]), 0)
        {
            Normal = Normal.LengthSquared() > 0 ? Vector3.Normalize(Normal) : Vector3.Zero;
            Distance = -Vector3.Dot(Normal, points[i0]);
        }

        public IEnumerable<(int From, int To)> Edges => [(I0, I1), (I1, I2), (I2, I0)];

        public bool IsVisible(Vector3 point, float tolerance) => Vector3.Dot(Normal, point) + Distance > tolerance;
    }
}
