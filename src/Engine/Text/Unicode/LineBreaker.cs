using System;
using System.Text;
using static Vantro.Engine.Text.LineBreakClass;

namespace Vantro.Engine.Text;

/// <summary>Finds where lines may and must end. The rule names in the comments are those of Unicode's line breaking algorithm (UAX #14).</summary>
internal static class LineBreaker
{
    private const LineBreakClass Nothing = (LineBreakClass)255;

    /// <summary>Letters that a part of a word needs to stand on a line without the other.</summary>
    private const int LeastPart = 3;

    private enum Number
    {
        None,
        Open,
        Closed,
    }

    /// <summary>Fills <paramref name="breaks"/> with what is possible in front of each UTF-16 unit.</summary>
    /// <param name="wholeWords">Breaks Korean at spaces only.</param>
    public static void Find(ReadOnlySpan<char> text, Span<LineBreak> breaks, bool wholeWords = false)
    {
        breaks.Clear();
        var left = new Left();
        for (int i = 0, size; i < text.Length; i += size)
        {
            Rune.DecodeFromUtf16(text[i..], out var rune, out size);
            var right = ClassOf(rune, wholeWords);
            // LB4, LB5
            if (left.Last is BK or LF or NL || left.Last == CR && right != LF)
            {
                breaks[i] = LineBreak.Must;
                left = new Left();
            }

            // LB9: a mark belongs to its letter.
            if (right is CM or ZWJ && !left.Space && left.Class is not (Nothing or ZW))
            {
                left.Last = right;
                continue;
            }

            if (left.Last != Nothing && !Joins(left, right, rune, text[i..]))
            {
                breaks[i] = LineBreak.May;
            }

            left.Pass(right, rune);
        }

        ThaiBreaker.Find(text, breaks);
        KeepLastNumber(text, breaks);
    }

    /// <summary>A number doesn't end a text on a line of its own, as in "up to level | 2": its word goes with it, where others stay behind.</summary>
    private static void KeepLastNumber(ReadOnlySpan<char> text, Span<LineBreak> breaks)
    {
        var start = text.TrimEnd("0123456789").Length;
        if (start < text.Length && breaks[start] == LineBreak.May && breaks[..start].Contains(LineBreak.May))
        {
            breaks[start] = LineBreak.None;
        }
    }

    private static LineBreakClass ClassOf(Rune rune, bool wholeWords) => CharacterData.LineBreak(rune.Value) switch
    {
        SA => AL,
        SM => CM,
        JL or JV or JT or H2 or H3 when wholeWords => AL,
        var found => found,
    };

    private static bool Joins(in Left left, LineBreakClass right, Rune rune, ReadOnlySpan<char> text)
    {
        var rest = text[rune.Utf16SequenceLength..];

        // LB6 to LB8a
        if (right is BK or CR or LF or NL or SP or ZW)
        {
            return true;
        }

        if (left.Class == ZW)
        {
            return false;
        }

        if (left.Last == ZWJ)
        {
            return true;
        }

        // LB10: a mark without a letter is one itself.
        if (right is CM or ZWJ)
        {
            right = AL;
        }

        // LB11 to LB17: what holds across spaces
        if (right is WJ or CL or CP or EX or IS or SY || left.Class == WJ && !left.Space)
        {
            return true;
        }

        if (left.Class == OP || left.Class == QU && right == OP || left.Class is CL or CP && right == NS || left.Class == B2 && right == B2)
        {
            return true;
        }

        // LB18, but "25 %" and "4 min" stay whole, French quotation marks keep to what they hold, a dash between words ends a line rather than beginning one,
        // and a Russian "и" or "в" goes with what follows it, as "на" does with a number.
        if (left.Space)
        {
            return left.Number != Number.None && (right == PO || StartsWithUnit(text)) || left.Rune.Value == '«' || rune.Value == '»' && !StartsWithWord(rest)
                || rune.Value is '–' or '—' && rest is [' ', ..]
                || (left.Letters == 1 || left.Letters == 2 && right == NU) && left.Rune.Value is >= 0x0400 and <= 0x04FF;
        }

        // "E-Mail" and "кто-то" stay whole, "well-known" needn't.
        if (left.Class == HY && (left.Letters < LeastPart || LettersOf(text) < LeastPart))
        {
            return true;
        }

        return (left.Class, right) switch
        {
            // LB12, LB12a, LB19
            (GL, _) or (_, QU) or (QU, _) => true,
            (not (BA or HY), GL) => true,
            // LB20
            (CB, _) or (_, CB) => false,
            // LB21 to LB22
            (_, BA or HY or NS or IN) or (BB, _) or (SY, HL) => true,
            (BA or HY, _) when left.AfterHebrew => true,
            // LB23 to LB24
            (AL or HL, NU or PR or PO) or (NU or PR or PO, AL or HL) => true,
            (PR, ID or EB or EM) or (ID or EB or EM, PO) => true,
            // LB25: a number stays whole, with its signs and brackets
            (OP or HY or PR or PO, NU) => true,
            (PR or PO, OP or HY) => StartsWithDigit(rest),
            (_, NU) when left.Number == Number.Open => true,
            (_, PR or PO) when left.Number != Number.None => true,
            // LB26 to LB27
            (JL, JL or JV or H2 or H3) or (JV or H2, JV or JT) or (JT or H3, JT) => true,
            (JL or JV or JT or H2 or H3, PO) or (PR, JL or JV or JT or H2 or H3) => true,
            // LB28 to LB29
            (AL or HL or IS, AL or HL) => true,
            // LB30 to LB30b
            (AL or HL or NU, OP) => !CharacterData.IsWideBracket(rune.Value),
            (CP, AL or HL or NU) => !CharacterData.IsWideBracket(left.Rune.Value),
            (RI, RI) => left.Flags % 2 == 1,
            (EB, EM) => true,
            (_, EM) => CharacterData.IsReservedPicture(left.Rune.Value),
            _ => false,
        };
    }

