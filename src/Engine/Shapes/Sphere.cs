using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>A ball of radius 1 without poles: a cube blown up, so that its triangles are of about one size.</summary>
public static class Sphere
{
    private static readonly Dictionary<int, Mesh> Made = [];

    /// <summary>The shared mesh with so many squares along a cube's edge: 4 looks round from afar, 24 nearby.</summary>
    public static Mesh OfDetail(int detail)
    {
        if (!Made.TryGetValue(detail, out var mesh) || mesh == null)
        {
            Made[detail] = mesh = Make(detail);
        }

        return mesh;
    }

    private static Mesh Make(int detail)
    {
        var mesh = new Mesh { Name = $"sphere {detail}" };
        ReadOnlySpan<Vector3> ways = [Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ];
        foreach (var up in ways)
        {
            var right = new Vector3(up.Y, up.Z, up.X);
            AddFace(mesh, detail, up, right, Vector3.Cross(up, right));
        }

        mesh.Normals.AddRange(mesh.Positions);
        mesh.Apply();
        return mesh;
    }

    private static void AddFace(Mesh mesh, int detail, Vector3 up, Vector3 right, Vector3 forward)
    {
        var first = mesh.Positions.Count;
        for (var y = 0; y <= detail; y++)
        {
            for (var x = 0; x <= detail; x++)
            {
                // Steps of one angle, not of one length, keep the squares alike.
                var (u, v) = (Step(x), Step(y));
                mesh.Positions.Add(Vector3.Normalize(up + right * u + forward * v));
                mesh.Uv[0].Add(new Vector4((float)x / detail, (float)y / detail, 0, 0));
                if (x < detail && y < detail)
                {
                    var a = first + y * (detail + 1) + x;
                    var b = a + detail + 1;
                    mesh.Triangles.AddRange([a, a + 1, b, b, a + 1, b + 1]);
                }
            }
        }

        // Both sides of an edge agree to the last bit, or the ball has cracks.
        float Step(int i) => i == 0 ? -1 : i == detail ? 1 : i * 2 > detail ? -Step(detail - i) : MathF.Tan((2f * i / detail - 1) * MathF.PI / 4);
    }
}
