/*
 * Builds the outlines that painters fill, and combines them. Closed and Open run a smooth curve
 * through points by way of Curve; Stroke takes such a curve as its middle line and lays a polygon
 * of varying width around it. And, Or, Without, Moved and Strip derive one shape from another and
 * leave their arguments as they were. Each method returns a new path, which the caller has to
 * dispose.
 */
using System;
using System.Collections.Generic;
using SkiaSharp;

namespace Orvex.ContentPacker.People;

/// <summary>Outlines through a few points. A point given twice is a corner.</summary>
internal static class Shapes
{
    private const int StrokeSteps = 18;

    public static SKPath Closed(params IReadOnlyList<SKPoint> points) => Curve(points, true);

    public static SKPath Open(params IReadOnlyList<SKPoint> points) => Curve(points, false);

    /// <summary>The mark of a brush that is thickest at a share of its way, and ends in a point or, with a higher end, bluntly.</summary>
    public static SKPath Stroke(float width, float belly, float end, params IReadOnlyList<SKPoint> points)
    {
        using var way = Open(points);
        using var measure = new SKPathMeasure(way);
        // One side is filled from the front and the other from the back, so the points run once
        // around the mark: step 0 sets places 0 and 37, step 18 sets 18 and 19.
        var outline = new SKPoint[2 * (StrokeSteps + 1)];
        for (int i = 0; i <= StrokeSteps; i++)
        {
            float share = i / (float)StrokeSteps;
            measure.GetPositionAndTangent(measure.Length * share, out var place, out var along);
            // Climbs from 0 to 1 at the belly and falls back to 0. With a belly of 0.6, shares of
            // 0.3 and 0.8 both give 0.5. The belly must lie below 1, or the last step divides 0 by
            // 0.
            float rise = share < belly ? share / belly : (1 - share) / (1 - belly);
            // The end is the least share of the width: a width of 10 and an end of 0.2 leave 2 at
            // the tips and 10 at the belly.
            float half = width / 2 * MathF.Max(end, MathF.Pow(MathF.Sin(rise * MathF.PI / 2), 0.8f));
            outline[i] = new SKPoint(place.X - along.Y * half, place.Y + along.X * half);
            outline[^(i + 1)] = new SKPoint(place.X + along.Y * half, place.Y - along.X * half);
        }
        return Polygon(outline);
    }

    public static SKPath Stroke(float width, params IReadOnlyList<SKPoint> points) => Stroke(width, 0.5f, 0, points);

    /// <summary>
    /// Width and height reach from the middle to the edge, so the oval is twice as wide and high.
    /// It is turned while it lies around zero and moved afterwards, which keeps its middle in
    /// place.
    /// </summary>
    public static SKPath Oval(SKPoint middle, float width, float height, float degrees = 0)
    {
        using var outline = new SKPathBuilder();
        outline.AddOval(new SKRect(-width, -height, width, height));
        var oval = outline.Detach();
        oval.Transform(SKMatrix.CreateRotationDegrees(degrees).PostConcat(SKMatrix.CreateTranslation(middle.X, middle.Y)));
        return oval;
    }

    public static SKPath Polygon(params SKPoint[] points)
    {
        using var polygon = new SKPathBuilder();
        polygon.AddPoly(points);
        return polygon.Detach();
    }

    public static SKPath Rectangle(SKRect bounds)
    {
        using var rectangle = new SKPathBuilder();
        rectangle.AddRect(bounds);
        return rectangle.Detach();
    }

    /// <summary>
    /// Op gives null when it fails. Here that becomes an empty path, while Or and Without fall back
    /// to a copy of the first shape.
    /// </summary>
    public static SKPath And(this SKPath shape, SKPath other) => shape.Op(other, SKPathOp.Intersect) ?? new SKPath();

    public static SKPath Or(this SKPath shape, SKPath other) => shape.Op(other, SKPathOp.Union) ?? new SKPath(shape);

    public static SKPath Without(this SKPath shape, SKPath other) => shape.Op(other, SKPathOp.Difference) ?? new SKPath(shape);

    public static SKPath Moved(this SKPath shape, float x, float y)
    {
        var moved = new SKPath(shape);
        moved.Transform(SKMatrix.CreateTranslation(x, y));
        return moved;
    }

    /// <summary>What a shape that is moved no longer covers: a strip along one side.</summary>
    public static SKPath Strip(this SKPath shape, float x, float y)
    {
        // Moving a rectangle by 5 and 0 uncovers 5 units at its left edge; negative numbers give
        // the right or lower side.
        using var moved = shape.Moved(x, y);
        return shape.Without(moved);
    }

    /// <summary>
    /// Needs at least one point. A repeated point is merged with the one before it and marked
    /// sharp, so it adds no segment of length 0.
    /// </summary>
    private static SKPath Curve(IReadOnlyList<SKPoint> points, bool isClosed)
    {
        var corners = new List<(SKPoint At, bool IsSharp)>();
        foreach (var point in points)
        {
            if (corners.Count > 0 && SKPoint.Distance(corners[^1].At, point) < 0.01f)
                corners[^1] = (point, true);
            else
                corners.Add((point, false));
        }

        int count = corners.Count;
        using var curve = new SKPathBuilder();
        curve.MoveTo(corners[0].At);
        for (int i = 0; i < (isClosed ? count : count - 1); i++)
        {
            int next = (i + 1) % count;
            var (from, to) = (corners[i].At, corners[next].At);
            float reach = SKPoint.Distance(from, to) * 0.42f;
            curve.CubicTo(from + Slope(i, reach), to - Slope(next, reach), to);
        }
        if (isClosed)
            curve.Close();
        return curve.Detach();

        // The way from a point to its handle: a sixth of the line between its neighbours, at most
        // 42% of the segment. Neighbours 60 apart give 10, but a segment of 10 cuts that to 4.2,
        // which keeps close points from making loops. Corners and open ends get none.
        SKPoint Slope(int i, float reach)
        {
            if (corners[i].IsSharp || !isClosed && (i == 0 || i == count - 1))
                return default;
            var (before, after) = (corners[(i + count - 1) % count].At, corners[(i + 1) % count].At);
            var slope = new SKPoint((after.X - before.X) / 6, (after.Y - before.Y) / 6);
            return slope.Length > reach ? new SKPoint(slope.X * reach / slope.Length, slope.Y * reach / slope.Length) : slope;
        }
    }

    /// <summary>
    /// The circles share one path, so a single fill covers them and doesn't darken where they
    /// overlap.
    /// </summary>
    public static SKPath Dots(IEnumerable<SKPoint> places, float radius)
    {
        using var dots = new SKPathBuilder();
        foreach (var place in places)
            dots.AddCircle(place.X, place.Y, radius);
        return dots.Detach();
    }
}
