using System;
using System.Numerics;

namespace Vantro.Orvex.Universe;

/// <summary>A flat band around the y axis, which the shader makes as wide as it should be: uv.x is 0 inside and 1 outside.</summary>
static class RingMesh
{
    const int Steps = 48;

    /// <summary>No ring reaches farther.</summary>
    const float Reach = 3;

    public static Mesh Shared { get; } = Make();

    static Mesh Make()
    {
        var mesh = new Mesh { Name = "ring" };
        for (var i = 0; i <= Steps; i++)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * i / Steps);
            for (var side = 0; side < 2; side++)
            {
                mesh.Positions.Add(new Vector3(cos, 0, sin));
                mesh.Uv[0].Add(new Vector4(side, (float)i / Steps, 0, 0));
            }

            if (i < Steps)
                mesh.Triangles.AddRange([i * 2, i * 2 + 1, i * 2 + 3, i * 2 + 3, i * 2 + 2, i * 2]);
        }

        mesh.Apply(measure: false);
        mesh.Bounds = new Bounds(default, new Vector3(Reach * 2, 0.01f, Reach * 2));
        return mesh;
    }
}
