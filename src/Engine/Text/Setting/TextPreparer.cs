/*
 * Prepares a text for layout without knowing its final size or box: it reads markup, finds line
 * breaks and paragraphs, shapes glyphs and gives each character a width in parts of the font size.
 * Prepare runs the steps in a fixed order, each building on what earlier ones wrote to the target:
 * paragraphs need the breaks, shaping needs levels and spans, and widths need the glyphs. Within
 * the advances, NaN marks characters that belong to the one before.
 */
using System;
using System.Globalization;

namespace Vantro.Engine.Text;

/// <summary>Makes a <see cref="ShapedText"/> from characters.</summary>
internal sealed class TextPreparer(ITextShaper shaper)
{
    private const float TabAdvance = 2;

    private readonly MarkupReader markup = new();
    private readonly BidiAlgorithm bidi = new();

    /// <summary>
    /// Overwrites the target in place and reuses its arrays, so nothing read from it earlier stays
    /// valid.
    /// </summary>
    public void Prepare(ShapedText target, string source, in TextStyle style, Func<string, float> spriteAspect)
    {
        target.Version++;
        if (style.RichText)
        {
            target.Text = markup.Read(source, target.Spans, target.Links);
        }
        else
        {
            target.Text = source;
            target.Links.Clear();
            target.Spans.Clear();
            target.Spans.Add((0, new SpanStyle()));
        }

        var length = target.Text.Length;
        if (target.Advances.Length < length)
        {
            // At least doubles, so that a text growing letter by letter rarely allocates: from 10,
            // a length of 12 gives 20, and 50 gives 50. Old contents are dropped, as the steps
            // below write them anew.
            var size = Math.Max(length, target.Advances.Length * 2);
            target.Levels = new byte[size];
            target.Breaks = new LineBreak[size];
            target.Advances = new float[size];
        }

        LineBreaker.Find(target.Text, target.Breaks.AsSpan(0, length), wholeWords: style.Language.StartsWith("ko", StringComparison.OrdinalIgnoreCase));
        // A player who writes Japanese is also read by others.
        if (style.Language.StartsWith("ja", StringComparison.OrdinalIgnoreCase) || JapaneseBreaker.IsJapanese(target.Text))
        {
            // Changes the breaks that were just found, so it has to come after them.
            JapaneseBreaker.KeepWords(target.Text, target.Breaks.AsSpan(0, length));
        }

        FindParagraphs(target, style.Direction);
        Shape(target, new ShapeStyle(style.Font, style.FontStyle, style.Language, style.TabularFigures));
        FindCharacters(target);
        MeasureGlyphs(target, style.LetterSpacing);
        MeasureOthers(target, spriteAspect);
        MeasureLines(target, shaper.Metrics(shaper.MainFace(style.Font, style.FontStyle)));
    }

    private void FindParagraphs(ShapedText target, TextDirection direction)
    {
        target.Paragraphs.Clear();
        for (int start = 0, end; start < target.Text.Length; start = end)
        {
            end = start + 1;
            // A paragraph ends before a forced break or behind a control character that parts
            // paragraphs. By that second test '\r' ends none, which keeps "\r\n" together.
            while (end < target.Text.Length && target.Breaks[end] != LineBreak.Must && !EndsParagraph(target.Text[end - 1]))
            {
                end++;
            }

            var level = bidi.Resolve(target.Text.AsSpan(start, end - start), direction, target.Levels.AsSpan(start, end - start));
            target.Paragraphs.Add((end, level));
        }
    }

    /// <summary>Some control characters end a paragraph but no line.</summary>
    private static bool EndsParagraph(char c) => c != '\r' && char.IsControl(c) && CharacterData.Bidi(c) == BidiClass.B;

    /// <summary>Shapes what has one direction and one font style at a time. Colours and sizes part nothing: letters join and kern across them.</summary>
    private void Shape(ShapedText target, in ShapeStyle style)
    {
        var text = target.Text;
        target.Glyphs.Clear();
        var span = 0;
        for (int start = 0, end; start < text.Length; start = end)
        {
            var fontStyle = StyleAt(start);
            // StyleAt only moves forwards through the spans, so characters must be asked for in
            // rising order, as start and end do here.
            for (end = start + 1; end < text.Length && target.Levels[end] == target.Levels[start]
                && IsShaped(text[end]) == IsShaped(text[start]) && StyleAt(end) == fontStyle; end++)
            {
            }

            if (!IsShaped(text[start]))
            {
                // Control characters and pictures get no glyphs; MeasureOthers gives pictures and
                // tabs their width.
                continue;
            }

            var first = target.Glyphs.Count;
            var rightToLeft = (target.Levels[start] & 1) != 0;
            shaper.Shape(text, start, end - start, style with { Style = style.Style | fontStyle }, rightToLeft, target.Glyphs);
            if (rightToLeft)
            {
                // Brings characters 5, 4, 3 into the order 3, 4, 5. FirstGlyphOf searches by
                // halves and MeasureGlyphs looks at the next glyph's character, so both need
                // rising order.
                target.Glyphs.Reverse(first, target.Glyphs.Count - first);
            }
        }

        FontStyle StyleAt(int character)
        {
            while (span + 1 < target.Spans.Count && target.Spans[span + 1].Start <= character)
            {
                span++;
            }

            return target.Spans[span].Style.FontStyle;
        }
    }

