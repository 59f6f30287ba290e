using System;

namespace Vantro.Engine.Text;

/// <summary>Japanese may break anywhere, but reads better in whole words. Their script tells most of them: katakana and kanji stay whole, and what follows a stem stays with it.</summary>
internal static class JapaneseBreaker
{
    /// <summary>So many letters at least begin a line when the rest of their word ends the one before.</summary>
    private const int ShortestEnd = 4;

    /// <summary>Takes back what would tear a word. One that is longer than a line is broken all the same.</summary>
    public static void KeepWords(ReadOnlySpan<char> text, Span<LineBreak> breaks)
    {
        var ending = 0;
        for (var i = text.Length - 1; i > 0; i--)
        {
            var (left, right) = (text[i - 1], text[i]);
            ending = IsHiragana(right) ? ending + 1 : 0;
            if (breaks[i] == LineBreak.May && char.IsLetterOrDigit(left)
                && (IsHiragana(right) ? !IsHiragana(left) || ending < ShortestEnd : IsKatakana(left) && IsKatakana(right) || IsKanji(left) && IsKanji(right)))
            {
                breaks[i] = LineBreak.None;
            }
        }
    }

    private static bool IsHiragana(char letter) => letter is >= '\u3041' and <= '\u309F';

    private static bool IsKatakana(char letter) => letter is >= '\u30A1' and <= '\u30FF';

    private static bool IsKanji(char letter) => letter is >= '\u4E00' and <= '\u9FFF' or '々';
}
