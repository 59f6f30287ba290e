using System;
using System.Collections.Generic;
using System.Numerics;

namespace Vantro.Engine.Text;

/// <summary>Sets texts into boxes: tags, both reading directions, line breaks, alignment and fitting.</summary>
public sealed class TextLayouter(ITextShaper shaper)
{
    /// <summary>Units below which no text is made smaller to keep its letters.</summary>
    private const float Smallest = 15;

    /// <summary>The least share of its size that a text takes to keep its letters.</summary>
    private const float LeastShare = 0.78f;

    private readonly TextPreparer preparer = new(shaper);
    private readonly LineFitter fitter = new();
    private readonly LinePlacer placer = new();
    private readonly List<ShapedGlyph> ellipsis = [];

    public ITextShaper Shaper => shaper;

    /// <summary>Width by height of a picture that a text names, or 0 for one that does not exist.</summary>
    public Func<string, float> SpriteAspect { get; set; } = static _ => 0;

    /// <summary>Fills <paramref name="layout"/>. Answers false, having done nothing, when nothing changed since the last time.</summary>
    public bool Layout(TextLayout layout, string text, in TextStyle style, Vector2 box)
    {
        var wanted = (text, style, box, shaper.Version);
        if (layout.Set == wanted)
        {
            return false;
        }

        Prepare(layout, text, style);
        var shaped = layout.Shaped;
        if (style.AutoSize)
        {
            layout.FontSize = fitter.BreakToFit(shaped, style, box);
        }
        else
        {
            layout.FontSize = BreakWhole(shaped, style, style.Wrap ? box.X : float.PositiveInfinity);
        }

        ShapeEllipsis(style);
        layout.Truncated = fitter.Shorten(shaped, style, layout.FontSize, LinePlacer.WidthOf(ellipsis, layout.FontSize), box);
        if (layout.Truncated && style is { AutoSize: false, Overflow: TextOverflow.Ellipsis, Size: > Smallest })
        {
            TryALittleSmaller(layout, style, box);
        }

        // What reads no tags was typed by a player, and stays in its place.
        if (!layout.Truncated && style.RichText && JapaneseBreaker.IsJapanese(shaped.Text))
        {
            fitter.KeepPhrases(shaped, layout.FontSize, box.X);
        }

        layout.Text = shaped.Text;
        placer.Place(layout, shaped, fitter.Lines, style, box, fitter.Measure(shaped, style.LineSpacing), ellipsis);
        layout.Set = wanted;
        layout.Version++;
        return true;
    }

    /// <summary>
    /// The size that a text would take if no line were longer than <paramref name="maxWidth"/>; leaves the set lines as they are.
    /// A text that sizes itself answers for its largest size.
    /// </summary>
    public Vector2 Measure(TextLayout layout, string text, in TextStyle style, float maxWidth = float.PositiveInfinity)
    {
        Prepare(layout, text, style);
        var (shaped, measuredStyle, measuredWidth, size) = layout.Measured;
        if (shaped == layout.Shaped.Version && measuredWidth == maxWidth && measuredStyle == style)
        {
            return size;
        }

        if (style.AutoSize)
        {
            fitter.Break(layout.Shaped, style.MaxSize, maxWidth);
        }
        else
        {
            BreakWhole(layout.Shaped, style, maxWidth);
        }

        if (style.MaxLines > 0 && fitter.Lines.Count > style.MaxLines)
        {
            fitter.Lines.RemoveRange(style.MaxLines, fitter.Lines.Count - style.MaxLines);
        }

        size = fitter.Measure(layout.Shaped, style.LineSpacing);
        layout.Measured = (layout.Shaped.Version, style, maxWidth, size);
        return size;
    }

    private void Prepare(TextLayout layout, string text, in TextStyle style)
    {
        // Only these settings change glyphs; a text that is resized or moved keeps them.
        var wanted = (text, new TextStyle
        {
            Font = style.Font,
            FontStyle = style.FontStyle,
            TabularFigures = style.TabularFigures,
            Language = style.Language,
            Direction = style.Direction,
            LetterSpacing = style.LetterSpacing,
            RichText = style.RichText,
        }, shaper.Version);
        if (layout.Prepared == wanted)
        {
            return;
        }

        preparer.Prepare(layout.Shaped, text, style, SpriteAspect);
        layout.Prepared = wanted;
    }

    /// <summary>Breaks into lines. A heading, which has only so many, is a little smaller rather than torn within a word. Answers the size.</summary>
    private float BreakWhole(ShapedText shaped, in TextStyle style, float maxWidth)
    {
        fitter.Break(shaped, style.Size, maxWidth);
        if (fitter.BrokeWord && style is { MaxLines: > 0, Size: > Smallest })
        {
            var size = fitter.BreakToFit(shaped, ALittleSmaller(style) with { Wrap = true }, new Vector2(maxWidth, float.PositiveInfinity));
            if (!fitter.BrokeWord)
            {
                return size;
            }

            fitter.Break(shaped, style.Size, maxWidth);
        }

        return style.Size;
    }

    private static TextStyle ALittleSmaller(in TextStyle style) => style with { AutoSize = true, MinSize = MathF.Max(Smallest, style.Size * LeastShare), MaxSize = style.Size };

    /// <summary>A name that is only a little too long keeps all its letters. What is much too long is cut at its own size.</summary>
    private void TryALittleSmaller(TextLayout layout, in TextStyle style, Vector2 box)
    {
        var shaped = layout.Shaped;
        var smaller = ALittleSmaller(style);
        var size = fitter.BreakToFit(shaped, smaller, box);
        if (!fitter.Shorten(shaped, smaller, size, LinePlacer.WidthOf(ellipsis, size), box))
        {
            (layout.FontSize, layout.Truncated) = (size, false);
            return;
        }

        fitter.Break(shaped, style.Size, style.Wrap ? box.X : float.PositiveInfinity);
        fitter.Shorten(shaped, style, style.Size, LinePlacer.WidthOf(ellipsis, style.Size), box);
    }

    private void ShapeEllipsis(in TextStyle style)
    {
        ellipsis.Clear();
        if (style.Overflow == TextOverflow.Ellipsis)
        {
            shaper.Shape("…", 0, 1, new ShapeStyle(style.Font, style.FontStyle, style.Language), rightToLeft: false, ellipsis);
        }
    }
}
