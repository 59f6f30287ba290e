using System;
using System.Numerics;

namespace Vantro.Engine.Ui;

/// <summary>A rounded rectangle that the standard shader cuts out of whatever lies on it.</summary>
/// <param name="Radii">Of the upper left, upper right, lower right and lower left corner.</param>
/// <param name="Border">Width of the rim that alone is drawn; 0 for the whole shape.</param>
/// <param name="Blur">Width of the zone in which a soft edge ends.</param>
internal readonly record struct Shape(Rect Area, Vector4 Radii, float Border = 0, float Blur = 0)
{
    public void Cut(Span<UiVertex> vertices)
    {
        var half = Area.Size / 2;
        var limit = new Vector4(Math.Min(half.X, half.Y));
        var radii = Vector4.Min(Radii, limit);
        foreach (ref var vertex in vertices)
        {
            vertex.Uv0.Z = vertex.Position.X - Area.Center.X;
            vertex.Uv0.W = vertex.Position.Y - Area.Center.Y;
            vertex.Uv1 = new Vector4(half, Blur, Border);
            vertex.Uv2 = radii;
        }
    }

    /// <summary>Adds the shape as one quad of plain colour, with room for its soft edge.</summary>
    public void Add(UiMesh mesh, Color upper, Color lower)
    {
        var reach = new Vector2(Blur / 2);
        mesh.AddQuad(new Rect(Area.Min - reach, Area.Size + reach * 2), default, upper);
        var quad = mesh.Vertices[^4..];
        quad[0].Color = quad[3].Color = lower;
        Cut(quad);
    }
}
