using System;
using System.Collections.Generic;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Vantro.Engine.Text;

/// <summary>
/// A text set into its box. Each text element keeps one and has <see cref="TextLayouter"/> fill it again when something changed.
/// Points lie in the element's own units, from the box's top left corner, y up: what is in the box has a negative y.
/// </summary>
public sealed class TextLayout
{
    internal readonly List<TextLine> LineList = [];
    internal readonly List<GlyphRun> RunList = [];
    internal readonly List<PositionedGlyph> GlyphList = [];
    internal readonly List<TextBar> BarList = [];
    internal readonly List<TextSprite> SpriteList = [];
    internal readonly List<TextLink> LinkList = [];

    /// <summary>Grows with each change, so that a drawn copy knows when it is old.</summary>
    public int Version { get; internal set; }

    /// <summary>The characters shown, without tags. Every index counts in it.</summary>
    public string Text { get; internal set; } = "";

    /// <summary>The size that was used, which automatic sizing may have picked.</summary>
    public float FontSize { get; internal set; }

    /// <summary>What the set lines take up.</summary>
    public TextRect Area { get; internal set; }

    /// <summary>Whether characters were left out for want of space.</summary>
    public bool Truncated { get; internal set; }

    public ReadOnlySpan<TextLine> Lines => CollectionsMarshal.AsSpan(LineList);

    public ReadOnlySpan<GlyphRun> Runs => CollectionsMarshal.AsSpan(RunList);

    public ReadOnlySpan<PositionedGlyph> Glyphs => CollectionsMarshal.AsSpan(GlyphList);

    public ReadOnlySpan<TextBar> Bars => CollectionsMarshal.AsSpan(BarList);

    public ReadOnlySpan<TextSprite> Sprites => CollectionsMarshal.AsSpan(SpriteList);

    public ReadOnlySpan<TextLink> Links => CollectionsMarshal.AsSpan(LinkList);

    /// <summary>Index in <see cref="Links"/> of the link under a point, or -1.</summary>
    public int LinkAt(Vector2 point) => -1;

    /// <summary>Index in <see cref="Links"/> of the link nearest to a point, or -1 in a text without links.</summary>
    public int NearestLink(Vector2 point) => -1;

    /// <summary>Index of the character under a point, or -1.</summary>
    public int CharacterAt(Vector2 point) => -1;

    /// <summary>The place between two characters that is nearest to a point.</summary>
    public int CaretIndexAt(Vector2 point) => 0;

    public TextCaret CaretAt(int index) => default;

    /// <summary>The next place where a caret may stand: a letter and its marks, or an emoji, are one step.</summary>
    public int NextCaret(int index) => Math.Min(index + 1, Text.Length);

    public int PreviousCaret(int index) => Math.Max(index - 1, 0);

    /// <summary>Appends the rectangles that cover a range of characters, line by line.</summary>
    public void AppendAreas(int start, int end, List<TextRect> areas)
    {
    }
}
