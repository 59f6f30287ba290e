using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;

namespace Vantro.Engine;

/// <summary>The outline of a cut through a part of a hull: corners within a square from -1 to 1, clockwise from the upper left one.</summary>
/// <param name="Softness">How much of each side its rounded corners take: half of it leaves a tube.</param>
internal sealed record HullOutline(Vector2[] Corners, float Softness = 0.1f)
{
    private static readonly Dictionary<string, HullOutline> Named = new()
    {
        ["box"] = Upright(0.72f, 0.5f, -0.5f, 0.72f),
        ["crate"] = Upright(0.9f, 0.86f, -0.86f, 0.9f),
        ["blade"] = new([new(-0.32f, 1), new(0.32f, 1), new(1, 0.05f), new(0.4f, -1), new(-0.4f, -1), new(-1, 0.05f)]),
        ["keel"] = Upright(0.7f, 0.42f, 0, 0.3f),
        ["tube"] = Round(14),
        ["dome"] = Round(32),
        ["disc"] = Round(48),
    };

    /// <summary>Thickest in the middle, thin at both edges.</summary>
    public static HullOutline Wing { get; } =
        new([new(-0.5f, 1), new(0.45f, 1), new(1, 0.18f), new(1, -0.18f), new(0.45f, -1), new(-0.5f, -1), new(-1, -0.12f), new(-1, 0.12f)], 0.06f);

    public static HullOutline Tube => Named["tube"];

    public static HullOutline Dome => Named["dome"];

    public static HullOutline Pipe { get; } = Round(6);

    /// <summary>A pipe with hard edges.</summary>
    public static HullOutline Prism { get; } = Pipe with { Softness = 0 };

    public static HullOutline Needles { get; } = Round(9);

    /// <summary>The outline for ships of a few pixels.</summary>
    public static HullOutline Simple { get; } = new([new(-0.7f, 0.8f), new(0.7f, 0.8f), new(0.7f, -0.8f), new(-0.7f, -0.8f)], 0);

    /// <summary>Two sides without anything between them.</summary>
    public static HullOutline Flat { get; } = new([new(-1, 0), new(1, 0)], 0);

    public static HullOutline Parse(string text) => Named.TryGetValue(text, out var found) ? found
        : throw new FormatException($"\"{text}\" is no outline of hulls, but these are: {string.Join(", ", Named.Keys)}");

    /// <summary>The corners in space, around a middle with half of its width and height.</summary>
    public Vector3[] At(Vector3 middle, Vector3 width, Vector3 height) =>
        Array.ConvertAll(Corners, corner => middle + width * corner.X + height * corner.Y);

    private static HullOutline Upright(float top, float shoulder, float hip, float bottom) =>
        new([new(-top, 1), new(top, 1), new(1, shoulder), new(1, hip), new(bottom, -1), new(-bottom, -1), new(-1, hip), new(-1, shoulder)]);

    private static HullOutline Round(int corners) =>
        new([.. Enumerable.Range(0, corners).Select(i => MathF.SinCos((i - 0.5f) / corners * MathF.Tau)).Select(static way => new Vector2(way.Sin, way.Cos))], 0.5f);
}
