using System;
using System.Numerics;

namespace Vantro.Orvex.Tutorial;

/// <summary>Covers everything but a hole with round corners, whose light falls a little way into the shade.</summary>
public class HoleShade : Graphic
{
    /// <summary>A distance beyond every edge of every screen.</summary>
    const float Far = 12000;
    const int PointsOfCorner = 10;

    /// <summary>The shade from the edge of the hole outwards: units from there, how much of it there is, and how much of that is light.</summary>
    static readonly (float Away, float Cover, float Light)[] Steps = [(0, 0, 1), (4, 1, 1), (16, 1, 0.4f), (32, 1, 0.1f), (52, 1, 0), (Far, 1, 0)];

    /// <summary>Beside the hole.</summary>
    [Stored] Color _light;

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

        var radius = Math.Min(_radius, Math.Min(hole.Width, hole.Height) / 2);
        var last = PointOf(PointsOfCorner * 4 - 1);
        for (var i = 0; i < PointsOfCorner * 4; i++)
        {
            var next = PointOf(i);
            for (var step = 1; step < Steps.Length; step++)
                mesh.AddQuad(At(last, step - 1), At(next, step - 1), At(next, step), At(last, step));
            last = next;
        }

        (Vector2 Place, Vector2 Outwards) PointOf(int index)
        {
            var corner = index / PointsOfCorner;
            var (sin, cos) = MathF.SinCos(MathF.PI / 2 * (corner + index % PointsOfCorner / (PointsOfCorner - 1f)));
            var inner = hole.Size / 2 - new Vector2(radius);
            return (hole.Center + inner * new Vector2(corner is 0 or 3 ? 1 : -1, corner < 2 ? 1 : -1) + new Vector2(cos, sin) * radius, new Vector2(cos, sin));
        }

        UiVertex At((Vector2 Place, Vector2 Outwards) point, int step)
        {
            var (away, cover, light) = Steps[step];
            var place = point.Place + point.Outwards * away;
            var shade = Color.Lerp(Color, _light, light);
            return UiMesh.At(place.X, place.Y, 0, 0, shade.WithAlpha(shade.A * cover));
        }
    }
}
