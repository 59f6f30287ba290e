using System;
using System.Collections.Generic;
using System.Globalization;
using System.Text;

namespace Vantro.Engine.Text;

/// <summary>Stands in for fonts where nothing is drawn: each letter is half as wide as its size, an ideograph as wide, and marks have no width.</summary>
public sealed class FixedWidthShaper : ITextShaper
{
    public int Version => 0;

    public bool HasCharacter(string font, Rune character) => true;

    public int MainFace(string font, FontStyle style) => 0;

    public FontMetrics Metrics(int face) => new(0.95f, 0.25f, 0, 0.7f, -0.1f, 0.05f);

    public void Shape(string text, int start, int length, in ShapeStyle style, bool rightToLeft, List<ShapedGlyph> glyphs)
    {
        var first = glyphs.Count;
        for (var i = start; i < start + length;)
        {
            var size = StringInfo.GetNextTextElementLength(text.AsSpan(i, start + length - i));
            Rune.DecodeFromUtf16(text.AsSpan(i), out var rune, out _);
            var mirrored = rightToLeft ? Math.Abs(CharacterData.PairedBracket(rune.Value)) : 0;
            var advance = CharacterData.LineBreak(rune.Value) switch
            {
                LineBreakClass.ID or LineBreakClass.H2 or LineBreakClass.H3 => 1,
                LineBreakClass.CM or LineBreakClass.SM or LineBreakClass.ZWJ or LineBreakClass.ZW or LineBreakClass.WJ => 0,
                _ => 0.5f,
            };
            if (Rune.GetUnicodeCategory(rune) != UnicodeCategory.Format)
            {
                glyphs.Add(new ShapedGlyph(0, (uint)(mirrored > 0 ? mirrored : rune.Value), i, advance, 0, 0));
            }

            i += size;
        }

        if (rightToLeft)
        {
            glyphs.Reverse(first, glyphs.Count - first);
        }
    }
}
