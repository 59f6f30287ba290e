using System;
using System.Collections.Generic;
using System.IO;

namespace Vantro.Engine.Text;

/// <summary>
/// Thai has no spaces between words. Lines end between words of a list of common ones; in what the list does not know,
/// they end only in front of a vowel that is written before its consonant, as there a syllable begins.
/// </summary>
internal static class ThaiBreaker
{
    private const int WordCost = 10;
    private const int UnknownCost = 25;

    private static readonly Lazy<(HashSet<string>.AlternateLookup<ReadOnlySpan<char>> Words, int Longest)> List = new(ReadList);

    [ThreadStatic]
    private static List<(int Cost, int From, bool Known)>? bestWays;

    public static void Find(ReadOnlySpan<char> text, Span<LineBreak> breaks)
    {
        for (int start = 0, end; start < text.Length; start = end + 1)
        {
            end = start;
            while (end < text.Length && text[end] is >= '\u0E01' and <= '\u0E4E')
            {
                end++;
            }

            if (end > start)
            {
                FindIn(text[start..end], breaks[start..end]);
            }
        }
    }

    /// <summary>Takes the cheapest way through the text, in which each word costs less than each letter outside of words.</summary>
    private static void FindIn(ReadOnlySpan<char> text, Span<LineBreak> breaks)
    {
        var (words, longest) = List.Value;
        var best = bestWays ??= [];
        best.Clear();
        best.Add((0, 0, true));
        for (var end = 1; end <= text.Length; end++)
        {
            var found = (Cost: int.MaxValue, From: 0, Known: false);
            if (end == text.Length || MayStart(text, end))
            {
                for (var start = end - 1; start >= 0; start--)
                {
                    if (best[start].Cost == int.MaxValue)
                    {
                        continue;
                    }

                    var known = end - start <= longest && words.Contains(text[start..end]);
                    var cost = best[start].Cost + (known ? WordCost : UnknownCost * (end - start));
                    if (cost < found.Cost)
                    {
                        found = (cost, start, known);
                    }

                    if (end - start > longest)
                    {
                        break;
                    }
                }
            }

            best.Add(found);
        }

        for (var end = text.Length; best[end].From > 0; end = best[end].From)
        {
            var start = best[end].From;
            if (best[end].Known && best[start].Known || IsLeadingVowel(text[start]))
            {
                breaks[start] = LineBreak.May;
            }
        }
    }

    /// <summary>Whether a letter begins here, and not a mark, a vowel behind its consonant or the consonant of a vowel before it.</summary>
    private static bool MayStart(ReadOnlySpan<char> text, int i) =>
        text[i] is >= '\u0E01' and <= '\u0E2E' or >= '\u0E40' and <= '\u0E44' && !IsLeadingVowel(text[i - 1]);

    private static bool IsLeadingVowel(char c) => c is >= '\u0E40' and <= '\u0E44';

    private static (HashSet<string>.AlternateLookup<ReadOnlySpan<char>>, int) ReadList()
    {
        using var reader = new StreamReader(typeof(ThaiBreaker).Assembly.GetManifestResourceStream("ThaiWords.txt")!);
        var words = new HashSet<string>(reader.ReadToEnd().Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries));
        var longest = 0;
        foreach (var word in words)
        {
            longest = Math.Max(longest, word.Length);
        }

        return (words.GetAlternateLookup<ReadOnlySpan<char>>(), longest);
    }
}
