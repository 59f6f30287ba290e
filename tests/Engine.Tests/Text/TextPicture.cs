/*
 * Paints laid-out text onto a bitmap in memory, so that tests can measure or save the result. Draw
 * lays the text out, then paints bars behind, an optional look, the glyphs, bars in front and
 * icons, each over what came before. Glyphs and icons get their quads from painters that share one
 * atlas, and Blend mixes the atlas coverage into the bitmap. Layouts and quads count y upwards and
 * the bitmap downwards, so y is flipped by the bitmap's height.
 */
using System;
using System.Drawing;
using System.IO;
using System.Numerics;
using SkiaSharp;
using Vantro.Engine.Desktop.Text;
using Vantro.Engine.Text;

namespace Orvex.Engine.Tests.Text;

/// <summary>Draws set texts as the game's renderer does, one atlas quad after the other, onto a picture that can be looked at.</summary>
internal sealed class TextPicture(GameFonts game, int width, int height, uint background) : IDisposable
{
    private readonly Atlas _atlas = new();
    private readonly SKBitmap _bitmap = NewBitmap(width, height, background);

    /// <summary>
    /// A known icon is as wide as high; an unknown name answers 0.
    /// </summary>
    public TextLayouter Layouter { get; } = new(game.Fonts) { SpriteAspect = name => game.Icons.Contains(name) ? 1 : 0 };

    /// <summary>Draws a text into a box that hangs from a point, y down, and answers its layout.</summary>
    public TextLayout Draw(string text, in TextStyle style, float x, float y, Vector2 box, uint color, GlyphLook look = default, uint lookColor = 0)
    {
        var layout = new TextLayout();
        Layouter.Layout(layout, text, style, box);
        // The top left corner of the box, y up: 30 from the top of a picture 160 high is 130.
        var corner = new Vector2(x, _bitmap.Height - y);
        DrawBars(layout, corner, color, behind: true);
        // The look goes first, in one colour, so that the letters cover its middle.
        if (look != default)
            DrawGlyphs(layout, corner, look, lookColor, onlyColor: true);
        DrawGlyphs(layout, corner, default, color, onlyColor: false);
        DrawBars(layout, corner, color, behind: false);
        using var icons = new IconPainter(game.Icons, _atlas);
        foreach (var sprite in layout.Sprites)
        {
            if (icons.TryPlace(sprite.Name, Moved(sprite.Area, corner), default, out var quad))
                Blend(quad, sprite.Color ?? color);
        }
        return layout;
    }

    /// <summary>The rectangle, y down, that holds all pixels unlike the background.</summary>
    public Rectangle Ink()
    {
        var ink = Rectangle.Empty;
        // Takes the top left pixel for the background, so nothing may be painted there. Right and
        // Bottom lie one past the last inked pixel; a blank picture gives Rectangle.Empty.
        var background = _bitmap.GetPixel(0, 0);
        for (int y = 0; y < _bitmap.Height; y++)
        {
            for (int x = 0; x < _bitmap.Width; x++)
            {
                if (_bitmap.GetPixel(x, y) != background)
                    ink = ink.IsEmpty ? new Rectangle(x, y, 1, 1) : Rectangle.Union(ink, new Rectangle(x, y, 1, 1));
            }
        }
        return ink;
    }

    public void Save(string path)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        using var file = File.Create(path);
        _bitmap.Encode(file, SKEncodedImageFormat.Png, 100);
    }

    public void Dispose()
    {
        // The fonts and icons belong to the fixture and stay open.
        _atlas.Dispose();
        _bitmap.Dispose();
    }

    private void DrawGlyphs(TextLayout layout, Vector2 corner, GlyphLook look, uint color, bool onlyColor)
    {
        using var painter = new GlyphPainter(game.Fonts, _atlas);
        foreach (var run in layout.Runs)
        {
            foreach (var glyph in layout.Glyphs.Slice(run.First, run.Count))
            {
                // A look ignores the runs' own colours, which would otherwise win over the given
                // one.
                if (painter.TryPlace(run, glyph, corner, 1, look, out var quad))
                    Blend(quad, onlyColor ? color : run.Color ?? color);
            }
        }
    }

    private void DrawBars(TextLayout layout, Vector2 corner, uint color, bool behind)
    {
        using var canvas = new SKCanvas(_bitmap);
        foreach (var bar in layout.Bars)
        {
            var area = Moved(bar.Area, corner);
            using var paint = new SKPaint { Color = ColorOf(bar.Color ?? color), IsAntialias = true };
            if (bar.Behind == behind)
                canvas.DrawRect(new SKRect(area.Left, _bitmap.Height - area.Top, area.Right, _bitmap.Height - area.Bottom), paint);
        }
    }

    private void Blend(in AtlasQuad quad, uint color)
    {
        var page = _atlas.Pages[quad.Page];
        var ink = ColorOf(color);
        for (int row = 0; row < quad.Source.Height; row++)
        {
            for (int column = 0; column < quad.Source.Width; column++)
            {
                // Row 0 of the source is the top of the quad: with a height of 160, a Top of 130
                // goes to y 30. Pixels outside the bitmap are dropped.
                int x = (int)quad.Target.Left + column, y = _bitmap.Height - (int)quad.Target.Top + row;
                if (x < 0 || y < 0 || x >= _bitmap.Width || y >= _bitmap.Height)
                    continue;
                // Coverage is one byte per pixel, in rows of page.Size. A byte of 255 with alpha
                // 128 gives about 0.5, which takes a channel from 0 towards 200 to 100.
                float cover = page.Pixels[(quad.Source.Y + row) * page.Size + quad.Source.X + column] / 255f * ink.Alpha / 255f;
                var under = _bitmap.GetPixel(x, y);
                _bitmap.SetPixel(x, y, new SKColor(Mix(under.Red, ink.Red), Mix(under.Green, ink.Green), Mix(under.Blue, ink.Blue)));

                byte Mix(byte from, byte to) => (byte)MathF.Round(from + (to - from) * cover);
            }
        }
    }

    private static TextRect Moved(in TextRect area, Vector2 by) => new(area.Left + by.X, area.Bottom + by.Y, area.Right + by.X, area.Top + by.Y);

    private static SKColor ColorOf(uint color) => new((byte)(color >> 24), (byte)(color >> 16), (byte)(color >> 8), (byte)color);

    private static SKBitmap NewBitmap(int width, int height, uint background)
    {
        var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        bitmap.Erase(ColorOf(background));
        return bitmap;
    }
}
