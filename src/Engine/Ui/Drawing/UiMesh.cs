using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Vantro.Engine.Ui;

/// <summary>
/// The shape of one element: quads of four vertices each, in the order lower left, upper left, upper right, lower right. A
/// single triangle is a quad whose last two vertices are one.
/// </summary>
public sealed class UiMesh
{
    private readonly List<UiVertex> vertices = [];

    /// <summary>May be rewritten in place.</summary>
    public Span<UiVertex> Vertices => CollectionsMarshal.AsSpan(vertices);

    public int VertexCount => vertices.Count;

    public void Clear() => vertices.Clear();

    public void AddQuad(in UiVertex a, in UiVertex b, in UiVertex c, in UiVertex d)
    {
        vertices.Add(a);
        vertices.Add(b);
        vertices.Add(c);
        vertices.Add(d);
    }

    public void AddTriangle(in UiVertex a, in UiVertex b, in UiVertex c) => AddQuad(a, b, c, c);

    /// <summary>An upright quad that shows a part of the texture.</summary>
    public void AddQuad(Rect area, Rect uv, Color32 color)
    {
        var (min, max, low, high) = (area.Min, area.Max, uv.Min, uv.Max);
        AddQuad(
            At(min.X, min.Y, low.X, low.Y, color), At(min.X, max.Y, low.X, high.Y, color),
            At(max.X, max.Y, high.X, high.Y, color), At(max.X, min.Y, high.X, low.Y, color));
    }

    public static UiVertex At(float x, float y, float u, float v, Color32 color) =>
        new() { Position = new Vector3(x, y, 0), Color = color, Uv0 = new Vector4(u, v, 0, 0) };
}
