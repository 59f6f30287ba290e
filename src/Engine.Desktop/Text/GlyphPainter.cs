using System;
using System.Numerics;
using SkiaSharp;
using Vantro.Engine.Text;

namespace Vantro.Engine.Desktop.Text;

/// <summary>Answers what to draw for the glyphs of a text. Each is painted at the very size at which the screen shows it.</summary>
public sealed class GlyphPainter(FontSet fonts, Atlas atlas) : IDisposable
{
    /// <summary>Sizes are told apart by eighths of a pixel.</summary>
    private const int SizeSteps = 8;

    /// <summary>Larger glyphs are painted at this size and stretched.</summary>
    private const float LargestSize = 320;

    /// <summary>Above this size a shift by less than a pixel cannot be seen.</summary>
    private const float LargestShiftedSize = 40;
    private const int Shifts = 4;

    private const float Slant = -0.2f;

    private readonly ShapePainter painter = new(atlas);
    private readonly SKFont font = new() { Hinting = SKFontHinting.None, Subpixel = true, LinearMetrics = true };

    /// <summary>Answers false where there is nothing to draw.</summary>
    /// <param name="corner">The top left corner of the text's box on the screen, in pixels, y up.</param>
    /// <param name="scale">Pixels a unit of the text. Leave out scales that only an animation makes: each size is painted anew.</param>
    public bool TryPlace(in GlyphRun run, in PositionedGlyph glyph, Vector2 corner, float scale, GlyphLook look, out AtlasQuad quad)
    {
        var size = run.Size * scale;
        var stretch = Math.Max(1, size / LargestSize);
        var steps = size <= LargestShiftedSize ? Shifts : 1;
        var pen = corner + glyph.Origin * scale;
        float x = MathF.Round(pen.X * steps) / steps, left = MathF.Floor(x);

        var key = new AtlasKey(run.Face, glyph.Glyph, (ushort)MathF.Round(size / stretch * SizeSteps), (byte)((x - left) * Shifts), look);
        if (!atlas.TryFind(key, out var image))
        {
            image = Paint(key);
        }

        left += image.Left * stretch;
        var top = MathF.Round(pen.Y) + image.Top * stretch;
        var area = image.Area;
        quad = new AtlasQuad(image.Page, area, new TextRect(left, top - area.Height * stretch, left + area.Width * stretch, top));
        return image.Page >= 0;
    }

    public void Dispose()
    {
        painter.Dispose();
        font.Dispose();
    }

    private AtlasImage Paint(in AtlasKey key)
    {
        var face = fonts.Face(key.Face);
        font.Typeface = face.Typeface;
        font.Size = (float)key.Size / SizeSteps;
        font.Embolden = face.Embolden;
        font.SkewX = face.Slant ? Slant : 0;
        using var shape = font.GetGlyphPath((ushort)key.Glyph) ?? new SKPath();
        shape.Offset((float)key.Shift / Shifts, 0);
        return painter.Paint(key, shape);
    }
}
