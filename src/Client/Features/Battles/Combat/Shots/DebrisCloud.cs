using System;
using System.Numerics;

namespace Vantro.Orvex.Combat;

/// <summary>Gives the renderer beside it the pieces of a ship that has burst. How far they have flown is up to the shader "debris".</summary>
public class DebrisCloud : Behaviour
{
    const int Pieces = 72;
    const float Radius = 1;
    const float Reach = 7;

    static readonly (Vector3 Normal, Vector3 Right, Vector3 Up)[] Sides =
    [
        (Vector3.UnitX, Vector3.UnitY, Vector3.UnitZ), (-Vector3.UnitX, Vector3.UnitZ, Vector3.UnitY), (Vector3.UnitY, Vector3.UnitZ, Vector3.UnitX),
        (-Vector3.UnitY, Vector3.UnitX, Vector3.UnitZ), (Vector3.UnitZ, Vector3.UnitX, Vector3.UnitY), (-Vector3.UnitZ, Vector3.UnitY, Vector3.UnitX)
    ];

    static Mesh? _mesh;

    protected override void OnCreated()
    {
        if (_mesh == null)
            _mesh = Make();
        GetComponent<MeshRenderer>()!.Mesh = _mesh;
    }

    /// <summary>All clouds are one mesh: they are turned differently, and nobody compares them.</summary>
    static Mesh Make()
    {
        var (mesh, dice) = (new Mesh { Name = "debris" }, new Random(3));
        for (var i = 0; i < Pieces; i++)
        {
            var way = Vectors.Unit(new Vector3(Any(dice), Any(dice) * 0.6f, Any(dice)));
            var middle = way * Radius * dice.NextSingle();
            var size = new Vector3(0.02f + 0.04f * dice.NextSingle(), 0.01f + 0.02f * dice.NextSingle(), 0.03f + 0.08f * dice.NextSingle()) * (i % 8 == 0 ? 1.7f : 1);
            Add(mesh, middle, size, new Vector4(middle, i), new Vector4(way * Reach * (0.25f + 0.75f * dice.NextSingle()), 4 + 22 * dice.NextSingle()));
        }

        mesh.Apply(measure: false);
        mesh.Bounds = new Bounds(Vector3.Zero, new Vector3((Radius + Reach) * 2));
        return mesh;
    }

    static float Any(Random dice) => dice.NextSingle() * 2 - 1;

    /// <summary>A box that is narrower at one end.</summary>
    static void Add(Mesh mesh, Vector3 middle, Vector3 size, Vector4 uv, Vector4 uv1)
    {
        foreach (var (normal, right, up) in Sides)
        {
            var first = mesh.Positions.Count;
            for (var corner = 0; corner < 4; corner++)
            {
                var place = (normal + right * (corner is 1 or 2 ? 1 : -1) + up * (corner >= 2 ? 1 : -1)) * size;
                mesh.Positions.Add(middle + place * new Vector3(place.Z > 0 ? 0.45f : 1, 1, 1));
                mesh.Normals.Add(normal);
                mesh.Uv[0].Add(uv);
                mesh.Uv[1].Add(uv1);
            }

            mesh.Triangles.AddRange([first, first + 1, first + 2, first, first + 2, first + 3]);
        }
    }
}
