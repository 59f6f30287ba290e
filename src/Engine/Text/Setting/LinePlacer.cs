/*
 * Turns broken lines into coordinates: a baseline and a rectangle for each line, a box for each
 * character, then glyphs, pictures, ellipsis and bars. Place goes through the lines in order.
 * Within a line PlaceCharacters must run before PlaceGlyphs, PlaceSprites and PlaceBars, which
 * read its boxes, and PlaceBars also needs the line to be the last in the layout's list. Shaped
 * measures are parts of the font size and become units when multiplied by a size; y points up. The
 * two lists are buffers that are refilled during the work, so one instance can't place two layouts
 * at once.
 */
using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine.Text;

/// <summary>Gives each character and glyph of broken lines its place.</summary>
internal sealed class LinePlacer
{
    private readonly List<(int Start, int End, int Level)> runs = [];
    private readonly List<TextRect> areas = [];

    /// <summary>
    /// Needs at least one line and a layout whose FontSize is already set. The lines must follow
    /// each other without a gap from character 0, because boxes are appended line by line but
    /// looked up by character index.
    /// </summary>
    public void Place(TextLayout layout, ShapedText text, List<BrokenLine> lines, in TextStyle style, Vector2 box, Vector2 needed, List<ShapedGlyph> ellipsis)
    {
        layout.Clear();
        layout.BoxList.EnsureCapacity(text.Text.Length);
        foreach (var link in text.Links)
        {
            layout.LinkList.Add(link);
        }

        var boxWidth = float.IsFinite(box.X) ? box.X : needed.X;
        // With a box 100 high and 40 needed, 60 are free: the text starts at 0, -30 or -60 for
        // top, middle and bottom. A text too high makes this negative, so a middle one sticks out
        // equally above and below.
        var free = float.IsFinite(box.Y) ? box.Y - needed.Y : 0;
        var top = style.VerticalAlignment switch { VerticalAlignment.Middle => -free / 2, VerticalAlignment.Bottom => -free, _ => 0 };
        var baseline = top - text.Metrics.Ascent * lines[0].Size;
        for (var i = 0; i < lines.Count; i++)
        {
            var line = lines[i];
            if (i > 0)
            {
                baseline -= text.LineDistance * style.LineSpacing * line.Size;
            }

            var level = text.ParagraphLevelAt(line.Start);
            // The end of the text is tested first, since the arrays may be longer than the text
            // and hold old values behind it. The last line of a paragraph is not stretched.
            var endsParagraph = line.End == text.Text.Length || text.Breaks[line.End] == LineBreak.Must;
            var stretch = style.Alignment == TextAlignment.Justified && !endsParagraph ? StretchOfSpaces(text, line, boxWidth) : 0;
            var width = stretch > 0 ? boxWidth : line.Width;
            var left = LeftOf(style.Alignment, level, boxWidth - width);
            // The height comes from the main face's metrics, even where a glyph of another face is
            // taller.
            var area = new TextRect(left, baseline - text.Metrics.Descent * line.Size, left + width, baseline + text.Metrics.Ascent * line.Size);
            layout.LineList.Add(new TextLine(line.Start, line.End, baseline, area, level != 0));

            var ellipsisWidth = line.Ellipsis ? WidthOf(ellipsis, layout.FontSize) : 0;
            // In a line that reads from the right the ellipsis stands at the left end, so the
            // characters move right by its width.
            PlaceCharacters(layout, text, line, level, level == 0 ? left : left + ellipsisWidth, stretch);
            PlaceGlyphs(layout, text, line, baseline);
            PlaceSprites(layout, text, line, baseline);
            if (line.Ellipsis)
            {
                PlaceEllipsis(layout, text, line, ellipsis, new Vector2(level == 0 ? area.Right - ellipsisWidth : left, baseline));
            }

            PlaceBars(layout, text, line);
        }
        // Characters behind the last line get hidden boxes, so that each index of the text has
        // one.
        while (layout.BoxList.Count < text.Text.Length)
        {
            layout.BoxList.Add(CharacterBox.Hidden);
        }

        layout.Area = AreaOf(layout.Lines);
    }

    public static float WidthOf(List<ShapedGlyph> glyphs, float size)
    {
        float width = 0;
        foreach (var glyph in glyphs)
        {
            width += glyph.Advance * size;
        }

        return width;
    }

    /// <summary>
    /// The free width to the left of a line. Start and End swap sides with the paragraph's level,
    /// while Left and Right ignore it; a justified line that is not stretched behaves like Start.
    /// </summary>
    private static float LeftOf(TextAlignment alignment, byte level, float free) => (alignment, level) switch
    {
        (TextAlignment.Center, _) => free / 2,
        (TextAlignment.Right, _) or (TextAlignment.End, 0) or (TextAlignment.Start or TextAlignment.Justified, 1) => free,
        _ => 0,
    };