    /// <summary>Whether its first word is short for a time, an amount of data or a large number in one of the languages that write it apart from the figures.</summary>
    private static bool StartsWithUnit(ReadOnlySpan<char> text)
    {
        return text[..LettersOf(text)] is "s" or "min" or "Min" or "h" or "Std" or "d" or "j" or "g" or "T" or "с" or "мин" or "ч" or "д" or "ث" or "د" or "س" or "ي"
            or "KB" or "MB" or "GB" or "Ko" or "Mo" or "Go" or "КБ" or "МБ" or "ГБ"
            or "k" or "K" or "M" or "B" or "Tsd" or "Mio" or "Mrd" or "Bio" or "Mln" or "Bln" or "Md" or "Bn" or "mil" or "mi" or "bi" or "тыс" or "млн" or "млрд" or "ألف" or "مليون";
    }

    private static int LettersOf(ReadOnlySpan<char> text)
    {
        var end = 0;
        while (end < text.Length && char.IsLetter(text[end]))
        {
            end++;
        }

        return end;
    }

    private static bool StartsWithWord(ReadOnlySpan<char> text) => text.Length > 0 && char.IsLetterOrDigit(text[0]);

    private static bool StartsWithDigit(ReadOnlySpan<char> text)
    {
        foreach (var rune in text.EnumerateRunes())
        {
            if (CharacterData.LineBreak(rune.Value) is var next and not (CM or ZWJ))
            {
                return next == NU;
            }
        }

        return false;
    }

    /// <summary>What lies before the current character.</summary>
    private struct Left()
    {
        /// <summary>The class of the last character, whatever it is.</summary>
        public LineBreakClass Last = Nothing;

        /// <summary>The last character that is neither mark nor space, and its class.</summary>
        public LineBreakClass Class = Nothing;
        public Rune Rune;

        public bool Space;
        public bool AfterHebrew;
        public Number Number;
        public int Flags;

        /// <summary>Those of its word or, behind a hyphen, of the part before it.</summary>
        public int Letters;

        public void Pass(LineBreakClass c, Rune rune)
        {
            Last = c;
            if (c == SP)
            {
                Space = true;
                return;
            }

            if (c is CM or ZWJ)
            {
                c = AL;
            }

            AfterHebrew = Class == HL && !Space && c is BA or HY;
            Letters = !Rune.IsLetter(rune) ? c == HY ? Letters : 0 : Space || Class == HY ? 1 : Letters + 1;
            Flags = c != RI ? 0 : Class == RI && !Space ? Flags + 1 : 1;
            Number = c switch
            {
                NU => Number.Open,
                SY or IS when Number == Number.Open && !Space => Number.Open,
                CL or CP when Number == Number.Open && !Space => Number.Closed,
                _ => Number.None,
            };
            (Class, Rune, Space) = (c, rune, false);
        }
    }
}
