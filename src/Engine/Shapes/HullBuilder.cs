using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>Makes a hull's parts from their numbers: all of them nearby, fewer and plainer ones for a ship of some pixels.</summary>
internal sealed class HullBuilder(Mesh mesh, int detail)
{
    private const float LongestStep = 0.7f;

    /// <summary>Width by height of the thinnest body that is still seen from afar.</summary>
    private const float SmallestFar = 0.9f;

    /// <summary>By the width of a panel, as the room between its leaves.</summary>
    private const float ArmOfPanel = 0.022f, GapInPanel = 0.045f;

    /// <summary>From the arm to the edge.</summary>
    private const int CellsInLeaf = 7;

    /// <summary>In one field of them.</summary>
    private const int MostMachines = 40;

    private readonly HullSkin skin = new(mesh, mesh.Parts[detail == 2 ? 2 : 0], mesh.Parts[detail == 2 ? 2 : 3], mesh.Parts[detail == 2 ? 2 : 4]);
    private readonly HullGlow glow = new(mesh);
    private readonly Random dice = new(5);

    /// <summary>The last one that was laid: trees stand on it.</summary>
    private HullPaint lawn = HullPaint.Parse("garden");

    public void Add(HullPart part)
    {
        skin.Bands = part.Bands;
        lawn = part.Paint.Matter == HullMatter.Grass ? part.Paint : lawn;
        // What lies in the middle is there once; all else is on both sides.
        var isInMiddle = part.Kind == "body" || part.Groups[0][0] == 0;
        for (var side = 1; side >= (isInMiddle ? 1 : -1); side -= 2)
        {
            (skin.Side, glow.Side) = (side, side);
            try
            {
                AddOne(part.Kind, part.Paint, part.Outline ?? HullOutline.Tube, part.Groups);
            }
            catch (IndexOutOfRangeException e)
            {
                throw new FormatException($"Numbers are missing in a hull's {part.Kind} that begins with {string.Join(',', part.Groups[0])}.", e);
            }
        }
    }

    public void Finish()
    {
        if (detail < 2)
        {
            skin.Shade();
        }

        mesh.Apply();
    }

    private static Vector3 PlaceOf(float[] group) => new(group[0], group[1], group[2]);

    private void AddOne(string kind, HullPaint paint, HullOutline outline, float[][] groups)
    {
        var first = groups[0];
        switch (kind)
        {
            case "body":
                AddBody(paint, outline, default, groups);
                break;
            case "pod":
                AddBody(paint, outline, new Vector3(first[0], first[1], 0), groups[1..]);
                break;
            case "hoop":
                AddHoop(paint, outline, PlaceOf(first), first[3], groups[1]);
                break;
            case "wing":
                AddWing(paint, groups);
                break;
            case "panel":
                AddPanel(paint, PlaceOf(first), PlaceOf(groups[1]), groups[2][0], groups[2][1]);
                break;
            case "rod" when detail == 0 || (detail == 1 && first[3] > 0.1f):
                AddRod(paint, groups);
                break;
            case "turret" when detail == 0:
                AddTurret(paint, PlaceOf(first), first[3]);
                break;
            case "works" when detail == 0:
                AddWorks(paint, PlaceOf(first), groups[1]);
                break;
            case "jet":
                AddJet(paint, PlaceOf(first), first[3]);
                break;
            case "lamp" when detail == 0:
                AddLamp(paint, PlaceOf(first), new Vector3(first[3], first[4], first[5]));
                break;
            case "beacon" when detail < 2:
                AddBeacon(paint, PlaceOf(first));
                break;
            case "tree" when detail < 2:
                AddTree(paint, PlaceOf(first), first[3], first[4]);
                break;
            case "pool" when detail < 2:
                glow.AddPool(PlaceOf(first), first[3], paint.Color);
                break;
            case "rod" or "turret" or "works" or "lamp" or "beacon" or "tree" or "pool":
                break;
            default:
                throw new FormatException($"Hulls have no part \"{kind}\".");
        }
    }

