using System;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>
/// The light around a hull's jets and lamps: the second part of its mesh, for the shader "flare". All corners of a square are in one
/// place; the shader spreads them towards the eye. Normal: the way of a flame, none for a spark; Uv: corner, size, blinking.
/// </summary>
internal sealed class HullGlow(Mesh mesh)
{
    public float Side { get; set; } = 1;

    public void AddFlame(Vector3 at, float radius, Color color)
    {
        Add(at, new Vector3(0, 0, -radius * 9), radius * 1.25f, 0, color);
        Add(at, default, radius * 3.4f, 0, color * 0.5f);
    }

    public void AddSpark(Vector3 at, float size, Color color) => Add(at, default, size, 1, color);

    /// <summary>Lies flat, as it is.</summary>
    public void AddPool(Vector3 at, float radius, Color color) => Add(at, default, 0, 0, color, radius);

    private void Add(Vector3 at, Vector3 way, float size, float blink, Color color, float spread = 0)
    {
        var first = mesh.Positions.Count;
        foreach (var corner in (ReadOnlySpan<Vector2>)[new(-1, -1), new(-1, 1), new(1, 1), new(1, -1)])
        {
            var place = at + new Vector3(corner * spread, 0);
            mesh.Positions.Add(place with { X = place.X * Side });
            mesh.Normals.Add(way);
            mesh.Colors.Add(color);
            mesh.Uv[0].Add(new Vector4(corner, size, blink));
            mesh.Uv[1].Add(default);
            mesh.Uv[2].Add(default);
        }

        mesh.Parts[1].AddRange([first, first + 1, first + 2, first + 2, first + 3, first]);
    }
}
