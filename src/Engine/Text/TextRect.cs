/*
 * Holds a box by its four edges and derives its size, a hit test and a distance.
 */
using System.Numerics;

namespace Vantro.Engine.Text;

/// <summary>An upright rectangle, y up.</summary>
public readonly record struct TextRect(float Left, float Bottom, float Right, float Top)
{
    public float Width => Right - Left;

    public float Height => Top - Bottom;

    /// <summary>
    /// Left and bottom edges count, right and top ones do not, so boxes that touch share no point.
    /// </summary>
    public bool Contains(Vector2 point) => point.X >= Left && point.X < Right && point.Y >= Bottom && point.Y < Top;

    /// <summary>
    /// A point inside is left as it is by the clamp and answers 0.
    /// </summary>
    public float DistanceSquared(Vector2 point) =>
        Vector2.DistanceSquared(point, Vector2.Clamp(point, new Vector2(Left, Bottom), new Vector2(Right, Top)));
}
