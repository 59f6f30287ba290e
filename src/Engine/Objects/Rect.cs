using System.Numerics;

namespace Vantro.Engine;

/// <summary>An upright rectangle; y up, so <see cref="Min"/> is its lower left corner.</summary>
public readonly record struct Rect(Vector2 Min, Vector2 Size)
{
    public Rect(float x, float y, float width, float height) : this(new Vector2(x, y), new Vector2(width, height))
    {
    }

    public Vector2 Max => Min + Size;

    public Vector2 Center => Min + Size / 2;

    public float Width => Size.X;

    public float Height => Size.Y;

    /// <summary>The smallest upright rectangle around another one that was moved, turned or scaled.</summary>
    public static Rect Around(Rect area, Matrix3x2 placement)
    {
        var (a, b) = (Vector2.Transform(area.Min, placement), Vector2.Transform(area.Max, placement));
        var c = Vector2.Transform(new Vector2(area.Min.X, area.Max.Y), placement);
        var d = Vector2.Transform(new Vector2(area.Max.X, area.Min.Y), placement);
        return Between(Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
    }

    public static Rect Between(Vector2 min, Vector2 max) => new(min, max - min);

    /// <summary>What both have in common; of no size when they don't meet.</summary>
    public Rect Intersect(Rect other)
    {
        var min = Vector2.Max(Min, other.Min);
        return Between(min, Vector2.Max(min, Vector2.Min(Max, other.Max)));
    }

    public bool Overlaps(Rect other) =>
        Min.X < other.Max.X && other.Min.X < Max.X && Min.Y < other.Max.Y && other.Min.Y < Max.Y;

    public bool Contains(Rect other) =>
        other.Min.X >= Min.X && other.Min.Y >= Min.Y && other.Max.X <= Max.X && other.Max.Y <= Max.Y;

    public bool Contains(Vector2 p) => p.X >= Min.X && p.Y >= Min.Y && p.X < Max.X && p.Y < Max.Y;
}
