/*
 * Draws a mesh in software, turned to a fixed view, and finishes the result with Skia. The
 * constructor fits the mesh into two rasters, one as the eye sees it and one as the sun does.
 * Paint fills the sun's raster first, because LightFrom asks it whether something nearer to the
 * sun hides a point. The second raster takes colours that may exceed 1, and that excess becomes
 * halos at the end. The Uv channels of the mesh steer plates, windows, solar cells and gloss.
 */
using System;
using System.Linq;
using System.Numerics;
using SkiaSharp;
using Vantro.Engine;

namespace Orvex.ContentPacker.Hulls;

/// <summary>Paints a station as one sees it from a ship: with plates, shadows, lamps and lit windows.</summary>
internal sealed class StationPicture
{
    private static readonly Quaternion s_view = Quaternion.CreateFromAxisAngle(Vector3.UnitX, -0.24f) * Quaternion.CreateFromAxisAngle(Vector3.UnitY, 0.5f);
    /// <summary>
    /// Given in the space of the view, like the normals, so the sun keeps its side of the picture
    /// if s_view changes.
    /// </summary>
    private static readonly Vector3 s_sun = Vector3.Normalize(new Vector3(0.62f, 0.62f, -0.48f));
    /// <summary>
    /// Halfway between the sun and the eye, which looks from negative Z; a normal that points there
    /// mirrors the sun to the eye.
    /// </summary>
    private static readonly Vector3 s_gleam = Vector3.Normalize(s_sun - Vector3.UnitZ);

    /// <summary>Turns the sun to where the eye is.</summary>
    private static readonly Quaternion s_toSun = Quaternion.Normalize(new Quaternion(Vector3.Cross(s_sun, -Vector3.UnitZ), 1 + Vector3.Dot(s_sun, -Vector3.UnitZ)));

    private static readonly Vector3 s_sunlight = new(1.50f, 1.40f, 1.24f);
    private static readonly Vector3 s_sky = new(0.20f, 0.24f, 0.32f);
    private static readonly Vector3 s_silver = new(0.34f, 0.39f, 0.48f);
    private static readonly Vector3 s_window = new(2.6f, 1.75f, 0.8f);

    /// <summary>How far lamps shine into the picture around them, in widths of it.</summary>
    private static readonly float[] s_halos = [0.004f, 0.016f];

    /// <summary>Light from behind, which parts it from space.</summary>
    private static readonly SKColor s_rim = new(0xFF, 0xE2, 0xB8);
    private static readonly SKColor s_air = new(0x5A, 0x94, 0xD0, 0x58);

    private readonly Mesh _mesh;
    private readonly float _day;
    private readonly Raster _raster;
    private readonly Raster _shadows;
    private readonly Vector3[] _places;
    private readonly Vector3[] _inSun;
    private readonly Vector3[] _normals;

    private StationPicture(Mesh mesh, int width, int height, bool isNight)
    {
        // Scales only the sun's part in LightFrom; the faint light of the sky stays at night.
        _day = isNight ? 0 : 1;
        (_mesh, _raster, _shadows) = (mesh, new Raster(width, height), new Raster(width, height));
        _places = _raster.Fit(mesh.Positions, mesh.Triangles, s_view);
        _inSun = _shadows.Fit(mesh.Positions, mesh.Triangles, s_toSun * s_view);
        _normals = mesh.Normals.Select(static normal => Vector3.Transform(normal, s_view)).ToArray();
    }

    /// <param name="isNight">Only its own lamps and windows shine.</param>
    public static SKBitmap Paint(Mesh mesh, int width, int height, bool isNight) => new StationPicture(mesh, width, height, isNight).Paint();

