using System;
using SkiaSharp;
using Vantro.Engine.Text;

namespace Vantro.Engine.Desktop.Text;

/// <summary>Answers what to draw for icons, in texts and anywhere else, sharp at every size.</summary>
public sealed class IconPainter(IconSet icons, Atlas atlas) : IDisposable
{
    /// <summary>Stands in keys where glyphs have their face.</summary>
    private const int IconFace = -1;

    /// <summary>Larger icons are painted at this size and stretched.</summary>
    private const float LargestSize = 512;

    private readonly ShapePainter painter = new(atlas);

    /// <summary>Whether it points along the line that one reads.</summary>
    public bool IsArrow(string name) => icons.TryFind(name, out var icon) && icons[icon].IsArrow;

    /// <summary>Answers false for an unknown icon.</summary>
    /// <param name="area">Where it lies on the screen, in pixels, y up. It is moved to whole pixels.</param>
    public bool TryPlace(string name, in TextRect area, GlyphLook look, out AtlasQuad quad)
    {
        quad = default;
        var size = MathF.Round(area.Height);
        if (size < 1 || !icons.TryFind(name, out var icon))
        {
            return false;
        }

        var stretch = Math.Max(1, size / LargestSize);
        var key = new AtlasKey(IconFace, (uint)icon, (ushort)(size / stretch), 0, look);
        if (!atlas.TryFind(key, out var image))
        {
            image = Paint(key);
        }

        float left = MathF.Round(area.Left) + image.Left * stretch, top = MathF.Round(area.Bottom) + size + image.Top * stretch;
        quad = new AtlasQuad(image.Page, image.Area, new TextRect(left, top - image.Area.Height * stretch, left + image.Area.Width * stretch, top));
        return image.Page >= 0;
    }

    public void Dispose() => painter.Dispose();

    private AtlasImage Paint(in AtlasKey key)
    {
        var (shape, size, _) = icons[(int)key.Glyph];
        using var scaled = new SKPath();
        shape.Transform(SKMatrix.CreateScale(key.Size / size, key.Size / size), scaled);
        return painter.Paint(key, scaled);
    }
}