    /// <param name="rings">Place along z, width, height and y of each.</param>
    private void AddBody(HullPaint paint, HullOutline outline, Vector3 at, float[][] rings)
    {
        if (detail == 2)
        {
            var widest = rings.MaxBy(static r => r[1] * r[2])!;
            if (widest[1] * widest[2] < SmallestFar)
            {
                return;
            }

            rings = [.. new[] { rings[0], widest, rings[^1] }.Distinct()];
        }

        outline = Affordable(outline);
        var outlines = (detail < 2 ? Smooth(rings) : [.. rings])
            .Select(r => outline.At(at + new Vector3(0, r[3], r[0]), Vector3.UnitX * r[1] / 2, Vector3.UnitY * r[2] / 2)).ToArray();
        skin.Stretch(outlines, paint, SoftnessOf(outline));
    }

    /// <param name="size">Width and height of the cut through it.</param>
    private void AddHoop(HullPaint paint, HullOutline outline, Vector3 middle, float radius, float[] size)
    {
        var count = detail == 0 ? 56 : detail == 1 ? 24 : 10;
        outline = detail == 2 ? HullOutline.Simple : outline;
        var rings = new Vector3[count + 1][];
        for (var i = 0; i <= count; i++)
        {
            var (sin, cos) = MathF.SinCos(-MathF.Tau * i / count);
            var way = new Vector3(cos, sin, 0);
            rings[i] = outline.At(middle + way * radius, way * size[0] / 2, Vector3.UnitZ * size[1] / 2);
        }

        // Casts no shade: a chain of a few boxes would darken all that it surrounds.
        skin.Stretch(rings, paint, SoftnessOf(outline), hasEnds: false, castsShade: false);
    }

    private HullOutline Affordable(HullOutline outline) => detail switch
    {
        0 => outline,
        2 => HullOutline.Simple,
        _ when outline.Corners.Length > HullOutline.Tube.Corners.Length => HullOutline.Tube,
        _ => outline.Corners.Length > HullOutline.Pipe.Corners.Length + 2 ? HullOutline.Pipe : outline,
    };

    private float SoftnessOf(HullOutline outline) => detail == 0 ? outline.Softness : 0;

    /// <summary>More rings between those given, on a curve that never swings past them: what is straight stays so.</summary>
    private List<float[]> Smooth(float[][] rings)
    {
        var all = new List<float[]> { rings[0] };
        for (var i = 0; i + 1 < rings.Length; i++)
        {
            var (from, to) = (rings[i], rings[i + 1]);
            var length = to[0] - from[0];
            var steps = detail == 0 ? Math.Max(1, (int)MathF.Ceiling(length / LongestStep)) : 1;
            var borders = skin.Bands.SelectMany(static band => (float[])[band.From, band.To]).Select(z => (z - from[0]) / length).Where(static t => t is > 0 and < 1);
            foreach (var t in Enumerable.Range(1, steps).Select(step => (float)step / steps).Concat(borders).Order())
            {
                var ring = new float[4];
                ring[0] = from[0] + length * t;
                for (var value = 1; value < ring.Length; value++)
                {
                    var (start, end) = (Slope(rings, i, value) * length, Slope(rings, i + 1, value) * length);
                    var change = to[value] - from[value];
                    ring[value] = from[value] + t * (start + t * (3 * change - 2 * start - end + t * (start + end - 2 * change)));
                }

                all.Add(ring);
            }
        }

        return all;
    }

    /// <summary>The slope of a value at a ring: the mean of both sides that the flatter one governs, none at a peak.</summary>
    private static float Slope(float[][] rings, int at, int value)
    {
        var before = at > 0 ? Between(at - 1) : Between(at);
        var after = at + 1 < rings.Length ? Between(at) : before;
        return before * after > 0 ? 2 * before * after / (before + after) : 0;

        float Between(int i) => (rings[i + 1][value] - rings[i][value]) / MathF.Max(rings[i + 1][0] - rings[i][0], 0.001f);
    }

