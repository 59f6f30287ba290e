using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>
/// Triangles. The lists are filled in place, so that a mesh that changes each frame allocates nothing; <see cref="Apply"/>
/// shows the change. Lists other than <see cref="Positions"/> are empty or as long as it. Front sides wind clockwise.
/// </summary>
public sealed class Mesh : EngineObject
{
    public List<Vector3> Positions { get; } = [];

    public List<Vector3> Normals { get; } = [];

    /// <summary>W is the side of the third axis, 1 or -1.</summary>
    public List<Vector4> Tangents { get; } = [];

    public List<Color> Colors { get; } = [];

    /// <summary>The four sets of texture coordinates.</summary>
    public IReadOnlyList<List<Vector4>> Uv { get; } = [[], [], [], []];

    /// <summary>Three indices a triangle; a list for each material.</summary>
    public List<List<int>> Parts { get; } = [[]];

    /// <summary>The triangles of a mesh with one material.</summary>
    public List<int> Triangles => Parts[0];

    public Bounds Bounds { get; set; }

    /// <summary>Grows with each <see cref="Apply"/>; the drawing compares it to know whether to upload.</summary>
    public int Version { get; private set; }

    public void Clear()
    {
        Positions.Clear();
        Normals.Clear();
        Tangents.Clear();
        Colors.Clear();
        foreach (var set in Uv)
        {
            set.Clear();
        }

        foreach (var part in Parts)
        {
            part.Clear();
        }
    }

    /// <summary>Adds a part of another mesh that has the same lists, moved, to a part of this one.</summary>
    public void Append(Mesh other, in Matrix4x4 placement, int part = 0, int into = 0)
    {
        var first = Positions.Count;
        // What is drawn out one way leans the other way.
        var turn = Matrix4x4.Invert(placement, out var back) ? Matrix4x4.Transpose(back) : placement;
        foreach (var p in other.Positions)
        {
            Positions.Add(Vector3.Transform(p, placement));
        }

        foreach (var n in other.Normals)
        {
            Normals.Add(Vector3.Normalize(Vector3.TransformNormal(n, turn)));
        }

        foreach (var t in other.Tangents)
        {
            Tangents.Add(new Vector4(Vector3.Normalize(Vector3.TransformNormal(new Vector3(t.X, t.Y, t.Z), placement)), t.W));
        }

        Colors.AddRange(other.Colors);
        for (var i = 0; i < Uv.Count; i++)
        {
            Uv[i].AddRange(other.Uv[i]);
        }

        while (Parts.Count <= into)
        {
            Parts.Add([]);
        }

        foreach (var index in other.Parts[part])
        {
            Parts[into].Add(first + index);
        }
    }

    public void Apply(bool measure = true)
    {
        Version++;
        if (measure)
        {
            Measure();
        }
    }

    /// <summary>Smooth normals from the triangles.</summary>
    public void MakeNormals()
    {
        Normals.Clear();
        for (var i = 0; i < Positions.Count; i++)
        {
            Normals.Add(default);
        }

        foreach (var part in Parts)
        {
            for (var i = 0; i + 2 < part.Count; i += 3)
            {
                var (a, b, c) = (part[i], part[i + 1], part[i + 2]);
                // In a left-handed space this points out of a clockwise triangle.
                var normal = Vector3.Cross(Positions[b] - Positions[a], Positions[c] - Positions[a]);
                Normals[a] += normal;
                Normals[b] += normal;
                Normals[c] += normal;
            }
        }

        for (var i = 0; i < Normals.Count; i++)
        {
            Normals[i] = Normals[i].LengthSquared() > 0 ? Vector3.Normalize(Normals[i]) : Vector3.UnitY;
        }
    }

    private void Measure()
    {
        if (Positions.Count == 0)
        {
            Bounds = default;
            return;
        }

        var (min, max) = (Positions[0], Positions[0]);
        foreach (var p in Positions)
        {
            min = Vector3.Min(min, p);
            max = Vector3.Max(max, p);
        }

        Bounds = Bounds.FromMinMax(min, max);
    }
}
