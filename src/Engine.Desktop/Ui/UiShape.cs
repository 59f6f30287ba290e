using System;
using System.Numerics;
using Vantro.Engine.Ui;

namespace Vantro.Engine.Desktop.Ui;

/// <summary>Knows where a rounded rectangle is nothing but its colour.</summary>
internal static class UiShape
{
    /// <summary>Pixels below which a call of its own costs more than it saves.</summary>
    private const float SmallestArea = 12_000;

    /// <summary>The corner of the largest square in a circle lies this far from the circle's own corner.</summary>
    private const float CornerShare = 0.293f;

    public static bool TryFindInside(ReadOnlySpan<UiVertex> quad, out Rect inside)
    {
        inside = default;
        var (low, high) = (quad[0], quad[2]);
        var isUpright = low.Position.X == quad[1].Position.X && high.Position.Y == quad[1].Position.Y;
        if (!isUpright || high.Position.X <= low.Position.X || high.Position.Y <= low.Position.Y)
        {
            return false;
        }

        var (from, to) = (new Vector2(low.Position.X, low.Position.Y), new Vector2(high.Position.X, high.Position.Y));
        if (low.Uv1.X > 0)
        {
            var scale = (to - from) / new Vector2(high.Uv0.Z - low.Uv0.Z, high.Uv0.W - low.Uv0.W);
            var center = from - new Vector2(low.Uv0.Z, low.Uv0.W) * scale;
            var radius = Math.Max(Math.Max(low.Uv2.X, low.Uv2.Y), Math.Max(low.Uv2.Z, low.Uv2.W));
            var half = (new Vector2(low.Uv1.X, low.Uv1.Y) - new Vector2(radius * CornerShare + low.Uv1.Z / 2 + low.Uv1.W)) * Vector2.Abs(scale) - Vector2.One;
            (from, to) = (Vector2.Max(from, center - half), Vector2.Min(to, center + half));
        }

        from = new Vector2(MathF.Ceiling(from.X), MathF.Ceiling(from.Y));
        to = new Vector2(MathF.Floor(to.X), MathF.Floor(to.Y));
        var size = to - from;
        inside = new Rect(from, size);
        return size.X > 0 && size.Y > 0 && size.X * size.Y >= SmallestArea;
    }
}
