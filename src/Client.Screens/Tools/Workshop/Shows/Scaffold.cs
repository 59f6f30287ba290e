using System;
using System.Linq;
using System.Numerics;

namespace Vantro.Client.Tools;

/// <summary>A mast of many small parts, each of which is a mesh and a call until they are combined.</summary>
public sealed class Scaffold : Behaviour
{
    const int Levels = 22;
    const int Around = 12;
    const float Height = 0.62f;

    static readonly Color[] Paints = [new(0.73f, 0.76f, 0.81f), new(0.43f, 0.49f, 0.56f), new(0.85f, 0.54f, 0.23f)];

    [Stored] Label _count;

    /// <summary>Holds the count and the button.</summary>
    [Stored] SceneObject _figures;

    protected override void OnCreated()
    {
        var shader = Shader.Find("hull-far");
        var materials = Paints.Select(_ => shader == null ? null : new Material(shader)).ToArray();
        var boxes = Paints.Select(static paint => Box(paint)).ToArray();
        for (var level = 0; level < Levels; level++)
        {
            for (var i = 0; i < Around; i++)
            {
                var turn = (i + level * 0.25f) * MathF.Tau / Around;
                var way = new Vector3(MathF.Cos(turn), 0, MathF.Sin(turn));
                var radius = 1.5f + 0.9f * MathF.Abs(MathF.Sin(level * 0.45f));
                var up = (level - Levels / 2f) * Height;
                Add(way * radius + new Vector3(0, up, 0), new Vector3(0.5f, 0.42f, 0.24f), turn, level % 5 == 0 ? 2 : 0);
                Add(way * (radius / 2) + new Vector3(0, up, 0), new Vector3(0.07f, 0.07f, radius), turn, 1);
            }
        }

        Count();

        void Add(Vector3 place, Vector3 size, float turn, int paint)
        {
            var part = new SceneObject("part");
            part.Transform.SetParent(Transform, false);
            (part.Transform.LocalPosition, part.Transform.LocalScale) = (place, size);
            part.Transform.LocalRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitY, MathF.PI / 2 - turn);
            var renderer = part.AddComponent<MeshRenderer>();
            (renderer.Mesh, renderer.SharedMaterial) = (boxes[paint], materials[paint]);
        }
    }

    protected override void OnEnabled() => _figures.SetActive(true);

    protected override void OnDisabled()
    {
        _figures.SetActive(false);
    }

    public void Combine()
    {
        GetComponent<CombineChildren>()!.GenerateCombinedMeshes();
        Count();
    }

    void Count()
    {
        var shown = GetComponentsInChildren<MeshRenderer>().Where(static renderer => renderer.Enabled).ToList();
        _count.Text = $"{shown.Count:N0} objects, {shown.Sum(static renderer => renderer.Mesh!.Positions.Count):N0} corners";
    }

    static Mesh Box(Color color)
    {
        var mesh = new Mesh { Name = "box" };
        foreach (var up in (ReadOnlySpan<Vector3>)[Vector3.UnitX, -Vector3.UnitX, Vector3.UnitY, -Vector3.UnitY, Vector3.UnitZ, -Vector3.UnitZ])
        {
            var right = new Vector3(up.Y, up.Z, up.X);
            var forward = Vector3.Cross(up, right);
            var first = mesh.Positions.Count;
            mesh.Positions.AddRange([(up - right - forward) / 2, (up + right - forward) / 2, (up - right + forward) / 2, (up + right + forward) / 2]);
            mesh.Normals.AddRange([up, up, up, up]);
            // No alpha: these parts don't shine.
            mesh.Colors.AddRange(Enumerable.Repeat(color with { A = 0 }, 4));
            mesh.Triangles.AddRange([first, first + 1, first + 2, first + 2, first + 1, first + 3]);
        }

        mesh.Apply();
        return mesh;
    }
}
