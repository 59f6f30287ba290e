/*
 * Collects vertices in one growing list, four to a quad, and clips them on the processor. Adding
 * with a clip copies quads that lie fully inside, drops those outside and sends the rest through
 * Cut, which trims a quad against the four sides in turn and splits the remaining polygon into
 * quads again. Callers may also write straight into the list through the spans it hands out.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;
using Vantro.Engine.Ui;

namespace Vantro.Engine.Desktop.Ui;

/// <summary>Quads for the graphics card. What a mask hides is cut away here, so that drawing it costs nothing.</summary>
internal sealed class UiVertices
{
    private readonly List<UiVertex> list = [];

    public int Count => list.Count;

    /// <summary>
    /// Like the spans from From and Append, this one looks into the list's own memory. Don't use it
    /// after more was added, because the list may have moved to a larger array.
    /// </summary>
    public ReadOnlySpan<UiVertex> All => CollectionsMarshal.AsSpan(list);

    public Span<UiVertex> From(int first) => CollectionsMarshal.AsSpan(list)[first..];

    public void Clear() => list.Clear();

    public void Reserve(int count) => list.EnsureCapacity(count);

    public void Add(ReadOnlySpan<UiVertex> quad) => quad.CopyTo(Append(quad.Length));

    /// <summary>
    /// The new entries aren't cleared and may hold leftovers, so the caller has to fill all of
    /// them.
    /// </summary>
    public Span<UiVertex> Append(int count)
    {
        var first = list.Count;
        CollectionsMarshal.SetCount(list, first + count);
        return CollectionsMarshal.AsSpan(list)[first..];
    }

    /// <summary>Adds quads as far as they lie inside the clip. Answers the area they fill.</summary>
    public Rect Add(ReadOnlySpan<UiVertex> quads, in Rect clip)
    {
        if (clip.Width <= 0 || clip.Height <= 0)
        {
            return default;
        }

        // Starts inside out, so that the first quad that is kept sets both corners.
        var (low, high) = (clip.Max, clip.Min);

        for (var i = 0; i < quads.Length; i += 4)
        {
            var quad = quads.Slice(i, 4);
            var (min, max) = (Flat(quad[0]), Flat(quad[0]));
            for (var k = 1; k < 4; k++)
            {
                min = Vector2.Min(min, Flat(quad[k]));
                max = Vector2.Max(max, Flat(quad[k]));
            }

            if (min.X >= clip.Min.X && min.Y >= clip.Min.Y && max.X <= clip.Max.X && max.Y <= clip.Max.Y)
            {
                // Edges that lie exactly on the clip's count as inside, so such quads are copied
                // whole.
                Add(quad);
            }
            else if (max.X > clip.Min.X && max.Y > clip.Min.Y && min.X < clip.Max.X && min.Y < clip.Max.Y)
            {
                Cut(quad, clip);
            }
            else
            {
                continue;
            }

            (low, high) = (Vector2.Min(low, min), Vector2.Max(high, max));
        }

        // The boxes were taken before cutting, so what hangs over the clip is removed here.
        return Rect.Between(low, high).Intersect(clip);
    }

    private static Vector2 Flat(in UiVertex v) => new(v.Position.X, v.Position.Y);

    /// <summary>
    /// Mixes all values of the vertex alike, so that colours and texture coordinates run on
    /// unchanged up to the cut edge.
    /// </summary>
    private static UiVertex Between(in UiVertex a, in UiVertex b, float t)
    {
        var color = Vector4.Lerp((Color)a.Color, (Color)b.Color, t);
        return new UiVertex
        {
            Position = Vector3.Lerp(a.Position, b.Position, t),
            Color = (Color)color,
            Uv0 = Vector4.Lerp(a.Uv0, b.Uv0, t),
            Uv1 = Vector4.Lerp(a.Uv1, b.Uv1, t),
            Uv2 = Vector4.Lerp(a.Uv2, b.Uv2, t),
            Uv3 = Vector4.Lerp(a.Uv3, b.Uv3, t),
        };
    }

    /// <summary>Keeps the part of a polygon where <paramref name="side"/> is not negative.</summary>
    private static int Cut(ReadOnlySpan<UiVertex> from, Span<UiVertex> to, Vector3 side)
    {
        var count = 0;
        for (var i = 0; i < from.Length; i++)
        {
            ref readonly var a = ref from[i];
            ref readonly var b = ref from[(i + 1) % from.Length];
            var (inA, inB) = (Distance(a), Distance(b));
            if (inA >= 0)
            {
                to[count++] = a;
            }

            // The edge crosses the side. As only one end is negative, the divisor can't be 0 and
            // the share lies from 0 to 1: distances 3 and -1 cut at 0.75.
            if (inA >= 0 != inB >= 0)
            {
                to[count++] = Between(a, b, inA / (inA - inB));
            }
        }

        return count;

        float Distance(in UiVertex v) => v.Position.X * side.X + v.Position.Y * side.Y + side.Z;
    }

    private void Cut(ReadOnlySpan<UiVertex> quad, in Rect clip)
    {
        // Each side of the clip can add a corner.
        Span<UiVertex> a = stackalloc UiVertex[8];
        // The two buffers take turns as source and target. After four cuts the result lies in the
        // second one.
        Span<UiVertex> b = stackalloc UiVertex[8];
        // Each vector is a line whose distance grows towards the inside: this one gives x minus
        // the left edge.
        var count = Cut(quad, a, new Vector3(1, 0, -clip.Min.X));
        count = Cut(a[..count], b, new Vector3(-1, 0, clip.Max.X));
        count = Cut(b[..count], a, new Vector3(0, 1, -clip.Min.Y));
        count = Cut(a[..count], b, new Vector3(0, -1, clip.Max.Y));
        // Spreads the polygon as a fan around its first corner, which works because a clipped
        // convex quad stays convex. Five corners give 0 1 2 3 and 0 3 4 4, where the doubled
        // corner makes the second triangle empty. Fewer than three corners add nothing.
        for (var i = 1; i + 1 < count; i += 2)
        {
            var room = Append(4);
            (room[0], room[1], room[2], room[3]) = (b[0], b[i], b[i + 1], b[Math.Min(i + 2, count - 1)]);
        }
    }
}