    /// <param name="stations">Place, length along z and thickness of each, from the root to the tip.</param>
    private void AddWing(HullPaint paint, float[][] stations)
    {
        var span = PlaceOf(stations[^1]) - PlaceOf(stations[0]);
        var up = Vector3.Normalize(new Vector3(-span.Y, span.X, 0));
        var outline = detail == 2 ? HullOutline.Flat : Affordable(HullOutline.Wing);
        var outlines = new List<Vector3[]>();
        for (var i = 0; i + 1 < stations.Length; i++)
        {
            var (from, to) = (stations[i], stations[i + 1]);
            var steps = detail == 0 ? Math.Max(1, (int)MathF.Ceiling(Vector3.Distance(PlaceOf(from), PlaceOf(to)) / LongestStep)) : 1;
            for (var step = i == 0 ? 0 : 1; step <= steps; step++)
            {
                var s = from.Zip(to, (a, b) => a + (b - a) * step / steps).ToArray();
                outlines.Add(outline.At(PlaceOf(s), -Vector3.UnitZ * s[3] / 2, up * s[4] / 2));
            }
        }

        skin.Stretch(outlines, paint, SoftnessOf(outline));
    }

    /// <summary>Leaves in pale frames on both sides of an arm, with a little room between them.</summary>
    /// <param name="tilt">How far it is turned around the arm, in degrees.</param>
    private void AddPanel(HullPaint paint, Vector3 root, Vector3 tip, float width, float tilt)
    {
        var along = Vector3.Normalize(tip - root);
        var length = Vector3.Distance(root, tip);
        var across = Vector3.Transform(Vector3.Normalize(Vector3.UnitZ - along * along.Z), Quaternion.CreateFromAxisAngle(along, tilt * MathF.PI / 180));
        if (detail > 0)
        {
            // Gaps of less than a pixel would flicker.
            skin.AddSheet((root + tip) / 2, along * length / 2, across * width / 2, paint, CellsInLeaf * 2);
            return;
        }

        var (arm, gap) = (width * ArmOfPanel, width * GapInPanel);
        AddRod(HullPaint.Parse("steel"), [[root.X, root.Y, root.Z, arm], [tip.X, tip.Y, tip.Z, arm * 0.7f]]);
        var leaves = Math.Max(1, (int)MathF.Round(length / width * 2));
        var half = new Vector2(length / leaves - gap, (width - gap) / 2 - arm) / 2;
        for (var leaf = 0; leaf < leaves * 2; leaf++)
        {
            var middle = root + along * length * (leaf / 2 + 0.5f) / leaves + across * (leaf % 2 == 0 ? 1 : -1) * (half.Y + arm + gap / 2);
            skin.AddSheet(middle, along * half.X, across * half.Y, paint, CellsInLeaf);
            AddFrame(middle, along * half.X, across * half.Y, gap / 4);
        }
    }

    /// <summary>Four bars around a sheet.</summary>
    private void AddFrame(Vector3 middle, Vector3 right, Vector3 up, float thickness)
    {
        var (wide, high) = (Vector3.Normalize(right) * thickness, Vector3.Normalize(up) * thickness);
        var front = Vector3.Normalize(Vector3.Cross(right, up)) * thickness;
        ReadOnlySpan<Vector2> corners = [new(1, 1), new(1, -1), new(-1, -1), new(-1, 1), new(1, 1)];
        var rings = new Vector3[corners.Length][];
        for (var i = 0; i < rings.Length; i++)
        {
            rings[i] = HullOutline.Simple.At(middle + right * corners[i].X + up * corners[i].Y, wide * corners[i].X + high * corners[i].Y, front);
        }

        skin.Stretch(rings, HullPaint.Parse("plate"), 0, hasEnds: false, castsShade: false);
    }

    /// <param name="stations">Place and radius of each.</param>
    private void AddRod(HullPaint paint, float[][] stations)
    {
        var way = Vector3.Normalize(PlaceOf(stations[^1]) - PlaceOf(stations[0]));
        var right = Vector3.Normalize(Vector3.Cross(MathF.Abs(way.Y) > 0.9f ? Vector3.UnitZ : Vector3.UnitY, way));
        var up = Vector3.Cross(way, right);
        var widest = detail == 0 ? stations.Max(static s => s[3]) : 0;
        var outline = paint.Matter == HullMatter.Crystal ? HullOutline.Prism : widest > 0.5f ? HullOutline.Dome : widest > 0.16f ? HullOutline.Tube : HullOutline.Pipe;
        skin.Stretch([.. stations.Select(s => outline.At(PlaceOf(s), right * s[3], up * s[3]))], paint, SoftnessOf(outline));
    }

