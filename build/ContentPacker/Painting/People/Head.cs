using System;
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using SkiaSharp;

namespace Orvex.ContentPacker.People;

/// <summary>
/// A head in space: x to its left ear's side, y down, z to the viewer; the eyes lie at height 0, the chin at 118. Whatever is drawn on it is given
/// by points of it, so that noses, far eyes and hats turn with it by themselves.
/// </summary>
internal sealed class Head
{
    public const float Top = -119, Chin = 119;

    /// <summary>Half the width, and the depth before and behind the ears, from the top of the skull to the tip of the chin.</summary>
    private static readonly (float Y, float Width, float Front, float Back)[] s_rings =
    [
        (-119, 0, 0, 0), (-114, 26, 30, 36), (-102, 46, 54, 60), (-84, 61, 74, 81), (-62, 72, 87, 93), (-38, 77, 92, 97), (-18, 77, 91, 95), (0, 75, 86, 90), (22, 76, 89, 76),
        (48, 72, 91, 40), (70, 64, 93, 16), (88, 53, 91, 8), (102, 40, 89, 6), (112, 27, 87, 4), (119, 0, 76, 0),
    ];

    /// <summary>Where the light stops on a turned head, as shares of its width: it catches the cheekbone and leaves the hollow below.</summary>
    private static readonly (float Y, float Half, float Dark)[] s_dusk =
    [
        (-125, 0.52f, 0.80f), (-90, 0.52f, 0.80f), (-60, 0.62f, 0.80f), (-28, 0.62f, 0.75f), (-4, 0.60f, 0.74f), (20, 0.69f, 0.84f), (44, 0.50f, 0.69f), (66, 0.50f, 0.70f),
            (88, 0.56f, 0.78f),
        (106, 0.44f, 0.68f), (118, 0.5f, 0.7f), (130, 0.5f, 0.7f),
    ];

    private readonly Look _look;
    private readonly SKPoint _place;
    private readonly float _scale;
    private readonly Matrix4x4 _turn;
    private readonly float _sin, _cos;

    public Head(Look look, SKPoint place, float scale)
    {
        (_look, _place, _scale) = (look, place, scale);
        float turn = look.Turn * MathF.PI / 180;
        (_sin, _cos) = MathF.SinCos(turn);
        _turn = Matrix4x4.CreateRotationY(-turn) * Matrix4x4.CreateRotationX(look.Nod * MathF.PI / 180) * Matrix4x4.CreateRotationZ(look.Tilt * MathF.PI / 180);
        Outline = Shapes.Closed([.. Contour(Top, Chin, -1), .. Contour(Top, Chin, 1).Reverse()]);
    }

    public SKPath Outline { get; }

    /// <summary>1 for a head that is turned to the left of the picture, -1 for one turned to the right, less for one that looks straight ahead.</summary>
    public float Aside => _sin / 0.4f;

    public SKPoint Project(Vector3 point)
    {
        var turned = InView(point);
        return new SKPoint(_place.X + _scale * turned.X, _place.Y + _scale * turned.Y);
    }

    public SKPoint Project(float x, float y, float z) => Project(new Vector3(x, y, z));

    /// <summary>A place beside the head that is tilted with it, but not turned.</summary>
    public SKPoint Beside(float x, float y)
    {
        var (sin, cos) = MathF.SinCos(_look.Tilt * MathF.PI / 180);
        return new SKPoint(_place.X + _scale * (x * cos - y * sin), _place.Y + _scale * (x * sin + y * cos));
    }

    /// <summary>The visible half of a ring around the skull, from left to right.</summary>
    /// <param name="grow">Its size; 1 lies on the skin.</param>
    /// <param name="sag">How much lower its front is.</param>
    public SKPoint[] Arc(float y, float grow, float sag = 0, float from = -90, float to = 90)
    {
        var points = new SKPoint[9];
        for (int i = 0; i < points.Length; i++)
        {
            float angle = from + (to - from) * i / (points.Length - 1);
            var (x, z) = MathF.SinCos((angle + _look.Turn) * MathF.PI / 180);
            float width = MathF.Max(0, 1 - MathF.Pow(MathF.Max(0, -31 - y) / 89, 2));
            width = MathF.Sqrt(width) * grow;
            points[i] = Project(x * 78 * _look.Head.Forehead * width, y + sag * MathF.Cos(angle * MathF.PI / 180), z * 93 * width - 2);
        }
        return points;
    }

