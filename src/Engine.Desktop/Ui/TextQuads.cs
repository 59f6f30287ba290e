/*
 * Builds the vertices that draw one text, four a quad, and reuses them while neither the text nor
 * the atlas changes version. For a text, Of rebuilds them through Build if needed, where the
 * painters supply atlas quads and Add and Fill turn these into vertices, and then reports the
 * pages in use to the atlas. For a lone icon the caller runs Clear, then AddIcon, and reads All.
 * Both ways share the vertices, the page bits and IsSharp.
 */
using System;
using System.Numerics;
using Vantro.Engine.Desktop.Text;
using Vantro.Engine.Text;
using Vantro.Engine.Ui;

namespace Vantro.Engine.Desktop.Ui;

/// <summary>The quads of one text, kept until it changes.</summary>
internal sealed class TextQuads(UiPainters painters)
{
    private readonly UiVertices vertices = new();
    /// <summary>
    /// The text's version at the last build, or -1 to make Of build again.
    /// </summary>
    private int version = -1;
    private int atlasVersion;
    /// <summary>
    /// Bit n is set when a quad uses page n: pages 0 and 2 give 5.
    /// </summary>
    private uint pages;

    public ReadOnlySpan<UiVertex> All => vertices.All;

    /// <summary>Whether each pixel of the atlas falls on one of the screen.</summary>
    public bool IsSharp { get; private set; }

    public void Clear()
    {
        vertices.Clear();
        pages = 0;
        IsSharp = true;
    }

    public ReadOnlySpan<UiVertex> Of(DrawnText text)
    {
        if (version != text.Version || atlasVersion != painters.Atlas.Version)
        {
            Clear();
            Build(text);
            atlasVersion = painters.Atlas.Version;
            // If the atlas left something out, the quads may lack it, so the next call must try
            // again.
            version = painters.Atlas.LeftOut ? -1 : text.Version;
        }

        // This runs for reused quads too, since no painter looks up their glyphs then.
        for (var page = 0; pages >> page != 0; page++)
        {
            if ((pages >> page & 1) != 0)
            {
                painters.Atlas.Keep(page);
            }
        }

        return vertices.All;
    }

    private static Color32 ColorOf(uint? own, Color32 text)
    {
        if (own is not { } rgba)
        {
            return text;
        }

        // The alphas multiply, so a fading text takes its own-coloured parts along: 128 and 128
        // give 128 * 128 / 255 = 64.
        return new Color32((byte)(rgba >> 24), (byte)(rgba >> 16), (byte)(rgba >> 8), (byte)((rgba & 255) * text.A / 255));
    }

    /// <summary>
    /// True if a unit covers Scale pixels along both axes, without turn or mirror. At Scale 2 a
    /// placement that enlarges by 2.1 fails, and glyphs painted for 2 are stretched.
    /// </summary>
    private static bool IsUpright(DrawnText text)
    {
        const float nothing = 1e-4f;
        var m = text.Placement;
        return text.Warp is null && Math.Abs(m.M12) < nothing && Math.Abs(m.M21) < nothing
            && Math.Abs(m.M11 - text.Scale) < nothing && Math.Abs(m.M22 - text.Scale) < nothing;
    }

    private void Build(DrawnText text)
    {
        var layout = text.Layout;
        var hasRim = text.Rim > 0 || text.Blur > 0;
        vertices.Reserve(4 * (layout.Bars.Length + layout.Glyphs.Length * (hasRim ? 2 : 1) + layout.Sprites.Length));
        // The order of these calls is the order of drawing. The rims of all glyphs come before the
        // plain glyphs, so no rim covers a neighbour.
        AddBars(text, behind: true);
        if (hasRim)
        {
            AddGlyphs(text, new GlyphLook(text.Rim, text.Blur), text.RimColor);
        }

        AddGlyphs(text, default, null);
        foreach (var sprite in layout.Sprites)
        {
            AddIcon(sprite.Name, sprite.Area, text.Placement, ColorOf(sprite.Color, text.Color));
        }

        AddBars(text, behind: false);
    }

