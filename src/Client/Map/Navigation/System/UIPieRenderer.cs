/*
 * Builds a flat disc mesh once, when the component is created, and destroys it with the component.
 */
using System;
using System.Linq;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>Draws a filled disc that lies on the map.</summary>
public class UIPieRenderer : Behaviour
{
    const int Rim = 360;
    const float Radius = 250;

    Mesh? _mesh;

    protected override void OnCreated()
    {
        _mesh = new Mesh { Name = "Pie(Generated)" };
        _mesh.Positions.Add(Vector3.Zero);
        for (var i = 0; i < Rim; i++)
        {
            var (x, z) = MathF.SinCos(i * MathF.Tau / Rim);
            _mesh.Positions.Add(new Vector3(x, 0, z) * Radius);
            // The centre is vertex 0 and the rim 1 to 360. The remainder closes the disc: i = 359
            // gives 360, 1, 0.
            _mesh.Triangles.AddRange([i + 1, (i + 1) % Rim + 1, 0]);
        }

        _mesh.Colors.AddRange(Enumerable.Repeat(Color.White, Rim + 1));
        _mesh.Uv[0].AddRange(new Vector4[Rim + 1]);
        _mesh.Apply();
        GetComponent<MeshRenderer>()!.Mesh = _mesh;
    }

    protected override void OnDestroyed() => DestroyNow(_mesh);
}
