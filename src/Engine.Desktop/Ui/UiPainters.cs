using System;
using System.Diagnostics.CodeAnalysis;
using System.IO;
using SkiaSharp;
using Vantro.Engine.Desktop.Text;
using Vantro.Engine.Text;

namespace Vantro.Engine.Desktop.Ui;

/// <summary>The game's typefaces and icons with the atlas that they are painted into.</summary>
public sealed class UiPainters : IDisposable
{
    private readonly FontSet fonts;
    private readonly IconSet icons;

    public UiPainters(FontSet fonts, IconSet icons)
    {
        (this.fonts, this.icons) = (fonts, icons);
        Glyphs = new GlyphPainter(fonts, Atlas);
        Icons = new IconPainter(icons, Atlas);
    }

    public Atlas Atlas { get; } = new();

    public GlyphPainter Glyphs { get; }

    public IconPainter Icons { get; }

    public ITextShaper Shaper => fonts;

    /// <summary>Width by height of a picture inside a text; 0 for an unknown one.</summary>
    public float AspectOf(string icon) => icons.Contains(icon) ? 1 : 0;

    /// <summary>Takes both from packed content, or answers null where there is none.</summary>
    public static UiPainters? FromFolder(string folder)
    {
        var (fonts, icons) = (Path.Combine(folder, "fonts"), Path.Combine(folder, "icons.xml"));
        if (!File.Exists(Path.Combine(fonts, "fonts.xml")) || !File.Exists(icons))
        {
            return null;
        }

        using var xml = File.OpenRead(icons);
        return new UiPainters(FontSet.FromFolder(fonts), IconSet.Read(xml));
    }

    /// <summary>A face as Skia knows it, for those who compare.</summary>
    internal SKFont FontOf(int face) => new(fonts.Face(face).Typeface) { Subpixel = true, Hinting = SKFontHinting.None, Edging = SKFontEdging.Antialias };

    internal bool TryFindShape(string icon, [NotNullWhen(true)] out SKPath? shape, out float size)
    {
        (shape, size) = (null, 0);
        if (icons.TryFind(icon, out var index))
        {
            (shape, size, _) = icons[index];
        }

        return shape is not null;
    }

    public void Dispose()
    {
        Glyphs.Dispose();
        Icons.Dispose();
        Atlas.Dispose();
        fonts.Dispose();
        icons.Dispose();
    }
}
