using System;
using System.Linq;
using System.Numerics;

namespace Vantro.Client.Utils;

/// <summary>Gives its renderer a body that is turned on a lathe: what people who are models are made of.</summary>
public sealed class TurnedMesh : Behaviour
{
    const int Rings = 24;
    const int Sides = 32;

    /// <summary>The radius by the height.</summary>
    [Stored] Curve profile = new(new CurveKey(-1, 0), new CurveKey(0, 1), new CurveKey(1, 0));

    /// <summary>The mesh's depth as a share of its width.</summary>
    [Stored] float depth = 1;

    protected override void OnCreated()
    {
        var mesh = new Mesh { Name = Name };
        var outline = Curve.Through(profile.Keys.Select(static key => (key.Time, key.Value)).ToArray());
        var (low, high) = (profile.Keys[0].Time, profile.Keys[^1].Time);
        var step = (high - low) / Rings;
        for (var i = 0; i <= Rings; i++)
        {
            var height = low + i * step;
            var slope = (outline.At(Math.Min(high, height + step / 8)) - outline.At(Math.Max(low, height - step / 8))) / (step / 4);
            for (var k = 0; k <= Sides; k++)
            {
                var (sin, cos) = MathF.SinCos(k * MathF.Tau / Sides);
                var radius = outline.At(height);
                mesh.Positions.Add(new Vector3(cos * radius, height, sin * radius * depth));
                mesh.Normals.Add(Vector3.Normalize(new Vector3(cos, -slope, sin / depth)));
                if (i < Rings && k < Sides)
                {
                    var (a, b) = (i * (Sides + 1) + k, (i + 1) * (Sides + 1) + k);
                    mesh.Triangles.AddRange([a, b, a + 1, a + 1, b, b + 1]);
                }
            }
        }

        mesh.Apply();
        GetComponent<MeshRenderer>()!.Mesh = mesh;
    }
}
