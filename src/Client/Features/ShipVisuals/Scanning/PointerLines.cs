/*
 * Show stores the pairs and the camera, and each late update turns every pair into a line in the
 * graphic's own coordinates. BuildMesh draws from those stored lines alone. The mesh is marked
 * dirty only when the number of lines changes or an end has moved far enough, so a still view
 * costs no rebuild.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Orvex.Ships;

/// <summary>Leads from elements of the screen to what they mean in the scene: a line each, with a spot at its end.</summary>
[ExecutionOrder(100)]
public class PointerLines : Graphic
{
    const float Thickness = 2, SpotRadius = 6, Softness = 1.5f;
    const int SpotCorners = 16;

    readonly List<(RectTransform Element, Transform Thing)> _pairs = [];
    readonly List<(Vector2 From, Vector2 To)> _lines = [];
    /// <summary>
    /// Null until the first Show. Find isn't reached before that, since there are no pairs yet.
    /// </summary>
    Camera? _camera;

    public void Show(IEnumerable<(RectTransform Element, Transform Thing)> pairs, Camera camera)
    {
        _pairs.Clear();
        _pairs.AddRange(pairs);
        _camera = camera;
    }

    /// <summary>The elements have been placed by then.</summary>
    protected override void OnLateUpdate()
    {
        // Has to be compared before the loop adds lines: an added line is then measured against
        // itself and would not count as a change.
        var isChanged = _lines.Count != _pairs.Count;
        for (var i = 0; i < _pairs.Count; i++)
        {
            var line = Find(_pairs[i].Element, _pairs[i].Thing);
            if (i == _lines.Count)
                _lines.Add(line);
            // The limit is a squared distance, so a single end has to move by more than 0.1.
            isChanged |= Vector2.DistanceSquared(line.From, _lines[i].From) + Vector2.DistanceSquared(line.To, _lines[i].To) > 0.01f;
            _lines[i] = line;
        }

        // The loop has left at least as many lines as pairs, so the count can't be negative. With
        // 5 lines and 3 pairs, the last 2 go.
        _lines.RemoveRange(_pairs.Count, _lines.Count - _pairs.Count);
        if (isChanged)
            MarkDirty();
    }

    protected override void BuildMesh(UiMesh mesh)
    {
        var (solid, clear) = ((Color32)Color, (Color32)Color.WithAlpha(0));
        foreach (var (from, to) in _lines)
        {
            // Equal ends stand for a line that isn't drawn, and their difference has no direction
            // to normalize.
            if (from == to)
                continue;

            var along = Vector2.Normalize(to - from);
            var aside = new Vector2(-along.Y, along.X);
            // The solid core reaches from -1 to 1 across the line, and the next two strips fade
            // out over 1.5 more on each side.
            Strip(-Thickness / 2, Thickness / 2, solid, solid);
            Strip(Thickness / 2, Thickness / 2 + Softness, solid, clear);
            Strip(-Thickness / 2, -Thickness / 2 - Softness, solid, clear);
            for (var i = 0; i < SpotCorners; i++)
            {
                var (a, b) = (Corner(i), Corner(i + 1));
                // The centre is given twice, which makes the quad a triangle of the spot's disc.
                mesh.AddQuad(At(to, solid), At(to + a * SpotRadius, solid), At(to + b * SpotRadius, solid), At(to, solid));
                mesh.AddQuad(At(to + a * SpotRadius, solid), At(to + a * (SpotRadius + Softness), clear), At(to + b * (SpotRadius + Softness), clear), At(to + b * SpotRadius, solid));
            }

            void Strip(float near, float far, Color32 inner, Color32 outer) =>
                mesh.AddQuad(At(from + aside * near, inner), At(from + aside * far, outer), At(to + aside * far, outer), At(to + aside * near, inner));
        }

        static Vector2 Corner(int index) => new(MathF.Cos(MathF.Tau * index / SpotCorners), MathF.Sin(MathF.Tau * index / SpotCorners));
        static UiVertex At(Vector2 place, Color32 color) => UiMesh.At(place.X, place.Y, 0, 0, color);
    }

    /// <summary>Begins at the element's edge. Both ends are the same where the element lies over the thing.</summary>
    (Vector2 From, Vector2 To) Find(RectTransform element, Transform thing)
    {
        var screen = _camera!.WorldToScreen(thing.Position);
        var (from, to) = (UiTransform!.FromScreen(element.ScreenRect.Center), UiTransform.FromScreen(new Vector2(screen.X, screen.Y)));
        var (half, way) = (element.Rect.Size / 2, to - from);
        // The share of the way at which the line leaves the element's rectangle. With half sizes
        // 50 and 20 and a way of (200, 40), the shares are 0.25 and 0.5; the smaller wins, and the
        // line begins at the side edge, (50, 10) from the centre. From 1 upwards the target lies
        // within the rectangle. The floor of 0.01 avoids a division by zero for level or upright
        // lines.
        var share = Math.Min(half.X / Math.Max(MathF.Abs(way.X), 0.01f), half.Y / Math.Max(MathF.Abs(way.Y), 0.01f));
        return share < 1 ? (from + way * share, to) : (to, to);
    }
}
