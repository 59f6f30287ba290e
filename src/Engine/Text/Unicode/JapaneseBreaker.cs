using System;

namespace Vantro.Engine.Text;

/// <summary>Japanese may break anywhere, but reads better in whole words. Their script tells most of them: katakana and kanji stay whole, and what follows a stem stays with it.</summary>
internal static class JapaneseBreaker
{
    /// <summary>So many letters at least end a line, and <see cref="ShortestEnd"/> begin the next, when hiragana is broken.</summary>
    private const int ShortestStart = 3;

    private const int ShortestEnd = 4;

    /// <summary>What closes a phrase.</summary>
    private const string Closing = "をにはてで";

    /// <summary>What belongs to the letter before it, or to another particle: "には", "でしょう".</summary>
    private const string Leaning = "はもをがのにでとへしすっん";

    /// <summary>A single letter after a kanji that is a word of its own. Any other one belongs to both of its neighbours: "見た目", "受け取る".</summary>
    private const string Particles = "をにはがのともへでやかて";

    /// <summary>What a phrase ends with. A dot between names doesn't, nor a unit.</summary>
    private const string Signs = "、。，．！？!?…：:";

    /// <summary>What a phrase ends with unless a particle follows: "「静寂」と".</summary>
    private const string Brackets = "」』）)";

    /// <summary>What goes with the word behind it: "この艦", "そんな話", "もう一度", "手に入る".</summary>
    private static readonly string[] Leading = ["この", "その", "あの", "どの", "んな", "もう", "手に", "気に"];

    /// <summary>No other language has kana.</summary>
    public static bool IsJapanese(ReadOnlySpan<char> text)
    {
        foreach (var letter in text)
        {
            if (IsHiragana(letter) || IsKatakana(letter))
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Takes back what would tear a word. One that is longer than a line is broken all the same.</summary>
    public static void KeepWords(ReadOnlySpan<char> text, Span<LineBreak> breaks)
    {
        var ending = 0;
        for (var i = text.Length - 1; i > 0; i--)
        {
            var (left, right) = (text[i - 1], text[i]);
            var opensWord = OpensWord(text, i);
            ending = IsHiragana(right) && !opensWord ? ending + 1 : 0;
            if (breaks[i] == LineBreak.May && char.IsLetterOrDigit(left) && !opensWord && (IsHiragana(right) ? ending < ShortestEnd || !EndsPhrase(text, i)
                : IsKatakana(left) && IsKatakana(right) || IsKanji(right) && (IsKanji(left) || char.IsDigit(left) || left is 'お' or 'ご' || (left, right) is ('つ', '目') || IsInsideCompound(text[..i]))))
            {
                breaks[i] = LineBreak.None;
            }
            else if (breaks[i] == LineBreak.May && IsHiragana(left) && IsHiragana(right))
            {
                // Only a guess: a kanji, a katakana or a sign shows better where a word begins.
                breaks[i] = LineBreak.InNeed;
            }
        }
    }

    /// <summary>Whether a line had better begin here than at another place where it may. The script tells it: a stem follows an ending, or anything a sign.</summary>
    public static bool BeginsPhrase(ReadOnlySpan<char> text, int start)
    {
        var before = text[..start].TrimEnd();
        if (before.IsEmpty || !IsHiragana(before[^1]))
        {
            return !before.IsEmpty && (Signs.Contains(before[^1]) || Brackets.Contains(before[^1]) && !IsHiragana(text[start]));
        }

        foreach (var word in Leading)
        {
            if (before.EndsWith(word))
            {
                return false;
            }
        }

        return !IsHiragana(text[start]) || OpensWord(text, start);
    }

    private static bool OpensWord(ReadOnlySpan<char> text, int start) => text[start] is 'お' or 'ご' && start + 1 < text.Length && IsKanji(text[start + 1]);

    /// <summary>"もらう" is a word of its own.</summary>
    private static bool EndsPhrase(ReadOnlySpan<char> text, int end) => Closing.Contains(text[end - 1]) && (!Leaning.Contains(text[end]) || text[end..].StartsWith("もら"))
        && end >= ShortestStart && char.IsLetterOrDigit(text[end - 2]) && char.IsLetterOrDigit(text[end - 3]) && !IsWord(text[(end - 1)..]);

    /// <summary>What only begins like a particle: "はず", "できる", "している".</summary>
    private static bool IsWord(ReadOnlySpan<char> text) => text is ['は', 'ず', ..] or ['で', 'き', ..] or ['て', 'い', ..] or ['に', 'く', 'い' or 'く', ..];

    private static bool IsInsideCompound(ReadOnlySpan<char> before) => before is [.., var stem, var ending] && IsKanji(stem) && IsHiragana(ending) && !Particles.Contains(ending);

    private static bool IsHiragana(char letter) => letter is >= '\u3041' and <= '\u309F';

    private static bool IsKatakana(char letter) => letter is >= '\u30A1' and <= '\u30FF';

    private static bool IsKanji(char letter) => letter is >= '\u4E00' and <= '\u9FFF' or '々';
}
