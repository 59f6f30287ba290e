using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Navigation;

/// <summary>The ways of a system's planets around their star, as one mesh. Each shines most where its planet is, and fades behind it.</summary>
public class OrbitLines : Behaviour
{
    const int Corners = 128;
    const float HalfWidth = 0.5f;
    const float WidestInPixels = 1.5f;

    static readonly Color Dim = new(0.14f, 0.21f, 0.29f);
    static readonly Color Bright = new(0.55f, 0.82f, 1);

    static Material? _material;

    Mesh? _mesh;

    /// <param name="planets">Their places from the star.</param>
    public static void Create(Transform parent, IEnumerable<Vector3> planets)
    {
        if (GraphicsDevice.Current == null)
            return;

        if (_material == null)
        {
            _material = new Material(Shader.Find("lane")!);
            _material.Values.SetFloat("_Most", WidestInPixels);
        }

        var lines = new SceneObject("orbits") { Layer = Layers.IndexOf(BuildingBlock.UniverseBodyLayer) };
        lines.Transform.SetParent(parent, false);
        var renderer = lines.AddComponent<MeshRenderer>();
        renderer.SharedMaterial = _material;
        renderer.Mesh = lines.AddComponent<OrbitLines>().Make(planets);
    }

    protected override void OnDestroyed() => DestroyNow(_mesh);

    Mesh Make(IEnumerable<Vector3> planets)
    {
        _mesh = new Mesh { Name = "orbits" };
        foreach (var planet in planets)
            Add(_mesh, new Vector2(planet.X, planet.Z).Length(), MathF.Atan2(planet.Z, planet.X));
        _mesh.Apply();
        return _mesh;
    }

    static void Add(Mesh mesh, float radius, float turn)
    {
        for (var i = 0; i <= Corners; i++)
        {
            var behind = i / (float)Corners;
            var (sin, cos) = MathF.SinCos(turn - behind * MathF.Tau);
            var outwards = new Vector3(cos, 0, sin);
            var color = Color.Lerp(Dim, Bright, MathF.Pow(1 - behind, 3));
            for (var side = -1; side <= 1; side += 2)
            {
                mesh.Positions.Add(outwards * (radius + side * HalfWidth));
                mesh.Colors.Add(color);
                mesh.Uv[0].Add(new Vector4(behind * radius * MathF.Tau, side * 0.5f + 0.5f, 0, 0));
                mesh.Uv[1].Add(new Vector4(outwards * (side * HalfWidth), 0));
            }

            if (i > 0)
            {
                var last = mesh.Positions.Count - 1;
                mesh.Triangles.AddRange([last - 3, last - 2, last, last - 3, last, last - 1]);
            }
        }
    }
}
