using System.Collections.Generic;

namespace Vantro.Engine.Text;

/// <summary>
/// A text as far as it can be prepared without a size and a box: its characters, their styles, directions, glyphs and possible line ends.
/// The arrays go by character and may be longer than the text.
/// </summary>
internal sealed class ShapedText
{
    public string Text = "";
    public readonly List<(int Start, SpanStyle Style)> Spans = [];
    public readonly List<TextLink> Links = [];

    /// <summary>Paragraphs by their ends, with the direction level of each.</summary>
    public readonly List<(int End, byte Level)> Paragraphs = [];

    /// <summary>The glyphs in the order of their characters, whatever their direction. Measures are parts of the font size.</summary>
    public readonly List<ShapedGlyph> Glyphs = [];

    public byte[] Levels = [];
    public LineBreak[] Breaks = [];

    /// <summary>Widths in parts of the font size. What belongs to the character before it, as a mark to its letter, has none: NaN.</summary>
    public float[] Advances = [];

    public FontMetrics Metrics;

    /// <summary>Distance of the baselines: the main face's, or more where letters of another one need it.</summary>
    public float LineDistance;

    /// <summary>Grows with each change.</summary>
    public int Version;

    /// <summary>Index of the first glyph at or behind a character.</summary>
    public int FirstGlyphOf(int character)
    {
        int low = 0, high = Glyphs.Count;
        while (low < high)
        {
            var middle = (low + high) / 2;
            if (Glyphs[middle].Character < character)
            {
                low = middle + 1;
            }
            else
            {
                high = middle;
            }
        }

        return low;
    }

    /// <summary>Index of the span that a character is in.</summary>
    public int SpanOf(int character)
    {
        int low = 0, high = Spans.Count - 1;
        while (low < high)
        {
            var middle = (low + high + 1) / 2;
            if (Spans[middle].Start <= character)
            {
                low = middle;
            }
            else
            {
                high = middle - 1;
            }
        }

        return low;
    }

    public byte ParagraphLevelAt(int character)
    {
        foreach (var (end, level) in Paragraphs)
        {
            if (character < end)
            {
                return level;
            }
        }

        return Paragraphs.Count > 0 ? Paragraphs[^1].Level : (byte)0;
    }
}
