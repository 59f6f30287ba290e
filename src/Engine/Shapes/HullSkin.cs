using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>
/// Stretches plates over outlines that stand one behind another. Each vertex knows where on the plating it lies, and the shader "hull"
/// draws the plates themselves. Uv: along, around, the way around, seed; Uv1: scale of "around", openness, length of a plate (below 0 of a solar cell), windows;
/// Uv2: gloss, metal, accent, blinking. Without plates the second of Uv2 is the <see cref="HullMatter"/>.
/// </summary>
/// <param name="rough">Takes the triangles of most plates.</param>
/// <param name="smooth">Takes those of plates that mirror what is around.</param>
/// <param name="plain">Takes those of what has no plates.</param>
internal sealed class HullSkin(Mesh mesh, List<int> rough, List<int> smooth, List<int> plain)
{
    /// <summary>The gloss from which on one sees the sky in a plate.</summary>
    private const float Mirror = 0.7f;

    /// <summary>Where plates turn by less than this cosine, light runs on smoothly.</summary>
    private const float SmoothTurn = 0.82f;

    private readonly HullShade shade = new();
    private HullPaint paint = HullPaint.Parse("plate");
    private float seed;

    /// <summary>-1 for what is built on the left as a mirror of the right.</summary>
    public float Side { get; set; } = 1;

    /// <summary>Painted around the next parts.</summary>
    public IReadOnlyList<HullBand> Bands { get; set; } = [];

    /// <summary>The next parts are lamps that go on and off.</summary>
    public bool Blinks { get; set; }

    /// <param name="rings">With the same number of corners each, clockwise as seen from behind the first.</param>
    /// <param name="softness">How much of each side its rounded corners take.</param>
    /// <param name="hasEnds">Closed at both ends.</param>
    public void Stretch(IReadOnlyList<Vector3[]> rings, HullPaint cover, float softness, bool hasEnds = true, bool castsShade = true)
    {
        seed++;
        var firstVertex = mesh.Positions.Count;
        var girths = rings.Select(Girth).ToArray();
        var widest = girths.Max();
        var columns = Columns(rings[Array.IndexOf(girths, widest)], softness);
        var faces = rings.Zip(rings.Skip(1), Faces).ToArray();
        var (along, low) = (0f, -1);
        for (var i = 0; i < faces.Length; i++)
        {
            var (from, to) = (Middle(rings[i]), Middle(rings[i + 1]));
            var last = paint;
            paint = PaintAt((from.Z + to.Z) / 2) ?? cover;
            if (low < 0 || last != paint || !faces[i].Zip(faces[i - 1], IsSmooth).All(static smooth => smooth))
            {
                low = AddRow(rings[i], faces[i], i > 0 ? faces[i - 1] : faces[i], along, girths[i] / widest);
            }

            along += Vector3.Distance(from, to);
            var high = AddRow(rings[i + 1], faces[i], i + 1 < faces.Length ? faces[i + 1] : faces[i], along, girths[i + 1] / widest);
            for (var k = 0; k + 1 < columns.Length; k += softness > 0 ? 1 : 2)
            {
                AddTriangle(low + k, high + k, high + k + 1);
                AddTriangle(low + k, high + k + 1, low + k + 1);
            }

            low = high;
        }

        if (hasEnds)
        {
            paint = cover;
            AddEnd(rings[0], columns, turned: false);
            AddEnd(rings[^1], columns, turned: true);
        }

        // A lawn has corners only at its edge: what is dark there would be so everywhere.
        if (castsShade && cover.Matter == HullMatter.Plates)
        {
            shade.Add(rings, Side, firstVertex, mesh.Positions.Count);
        }

        int AddRow(Vector3[] ring, Vector3[] own, Vector3[] beyond, float along, float scale)
        {
            var first = mesh.Positions.Count;
            foreach (var (side, share, around) in columns)
            {
                var normal = IsSmooth(own[side], beyond[side]) ? Vector3.Normalize(own[side] + beyond[side]) : own[side];
                AddVertex(On(ring, side, share), normal, new Vector4(along, around, widest, seed), scale);
            }

            return first;
        }
    }

