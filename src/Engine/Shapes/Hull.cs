using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>
/// A ship's hull in a few lines of text. It flies along z, y is up, and what has an x lies on both sides. Each part is a word, a
/// colour and groups of numbers:
/// <code>
/// body  #8FA3B8  Z,WIDTH,HEIGHT,Y ...            rings from the stern to the bow
/// pod   #8FA3B8  X,Y  Z,WIDTH,HEIGHT,0 ...       the same beside the body
/// wing  #5B6B7E  X,Y,Z,LENGTH,THICKNESS  X,Y,Z,LENGTH,THICKNESS   from its root to its tip
/// jet   #6FD0FF  X,Y,Z,RADIUS                    an engine that shines to the rear
/// lamp  #FFE2A8  X,Y,Z,WIDTH,HEIGHT,LENGTH       a lit window or lamp
/// </code>
/// </summary>
public sealed class Hull : SettingsAsset
{
    private const float Glow = 2.6f;

    [Stored] private string[] parts = [];

    private readonly Mesh?[] details = new Mesh?[3];

    /// <summary>From a text with a part a line.</summary>
    public static Hull Parse(string name, string text)
    {
        var hull = Create<Hull>();
        hull.Name = name;
        hull.parts = text.Split(['\n', ';'], StringSplitOptions.RemoveEmptyEntries | StringSplitOptions.TrimEntries);
        return hull;
    }

    /// <summary>The shared mesh: 0 for near by, 1 for a ship of some fifty pixels, 2 for one of a few.</summary>
    public Mesh MeshOf(int detail) => details[detail] ??= Make(detail);

    private static void AddRings(FlatMesh faces, Vector2 at, ReadOnlySpan<float[]> rings, Color color, int corners)
    {
        Span<Vector3> last = stackalloc Vector3[corners];
        Span<Vector3> next = stackalloc Vector3[corners];
        for (var i = 0; i < rings.Length; i++)
        {
            for (var k = 0; k < corners; k++)
            {
                var (sin, cos) = MathF.SinCos((k + 0.5f) / corners * MathF.Tau);
                // Between a circle and a box: hulls are neither.
                var stretch = 1 / MathF.Pow(MathF.Pow(MathF.Abs(sin), 3) + MathF.Pow(MathF.Abs(cos), 3), 1f / 3);
                next[k] = new Vector3(at.X + sin * stretch * rings[i][1] / 2, at.Y + rings[i][3] + cos * stretch * rings[i][2] / 2, rings[i][0]);
            }

            if (i == 0)
            {
                faces.AddCap(next, color * new Color(0.4f, 0.4f, 0.45f), turned: false);
            }
            else
            {
                faces.AddBand(last, next, color);
            }

            next.CopyTo(last);
        }

        faces.AddCap(last, color, turned: true);
    }

    private static void AddBox(FlatMesh faces, Vector3 center, Vector3 size, Color color) =>
        AddSlab(faces, center with { X = center.X - size.X / 2 }, center with { X = center.X + size.X / 2 }, new(size.Z, size.Y), new(size.Z, size.Y), color);

    /// <summary>From one end to the other along x; sizes are length and thickness.</summary>
    private static void AddSlab(FlatMesh faces, Vector3 from, Vector3 to, Vector2 fromSize, Vector2 toSize, Color color)
    {
        Span<Vector3> a = stackalloc Vector3[4];
        Span<Vector3> b = stackalloc Vector3[4];
        ReadOnlySpan<Vector2> corners = [new(-1, -1), new(-1, 1), new(1, 1), new(1, -1)];
        for (var i = 0; i < 4; i++)
        {
            a[i] = from + new Vector3(0, corners[i].Y * fromSize.Y, corners[i].X * fromSize.X) / 2;
            b[i] = to + new Vector3(0, corners[i].Y * toSize.Y, corners[i].X * toSize.X) / 2;
        }

        var mirrored = to.X < from.X;
        if (mirrored)
        {
            a.Reverse();
            b.Reverse();
        }

        faces.AddBand(b, a, color);
        faces.AddCap(b, color, turned: false);
        faces.AddCap(a, color, turned: true);
    }

    private static void AddPart(FlatMesh faces, string kind, Color color, float[][] groups, int detail, float side)
    {
        var first = groups[0];
        var corners = detail == 0 ? 8 : 4;
        switch (kind)
        {
            case "body" when side > 0:
                AddRings(faces, default, groups, color, corners);
                break;
            case "pod" when detail < 2:
                AddRings(faces, new Vector2(first[0] * side, first[1]), groups.AsSpan(1), color, corners);
                break;
            case "wing":
                var tip = groups[1];
                AddSlab(faces, new(first[0] * side, first[1], first[2]), new(tip[0] * side, tip[1], tip[2]), new(first[3], first[4]), new(tip[3], tip[4]), color);
                break;
            case "jet" when side > 0 || first[0] != 0:
                AddJet(faces, new Vector3(first[0] * side, first[1], first[2]), first[3], color, detail == 0 ? 8 : 4);
                break;
            case "lamp" when detail == 0 && (side > 0 || first[0] != 0):
                AddBox(faces, new Vector3(first[0] * side, first[1], first[2]), new Vector3(first[3], first[4], first[5]), color * Glow);
                break;
        }
    }

    private static void AddJet(FlatMesh faces, Vector3 at, float radius, Color color, int corners)
    {
        Span<Vector3> rim = stackalloc Vector3[corners];
        Span<Vector3> root = stackalloc Vector3[corners];
        Span<Vector3> fire = stackalloc Vector3[corners];
        for (var k = 0; k < corners; k++)
        {
            var (sin, cos) = MathF.SinCos((float)k / corners * MathF.Tau);
            var way = new Vector3(sin, cos, 0);
            rim[k] = at + way * radius;
            root[k] = at + way * radius * 0.8f + Vector3.UnitZ * radius * 1.6f;
            fire[k] = at + way * radius * 0.78f - Vector3.UnitZ * radius * 0.02f;
        }

        faces.AddBand(rim, root, new Color(0.24f, 0.27f, 0.32f));
        faces.AddCap(rim, new Color(0.12f, 0.13f, 0.16f), turned: false);
        faces.AddCap(fire, color * Glow, turned: false);
    }

    private static float[] Numbers(string group) => group.Split(',').Select(static n => float.Parse(n, CultureInfo.InvariantCulture)).ToArray();

    private Mesh Make(int detail)
    {
        var mesh = new Mesh { Name = $"{Name} {detail}" };
        var faces = new FlatMesh(mesh);
        foreach (var part in parts)
        {
            var words = part.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length < 3 || !Color.TryParse(words[1], out var color))
            {
                throw new FormatException($"The hull \"{Name}\" has a part that can't be read: {part}");
            }

            var groups = words.Skip(2).Select(Numbers).ToArray();
            if (detail == 2 && words[0] == "body" && groups.Length > 3)
            {
                groups = Thin(groups);
            }

            AddPart(faces, words[0], color, groups, detail, 1);
            AddPart(faces, words[0], color, groups, detail, -1);
        }

        mesh.Apply();
        return mesh;
    }

    /// <summary>Keeps the ends and the widest ring.</summary>
    private static float[][] Thin(IReadOnlyList<float[]> rings) => [rings[0], rings.Skip(1).SkipLast(1).MaxBy(static r => r[1] * r[2])!, rings[^1]];
}
