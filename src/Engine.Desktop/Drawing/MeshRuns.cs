using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>
/// Finds the triangles of a large mesh that a camera may see, a few dozen at a time. Where the processor draws, each of the others would cost the main
/// thread as much as one in view.
/// </summary>
internal sealed class MeshRuns
{
    /// <summary>Indices that share a box. The parts of a mesh follow each other, so that what stands side by side mostly does so here.</summary>
    private const int Length = 32 * 3;

    private readonly List<Bounds> boxes = [];
    private readonly List<uint> counts = [];
    private readonly List<nint> starts = [];
    private readonly int first;
    private readonly int end;

    /// <param name="corners">Three indices a triangle.</param>
    /// <param name="first">Where they begin among all of the mesh.</param>
    public MeshRuns(List<Vector3> places, List<int> corners, int first)
    {
        (this.first, end) = (first, first + corners.Count);
        var place = CollectionsMarshal.AsSpan(places);
        for (var rest = (ReadOnlySpan<int>)CollectionsMarshal.AsSpan(corners); rest.Length > 0; rest = rest[Math.Min(Length, rest.Length)..])
        {
            var (min, max) = (place[rest[0]], place[rest[0]]);
            foreach (var corner in rest[..Math.Min(Length, rest.Length)])
            {
                (min, max) = (Vector3.Min(min, place[corner]), Vector3.Max(max, place[corner]));
            }

            boxes.Add(Bounds.FromMinMax(min, max));
        }
    }

    /// <summary>How many indices to draw from each of <see cref="Starts"/>.</summary>
    public ReadOnlySpan<uint> Counts => CollectionsMarshal.AsSpan(counts);

    /// <summary>In bytes.</summary>
    public ReadOnlySpan<nint> Starts => CollectionsMarshal.AsSpan(starts);

    /// <param name="sides">Of what the camera sees, in the space of the mesh.</param>
    public void Find(ReadOnlySpan<Plane> sides)
    {
        counts.Clear();
        starts.Clear();
        var follows = false;
        for (var i = 0; i < boxes.Count; i++)
        {
            var isSeen = Frustum.Sees(sides, boxes[i]);
            if (isSeen)
            {
                var start = first + i * Length;
                var count = (uint)Math.Min(Length, end - start);
                if (follows)
                {
                    counts[^1] += count;
                }
                else
                {
                    counts.Add(count);
                    starts.Add(start * sizeof(int));
                }
            }

            follows = isSeen;
        }
    }
}
