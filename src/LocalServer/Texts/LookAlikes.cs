using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Text;

namespace Orvex.LocalServer.Texts;

/// <summary>Tells which names look the same on a screen, by content/server/look_alikes.txt, so that nobody bears the name of another one.</summary>
internal sealed class LookAlikes(LocalServerOptions options)
{
    private readonly Lazy<Dictionary<Rune, string>> _firsts = new(() => File.ReadLines(Path.Combine(options.ContentFolder, "server", "look_alikes.txt"))
        .Select(static line => line.Split('\t'))
        .Where(static cells => cells.Length == 2)
        .SelectMany(static cells => cells[1].EnumerateRunes(), static (cells, sign) => (cells[0], sign))
        .ToDictionary(static row => row.sign, static row => row.Item1));

    /// <summary>Each new name meets those of all others.</summary>
    private readonly ConcurrentDictionary<string, string> _known = [];

    /// <summary>As they are written, or in capitals. "Karl" and "Kari" stay two.</summary>
    public bool Are(string one, string other) => SkeletonOf(one) == SkeletonOf(other) || SkeletonOf(one.ToUpperInvariant()) == SkeletonOf(other.ToUpperInvariant());

    private string SkeletonOf(string name) => _known.GetOrAdd(name, Reduce);

    private string Reduce(string text)
    {
        var signs = text.Normalize(NormalizationForm.FormKD).EnumerateRunes().Where(static sign => Rune.IsWhiteSpace(sign) || !IsHidden(sign)).SkipWhile(IsDecoration).Reverse().SkipWhile(IsDecoration).Reverse().ToList();
        var skeleton = new StringBuilder();
        for (var i = 0; i < signs.Count; i++)
        {
            if (Rune.IsWhiteSpace(signs[i]))
            {
                // However wide it is, or how many there are.
                skeleton.Append(i > 0 && Rune.IsWhiteSpace(signs[i - 1]) ? "" : " ");
            }
            else
            {
                skeleton.Append(_firsts.Value.GetValueOrDefault(signs[i]) ?? signs[i].ToString());
            }
        }

        // A dot on a letter that has one isn't seen.
        return SortMarks(skeleton.ToString().Normalize(NormalizationForm.FormKD)).Replace("i\u0307", "i", StringComparison.Ordinal).Replace("j\u0307", "j", StringComparison.Ordinal);
    }

    /// <summary>Signs at the ends make no other name. Parts of Chinese letters are symbols, too, and "|" looks like an l.</summary>
    private bool IsDecoration(Rune sign) =>
        Rune.IsWhiteSpace(sign) || (Rune.IsPunctuation(sign) || Rune.IsSymbol(sign)) && sign.Value < 0x2E80 && !_firsts.Value.ContainsKey(sign);

    /// <summary>Nobody sees which of two marks on a letter was written first.</summary>
    private static string SortMarks(string text)
    {
        var signs = text.EnumerateRunes().ToArray();
        for (var (start, i) = (0, 0); i <= signs.Length; i++)
        {
            if (i == signs.Length || Rune.GetUnicodeCategory(signs[i]) != UnicodeCategory.NonSpacingMark)
            {
                Array.Sort(signs, start, i - start);
                start = i + 1;
            }
        }

        return string.Concat(signs);
    }

    /// <summary>Joiners too: what they do to the letters beside them is easily overlooked, and to most they do nothing.</summary>
    private static bool IsHidden(Rune sign) => !Signs.IsSeen(sign) && !Signs.IsMark(sign) || sign.Value is 0x34F or 0x17B4 or 0x17B5 or (>= 0x180B and <= 0x180F) or (>= 0xFE00 and <= 0xFE0F) or (>= 0xE0100 and <= 0xE01EF);
}
