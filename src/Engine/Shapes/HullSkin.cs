using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>
/// Stretches plates over outlines that stand one behind another. Each vertex knows where on the plating it lies, and the shader "hull"
/// draws the plates themselves. Uv: along, around, the way around, seed; Uv1: scale of "around", openness, length of a plate, windows;
/// Uv2: gloss, metal, accent, blinking.
/// </summary>
internal sealed class HullSkin(Mesh mesh)
{
    /// <summary>Where plates turn by less than this cosine, light runs on smoothly.</summary>
    private const float SmoothTurn = 0.82f;

    private readonly HullShade shade = new();
    private HullPaint paint = HullPaint.Parse("plate");
    private float seed;

    /// <summary>-1 for what is built on the left as a mirror of the right.</summary>
    public float Side { get; set; } = 1;

    /// <summary>A lamp that blinks: 1 together with all, more for later ones.</summary>
    public float Blink { get; set; }

    /// <summary>Painted around the next parts.</summary>
    public IReadOnlyList<HullBand> Bands { get; set; } = [];

    /// <param name="rings">With the same number of corners each, clockwise as seen from behind the first.</param>
    /// <param name="softness">How much of each side its rounded corners take.</param>
    /// <param name="hasEnds">Closed at both ends.</param>
    public void Stretch(IReadOnlyList<Vector3[]> rings, HullPaint cover, float softness, bool hasEnds = true)
    {
        seed++;
        var firstVertex = mesh.Positions.Count;
        var widest = rings.MaxBy(Girth)!;
        var faces = rings.Zip(rings.Skip(1), Faces).ToArray();
        var along = 0f;
        for (var i = 0; i < faces.Length; i++)
        {
            var (from, to) = (Middle(rings[i]), Middle(rings[i + 1]));
            var length = Vector3.Distance(from, to);
            paint = Bands.FirstOrDefault(band => (from.Z + to.Z) / 2 > band.From && (from.Z + to.Z) / 2 < band.To)?.Paint ?? cover;
            var low = AddRow(rings[i], widest, faces[i], i > 0 ? faces[i - 1] : null, along, softness);
            var high = AddRow(rings[i + 1], widest, faces[i], i + 1 < faces.Length ? faces[i + 1] : null, along + length, softness);
            for (var k = 0; k < rings[i].Length * 2; k += softness > 0 ? 1 : 2)
            {
                AddQuad(low + k, high + k, high + k + 1, low + k + 1);
            }

            along += length;
        }

        if (hasEnds)
        {
            paint = cover;
            AddEnd(rings[0], softness, turned: false);
            AddEnd(rings[^1], softness, turned: true);
        }

        shade.Add(rings, Side, firstVertex, mesh.Positions.Count);
    }

    /// <summary>Darkens where parts are close to each other. Comes last.</summary>
    public void Shade() => shade.Apply(mesh);

    private static Vector3 Middle(Vector3[] ring) => ring.Aggregate(static (a, b) => a + b) / ring.Length;

    private static float Girth(Vector3[] ring) => ring.Select((corner, i) => Vector3.Distance(corner, ring[(i + 1) % ring.Length])).Sum();

    /// <summary>Which way the sides between two rings look.</summary>
    private static Vector3[] Faces(Vector3[] from, Vector3[] to) => [.. from.Select((a, i) =>
    {
        var next = (i + 1) % from.Length;
        var normal = Vector3.Cross(to[i] - a, to[next] - a) + Vector3.Cross(to[next] - a, from[next] - a);
        return normal.LengthSquared() > 1e-12f ? Vector3.Normalize(normal) : Vector3.Zero;
    })];

    /// <summary>Two vertices for each side, a soft corner apart from those of the next side, and the first one again.</summary>
    private int AddRow(Vector3[] ring, Vector3[] widest, Vector3[] faces, Vector3[]? beyond, float along, float softness)
    {
        var first = mesh.Positions.Count;
        var girth = Girth(widest);
        var scale = Girth(ring) / MathF.Max(girth, 1e-6f);
        var around = -Vector3.Distance(widest[0], widest[1]) / 2;
        for (var k = 0; k <= ring.Length; k++)
        {
            var (side, next) = (k % ring.Length, (k + 1) % ring.Length);
            var normal = beyond is not null && Vector3.Dot(beyond[side], faces[side]) > SmoothTurn ? Vector3.Normalize(beyond[side] + faces[side]) : faces[side];
            var width = Vector3.Distance(widest[side], widest[next]);
            var soft = softness >= 0.5f ? 0.5f : MathF.Min(softness / MathF.Max(width, 1e-6f), 0.3f);
            AddVertex(Vector3.Lerp(ring[side], ring[next], soft), normal, new Vector4(along, around + width * soft, girth, seed), scale);
            if (k < ring.Length)
            {
                AddVertex(Vector3.Lerp(ring[next], ring[side], soft), normal, new Vector4(along, around + width * (1 - soft), girth, seed), scale);
            }

            around += width;
        }

        return first;
    }

    private void AddEnd(Vector3[] ring, float softness, bool turned)
    {
        var sides = ring.Length;
        var normal = Vector3.Cross(ring[sides / 3] - ring[0], ring[sides * 2 / 3] - ring[0]);
        if (normal.LengthSquared() < 1e-8f)
        {
            return;
        }

        normal = Vector3.Normalize(turned ? -normal : normal);
        var first = mesh.Positions.Count;
        var (middle, up) = (Middle(ring), Vector3.Normalize(ring[0] - ring[sides / 2]));
        var right = Vector3.Cross(up, normal);
        for (var k = 0; k < sides; k++)
        {
            var next = ring[(k + 1) % sides];
            var soft = softness >= 0.5f ? 0.5f : MathF.Min(softness / MathF.Max(Vector3.Distance(ring[k], next), 1e-6f), 0.3f);
            foreach (var corner in (ReadOnlySpan<Vector3>)[Vector3.Lerp(ring[k], next, soft), Vector3.Lerp(next, ring[k], soft)])
            {
                AddVertex(corner, normal, new Vector4(Vector3.Dot(corner - middle, up), Vector3.Dot(corner - middle, right), 1000, seed), 1);
            }
        }

        for (var k = 1; k + 1 < sides * 2; k++)
        {
            AddTriangle(first, first + (turned ? k + 1 : k), first + (turned ? k : k + 1));
        }
    }

    private void AddVertex(Vector3 place, Vector3 normal, Vector4 plate, float scale)
    {
        mesh.Positions.Add(place with { X = place.X * Side });
        mesh.Normals.Add(normal with { X = normal.X * Side });
        mesh.Colors.Add(paint.Color with { A = paint.Glow });
        mesh.Uv[0].Add(plate);
        mesh.Uv[1].Add(new Vector4(scale, 1, paint.Plate, paint.HasWindows && MathF.Abs(normal.X) > 0.6f ? 1 : 0));
        mesh.Uv[2].Add(new Vector4(paint.Gloss, paint.Metal, paint.Accent, Blink));
    }

    private void AddQuad(int a, int b, int c, int d)
    {
        AddTriangle(a, b, c);
        AddTriangle(a, c, d);
    }

    private void AddTriangle(int a, int b, int c) => mesh.Triangles.AddRange(Side > 0 ? [a, b, c] : [a, c, b]);
}
