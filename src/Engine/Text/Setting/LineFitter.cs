using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine.Text;

/// <summary>Breaks a text into lines at a size, finds the size at which it fits, and shortens what does not.</summary>
internal sealed class LineFitter
{
    private const float SizeStep = 0.5f;

    /// <summary>The share of a line's width that a better place to break it may leave.</summary>
    private const float LeastOfLine = 0.75f;

    /// <summary>The share of a line's width that must be left when what begins a phrase goes to the next line.</summary>
    private const float LeastOfPhrase = 0.4f;

    /// <summary>A text must fit into the width that was measured for it, whatever the rounding.</summary>
    private const float Tolerance = 0.01f;

    public List<BrokenLine> Lines { get; } = [];

    /// <summary>Whether a word was longer than a line.</summary>
    public bool BrokeWord { get; private set; }

    public void Break(ShapedText text, float fontSize, float maxWidth)
    {
        Lines.Clear();
        BrokeWord = false;
        int start = 0, chance = 0, span = 0;
        // Widths of the line so far: all of it and without white space at the end, now and at the last chance to break.
        float pen = 0, width = 0, chancePen = 0, chanceWidth = 0;
        float size = text.Spans[0].Style.SizeAt(fontSize), largest = 0, largestSinceChance = 0;
        for (var i = 0; i < text.Text.Length; i++)
        {
            if (span + 1 < text.Spans.Count && text.Spans[span + 1].Start <= i)
            {
                size = text.Spans[++span].Style.SizeAt(fontSize);
            }

            if (text.Breaks[i] == LineBreak.Must)
            {
                Lines.Add(new BrokenLine(start, i, width, Math.Max(largest, largestSinceChance)));
                start = chance = i;
                pen = width = largest = largestSinceChance = 0;
            }
            else if (text.Breaks[i] == LineBreak.May || text.Breaks[i] == LineBreak.InNeed && (chance == start || chanceWidth < LeastOfLine * maxWidth))
            {
                (chance, chancePen, chanceWidth) = (i, pen, width);
                (largest, largestSinceChance) = (Math.Max(largest, largestSinceChance), 0);
            }

            if (float.IsNaN(text.Advances[i]))
            {
                continue;
            }

            var advance = text.Advances[i] * size;
            var space = IsSpace(text.Text[i]);
            if (!space && pen + advance > maxWidth + Tolerance && chance > start)
            {
                Lines.Add(new BrokenLine(start, chance, chanceWidth, largest));
                start = chance;
                pen -= chancePen;
                width = Math.Max(width - chancePen, 0);
                largest = 0;
            }

            if (!space && pen + advance > maxWidth + Tolerance && i > start)
            {
                Lines.Add(new BrokenLine(start, i, width, largestSinceChance));
                start = chance = i;
                pen = width = largest = largestSinceChance = 0;
                BrokeWord = true;
            }

            pen += advance;
            width = space ? width : pen;
            largestSinceChance = Math.Max(largestSinceChance, size);
        }

        Lines.Add(new BrokenLine(start, text.Text.Length, width, LargestOr(size)));
        if (text.Text.Length > 0 && text.Text[^1] is '\n' or '\r' or '\u2028' or '\u2029')
        {
            Lines.Add(new BrokenLine(text.Text.Length, text.Text.Length, 0, size));
        }

        float LargestOr(float other) => Math.Max(largest, largestSinceChance) is var found and > 0 ? found : other;
    }

    /// <summary>Lets Japanese lines end where a phrase does, as far as the next line has room for the rest: no text gets longer or wider by it.</summary>
    public void KeepPhrases(ShapedText text, float fontSize, float maxWidth)
    {
        for (var i = Lines.Count - 2; i >= 0; i--)
        {
            if (Lines[i].End < text.Text.Length && !JapaneseBreaker.BeginsPhrase(text.Text, Lines[i].End))
            {
                EndEarlier(text, i, fontSize, maxWidth);
            }
        }
    }

    public Vector2 Measure(ShapedText text, float lineSpacing)
    {
        float width = 0;
        foreach (var line in Lines)
        {
            width = Math.Max(width, line.Width);
        }

        return new Vector2(width, HeightOf(text, lineSpacing, Lines.Count));
    }

    public float HeightOf(ShapedText text, float lineSpacing, int lines)
    {
        var height = text.Metrics.Ascent * Lines[0].Size + text.Metrics.Descent * Lines[lines - 1].Size;
        for (var i = 1; i < lines; i++)
        {
            height += text.LineDistance * lineSpacing * Lines[i].Size;
        }

        return height;
    }

    /// <summary>Breaks the text at the largest size that fits the box without breaking a word, or at the smallest one.</summary>
    public float BreakToFit(ShapedText text, in TextStyle style, Vector2 box)
    {
        int low = 0, high = Math.Max(0, (int)((style.MaxSize - style.MinSize) / SizeStep));
        while (low < high)
        {
            var middle = (low + high + 1) / 2;
            if (Fits(text, style, style.MinSize + middle * SizeStep, box))
            {
                low = middle;
            }
            else
            {
                high = middle - 1;
            }
        }

        var size = style.MinSize + low * SizeStep;
        Break(text, size, style.Wrap ? box.X : float.PositiveInfinity);
        return size;
    }