    /// <summary>A house on a ring with two barrels, which look astern when the size is negative.</summary>
    private void AddTurret(HullPaint paint, Vector3 at, float size)
    {
        var s = MathF.Abs(size);
        AddRod(HullPaint.Parse("dark"), [[at.X, at.Y - s * 0.3f, at.Z, s * 0.52f], [at.X, at.Y + s * 0.12f, at.Z, s * 0.52f]]);
        float[][] house = [[-0.62f, 0.6f, 0.3f, 0.3f], [-0.45f, 0.86f, 0.5f, 0.33f], [0.3f, 0.8f, 0.46f, 0.3f], [0.62f, 0.5f, 0.24f, 0.24f]];
        if (size < 0)
        {
            Array.Reverse(house);
        }

        AddBody(paint, HullOutline.Parse("box"), at, [.. house.Select(r => new[] { r[0] * size, r[1] * s, r[2] * s, r[3] * s })]);
        for (var x = -0.2f; x < 0.3f; x += 0.4f)
        {
            var barrel = at + new Vector3(x * s, s * 0.3f, 0);
            AddRod(HullPaint.Parse("steel"), [[barrel.X, barrel.Y, barrel.Z + 0.5f * size, s * 0.1f], [barrel.X, barrel.Y, barrel.Z + 1.1f * size, s * 0.07f],
                [barrel.X, barrel.Y, barrel.Z + 1.75f * size, s * 0.06f]]);
        }
    }

    /// <summary>A field of boxes: pipes, hatches, machines. Its height may be negative, for a belly.</summary>
    /// <param name="size">Width, length and height of the field.</param>
    private void AddWorks(HullPaint paint, Vector3 at, float[] size)
    {
        var count = (int)MathF.Min(size[0] * size[1] * 11, MostMachines);
        for (var i = 0; i < count; i++)
        {
            var box = new Vector3(Roll(0.08f, 0.26f), MathF.Abs(size[2]) * Roll(0.4f, 1), Roll(0.1f, 0.5f));
            var x = Roll(-0.5f, 0.5f) * MathF.Max(size[0] - box.X, 0);
            var z = Roll(-0.5f, 0.5f) * MathF.Max(size[1] - box.Z, 0);
            AddBox(paint, at + new Vector3(x, MathF.Sign(size[2]) * box.Y / 2, z), box, castsShade: false);
        }

        float Roll(float least, float most) => least + dice.NextSingle() * (most - least);
    }

    /// <summary>A large window of a building has panes between dark bars, and is less bright than a lamp: one could look out of it.</summary>
    private void AddLamp(HullPaint paint, Vector3 middle, Vector3 size)
    {
        const float wide = 0.8f, high = 0.28f, pane = 0.32f, bar = 0.07f;
        if (paint.Glow == 0 || size.X < wide || size.Z < high)
        {
            AddBox(paint, middle, size);
            return;
        }

        AddBox(HullPaint.Parse("dark"), middle, size + new Vector3(bar, -0.02f, bar), castsShade: false);
        var (columns, rows) = ((int)MathF.Round(size.X / pane), Math.Max(1, (int)MathF.Round(size.Z / (pane * 1.6f))));
        var one = new Vector3((size.X + bar) / columns - bar, size.Y, (size.Z + bar) / rows - bar);
        for (var i = 0; i < columns * rows; i++)
        {
            var place = new Vector3(((i % columns + 0.5f) / columns - 0.5f) * (size.X + bar), 0, ((i / columns + 0.5f) / rows - 0.5f) * (size.Z + bar));
            AddBox(paint.Dimmed(0.4f + 0.05f * (i * 7 % 5)), middle + place, one, castsShade: false);
        }
    }

    private void AddBox(HullPaint paint, Vector3 middle, Vector3 size, bool castsShade = true)
    {
        ReadOnlySpan<Vector2> square = [new(-1, 1), new(1, 1), new(1, -1), new(-1, -1)];
        var (back, front) = (new Vector3[4], new Vector3[4]);
        for (var i = 0; i < 4; i++)
        {
            back[i] = middle + new Vector3(square[i].X * size.X, square[i].Y * size.Y, -size.Z) / 2;
            front[i] = back[i] with { Z = middle.Z + size.Z / 2 };
        }

        skin.Stretch([back, front], paint, 0, castsShade: castsShade);
    }

