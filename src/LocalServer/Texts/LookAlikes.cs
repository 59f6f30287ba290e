using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;

namespace Orvex.LocalServer.Texts;

/// <summary>content/server/look_alikes.txt: what nobody can tell apart on a screen, so that nobody bears the name of another one.</summary>
internal sealed class LookAlikes(LocalServerOptions options)
{
    private const char Joiner = '\u200D', NonJoiner = '\u200C';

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
        var signs = text.Normalize(NormalizationForm.FormKD).EnumerateRunes().ToList();
        var skeleton = new StringBuilder();
        for (var i = 0; i < signs.Count; i++)
        {
            if (Rune.IsWhiteSpace(signs[i]))
            {
                // However wide it is, or how many there are.
                skeleton.Append(i > 0 && Rune.IsWhiteSpace(signs[i - 1]) ? "" : " ");
            }
            else if (signs[i].Value is Joiner or NonJoiner ? i > 0 && i < signs.Count - 1 && Joins(signs[i - 1]) && Joins(signs[i + 1]) : !IsHidden(signs[i]))
            {
                skeleton.Append(_firsts.Value.GetValueOrDefault(signs[i]) ?? signs[i].ToString());
            }
        }

        return skeleton.ToString().Normalize(NormalizationForm.FormKD);
    }

    private static bool IsHidden(Rune sign) => !Signs.IsSeen(sign) && !Signs.IsMark(sign) || sign.Value is 0x34F or (>= 0xFE00 and <= 0xFE0F) or (>= 0xE0100 and <= 0xE01EF);

    /// <summary>Letters from Arabic to Sinhala, and those of Burmese, Khmer and Mongolian, take another form beside a joiner.</summary>
    private static bool Joins(Rune letter) => letter.Value is (>= 0x600 and < 0xE00) or (>= 0x1000 and < 0x10A0) or (>= 0x1780 and < 0x18B0);
}