    private SKBitmap Paint()
    {
        foreach (int[] corners in _mesh.Triangles.Chunk(3))
            _shadows.Fill(_inSun[corners[0]], _inSun[corners[1]], _inSun[corners[2]], static _ => default);
        foreach (int[] corners in _mesh.Triangles.Chunk(3))
        {
            var (a, b, c) = (corners[0], corners[1], corners[2]);
            // One colour for the whole triangle, read from its first corner, whose alpha also
            // decides whether it is a lamp. A lamp skips LightFrom and shines at 1.9 times its
            // colour, which can pass 1 and so dazzle.
            var own = HullPicture.ColourOf(_mesh, a);
            _raster.Fill(_places[a], _places[b], _places[c], _mesh.Colors[a].A > 0 ? _ => own * 1.9f : share => LightFrom(a, b, c, own, share));
        }

        // What dazzles keeps its colour, and the more of it there is, the wider it shines.
        using var plain = _raster.Shrink(static point => new Vector4(point.AsVector3() / Dazzle(point), point.W));
        // A weight of 0 at Dazzle 1, 0.67 at 1.5 and 1 from 2 upwards, so what a picture can show
        // in full throws no halo.
        using var bright = _raster.Shrink(static point => new Vector4(point.AsVector3() / Dazzle(point), point.W) * MathF.Min(2 - 2 / Dazzle(point), 1));
        var picture = new SKBitmap(plain.Width, plain.Height);
        using var canvas = new SKCanvas(picture);
        float reachOfRim = plain.Width * 0.002f;
        // Air lies under everything: the colour filter turns the station into a flat silhouette,
        // and the blur then spreads it.
        using (var air = new SKPaint { ImageFilter = SKImageFilter.CreateBlur(plain.Width * 0.045f, plain.Width * 0.045f, SKImageFilter.CreateColorFilter(SKColorFilter.CreateBlendMode(s_air, SKBlendMode.SrcIn))) })
            canvas.DrawBitmap(plain, 0, 0, SKSamplingOptions.Default, air);
        // A layer of its own holds the station alone, since SrcATop would otherwise tint the air
        // beneath as well.
        canvas.SaveLayer();
        canvas.DrawBitmap(plain, 0, 0, SKSamplingOptions.Default);
        using (var rim = new SKPaint { BlendMode = SKBlendMode.SrcATop })
        using (var within = new SKPaint { BlendMode = SKBlendMode.DstOut })
        {
            canvas.SaveLayer(rim);
            canvas.DrawColor(s_rim);
            // Cuts the picture, moved left and down, out of the plain rim colour; what is left
            // lies along right and upper edges. At a width of 1000 that is a line of 2 pixels.
            canvas.DrawBitmap(plain, -reachOfRim, reachOfRim, SKSamplingOptions.Default, within);
            canvas.Restore();
        }
        canvas.Restore();
        foreach (float reach in s_halos)
        {
            using var halo = new SKPaint { Color = SKColors.White.WithAlpha(0xA0), BlendMode = SKBlendMode.Plus, ImageFilter = SKImageFilter.CreateBlur(plain.Width * reach, plain.Width * reach) };
            canvas.DrawBitmap(bright, 0, 0, SKSamplingOptions.Default, halo);
        }
        return picture;
    }

    /// <summary>How many times brighter it is than what a picture can show, or 1.</summary>
    private static float Dazzle(Vector4 point) => MathF.Max(MathF.Max(point.X, point.Y), MathF.Max(point.Z, 1));

    /// <summary>
    /// share holds the weights of the three corners at the point. Gloss and length aren't blended
    /// by it but come from corner a alone.
    /// </summary>
    private Vector3 LightFrom(int a, int b, int c, Vector3 own, Vector3 share)
    {
        var normal = Vector3.Normalize(_normals[a] * share.X + _normals[b] * share.Y + _normals[c] * share.Z);
        var inSun = _inSun[a] * share.X + _inSun[b] * share.Y + _inSun[c] * share.Z;
        float open = Vector3.Dot(new Vector3(_mesh.Uv[1][a].Y, _mesh.Uv[1][b].Y, _mesh.Uv[1][c].Y), share);
        float lit = _shadows.Hides(inSun, 0.12f * _shadows.Scale) ? 0 : MathF.Max(Vector3.Dot(normal, s_sun), 0);
        float gloss = _mesh.Uv[2][a].X;
        // Gloss narrows and strengthens the gleam together: exponent 8 with no strength at 0,
        // exponent 68 with strength 0.4 at 1.
        float shine = MathF.Pow(MathF.Max(Vector3.Dot(normal, s_gleam), 0), 8 + 60 * gloss) * 0.4f * gloss;
        float edge = MathF.Pow(1 - MathF.Min(MathF.Abs(normal.Z), 1), 3);
        var at = PlaceOf(a) * share.X + PlaceOf(b) * share.Y + PlaceOf(c) * share.Z;
        float length = _mesh.Uv[1][a].Z;
        // The sign of length chooses the surface: above 0 plates of that size, below 0 solar cells
        // that wide, 0 neither.
        var (plate, window) = length > 0 ? Plate(at, _mesh.Uv[0][a], _mesh.Uv[1][a]) : (1, 0);
        if (length < 0)
            own = Vector3.Lerp(own, s_silver, LineOfCells(at, -length));
        lit *= _day;
        var light = own * plate * (s_sunlight * lit + s_sky * (1 - 0.5f * normal.Y + edge) * open) + s_sunlight * shine * lit + s_sky * gloss * gloss * (0.06f + edge) * plate * open;
        // Only lamps dazzle.
        return Vector3.Lerp(Vector3.Min(light, Vector3.One), s_window, window);
    }

