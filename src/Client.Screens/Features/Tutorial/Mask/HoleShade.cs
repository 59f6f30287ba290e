using System;
using System.Numerics;

namespace Vantro.Orvex.Tutorial;

/// <summary>Covers everything but a hole with round corners.</summary>
public class HoleShade : Graphic
{
    /// <summary>A distance beyond every edge of every screen.</summary>
    const float Far = 12000;
    const int PointsOfCorner = 10;

    /// <summary>Units over which the edge fades.</summary>
    const float Softness = 5;

    Rect? _hole;
    float _radius;

    /// <param name="hole">In the element's own units; null for none.</param>
    /// <param name="radius">Of its corners. Large ones make a circle.</param>
    public void Cut(Rect? hole, float radius)
    {
        if (_hole == hole && _radius == radius)
            return;
        (_hole, _radius) = (hole, radius);
        MarkDirty();
    }

    protected override void BuildMesh(UiMesh mesh)
    {
        if (_hole is not { } hole)
        {
            mesh.AddQuad(new Rect(new Vector2(-Far / 2), new Vector2(Far)), default, Color);
            return;
        }

        var (solid, clear, middle) = ((Color32)Color, (Color32)Color.WithAlpha(0), hole.Center);
        var radius = Math.Min(_radius, Math.Min(hole.Width, hole.Height) / 2);
        var last = PointOf(PointsOfCorner * 4 - 1);
        for (var i = 0; i < PointsOfCorner * 4; i++)
        {
            var next = PointOf(i);
            Add(last, next, Softness, 0, clear, solid);
            Add(last, next, Far, Softness, solid, solid);
            last = next;
        }

        Vector2 PointOf(int index)
        {
            var corner = index / PointsOfCorner;
            var (sin, cos) = MathF.SinCos(MathF.PI / 2 * (corner + index % PointsOfCorner / (PointsOfCorner - 1f)));
            var inner = hole.Size / 2 - new Vector2(radius);
            return middle + inner * new Vector2(corner is 0 or 3 ? 1 : -1, corner < 2 ? 1 : -1) + new Vector2(cos, sin) * radius;
        }

        void Add(Vector2 a, Vector2 b, float outer, float inner, Color32 near, Color32 far) =>
            mesh.AddQuad(At(a, inner, near), At(b, inner, near), At(b, outer, far), At(a, outer, far));

        UiVertex At(Vector2 point, float away, Color32 color)
        {
            var place = point + Vector2.Normalize(point - middle) * away;
            return UiMesh.At(place.X, place.Y, 0, 0, color);
        }
    }
}
