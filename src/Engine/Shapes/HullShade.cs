using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Vantro.Engine;

/// <summary>Finds how open to the sky each place of a hull is. The parts count as chains of boxes, which is exact enough for soft shade.</summary>
internal sealed class HullShade
{
    /// <summary>How far from the skin to look for other parts, and how much each of them counts.</summary>
    private static readonly (float Distance, float Weight)[] Steps = [(0.14f, 0.42f), (0.4f, 0.36f), (0.95f, 0.3f)];

    private const int BoxesInPart = 4;

    private readonly List<(Vector3 Middle, Vector3 Half, int Part)> boxes = [];
    private readonly List<(int First, int End)> parts = [];

    public void Add(IReadOnlyList<Vector3[]> rings, float side, int firstVertex, int endVertex)
    {
        var step = Math.Max(1, rings.Count / BoxesInPart);
        for (var i = 0; i + 1 < rings.Count; i += step)
        {
            var corners = rings[i].Concat(rings[Math.Min(i + step, rings.Count - 1)]).Select(corner => corner with { X = corner.X * side }).ToArray();
            var middle = corners.Aggregate(Vector3.Add) / corners.Length;
            // The mean of both ends, or a thin tip would cast the shade of a thick one.
            var half = corners.Aggregate(Vector3.Zero, (sum, corner) => sum + Vector3.Abs(corner - middle)) / corners.Length;
            boxes.Add((middle, half * 1.2f, parts.Count));
        }

        parts.Add((firstVertex, endVertex));
    }

    public void Apply(Mesh mesh)
    {
        var places = CollectionsMarshal.AsSpan(mesh.Positions);
        var normals = CollectionsMarshal.AsSpan(mesh.Normals);
        var plates = CollectionsMarshal.AsSpan(mesh.Uv[1]);
        for (var part = 0; part < parts.Count; part++)
        {
            for (var i = parts[part].First; i < parts[part].End; i++)
            {
                plates[i].Y = OpennessOf(places[i], normals[i], part);
            }
        }
    }

    private float OpennessOf(Vector3 place, Vector3 normal, int part)
    {
        var open = 1f;
        foreach (var (distance, weight) in Steps)
        {
            var room = distance;
            var at = place + normal * distance;
            foreach (ref readonly var box in CollectionsMarshal.AsSpan(boxes))
            {
                if (box.Part != part)
                {
                    room = MathF.Min(room, Vector3.Max(Vector3.Abs(at - box.Middle) - box.Half, Vector3.Zero).Length());
                }
            }

            open -= weight * (1 - room / distance);
        }

        return MathF.Max(open, 0);
    }
}