    public Vector3 InView(Vector3 point) => Vector3.Transform(point with { Y = point.Y > 0 ? point.Y * _look.Head.Length : point.Y }, _turn);

    /// <summary>A point of the face.</summary>
    /// <param name="lift">How far it stands out of it.</param>
    public Vector3 Face(float x, float y, float lift = 0)
    {
        var (width, front, _) = RingAt(y);
        float share = Math.Min(1, MathF.Abs(x) / Math.Max(1, width));
        return new Vector3(x, y, front * MathF.Pow(1 - MathF.Pow(share, 2.3f), 1 / 2.3f) + lift);
    }

    public SKPoint On(float x, float y, float lift = 0) => Project(Face(x, y, lift));

    /// <summary>Where the head ends for the viewer.</summary>
    /// <param name="side">-1 for the left of the picture.</param>
    public Vector3 Edge(float y, int side, float grow = 0)
    {
        var (width, front, back) = RingAt(y);
        bool isFar = side * _sin < 0;
        float depth = isFar ? front : back;
        float reach = MathF.Sqrt(width * width * _cos * _cos + depth * depth * _sin * _sin) + 0.001f;
        var edge = new Vector3(side * width * width * _cos / reach, y, -side * depth * depth * _sin / reach);
        // Brow, socket and cheekbone show at the far side of a turned face.
        float bone = isFar ? MathF.Abs(_sin) * (4 * Hill(y, -26, 10) - 11 * Hill(y, -2, 11) + 5 * Hill(y, 22, 13) - 6 * Hill(y, 54, 14) * (1 - _look.Full) + 3 * Hill(y,
            80, 12)) : 0;
        float growth = 1 + (bone + grow) / Math.Max(20, reach);
        return new Vector3(edge.X * growth, y, edge.Z * growth);
    }

    public IEnumerable<SKPoint> Contour(float from, float to, int side, float grow = 0)
    {
        int steps = Math.Max(2, (int)(MathF.Abs(to - from) / 9));
        return Enumerable.Range(0, steps + 1).Select(i => Project(Edge(from + (to - from) * i / steps, side, grow)));
    }

    /// <summary>The side of the face that lies in the dark: one large shape, from the temple to the chin.</summary>
    public SKPath Shadow(bool isDark)
    {
        var border = s_dusk.Select(dusk =>
        {
            // The light stays where it is when the head turns.
            float angle = MathF.Asin(isDark ? dusk.Dark : dusk.Half) + (_look.Turn < 0 ? 0.62f : 0.5f) * (_look.Turn - 22) * MathF.PI / 180;
            float y = Math.Clamp(dusk.Y, Top + 4, Chin - 3);
            var point = Face(MathF.Sin(angle) * RingAt(y).Width, y);
            return Project(point with { Y = dusk.Y });
        }).ToList();
        return Shapes.Closed([.. border, new SKPoint(border[^1].X + 200, border[^1].Y + 10), new SKPoint(border[0].X + 260, border[0].Y - 10)]);
    }

    private static float Hill(float y, float middle, float width) => MathF.Exp(-(y - middle) * (y - middle) / (width * width));

    private (float Width, float Front, float Back) RingAt(float y)
    {
        int i = 1;
        while (i < s_rings.Length - 1 && s_rings[i].Y < y)
            i++;
        var (above, below) = (s_rings[i - 1], s_rings[i]);
        float share = Math.Clamp((y - above.Y) / (below.Y - above.Y), 0, 1);
        // The ends are round.
        if (i == 1)
            share = MathF.Sqrt(share);
        else if (i == s_rings.Length - 1)
            share = 1 - MathF.Sqrt(1 - share);
        return (float.Lerp(above.Width, below.Width, share) * BoneAt(y), float.Lerp(above.Front, below.Front, share), float.Lerp(above.Back, below.Back, share));
    }

    private float BoneAt(float y)
    {
        var head = _look.Head;
        float full = 0.10f * _look.Full * Hill(y, 70, 40);
        return full + y switch
        {
            < -60 => head.Forehead,
            < 20 => float.Lerp(head.Forehead, head.Cheeks, (y + 60) / 80),
            < 78 => float.Lerp(head.Cheeks, head.Jaw, (y - 20) / 58),
            < 108 => float.Lerp(head.Jaw, head.Chin, (y - 78) / 30),
            _ => head.Chin,
        };
    }
}
