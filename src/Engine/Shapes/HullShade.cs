using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Threading;

namespace Vantro.Engine;

/// <summary>Finds how open to the sky each place of a hull is. The parts count as chains of boxes, which is exact enough for soft shade.</summary>
internal sealed class HullShade
{
    /// <summary>How far from the skin to look for other parts, and how much each of them counts.</summary>
    private static readonly (float Distance, float Weight)[] Steps = [(0.14f, 0.42f), (0.4f, 0.36f), (0.95f, 0.3f)];

    private const int BoxesInPart = 4;

    /// <summary>So many vertices are looked at together.</summary>
    private const int Neighbours = 32;

    /// <summary>Then others may come first.</summary>
    private const int PartsAtOnce = 16;

    private readonly List<(Vector3 Middle, Vector3 Half, int Part)> boxes = [];
    private readonly List<(int First, int End)> parts = [];

    /// <summary>The boxes that count for the vertices that are looked at.</summary>
    private readonly List<(Vector3 Middle, Vector3 Half)> near = [];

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
            if (part % PartsAtOnce == 0)
            {
                // Not every system can stop a thread that only calculates, and the whole game would wait for it whenever its memory is tidied up.
                Thread.Yield();
            }

            for (var first = parts[part].First; first < parts[part].End; first += Neighbours)
            {
                var row = first..Math.Min(first + Neighbours, parts[part].End);
                Shade(places[row], normals[row], plates[row], part);
            }
        }
    }

    /// <summary>Vertices that follow each other lie close together: most boxes are too far away for all of them.</summary>
    private void Shade(ReadOnlySpan<Vector3> places, ReadOnlySpan<Vector3> normals, Span<Vector4> plates, int part)
    {
        var (low, high) = (places[0], places[0]);
        foreach (var place in places)
        {
            (low, high) = (Vector3.Min(low, place), Vector3.Max(high, place));
        }

        var (middle, half) = ((low + high) / 2, (high - low) / 2);
        foreach (ref var plate in plates)
        {
            plate.Y = 1;
        }

        foreach (var (distance, weight) in Steps)
        {
            near.Clear();
            foreach (ref readonly var box in CollectionsMarshal.AsSpan(boxes))
            {
                // One looks from that far outside the skin, and as far again from there.
                if (box.Part != part && Gap(middle, box.Middle, box.Half + half) < distance * 2.01f)
                {
                    near.Add((box.Middle, box.Half));
                }
            }

            for (var i = 0; near.Count > 0 && i < places.Length; i++)
            {
                plates[i].Y -= weight * (1 - RoomAt(places[i] + normals[i] * distance, distance) / distance);
            }
        }

        foreach (ref var plate in plates)
        {
            plate.Y = MathF.Max(plate.Y, 0);
        }
    }

    /// <param name="most">Is returned where nothing is closer.</param>
    private float RoomAt(Vector3 place, float most)
    {
        var room = most;
        foreach (ref readonly var box in CollectionsMarshal.AsSpan(near))
        {
            room = MathF.Min(room, Gap(place, box.Middle, box.Half));
        }

        return room;
    }

    /// <summary>How far a place is from a box.</summary>
    private static float Gap(Vector3 place, Vector3 middle, Vector3 half) => Vector3.Max(Vector3.Abs(place - middle) - half, Vector3.Zero).Length();
}
