using System;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>Fills a mesh with flat faces, each in one colour.</summary>
internal sealed class FlatMesh(Mesh mesh)
{
    /// <summary>How much the faces of one colour differ: the plates of a hull.</summary>
    private const float Unevenness = 0.13f;

    private uint plate = 1;

    public void AddQuad(Vector3 a, Vector3 b, Vector3 c, Vector3 d, Color color)
    {
        // Of a flattened quad one triangle may have no size.
        var normal = Vector3.Cross(b - a, c - a) + Vector3.Cross(c - a, d - a);
        if (normal.LengthSquared() < 1e-12f)
        {
            return;
        }

        color = Vary(color);
        normal = Vector3.Normalize(normal);
        var first = mesh.Positions.Count;
        ReadOnlySpan<Vector3> corners = [a, b, c, d];
        foreach (var corner in corners)
        {
            mesh.Positions.Add(corner);
            mesh.Normals.Add(normal);
            mesh.Colors.Add(color);
        }

        mesh.Triangles.AddRange([first, first + 1, first + 2]);
        if (c != d)
        {
            mesh.Triangles.AddRange([first, first + 2, first + 3]);
        }
    }

    /// <summary>Joins two rings of points, counted clockwise as seen from the second one's side.</summary>
    public void AddBand(ReadOnlySpan<Vector3> from, ReadOnlySpan<Vector3> to, Color color)
    {
        for (var i = 0; i < from.Length; i++)
        {
            var next = (i + 1) % from.Length;
            AddQuad(from[i], to[i], to[next], from[next], color);
        }
    }

    public void AddCap(ReadOnlySpan<Vector3> ring, Color color, bool turned)
    {
        for (var i = 1; i + 1 < ring.Length; i += 2)
        {
            var (b, c, d) = (ring[i], ring[i + 1], ring[Math.Min(i + 2, ring.Length - 1)]);
            if (turned)
            {
                AddQuad(ring[0], d, c, b, color);
            }
            else
            {
                AddQuad(ring[0], b, c, d, color);
            }
        }
    }

    private Color Vary(Color color)
    {
        if (color.R > 1 || color.G > 1 || color.B > 1)
        {
            return color;
        }

        plate = plate * 1664525 + 1013904223;
        var shade = 1 + ((plate >> 16 & 0xFF) / 255f - 0.5f) * Unevenness;
        return new Color(Math.Min(1, color.R * shade), Math.Min(1, color.G * shade), Math.Min(1, color.B * shade), color.A);
    }
}
