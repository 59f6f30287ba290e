/*
 * Draws the commands of a DrawList into a bitmap in memory. Draw turns the canvas so that y points
 * up, sets a command's clip and hands it on as text, as an icon or as quads of four vertices.
 * These share one paint, so whoever gives it a shader or a mask filter has to take that away
 * again. Glyph blobs and blur filters are kept between calls, and Save writes what the last Draw
 * left in the bitmap.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Numerics;
using System.Runtime.CompilerServices;
using SkiaSharp;
using Vantro.Engine;
using Vantro.Engine.Desktop.Ui;
using Vantro.Engine.Ui;

namespace Orvex.Benchmarks.Ui;

/// <summary>Draws a draw list as one would with Skia: its own rounded rectangles, blurs and glyph runs, which are kept as ours are.</summary>
internal sealed class SkiaScreen : IDisposable
{
    private readonly UiPainters _painters;
    private readonly SKBitmap _bitmap;
    private readonly SKCanvas _canvas;
    private readonly SKPaint _paint = new() { IsAntialias = true };
    /// <summary>
    /// The key is the DrawnText object itself, held weakly, so its blobs can go when the text does.
    /// </summary>
    private readonly ConditionalWeakTable<DrawnText, List<(SKTextBlob Blob, uint? Color)>> _texts = [];
    private readonly Dictionary<int, SKMaskFilter> _blurs = [];

    public SkiaScreen(UiPainters painters, int width, int height)
    {
        _painters = painters;
        _bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        _canvas = new SKCanvas(_bitmap);
    }

    public void Draw(DrawList list)
    {
        _canvas.Clear(SKColors.Black);
        _canvas.Save();
        // Mirrors y about the middle, as the list counts upwards and Skia downwards: with a height
        // of 100, y = 10 lands on 90.
        _canvas.Scale(1, -1, 0, _bitmap.Height / 2f);
        foreach (ref readonly var command in list.Commands)
        {
            if (command.Clip is { } clip)
            {
                _canvas.Save();
                _canvas.ClipRect(new SKRect(MathF.Round(clip.Min.X), MathF.Round(clip.Min.Y), MathF.Round(clip.Max.X), MathF.Round(clip.Max.Y)));
            }

            if (command.Text is { } text)
                DrawText(text);
            else if (command.Icon is { } icon)
                DrawIcon(icon.Name, icon.Area.Min, icon.Area.Size, icon.Placement, icon.Color);
            else
            {
                // First and Count are in vertices: 8 and 8 give the quads at 8 and 12. Count has
                // to be a multiple of four, or the last slice reaches past the command.
                for (int i = command.First; i < command.First + command.Count; i += 4)
                    DrawQuad(list.Vertices.Slice(i, 4));
            }

            if (command.Clip is not null)
                _canvas.Restore();
        }
        _canvas.Restore();
        _canvas.Flush();
    }

    public void Save(string path)
    {
        using var file = File.Create(path);
        _bitmap.Encode(file, SKEncodedImageFormat.Png, 100);
    }

    public void Dispose()
    {
        _canvas.Dispose();
        _bitmap.Dispose();
        _paint.Dispose();
    }

    private static SKColor ColorOf(Color32 c) => new(c.R, c.G, c.B, c.A);

    private static SKMatrix MatrixOf(in Matrix3x2 m) => new(m.M11, m.M21, m.M31, m.M12, m.M22, m.M32, 0, 0, 1);

    private void DrawQuad(ReadOnlySpan<UiVertex> quad)
    {
        var (low, high) = (quad[0], quad[2]);
        _paint.Color = ColorOf(low.Color);
        _paint.Shader = low.Color == quad[1].Color ? null : SKShader.CreateLinearGradient(
            new SKPoint(0, low.Position.Y), new SKPoint(0, high.Position.Y), [ColorOf(low.Color), ColorOf(quad[1].Color)], SKShaderTileMode.Clamp);
        // Skia multiplies a shader by the paint's alpha, so a half transparent low colour would
        // count twice. Opaque black lets the gradient through as it is.
        if (_paint.Shader is not null)
            _paint.Color = SKColors.Black;
        if (low.Uv1.X > 0)
            DrawShape(low, high);
        else
        {
            using var corners = new SKPathBuilder();
            corners.AddPoly([At(quad[0]), At(quad[1]), At(quad[2]), At(quad[3])]);
            using var path = corners.Detach();
            _canvas.DrawPath(path, _paint);
        }
        _paint.Shader?.Dispose();
        _paint.Shader = null;

        static SKPoint At(in UiVertex v) => new(v.Position.X, v.Position.Y);
    }

    private void DrawShape(in UiVertex low, in UiVertex high)
    {
        // Uv0.Z and Uv0.W are a corner's place relative to the centre, in the shape's own units.
        // With x from 10 to 50 and Uv0.Z from -10 to 10 the scale is 40 / 20 = 2, and the centre
        // 10 + 10 * 2 = 30.
        float scale = (high.Position.X - low.Position.X) / (high.Uv0.Z - low.Uv0.Z);
        var center = new Vector2(low.Position.X - low.Uv0.Z * scale, low.Position.Y - low.Uv0.W * scale);
        using var shape = Round(center, new Vector2(low.Uv1.X, low.Uv1.Y) * scale, low.Uv2 * scale);
        _paint.MaskFilter = low.Uv1.Z > 0 ? BlurOf(low.Uv1.Z * scale) : null;
        _canvas.Save();
        _canvas.ClipRect(new SKRect(low.Position.X, low.Position.Y, high.Position.X, high.Position.Y));
        if (low.Uv1.W > 0)
        {
            // The hole shrinks by the border on each side, and its radii stop at zero: a half size
            // of 20, a radius of 2 and a border of 3 give 17 and 0.
            var border = new Vector2(low.Uv1.W);
            using var inner = Round(center, (new Vector2(low.Uv1.X, low.Uv1.Y) - border) * scale, Vector4.Max(default, low.Uv2 - new Vector4(low.Uv1.W)) * scale);
            _canvas.DrawRoundRectDifference(shape, inner, _paint);
        }
        else
            _canvas.DrawRoundRect(shape, _paint);
        _canvas.Restore();
        _paint.MaskFilter = null;
    }

    private static SKRoundRect Round(Vector2 center, Vector2 half, Vector4 radii)
    {
        var round = new SKRoundRect();
        // Skia counts from the corner with the lowest coordinates, which is the lower left one here.
        round.SetRectRadii(new SKRect(center.X - half.X, center.Y - half.Y, center.X + half.X, center.Y + half.Y),
            [new(radii.W, radii.W), new(radii.Z, radii.Z), new(radii.Y, radii.Y), new(radii.X, radii.X)]);
        return round;
    }

    /// <summary>
    /// Widths that round to the same number share a filter: 7.6 gives key 8 and a sigma of 2, while
    /// 1 gives 0.25, raised to 0.5. A caller must not dispose it, as it stays in the cache.
    /// </summary>
    private SKMaskFilter BlurOf(float width)
    {
        int key = (int)MathF.Round(width);
        if (!_blurs.TryGetValue(key, out var blur))
            _blurs.Add(key, blur = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, Math.Max(0.5f, key / 4f)));
        return blur;
    }

    private void DrawText(DrawnText text)
    {
        var blobs = _texts.GetValue(text, Shape);
        _canvas.Save();
        _canvas.Concat(MatrixOf(text.Placement));
        // Undoes the flip of the canvas, or glyphs would stand on their heads. Shape has negated
        // their y for this.
        _canvas.Scale(1, -1);
        foreach (var (blob, color) in blobs)
        {
            // A run's own colour has red in the top byte and alpha in the lowest, and fades with
            // the text: 128 in a text of alpha 128 gives 128 * 128 / 255 = 64.
            _paint.Color = color is { } c ? new SKColor((byte)(c >> 24), (byte)(c >> 16), (byte)(c >> 8), (byte)((c & 255) * text.Color.A / 255)) : ColorOf(text.Color);
            _canvas.DrawText(blob, 0, 0, _paint);
        }
        _canvas.Restore();
        foreach (var sprite in text.Layout.Sprites)
            DrawIcon(sprite.Name, new(sprite.Area.Left, sprite.Area.Bottom), new(sprite.Area.Width, sprite.Area.Height), text.Placement, text.Color);
    }

    /// <summary>
    /// Called when the table has no blobs for a text, so a later change to its layout isn't seen.
    /// DrawText reads placement and colour anew.
    /// </summary>
    private List<(SKTextBlob, uint?)> Shape(DrawnText text)
    {
        var blobs = new List<(SKTextBlob, uint?)>();
        foreach (var run in text.Layout.Runs)
        {
            using var font = _painters.FontOf(run.Face);
            font.Size = run.Size;
            using var builder = new SKTextBlobBuilder();
            var glyphs = new ushort[run.Count];
            var points = new SKPoint[run.Count];
            for (int i = 0; i < run.Count; i++)
            {
                var glyph = text.Layout.Glyphs[run.First + i];
                (glyphs[i], points[i]) = ((ushort)glyph.Glyph, new SKPoint(glyph.Origin.X, -glyph.Origin.Y));
            }
            builder.AddPositionedRun(glyphs, font, points);
            if (builder.Build() is { } blob)
                blobs.Add((blob, run.Color));
        }
        return blobs;
    }

    private void DrawIcon(string name, Vector2 corner, Vector2 size, in Matrix3x2 placement, Color32 color)
    {
        if (!_painters.TryFindShape(name, out var shape, out float unit))
            return;
        // The icon is a square in the middle of its area, hung from its upper edge as the shape's
        // y points down: an area of 20 x 30 gives a side of 20 and an offset of (30 + 20) / 2 =
        // 25, so it covers 5 to 25.
        float side = Math.Min(size.X, size.Y);
        _canvas.Save();
        _canvas.Concat(MatrixOf(placement));
        _canvas.Translate(corner.X + (size.X - side) / 2, corner.Y + (size.Y + side) / 2);
        _canvas.Scale(side / unit, -side / unit);
        _paint.Color = ColorOf(color);
        _canvas.DrawPath(shape, _paint);
        _canvas.Restore();
    }
}
