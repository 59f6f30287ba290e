using System;
using System.Numerics;

namespace Vantro.Engine.Ui;

/// <summary>Cuts a picture down to the part that a fill shows.</summary>
internal static class Fill
{
    // Points of the unit square, as shares of the picture.
    private static readonly Vector2[] Corners = [new(1, 1), new(0, 1), new(0, 0), new(1, 0)];

    public static void Add(UiMesh mesh, Rect area, Rect uv, Color32 color, FillMethod method, FillOrigin origin, float amount, bool clockwise)
    {
        amount = Math.Clamp(amount, 0, 1);
        if (amount == 0)
        {
            return;
        }

        if (amount == 1)
        {
            mesh.AddQuad(area, uv, color);
            return;
        }

        switch (method)
        {
            case FillMethod.Horizontal:
                AddPart(origin == FillOrigin.Right ? new Rect(1 - amount, 0, amount, 1) : new Rect(0, 0, amount, 1));
                break;
            case FillMethod.Vertical:
                AddPart(origin == FillOrigin.Top ? new Rect(0, 1 - amount, 1, amount) : new Rect(0, 0, 1, amount));
                break;
            default:
                AddTurn(mesh, new Picture(area, uv, color), method, origin, amount, clockwise);
                break;
        }

        void AddPart(Rect part) => mesh.AddQuad(
            new Rect(area.Min + area.Size * part.Min, area.Size * part.Size), new Rect(uv.Min + uv.Size * part.Min, uv.Size * part.Size), color);
    }

    private static void AddTurn(UiMesh mesh, Picture picture, FillMethod method, FillOrigin origin, float amount, bool clockwise)
    {
        var (center, middle, turn) = Frame(method, origin);
        var sweep = turn * amount;
        // The turn goes from one side of its range to the other; a full one starts at its origin.
        var start = turn == 360 ? middle : clockwise ? middle + turn / 2 : middle - turn / 2;
        var end = clockwise ? start - sweep : start + sweep;
        var (low, high) = (Math.Min(start, end), Math.Max(start, end));

        var first = Edge(center, low);
        for (var angle = low; angle < high;)
        {
            var next = NextCorner(center, angle, high);
            var last = Edge(center, next);
            mesh.AddTriangle(picture.At(center), picture.At(last), picture.At(first));
            (first, angle) = (last, next);
        }
    }

    private static (Vector2 Center, float Middle, float Turn) Frame(FillMethod method, FillOrigin origin) => (method, origin) switch
    {
        (FillMethod.Radial90, FillOrigin.TopLeft) => (new(0, 1), -45, 90),
        (FillMethod.Radial90, FillOrigin.TopRight) => (new(1, 1), -135, 90),
        (FillMethod.Radial90, FillOrigin.BottomRight) => (new(1, 0), 135, 90),
        (FillMethod.Radial90, _) => (new(0, 0), 45, 90),
        (FillMethod.Radial180, FillOrigin.Left) => (new(0, 0.5f), 0, 180),
        (FillMethod.Radial180, FillOrigin.Top) => (new(0.5f, 1), -90, 180),
        (FillMethod.Radial180, FillOrigin.Right) => (new(1, 0.5f), 180, 180),
        (FillMethod.Radial180, _) => (new(0.5f, 0), 90, 180),
        (_, FillOrigin.Left) => (new(0.5f), 180, 360),
        (_, FillOrigin.Bottom) => (new(0.5f), -90, 360),
        (_, FillOrigin.Right) => (new(0.5f), 0, 360),
        _ => (new(0.5f), 90, 360),
    };

    /// <summary>The point of the square's edge that lies in a direction.</summary>
    private static Vector2 Edge(Vector2 center, float degrees)
    {
        var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
        var x = Math.Abs(cos) < 1e-5f ? float.PositiveInfinity : ((cos > 0 ? 1 : 0) - center.X) / cos;
        var y = Math.Abs(sin) < 1e-5f ? float.PositiveInfinity : ((sin > 0 ? 1 : 0) - center.Y) / sin;
        var way = Math.Min(x, y);
        return Vector2.Clamp(center + new Vector2(cos, sin) * way, Vector2.Zero, Vector2.One);
    }

    private static float NextCorner(Vector2 center, float from, float limit)
    {
        var next = limit;
        foreach (var corner in Corners)
        {
            if (corner == center)
            {
                continue;
            }

            var angle = MathF.Atan2(corner.Y - center.Y, corner.X - center.X) * 180 / MathF.PI;
            while (angle <= from + 0.01f)
            {
                angle += 360;
            }

            while (angle - 360 > from + 0.01f)
            {
                angle -= 360;
            }

            next = Math.Min(next, angle);
        }

        return next;
    }

    private readonly record struct Picture(Rect Area, Rect Uv, Color32 Color)
    {
        public UiVertex At(Vector2 share)
        {
            var (point, uv) = (Area.Min + Area.Size * share, Uv.Min + Uv.Size * share);
            return UiMesh.At(point.X, point.Y, uv.X, uv.Y, Color);
        }
    }
}