    private static float StretchOfSpaces(ShapedText text, in BrokenLine line, float boxWidth)
    {
        // White space at the end is left out of the count, as it would otherwise take a share of
        // the stretch and leave the visible text short of the edge.
        int end = line.Cut, spaces = 0;
        while (end > line.Start && LineFitter.IsSpace(text.Text[end - 1]))
        {
            end--;
        }

        for (var i = line.Start; i < end; i++)
        {
            spaces += text.Text[i] == ' ' ? 1 : 0;
        }

        return spaces > 0 ? Math.Max(0, boxWidth - line.Width) / spaces : 0;
    }

    /// <summary>Walks over the line from left to right, run by run, and adds a box for each character.</summary>
    private void PlaceCharacters(TextLayout layout, ShapedText text, in BrokenLine line, byte level, float left, float stretch)
    {
        // Boxes go up to End, but only characters before Cut are given a place below. Those
        // between stay hidden.
        var count = line.End - line.Start;
        for (var i = 0; i < count; i++)
        {
            layout.BoxList.Add(CharacterBox.Hidden);
        }

        var trailing = BidiAlgorithm.TrailingSpace(text.Text, line.Start, line.Cut);
        OrderRuns(text, line, level, trailing);

        var pen = left;
        if (level != 0)
        {
            // White space at the end of the line hangs out of it.
            for (int i = line.Cut - 1, span = text.SpanOf(i); i >= line.Start && LineFitter.IsSpace(text.Text[i]); i--)
            {
                // In a line that reads from the right this space comes out leftmost. If it is 5
                // wide and left is 0, the pen starts at -5 and the visible text still begins at 0.
                pen -= Advance(i, ref span);
            }
        }

        foreach (var (start, end, runLevel) in runs)
        {
            var rightToLeft = (runLevel & 1) != 0;
            var span = text.SpanOf(start);
            for (var k = start; k < end; k++)
            {
                // A run from 3 to 6 that reads from the right is visited as 5, 4, 3, so the pen
                // itself only ever moves to the right.
                var i = rightToLeft ? end - 1 - (k - start) : k;
                var advance = Advance(i, ref span);
                layout.BoxList[i] = new CharacterBox(pen, pen + advance, rightToLeft, float.IsNaN(text.Advances[i]));
                pen += advance;
            }
        }

        float Advance(int i, ref int span)
        {
            // NaN marks a character that belongs to the one before it. It gets a box without
            // width, and the NaN must not reach the pen, or every later box in the line would be
            // NaN too.
            if (float.IsNaN(text.Advances[i]))
            {
                return 0;
            }

            // The span is carried from call to call and moves both ways, as characters are visited
            // forwards or backwards.
            while (span > 0 && text.Spans[span].Start > i)
            {
                span--;
            }

            while (span + 1 < text.Spans.Count && text.Spans[span + 1].Start <= i)
            {
                span++;
            }

            return text.Advances[i] * text.Spans[span].Style.SizeAt(layout.FontSize) + (i < trailing && text.Text[i] == ' ' ? stretch : 0);
        }
    }

    /// <summary>L2 of Unicode's bidirectional algorithm: turns round every stretch of each odd level and of those above it.</summary>
    private void OrderRuns(ShapedText text, in BrokenLine line, byte paragraphLevel, int trailing)
    {
        runs.Clear();
        int highest = 0, lowestOdd = int.MaxValue;
        for (int start = line.Start, end; start < line.Cut; start = end)
        {
            var level = LevelAt(start);
            for (end = start + 1; end < line.Cut && LevelAt(end) == level; end++)
            {
            }

            runs.Add((start, end, level));
            highest = Math.Max(highest, level);
            lowestOdd = (level & 1) != 0 ? Math.Min(lowestOdd, level) : lowestOdd;
        }

        // Runs with levels 0, 1, 2, 1, 0 keep their place at level 2, as a single run needs no
        // turning; at level 1 the middle three are reversed. Without an odd level, lowestOdd stays
        // at its maximum and nothing is turned. Only whole runs move here; PlaceCharacters turns
        // the characters within them.
        for (var level = highest; level >= lowestOdd; level--)
        {
            for (int first = 0, end; first < runs.Count; first = end + 1)
            {
                for (end = first; end < runs.Count && runs[end].Level >= level; end++)
                {
                }

                if (end - first > 1)
                {
                    runs.Reverse(first, end - first);
                }
            }
        }

        // White space at the end of the line takes the paragraph's level, so that it lands at the
        // line's end whatever the direction of the text before it.
        int LevelAt(int i) => i < trailing ? text.Levels[i] : paragraphLevel;
    }