    /// <summary>Sharp where it stands upright; turned or bent it is painted at its size and then moved. In a mirror only arrows point the other way.</summary>
    public void AddIcon(string name, in TextRect area, Matrix3x2 placement, Color32 color)
    {
        // Mirroring the icon within its own box cancels the mirror of the placement. With an area
        // from 10 to 30, x becomes 40 - x, so the box stays where it is.
        if (placement.GetDeterminant() < 0 && !painters.Icons.IsArrow(name))
        {
            placement = new Matrix3x2(-1, 0, 0, 1, area.Left + area.Right, 0) * placement;
        }

        var corner = Vector2.Transform(new Vector2(area.Left, area.Bottom), placement);
        // Lengths of the box's edges on the screen, right for a turned box as well. The square
        // icon takes the shorter one and is centred: 40 by 20 pixels give side 20 and inset (10,
        // 0).
        var size = new Vector2(area.Width * MathF.Sqrt(placement.M11 * placement.M11 + placement.M12 * placement.M12),
            area.Height * MathF.Sqrt(placement.M21 * placement.M21 + placement.M22 * placement.M22));
        var side = Math.Min(size.X, size.Y);
        var inset = (size - new Vector2(side)) / 2;
        if (placement is { M12: 0, M21: 0, M11: > 0, M22: > 0 })
        {
            var at = corner + inset;
            if (painters.Icons.TryPlace(name, new TextRect(at.X, at.Y, at.X + side, at.Y + side), default, out var quad))
            {
                Add(quad, Matrix3x2.Identity, color);
            }
        }
        else if (painters.Icons.TryPlace(name, new TextRect(0, 0, side, side), default, out var quad))
        {
            // Applied from left to right: centre in pixels, return to units, move to the box's
            // corner, then place. Neither divisor is zero, as TryPlace refuses a side that rounds
            // to 0.
            Add(quad, Matrix3x2.CreateTranslation(inset) * Matrix3x2.CreateScale(area.Width / size.X, area.Height / size.Y)
                * Matrix3x2.CreateTranslation(area.Left, area.Bottom) * placement, color);
        }
    }

    private void AddGlyphs(DrawnText text, GlyphLook look, Color32? color)
    {
        var upright = IsUpright(text);
        var corner = new Vector2(text.Placement.M31, text.Placement.M32);
        var layout = text.Layout;
        foreach (var run in layout.Runs)
        {
            var tint = color ?? ColorOf(run.Color, text.Color);
            for (var i = run.First; i < run.First + run.Count; i++)
            {
                var glyph = layout.Glyphs[i];
                // An upright glyph gets its real pen position, which the painter rounds to the
                // screen's pixels. Otherwise the negated origin passed as the corner puts the pen
                // at 0, and the matrix does all the moving.
                if (upright)
                {
                    if (painters.Glyphs.TryPlace(run, glyph, corner, text.Scale, look, out var quad))
                    {
                        Add(quad, Matrix3x2.Identity, tint);
                    }
                }
                else if (painters.Glyphs.TryPlace(run, glyph, -glyph.Origin * text.Scale, text.Scale, look, out var quad))
                {
                    // The quad lies around the pen; from there it goes to the glyph's place.
                    var place = Matrix3x2.CreateScale(1 / text.Scale) * Matrix3x2.CreateTranslation(glyph.Origin);
                    Add(quad, place * (text.Warp is { } warp ? warp[i] * text.Placement : text.Placement), tint);
                }
            }
        }
    }

    private void AddBars(DrawnText text, bool behind)
    {
        foreach (var bar in text.Layout.Bars)
        {
            if (bar.Behind == behind)
            {
                var room = vertices.Append(4);
                Fill(room, bar.Area, text.Placement, ColorOf(bar.Color, text.Color), UiKind.Plain);
                if (IsUpright(text))
                {
                    KeepWhole(room);
                }
            }
        }
    }

    /// <summary>A line under a text is a pixel high at least, and never half of two.</summary>
    private static void KeepWhole(Span<UiVertex> quad)
    {
        // Corners 0 and 3 are the bottom, 1 and 2 the top. A line from 10.1 to 10.4 becomes 10 to
        // 11.
        var bottom = MathF.Round(quad[0].Position.Y);
        var top = Math.Max(bottom + 1, MathF.Round(quad[1].Position.Y));
        quad[0].Position.Y = quad[3].Position.Y = bottom;
        quad[1].Position.Y = quad[2].Position.Y = top;
    }

    private void Add(in AtlasQuad quad, in Matrix3x2 place, Color32 color)
    {
        pages |= 1u << quad.Page;
        // One quad that is moved by a matrix or stretched beyond its painted size makes the whole
        // text unsharp.
        IsSharp &= place.IsIdentity && quad.Target.Width == quad.Source.Width;
        var room = vertices.Append(4);
        Fill(room, quad.Target, place, color, UiKind.Atlas(quad.Page));
        var size = 1f / painters.Atlas.PageSize;
        var source = quad.Source;
        // Pixels become fractions of the page: 256 of 1024 is 0.25.
        room[0].Uv0 = new Vector4(source.Left * size, source.Bottom * size, 0, 0);
        room[1].Uv0 = new Vector4(source.Left * size, source.Top * size, 0, 0);
        room[2].Uv0 = new Vector4(source.Right * size, source.Top * size, 0, 0);
        room[3].Uv0 = new Vector4(source.Right * size, source.Bottom * size, 0, 0);
    }

    private static void Fill(Span<UiVertex> quad, in TextRect area, in Matrix3x2 place, Color32 color, Vector4 kind)
    {
        // Add and KeepWhole rely on this order of corners.
        ReadOnlySpan<Vector2> corners = [new(area.Left, area.Bottom), new(area.Left, area.Top), new(area.Right, area.Top), new(area.Right, area.Bottom)];
        for (var i = 0; i < 4; i++)
        {
            quad[i] = new UiVertex { Position = new Vector3(Vector2.Transform(corners[i], place), 0), Color = color, Uv3 = kind };
        }
    }
}