    /// <summary>A round crown of a tree, darker below.</summary>
    public void AddBall(Vector3 middle, Vector3 reach, HullPaint cover)
    {
        const int around = 10, up = 6;
        paint = cover;
        for (var row = 0; row <= up; row++)
        {
            var (sin, cos) = MathF.SinCos(MathF.PI * row / up);
            for (var column = 0; column <= around; column++)
            {
                var (x, y) = MathF.SinCos(MathF.Tau * column / around);
                var way = new Vector3(x * sin, y * sin, -cos);
                AddVertex(middle + way * reach, Vector3.Normalize(way / reach), default, 1);
                mesh.Uv[1][^1] = new Vector4(1, 0.62f + 0.38f * way.Z, 1, 0);
                if (row > 0 && column > 0)
                {
                    var last = mesh.Positions.Count - 1;
                    AddTriangle(last, last - around - 2, last - 1);
                    AddTriangle(last, last - around - 1, last - around - 2);
                }
            }
        }
    }

    /// <summary>The shadow of something on the lawn, which it melts into.</summary>
    public void AddShadow(Vector3 middle, Vector2 reach, HullPaint lawn)
    {
        const int around = 12;
        paint = lawn;
        var first = mesh.Positions.Count;
        AddVertex(middle, Vector3.UnitZ, default, 1);
        mesh.Uv[1][^1] = new Vector4(1, 0.25f, 1, 0);
        for (var corner = 0; corner <= around; corner++)
        {
            var (x, y) = MathF.SinCos(MathF.Tau * corner / around);
            AddVertex(middle + new Vector3(x * reach.X, y * reach.Y, 0), Vector3.UnitZ, default, 1);
            if (corner > 0)
            {
                AddTriangle(first, first + corner + 1, first + corner);
            }
        }
    }

    /// <summary>
    /// Two sides without anything between them, under whole cells that are twice as long as wide. They bulge for the light alone, which so
    /// runs over them.
    /// </summary>
    public void AddSheet(Vector3 middle, Vector3 right, Vector3 up, HullPaint cover, int cells)
    {
        const float bulge = 0.14f;
        seed++;
        var size = up.Length() * 2 / cells;
        var end = new Vector2(MathF.Round(right.Length() / size) * 2, cells) * size;
        paint = cover with { Plate = -size };
        var front = Vector3.Normalize(Vector3.Cross(right, up));
        for (var side = 1; side >= -1; side -= 2)
        {
            var first = mesh.Positions.Count;
            foreach (var corner in (ReadOnlySpan<Vector2>)[new(-1, -1), new(1, -1), new(1, 1), new(-1, 1)])
            {
                var normal = front * side + (Vector3.Normalize(right) * corner.X + Vector3.Normalize(up) * corner.Y) * bulge;
                AddVertex(middle + right * corner.X + up * corner.Y, Vector3.Normalize(normal), new Vector4((corner + Vector2.One) / 2 * end, 1000, seed), 1);
            }

            AddTriangle(first, first + 2 - side, first + 2);
            AddTriangle(first, first + 2, first + 2 + side);
        }
    }

    /// <summary>Darkens where parts are close to each other. Comes last.</summary>
    public void Shade() => shade.Apply(mesh);

    private static Vector3 Middle(Vector3[] ring) => ring.Aggregate(Vector3.Add) / ring.Length;

    private static Vector3 On(Vector3[] ring, int side, float share) => Vector3.Lerp(ring[side], ring[(side + 1) % ring.Length], share);

    private static float Girth(Vector3[] ring) => ring.Select((_, side) => Length(ring, side)).Sum();

    private static float Length(Vector3[] ring, int side) => Vector3.Distance(ring[side], On(ring, side, 1));

    private static bool IsSmooth(Vector3 a, Vector3 b) => Vector3.Dot(a, b) > SmoothTurn;