    /// <summary>
    /// Relies on the glyphs being sorted by character: it starts at the line's first one and stops
    /// at Cut. Glyphs that share a character follow each other from that character's box.
    /// </summary>
    private static void PlaceGlyphs(TextLayout layout, ShapedText text, in BrokenLine line, float baseline)
    {
        int span = text.SpanOf(line.Start), cluster = -1;
        float pen = 0;
        for (var g = text.FirstGlyphOf(line.Start); g < text.Glyphs.Count && text.Glyphs[g].Character < line.Cut; g++)
        {
            var glyph = text.Glyphs[g];
            while (span + 1 < text.Spans.Count && text.Spans[span + 1].Start <= glyph.Character)
            {
                span++;
            }

            var style = text.Spans[span].Style;
            var size = style.SizeAt(layout.FontSize);
            var box = layout.BoxList[glyph.Character];
            if (glyph.Character != cluster)
            {
                pen = box.Start;
            }

            cluster = glyph.Character;

            var advance = glyph.Advance * size;
            // A glyph's origin is its left side, so when reading from the right the pen steps back
            // first: from 10, advances of 4 and 2 give origins 6 and 4.
            var origin = box.RightToLeft ? pen - advance : pen;
            pen = box.RightToLeft ? origin : pen + advance;
            // Blank glyphs are not drawn. The pen has moved already, so others of the same
            // character keep their place.
            if (char.IsWhiteSpace(text.Text[glyph.Character]) && glyph.Advance > 0)
            {
                continue;
            }

            layout.Add(glyph.Face, size, style.Color, new PositionedGlyph(
                glyph.Glyph, new Vector2(origin + glyph.OffsetX * size, baseline + glyph.OffsetY * size), glyph.Character));
        }
    }

    private static void PlaceSprites(TextLayout layout, ShapedText text, in BrokenLine line, float baseline)
    {
        for (var span = text.SpanOf(line.Start); span < text.Spans.Count && text.Spans[span].Start < line.Cut; span++)
        {
            var (start, style) = text.Spans[span];
            // A span that began in an earlier line had its picture placed there.
            if (style.Sprite == null || start < line.Start || text.Advances[start] <= 0)
            {
                continue;
            }

            // A picture is as high as the font size, its middle on that of capital letters.
            var size = style.SizeAt(layout.FontSize);
            // With a cap height of 0.7 and size 20, the bottom is 3 below the baseline and the top
            // 17 above: the middle lies at 7, half of the capitals' 14.
            var bottom = baseline + (text.Metrics.CapHeight - 1) / 2 * size;
            var box = layout.BoxList[start];
            layout.SpriteList.Add(new TextSprite(style.Sprite, new TextRect(box.Left, bottom, box.Right, bottom + size), style.Color));
        }
    }

    private static void PlaceEllipsis(TextLayout layout, ShapedText text, in BrokenLine line, List<ShapedGlyph> ellipsis, Vector2 pen)
    {
        // The ellipsis takes the colour of the last character shown, or of the line's first
        // position if none is.
        var color = text.Spans[text.SpanOf(Math.Max(line.Cut - 1, line.Start))].Style.Color;
        foreach (var glyph in ellipsis)
        {
            layout.Add(glyph.Face, layout.FontSize, color, new PositionedGlyph(
                glyph.Glyph, pen + new Vector2(glyph.OffsetX, glyph.OffsetY) * layout.FontSize, line.Cut));
            pen.X += glyph.Advance * layout.FontSize;
        }
    }

    private void PlaceBars(TextLayout layout, ShapedText text, in BrokenLine line)
    {
        for (var span = text.SpanOf(line.Start); span < text.Spans.Count && text.Spans[span].Start < line.Cut; span++)
        {
            var style = text.Spans[span].Style;
            if (style.Mark == null && !style.Underline && !style.Strike)
            {
                continue;
            }

            var end = span + 1 < text.Spans.Count ? text.Spans[span + 1].Start : text.Text.Length;
            areas.Clear();
            // The span is clipped to the shown part of this line, so one that runs over several
            // lines gets its bars piece by piece. AppendAreas returns several rectangles where
            // mixed directions tear the range apart.
            layout.AppendAreas(Math.Max(text.Spans[span].Start, line.Start), Math.Min(end, line.Cut), areas);
            float size = style.SizeAt(layout.FontSize), baseline = layout.LineList[^1].Baseline;
            foreach (var area in areas)
            {
                if (style.Mark != null)
                {
                    layout.BarList.Add(new TextBar(area, style.Mark, Behind: true));
                }

                if (style.Underline)
                {
                    layout.BarList.Add(Line(area, baseline + text.Metrics.UnderlinePosition * size, size, style.Color));
                }

                if (style.Strike)
                {
                    layout.BarList.Add(Line(area, baseline + text.Metrics.CapHeight * 0.4f * size, size, style.Color));
                }
            }
        }

        TextBar Line(in TextRect area, float middle, float size, uint? color)
        {
            var half = text.Metrics.UnderlineThickness * size / 2;
            return new TextBar(area with { Bottom = middle - half, Top = middle + half }, color, Behind: false);
        }
    }

    /// <summary>
    /// Takes the top from the first line and the bottom from the last, which is right because lines
    /// go downwards; left and right are the extremes of them all.
    /// </summary>
    private static TextRect AreaOf(ReadOnlySpan<TextLine> lines)
    {
        var area = lines[0].Area;
        foreach (var line in lines)
        {
            area = new TextRect(Math.Min(area.Left, line.Area.Left), line.Area.Bottom, Math.Max(area.Right, line.Area.Right), area.Top);
        }

        return area;
    }
}
