using System;
using System.Numerics;

namespace Vantro.Engine.Ui;

/// <summary>Cuts a picture down to the part that a fill shows.</summary>
internal static class Fill
{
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
        var frame = Frame.For(method, origin);
        var sweep = frame.Turn * amount;
        // The turn goes from one side of its range to the other; a full one starts at its origin.
        var start = frame.Turn == 360 ? frame.Middle : clockwise ? frame.Middle + frame.Turn / 2 : frame.Middle - frame.Turn / 2;
        var end = clockwise ? start - sweep : start + sweep;
        var (low, high) = (Math.Min(start, end), Math.Max(start, end));

        var center = picture.At(frame.Center / frame.Size);
        var first = frame.Edge(low);
        for (var angle = low; angle < high;)
        {
            var next = frame.NextCorner(angle, high);
            var last = frame.Edge(next);
            mesh.AddTriangle(center, picture.At(last / frame.Size), picture.At(first / frame.Size));
            (first, angle) = (last, next);
        }
    }

    /// <summary>
    /// The space in which the angles of a turn count. Each quarter of the turn takes a square of it, so that equal amounts fill
    /// equal areas whatever the picture's shape.
    /// </summary>
    private readonly record struct Frame(Vector2 Size, Vector2 Center, float Middle, float Turn)
    {
        public static Frame For(FillMethod method, FillOrigin origin) => (method, origin) switch
        {
            (FillMethod.Radial90, FillOrigin.TopLeft) => new(new(1, 1), new(0, 1), -45, 90),
            (FillMethod.Radial90, FillOrigin.TopRight) => new(new(1, 1), new(1, 1), -135, 90),
            (FillMethod.Radial90, FillOrigin.BottomRight) => new(new(1, 1), new(1, 0), 135, 90),
            (FillMethod.Radial90, _) => new(new(1, 1), new(0, 0), 45, 90),
            (FillMethod.Radial180, FillOrigin.Left) => new(new(1, 2), new(0, 1), 0, 180),
            (FillMethod.Radial180, FillOrigin.Top) => new(new(2, 1), new(1, 1), -90, 180),
            (FillMethod.Radial180, FillOrigin.Right) => new(new(1, 2), new(1, 1), 180, 180),
            (FillMethod.Radial180, _) => new(new(2, 1), new(1, 0), 90, 180),
            (_, FillOrigin.Left) => new(new(2, 2), new(1, 1), 180, 360),
            (_, FillOrigin.Bottom) => new(new(2, 2), new(1, 1), -90, 360),
            (_, FillOrigin.Right) => new(new(2, 2), new(1, 1), 0, 360),
            _ => new(new(2, 2), new(1, 1), 90, 360),
        };

        /// <summary>The point of the edge that lies in a direction.</summary>
        public Vector2 Edge(float degrees)
        {
            var (sin, cos) = MathF.SinCos(degrees * MathF.PI / 180);
            var x = Math.Abs(cos) < 1e-5f ? float.PositiveInfinity : ((cos > 0 ? Size.X : 0) - Center.X) / cos;
            var y = Math.Abs(sin) < 1e-5f ? float.PositiveInfinity : ((sin > 0 ? Size.Y : 0) - Center.Y) / sin;
            return Vector2.Clamp(Center + new Vector2(cos, sin) * Math.Min(x, y), Vector2.Zero, Size);
        }

        /// <summary>The corner that comes first after an angle. All of them lie on the diagonals of the squares.</summary>
        public float NextCorner(float from, float limit) => Math.Min(limit, (MathF.Floor((from - 45 + 0.01f) / 90) + 1) * 90 + 45);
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