    /// <summary>Leaves out what the style does not allow outside the box. Answers whether anything was.</summary>
    public bool Shorten(ShapedText text, in TextStyle style, float fontSize, float ellipsisWidth, Vector2 box)
    {
        var count = Lines.Count;
        if (style.MaxLines > 0)
        {
            count = Math.Min(count, style.MaxLines);
        }

        if (style.Overflow != TextOverflow.Visible)
        {
            while (count > 1 && HeightOf(text, style.LineSpacing, count) > box.Y + Tolerance)
            {
                count--;
            }
        }

        var shortened = count < Lines.Count;
        Lines.RemoveRange(count, Lines.Count - count);
        if (style.Overflow == TextOverflow.Visible)
        {
            return shortened;
        }

        for (var i = 0; i < count; i++)
        {
            var endsEarly = shortened && i == count - 1;
            if (Lines[i].Width <= box.X + Tolerance && !(endsEarly && style.Overflow == TextOverflow.Ellipsis))
            {
                continue;
            }

            Lines[i] = Cut(text, Lines[i], fontSize, box.X, style.Overflow == TextOverflow.Ellipsis ? ellipsisWidth : 0);
            shortened = true;
        }

        return shortened;
    }

    public static bool IsSpace(char c) => char.IsWhiteSpace(c) && c is not ('\u00A0' or '\u2007' or '\u202F');

    private bool Fits(ShapedText text, in TextStyle style, float size, Vector2 box)
    {
        Break(text, size, style.Wrap ? box.X : float.PositiveInfinity);
        var needed = Measure(text, style.LineSpacing);
        return !BrokeWord && needed.X <= box.X + Tolerance && needed.Y <= box.Y + Tolerance && (style.MaxLines == 0 || Lines.Count <= style.MaxLines);
    }

    /// <summary>Ends a line where its last phrase begins. The next one takes that, and does the same if it lacks the room.</summary>
    private bool EndEarlier(ShapedText text, int index, float fontSize, float maxWidth)
    {
        var line = Lines[index];
        if (line.End == text.Text.Length || text.Breaks[line.End] == LineBreak.Must || line.Size != Lines[index + 1].Size)
        {
            return false;
        }

        var end = line.End - 1;
        while (end > line.Start && (text.Breaks[end] == LineBreak.None || !JapaneseBreaker.BeginsPhrase(text.Text, end)))
        {
            end--;
        }

        var width = WidthOf(text, line.Start, end, fontSize);
        if (end <= line.Start || width < LeastOfPhrase * maxWidth)
        {
            return false;
        }

        float nextWidth;
        while ((nextWidth = WidthOf(text, end, Lines[index + 1].End, fontSize)) > maxWidth + Tolerance)
        {
            if (!EndEarlier(text, index + 1, fontSize, maxWidth))
            {
                return false;
            }
        }

        Lines[index] = new BrokenLine(line.Start, end, width, line.Size);
        Lines[index + 1] = new BrokenLine(end, Lines[index + 1].End, nextWidth, line.Size);
        return true;
    }

    /// <summary>Without the white space at its end.</summary>
    private static float WidthOf(ShapedText text, int start, int end, float fontSize)
    {
        float pen = 0, width = 0;
        for (int i = start, span = text.SpanOf(start); i < end; i++)
        {
            while (span + 1 < text.Spans.Count && text.Spans[span + 1].Start <= i)
            {
                span++;
            }

            pen += float.IsNaN(text.Advances[i]) ? 0 : text.Advances[i] * text.Spans[span].Style.SizeAt(fontSize);
            width = IsSpace(text.Text[i]) ? width : pen;
        }

        return width;
    }

    private static BrokenLine Cut(ShapedText text, BrokenLine line, float fontSize, float maxWidth, float ellipsisWidth)
    {
        float pen = 0, width = 0;
        var cut = line.Start;
        for (int i = line.Start, span = text.SpanOf(i); i <= line.End; i++)
        {
            if (i < line.End && float.IsNaN(text.Advances[i]))
            {
                continue;
            }

            if (pen + ellipsisWidth > maxWidth + Tolerance)
            {
                break;
            }

            if (i == line.Start || !IsSpace(text.Text[i - 1]))
            {
                (cut, width) = (i, pen);
            }

            if (i == line.End)
            {
                break;
            }

            while (span + 1 < text.Spans.Count && text.Spans[span + 1].Start <= i)
            {
                span++;
            }

            pen += text.Advances[i] * text.Spans[span].Style.SizeAt(fontSize);
        }

        return line with { Cut = cut, Width = width + ellipsisWidth, Ellipsis = ellipsisWidth > 0 };
    }
}