    private static bool IsShaped(char c) => c != MarkupReader.SpriteCharacter && !char.IsControl(c);

    private static void FindCharacters(ShapedText target)
    {
        // First marks everything as belonging to the character before, then sets the first
        // character of each text element to 0. An "e" with a combining accent becomes 0, NaN.
        target.Advances.AsSpan(0, target.Text.Length).Fill(float.NaN);
        for (var i = 0; i < target.Text.Length; i += StringInfo.GetNextTextElementLength(target.Text.AsSpan(i)))
        {
            target.Advances[i] = 0;
        }
    }

    /// <summary>
    /// Adds up the glyphs that share a character and spreads the sum over the letters up to the
    /// next glyph's character. Needs the zeros and NaNs of FindCharacters.
    /// </summary>
    private static void MeasureGlyphs(ShapedText target, float letterSpacing)
    {
        var glyphs = target.Glyphs;
        for (var g = 0; g < glyphs.Count;)
        {
            var start = glyphs[g].Character;
            // Letters that join would be torn apart.
            var advance = (target.Levels[start] & 1) == 0 ? letterSpacing : 0;
            for (; g < glyphs.Count && glyphs[g].Character == start; g++)
            {
                advance += glyphs[g].Advance;
            }

            var end = g < glyphs.Count ? glyphs[g].Character : target.Text.Length;
            // A glyph may start at a mark; its width then goes to the letter that carries it. This
            // stops at 0 at the latest, since the first character of a text is never NaN.
            while (float.IsNaN(target.Advances[start]))
            {
                start--;
            }

            // A glyph that stands for several letters gives each an equal share.
            var letters = 0;
            // One glyph of 0.9 for "ffi" gives each letter 0.3, so a caret can stand between them.
            // The walk stops at a tab or picture, which has no part in the glyph.
            for (var i = start; i < end && IsShaped(target.Text[i]); i++)
            {
                letters += float.IsNaN(target.Advances[i]) ? 0 : 1;
            }

            for (var i = start; i < end && IsShaped(target.Text[i]); i++)
            {
                // NaN plus a number stays NaN, so marks keep theirs. There is no division by zero:
                // if this loop runs at all, its first character was counted.
                target.Advances[i] += advance / letters;
            }
        }
    }

    private static void MeasureOthers(ShapedText target, Func<string, float> spriteAspect)
    {
        foreach (var (start, style) in target.Spans)
        {
            if (style.Sprite != null)
            {
                // A picture is one font size high, so its aspect is also its width in parts of
                // that size.
                target.Advances[start] = spriteAspect(style.Sprite);
            }
        }

        for (var tab = target.Text.IndexOf('\t'); tab >= 0; tab = target.Text.IndexOf('\t', tab + 1))
        {
            // A tab has a fixed width and does not align to stops: at size 20 it takes 40.
            target.Advances[tab] = TabAdvance;
        }
    }

    private void MeasureLines(ShapedText target, in FontMetrics main)
    {
        target.Metrics = main;
        float ascent = main.Ascent, descent = main.Descent;
        var last = -1;
        foreach (var glyph in target.Glyphs)
        {
            // Saves asking for the same metrics again within a row of glyphs of one face. A face
            // that returns later is asked for again, which changes no maximum.
            if (glyph.Face == last)
            {
                continue;
            }

            last = glyph.Face;
            var metrics = shaper.Metrics(last);
            ascent = Math.Max(ascent, metrics.Ascent);
            descent = Math.Max(descent, metrics.Descent);
        }

        // The line gap counts for the main face only. If that needs 0.9 + 0.2 + 0.1 = 1.2, a
        // second face with 1.1 and 0.3 raises the distance to 1.4, while one with 0.95 and 0.2
        // leaves it at 1.2.
        target.LineDistance = Math.Max(ascent + descent, main.Ascent + main.Descent + main.LineGap);
    }
}