    /// <summary>How bright its plate is there, and how much of a lit window one sees, as the shader "hull" has it.</summary>
    private (float Plate, float Window) Plate(Vector3 at, Vector4 first, Vector4 fitting)
    {
        float scale = at.Z, around = MathF.Abs(at.Y / MathF.Max(scale, 0.001f));
        // first.Z is the full way round, so the far half is folded back: with 10, a place at 7
        // counts as 3, and the pattern meets itself at the seam.
        around = MathF.Min(around, first.Z - around);

        var size = new Vector2(2, 0.8f) * fitting.Z;
        var spread = new Vector2(at.X, around) / size;
        var cell = Floor(spread) + new Vector2(first.W * 17);
        float kind = Hash(cell);
        var cuts = kind < 0.2f ? new Vector2(1, 2) : kind < 0.4f ? new Vector2(2, 1) : kind < 0.75f ? new Vector2(2, 2) : new Vector2(3, 2);
        var inside = (spread - Floor(spread)) * cuts;
        kind = Hash(cell * 5 + Floor(inside));
        inside -= Floor(inside);
        var edge = Vector2.Min(inside, Vector2.One - inside) * size / cuts * new Vector2(1, scale);
        // Pieces range from 0.88 to 1.12, some are 0.2 darker, and seams halve that: a kind of 0.9
        // gives 1.096 - 0.2 = 0.896.
        float plate = (1 + (kind - 0.5f) * 0.24f - (kind > 0.86f ? 0.2f : 0)) * (1 - 0.5f * Cover(MathF.Min(edge.X, edge.Y), 0.012f));

        if (fitting.W < 0.5f || scale < 0.45f)
            return (plate, 0);
        var pane = new Vector2(at.X / 0.12f, around / 0.19f);
        var off = Vector2.Abs(pane - Floor(pane) - new Vector2(0.5f)) * new Vector2(0.12f, 0.19f * scale);
        // Two draws: one for the window itself and one shared by seven neighbours in a row, so
        // that whole stretches stay dark.
        bool isHome = Hash(Floor(pane) + new Vector2(first.W)) > 0.42f && Hash(Floor(pane / new Vector2(7, 1)) + new Vector2(40 + first.W)) > 0.5f;
        return (plate, isHome ? Cover(off.X, 0.042f) * Cover(off.Y, 0.05f) : 0);
    }

    /// <summary>How much one sees of the thin lines between solar cells.</summary>
    private float LineOfCells(Vector3 at, float width)
    {
        var cell = new Vector2(at.X, at.Y) / width;
        var rim = new Vector2(0.5f) - Vector2.Abs(cell - Floor(cell) - new Vector2(0.5f));
        return Cover(MathF.Min(rim.X, rim.Y) * width, 0.035f * width);
    }

    /// <summary>
    /// The way round is multiplied by the scale here and divided again in Plate after blending,
    /// which keeps rows straight where a hull tapers.
    /// </summary>
    private Vector3 PlaceOf(int vertex) => new(_mesh.Uv[0][vertex].X, _mesh.Uv[0][vertex].Y * _mesh.Uv[1][vertex].X, _mesh.Uv[1][vertex].X);

    /// <summary>How much of a point lies within a line of half the width.</summary>
    private float Cover(float distance, float reach) => Math.Clamp((reach - distance) * _raster.Scale + 0.5f, 0, 1) * MathF.Min(1, 2 * reach * _raster.Scale);

    private static Vector2 Floor(Vector2 v) => new(MathF.Floor(v.X), MathF.Floor(v.Y));

    private static float Hash(Vector2 p)
    {
        var q = Fraction(new Vector3(p.X, p.Y, p.X) * new Vector3(0.1031f, 0.1030f, 0.0973f));
        q += new Vector3(Vector3.Dot(q, new Vector3(q.Y, q.Z, q.X) + new Vector3(33.33f)));
        return Fraction(new Vector3((q.X + q.Y) * q.Z)).X;
    }

    private static Vector3 Fraction(Vector3 v) => v - new Vector3(MathF.Floor(v.X), MathF.Floor(v.Y), MathF.Floor(v.Z));
}
