using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Client.ShadowVolumes;

/// <summary>
/// Makes the mesh of a body's shadow: its triangles, each by itself and with its own normal, and a band of no width along every edge. A shader moves
/// what looks away from the light, and the bands become the sides of the shadow.
/// </summary>
public static class ShadowMeshCreator
{
    public const int MostCorners = 65500;

    /// <param name="corners">The triangles of the body that cast a shadow, three corners for each.</param>
    /// <param name="boundsMargin">By how much the shadow's box is larger than the body's.</param>
    /// <returns>Null for a body with too many corners.</returns>
    public static Mesh? CalculateShadowMesh(Mesh reference, IReadOnlyList<int> corners, float boundsMargin)
    {
        var edges = FindEdges(reference, corners);
        var isClosed = edges.Values.All(IsJoint);
        if (corners.Count * (isClosed ? 1 : 2) > MostCorners)
            return null;

        var mesh = new Mesh { Name = reference.Name + "Shadow" };
        AddSide(mesh, reference, corners, isBack: false);
        // An open body gets a back side, and its rims are sewn to that.
        if (!isClosed)
            AddSide(mesh, reference, corners, isBack: true);
        foreach (var uses in edges.Values)
        {
            if (IsJoint(uses))
            {
                AddBand(mesh.Triangles, uses[0].Corner, uses[1].Corner);
                if (!isClosed)
                    AddBand(mesh.Triangles, Behind(uses[0].Corner), Behind(uses[1].Corner));
            }
            else
            {
                uses.ForEach(use => AddBand(mesh.Triangles, use.Corner, Behind(use.Corner)));
            }
        }

        mesh.Apply();
        mesh.Bounds = new Bounds(mesh.Bounds.Center, mesh.Bounds.Size + new Vector3(boundsMargin));
        return mesh;

        // The corner where the same edge begins on the back, whose triangles run the other way.
        int Behind(int corner) => corners.Count + corner - corner % 3 + (corner % 3) switch { 0 => 1, 1 => 0, _ => 2 };
    }

    /// <summary>Each edge by its ends, with the corners at which triangles begin it, and whether they run it from the lower end.</summary>
    static Dictionary<(Vector3, Vector3), List<(int Corner, bool IsForth)>> FindEdges(Mesh reference, IReadOnlyList<int> corners)
    {
        var edges = new Dictionary<(Vector3, Vector3), List<(int, bool)>>();
        for (var i = 0; i < corners.Count; i++)
        {
            var (from, to) = (reference.Positions[corners[i]], reference.Positions[corners[Next(i)]]);
            var isForth = (from.X, from.Y, from.Z).CompareTo((to.X, to.Y, to.Z)) < 0;
            var edge = isForth ? (from, to) : (to, from);
            if (!edges.TryGetValue(edge, out var uses))
                edges.Add(edge, uses = []);
            uses.Add((i, isForth));
        }

        return edges;
    }

    /// <summary>Two triangles meet there, and show the same side.</summary>
    static bool IsJoint(List<(int Corner, bool IsForth)> uses) => uses.Count == 2 && uses[0].IsForth != uses[1].IsForth;

    static int Next(int corner) => corner % 3 == 2 ? corner - 2 : corner + 1;

    static void AddSide(Mesh mesh, Mesh reference, IReadOnlyList<int> corners, bool isBack)
    {
        for (var i = 0; i < corners.Count; i += 3)
        {
            var (a, b, c) = (reference.Positions[corners[i]], reference.Positions[corners[i + 1]], reference.Positions[corners[i + 2]]);
            if (isBack)
                (a, c) = (c, a);
            var (first, normal) = (mesh.Positions.Count, Vector3.Cross(b - a, c - a));
            normal = normal.LengthSquared() > 0 ? Vector3.Normalize(normal) : normal;
            mesh.Positions.AddRange([a, b, c]);
            mesh.Normals.AddRange([normal, normal, normal]);
            mesh.Triangles.AddRange([first, first + 1, first + 2]);
        }
    }

    /// <summary>Fills the gap between two triangles that have an edge in common, by the corners at which each begins it.</summary>
    static void AddBand(List<int> triangles, int a, int b) => triangles.AddRange([a, Next(b), Next(a), Next(a), Next(b), b]);
}
