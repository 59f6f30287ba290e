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
    internal readonly List<CharacterBox> BoxList = [];
    internal readonly ShapedText Shaped = new();

    /// <summary>What <see cref="Shaped"/> was made from.</summary>
    internal (string Text, TextStyle Style, int Fonts)? Prepared;

    /// <summary>What the lines were made from.</summary>
    internal (string Text, TextStyle Style, Vector2 Box, int Fonts)? Set;

    internal (int Shaped, TextStyle Style, float MaxWidth, Vector2 Size) Measured;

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
    public int LinkAt(Vector2 point)
    {
        var character = CharacterAt(point);
        return character < 0 ? -1 : LinkList.FindIndex(link => link.Start <= character && character < link.End);
    }

    /// <summary>Index in <see cref="Links"/> of the link nearest to a point, or -1 in a text without links.</summary>
    public int NearestLink(Vector2 point)
    {
        var nearest = -1;
        var shortest = float.PositiveInfinity;
        var areas = new List<TextRect>();
        for (var i = 0; i < LinkList.Count; i++)
        {
            areas.Clear();
            AppendAreas(LinkList[i].Start, LinkList[i].End, areas);
            foreach (var area in areas)
            {
                var distance = area.DistanceSquared(point);
                if (distance < shortest)
                {
                    (shortest, nearest) = (distance, i);
                }
            }
        }

        return nearest;
    }

    /// <summary>Index of the character under a point, or -1.</summary>
    public int CharacterAt(Vector2 point)
    {
        foreach (var line in Lines)
        {
            if (!line.Area.Contains(point))
            {
                continue;
            }

            for (var i = line.Start; i < line.End; i++)
            {
                if (BoxList[i].Left <= point.X && point.X < BoxList[i].Right)
                {
                    return i;
                }
            }
        }

        return -1;
    }

    /// <summary>The place between two characters that is nearest to a point.</summary>
    public int CaretIndexAt(Vector2 point)
    {
        if (LineList.Count == 0)
        {
            return 0;
        }

        var line = LineList[0];
        foreach (var next in Lines)
        {
            if (point.Y < line.Area.Bottom)
            {
                line = next;
            }
        }

        var nearest = line.Start;
        var shortest = float.PositiveInfinity;
        for (var i = line.Start; i < line.End && !BoxList[i].IsHidden; i = NextCaret(i))
        {
            Try(i, BoxList[i].Start);
            // The caret would jump to the next line behind the last character of one that goes on.
            if (NextCaret(i) < line.End || line.End == Text.Length && !char.IsControl(Text[i]))
            {
                Try(NextCaret(i), BoxList[i].End);
            }
        }

        return nearest;

        void Try(int index, float x)
        {
            var distance = Math.Abs(x - point.X);
            if (distance < shortest)
            {
                (shortest, nearest) = (distance, index);
            }
        }
    }

    public TextCaret CaretAt(int index)
    {
        if (LineList.Count == 0)
        {
            return default;
        }

        var line = LineList[^1];
        for (var i = LineList.Count - 2; i >= 0 && index < line.Start; i--)
        {
            line = LineList[i];
        }

        var x = line.RightToLeft ? line.Area.Right : line.Area.Left;
        if (index < line.End && !BoxList[index].IsHidden)
        {
            x = BoxList[index].Start;
        }
        else if (index > line.Start && PreviousCaret(index) is var last && !BoxList[last].IsHidden)
        {
            x = BoxList[last].End;
        }

        return new TextCaret(new Vector2(x, line.Area.Bottom), line.Area.Height, line.RightToLeft);
    }

    /// <summary>The next place where a caret may stand: a letter and its marks, or an emoji, are one step.</summary>
    public int NextCaret(int index)
    {
        do
        {
            index++;
        }
        while (index < Text.Length && BoxList[index].Inside);
        return Math.Min(index, Text.Length);
    }

    public int PreviousCaret(int index)
    {
        do
        {
            index--;
        }
        while (index > 0 && BoxList[index].Inside);
        return Math.Max(index, 0);
    }

    /// <summary>Appends the rectangles that cover a range of characters, line by line.</summary>
    public void AppendAreas(int start, int end, List<TextRect> areas)
    {
        foreach (var line in Lines)
        {
            var first = areas.Count;
            for (var i = Math.Max(start, line.Start); i < Math.Min(end, line.End); i++)
            {
                var box = BoxList[i];
                if (box.IsHidden || box.Inside)
                {
                    continue;
                }

                var area = line.Area with { Left = box.Left, Right = box.Right };
                // In text of both directions one range can lie in several places.
                if (areas.Count > first && areas[^1].Right == area.Left)
                {
                    areas[^1] = areas[^1] with { Right = area.Right };
                }
                else if (areas.Count > first && areas[^1].Left == area.Right)
                {
                    areas[^1] = areas[^1] with { Left = area.Left };
                }
                else
                {
                    areas.Add(area);
                }
            }
        }
    }

    internal void Clear()
    {
        LineList.Clear();
        RunList.Clear();
        GlyphList.Clear();
        BarList.Clear();
        SpriteList.Clear();
        LinkList.Clear();
        BoxList.Clear();
    }

    internal void Add(int face, float size, uint? color, in PositionedGlyph glyph)
    {
        if (RunList.Count > 0 && RunList[^1] is var run && run.Face == face && run.Size == size && run.Color == color)
        {
            RunList[^1] = run with { Count = run.Count + 1 };
        }
        else
        {
            RunList.Add(new GlyphRun(face, size, GlyphList.Count, 1, color));
        }

        GlyphList.Add(glyph);
    }
}