    /// <summary>A nozzle of dark metal that stands out to the rear, with fire in it and the flame behind.</summary>
    private void AddJet(HullPaint fire, Vector3 at, float radius)
    {
        var core = fire with { Color = Color.Lerp(fire.Color, Color.White, 0.4f) };
        if (detail == 2)
        {
            // A sheet that leans forward is seen from behind and from above.
            skin.Stretch([.. new[] { (-0.9f, -0.9f), (0.9f, 0) }.Select(edge => HullOutline.Flat.At(at + new Vector3(0, edge.Item1, edge.Item2) * radius, Vector3.UnitX * radius * 0.9f, default))],
                core, 0, hasEnds: false);
            return;
        }

        if (detail > 0)
        {
            Turn(core, true, (-0.9f, 0.9f), (0, 0.9f));
            return;
        }

        Turn(HullPaint.Parse("dark"), false, (-0.98f, 0.88f), (-1, 1), (-0.7f, 1.06f), (-0.62f, 0.96f), (-0.2f, 0.88f), (-0.14f, 1), (0.3f, 1));
        Turn(fire with { Color = fire.Color * 0.4f }, false, (0, 0.5f), (-0.98f, 0.88f));
        Turn(core, true, (-0.1f, 0.55f), (0.1f, 0.5f));
        glow.AddFlame(at - Vector3.UnitZ * radius * 0.5f, radius, fire.Color);

        void Turn(HullPaint paint, bool hasEnds, params (float Z, float Radius)[] rings)
        {
            var outline = Affordable(HullOutline.Tube);
            skin.Stretch([.. rings.Select(r => outline.At(at + Vector3.UnitZ * r.Z * radius, Vector3.UnitX * r.Radius * radius, Vector3.UnitY * r.Radius * radius))],
                paint, SoftnessOf(outline), hasEnds);
        }
    }

    /// <summary>A round crown of three balls, or a fir where it is much higher than wide.</summary>
    private void AddTree(HullPaint leaves, Vector3 at, float width, float height)
    {
        const float crown = 0.3f, fir = 1.6f;
        var own = leaves with { Color = Color.Lerp(leaves.Color, dice.NextSingle() < 0.5f ? Color.FromRgba(0x86A83CFF) : Color.FromRgba(0x2F6A44FF), dice.NextSingle() * 0.6f) };
        skin.AddShadow(at + new Vector3(-0.12f, 0.1f, 0.002f) * height, new Vector2(width * 0.85f), lawn);
        AddRod(HullPaint.Parse("bark"), [[at.X, at.Y, at.Z, width * 0.09f], [at.X, at.Y, at.Z + height * 0.5f, width * 0.05f]]);
        if (height > width * fir)
        {
            for (var step = 0; step < 3; step++)
            {
                var (low, high, reach) = (height * (0.16f + step * 0.24f), height * (0.60f + step * 0.2f), width * (0.5f - step * 0.12f));
                skin.Stretch([.. new[] { (low, reach * 0.72f), (low + 0.04f * height, reach), (high, 0.02f) }
                    .Select(ring => HullOutline.Needles.At(at + Vector3.UnitZ * ring.Item1, Vector3.UnitX * ring.Item2, Vector3.UnitY * ring.Item2))], own, HullOutline.Needles.Softness);
            }

            return;
        }

        var middle = at + Vector3.UnitZ * height * (0.5f + crown / 2);
        skin.AddBall(middle, new Vector3(width * 0.42f, width * 0.42f, height * 0.34f), own);
        var turn = dice.NextSingle() * MathF.Tau;
        for (var side = 0; detail == 0 && side < 2; side++, turn += 2.4f)
        {
            var way = new Vector3(MathF.Cos(turn), MathF.Sin(turn), 0) * width * 0.26f;
            skin.AddBall(middle + way - Vector3.UnitZ * height * (0.12f - 0.05f * side), new Vector3(width * 0.3f, width * 0.3f, height * 0.23f), own);
        }
    }

    private void AddBeacon(HullPaint paint, Vector3 at)
    {
        skin.Blinks = true;
        AddBox(paint, at, new Vector3(0.07f));
        skin.Blinks = false;
        glow.AddSpark(at, 0.34f, paint.Color);
    }
}
