using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Client.Meshes;

/// <summary>
/// Gives its renderer a ball on which a map of the world fits: texture coordinates run around it and from pole to pole. It is an octahedron whose
/// edges are divided, so that its triangles are of about one size. <see cref="Sphere"/> is for surfaces that need no such map.
/// </summary>
public class OctahedronSphere : Behaviour
{
    public const int MinTesselation = 0;
    public const int MaxTesselation = 6;
    const int Quadrants = 4;

    static readonly Dictionary<int, Mesh> Made = [];
    static readonly Vector3[] Directions = [-Vector3.UnitX, -Vector3.UnitZ, Vector3.UnitX, Vector3.UnitZ];

    /// <summary>How often its edges are halved.</summary>
    [Stored] int _subdivisions = 4;

    protected override void OnCreated() => Generate(_subdivisions);

    /// <summary>What is out of range gives the simplest.</summary>
    public void Generate(int subdivisions)
    {
        if (subdivisions is < MinTesselation or > MaxTesselation)
            subdivisions = MinTesselation;
        if (!Made.TryGetValue(subdivisions, out var mesh) || mesh == null)
            Made[subdivisions] = mesh = Make(subdivisions);
        SceneObject.GetOrAddComponent<MeshRenderer>().Mesh = mesh;
    }

    static Mesh Make(int subdivisions)
    {
        var mesh = new Mesh { Name = $"Octahedron Sphere Subdivision {subdivisions}" };
        AddRings(mesh, 1 << subdivisions);
        for (var i = 0; i < mesh.Positions.Count; i++)
            mesh.Positions[i] = Vector3.Normalize(mesh.Positions[i]);
        mesh.Normals.AddRange(mesh.Positions);
        AddMap(mesh);
        mesh.Apply();
        return mesh;
    }

    /// <summary>Goes from the lower pole to the upper one, each of which has a corner for every quarter. A ring ends with the point that it begins with.</summary>
    static void AddRings(Mesh mesh, int resolution)
    {
        var points = mesh.Positions;
        for (var i = 0; i < Quadrants; i++)
            points.Add(-Vector3.UnitY);

        var below = 0;
        for (var ring = 1; ring < resolution * 2; ring++)
        {
            var isLower = ring <= resolution;
            var steps = isLower ? ring : resolution * 2 - ring;
            var (pole, share) = (isLower ? -Vector3.UnitY : Vector3.UnitY, (float)steps / resolution);
            points.Add(Vector3.Lerp(pole, Vector3.UnitZ, share));
            foreach (var direction in Directions)
            {
                var (from, to) = (points[^1], Vector3.Lerp(pole, direction, share));
                AddStrip(mesh.Triangles, steps, points.Count, below, isLower);
                for (var i = 1; i <= steps; i++)
                    points.Add(Vector3.Lerp(from, to, (float)i / steps));
                below += isLower ? Math.Max(1, steps - 1) : steps + 1;
            }

            below = points.Count - 1 - Quadrants * steps;
        }

        for (var i = 0; i < Quadrants; i++)
        {
            mesh.Triangles.AddRange([below, points.Count, ++below]);
            points.Add(Vector3.UnitY);
        }
    }

    /// <summary>A quarter of the band between two rings. Towards the equator the upper one has a step more, beyond it one less.</summary>
    static void AddStrip(List<int> triangles, int steps, int top, int below, bool isLower)
    {
        if (isLower)
        {
            for (var i = 1; i < steps; i++, top++, below++)
                triangles.AddRange([below, top - 1, top, below, top, below + 1]);
            triangles.AddRange([below, top - 1, top]);
            return;
        }

        for (var i = 0; i < steps; i++, top++, below++)
            triangles.AddRange([below, top - 1, below + 1, top - 1, top, below + 1]);
        triangles.AddRange([below, top - 1, below + 1]);
    }

    static void AddMap(Mesh mesh)
    {
        var points = mesh.Positions;
        var map = new Vector2[points.Count];
        var previous = 1f;
        for (var i = 0; i < map.Length; i++)
        {
            var point = points[i];
            // A ring closes here, at the other side of the map.
            if (point.X == previous)
                map[i - 1].X = 1;
            previous = point.X;
            var around = MathF.Atan2(point.X, point.Z) / -MathF.Tau;
            map[i] = new Vector2(around < 0 ? around + 1 : around, MathF.Asin(Math.Clamp(point.Y, -1, 1)) / MathF.PI + 0.5f);
            mesh.Tangents.Add(new Vector4(Vectors.Unit(new Vector3(-point.Z, 0, point.X)), -1));
        }

        for (var i = 0; i < Quadrants; i++)
        {
            // The middle of its quarter, as a pole itself lies nowhere on the way around.
            map[i].X = map[^(Quadrants - i)].X = (i + 0.5f) / Quadrants;
            var (sin, cos) = MathF.SinCos((i + 0.5f) * MathF.Tau / Quadrants);
            mesh.Tangents[i] = mesh.Tangents[^(Quadrants - i)] = new Vector4(-cos, 0, -sin, -1);
        }

        foreach (var place in map)
            mesh.Uv[0].Add(new Vector4(place, 0, 0));
    }
}