    /// <summary>Two places on each side, which leave its soft corners free, and the first one again; "around" is counted from the middle of the first side.</summary>
    private static (int Side, float Share, float Around)[] Columns(Vector3[] widest, float softness)
    {
        var columns = new (int, float, float)[widest.Length * 2 + 1];
        var around = -Length(widest, 0) / 2;
        for (var i = 0; i < columns.Length; i++)
        {
            var side = i / 2 % widest.Length;
            var length = Length(widest, side);
            var soft = softness >= 0.5f ? 0.5f : MathF.Min(softness / MathF.Max(length, 1e-6f), 0.3f);
            var share = i % 2 == 0 ? soft : 1 - soft;
            columns[i] = (side, share, around + length * share);
            around += i % 2 == 0 ? 0 : length;
        }

        return columns;
    }

    /// <summary>Which way the sides between two rings look.</summary>
    private static Vector3[] Faces(Vector3[] from, Vector3[] to)
    {
        var faces = new Vector3[from.Length];
        for (var i = 0; i < from.Length; i++)
        {
            var next = (i + 1) % from.Length;
            var normal = Vector3.Cross(to[i] - from[i], to[next] - from[i]) + Vector3.Cross(to[next] - from[i], from[next] - from[i]);
            faces[i] = normal.LengthSquared() > 1e-12f ? Vector3.Normalize(normal) : Vector3.Zero;
        }

        return faces;
    }

    private HullPaint? PaintAt(float z)
    {
        foreach (var band in Bands)
        {
            if (z > band.From && z < band.To)
            {
                return band.Paint;
            }
        }

        return null;
    }

    private void AddEnd(Vector3[] ring, (int Side, float Share, float)[] columns, bool turned)
    {
        var normal = Vector3.Cross(ring[ring.Length / 3] - ring[0], ring[ring.Length * 2 / 3] - ring[0]);
        if (normal.LengthSquared() < 1e-8f)
        {
            return;
        }

        normal = Vector3.Normalize(turned ? -normal : normal);
        var first = mesh.Positions.Count;
        var (middle, up) = (Middle(ring), Vector3.Normalize(On(ring, 0, 0.5f) - On(ring, ring.Length / 2, 0.5f)));
        var right = Vector3.Cross(up, normal);
        // A hard corner has two columns, of which one is enough.
        foreach (var (side, share, _) in columns.SkipLast(1).Where(static column => column.Share < 1))
        {
            var corner = On(ring, side, share);
            AddVertex(corner, normal, new Vector4(Vector3.Dot(corner - middle, up), Vector3.Dot(corner - middle, right), 1000, seed), 1);
        }

        for (var k = first + 1; k + 1 < mesh.Positions.Count; k++)
        {
            AddTriangle(first, turned ? k + 1 : k, turned ? k : k + 1);
        }
    }

    private void AddVertex(Vector3 place, Vector3 normal, Vector4 plate, float scale)
    {
        mesh.Positions.Add(place with { X = place.X * Side });
        mesh.Normals.Add(normal with { X = normal.X * Side });
        mesh.Colors.Add(paint.Color with { A = paint.Glow });
        mesh.Uv[0].Add(plate);
        mesh.Uv[1].Add(new Vector4(scale, 1, paint.Plate, paint.HasWindows && (paint.IsTower ? MathF.Abs(normal.Z) < 0.6f : MathF.Abs(normal.X) > 0.6f) ? 1 : 0));
        mesh.Uv[2].Add(new Vector4(paint.Gloss, paint.Matter == HullMatter.Plates ? paint.Metal : (float)paint.Matter, paint.Accent, Blinks ? 1 : 0));
    }

    private void AddTriangle(int a, int b, int c)
    {
        var triangles = paint.Matter != HullMatter.Plates ? plain : paint.Gloss > Mirror ? smooth : rough;
        triangles.Add(a);
        triangles.Add(Side > 0 ? b : c);
        triangles.Add(Side > 0 ? c : b);
    }
}
