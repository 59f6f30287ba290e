using System;

namespace Vantro.OrvexPlatform.Services;

/// <summary>Turns Arabic words round for the chat server, on which their letters stand in reverse order.</summary>
static class ArabicRuns
{
    /// <summary>Turns each run of Arabic letters round; a second time gives the first text back.</summary>
    public static string Turn(string text)
    {
        var first = text.AsSpan().IndexOfAnyInRange('\u0600', '\uFEFC');
        if (first < 0)
            return text;

        var letters = text.ToCharArray();
        for (var start = first; start < letters.Length; start++)
        {
            var end = start;
            while (end < letters.Length && IsArabic(letters[end]))
                end++;
            if (end == start)
                continue;
            Array.Reverse(letters, start, end - start);
            start = end;
        }
        return new string(letters);
    }

    static bool IsArabic(char letter) => letter is >= '\u0600' and <= '\u06FF' or >= '\u0750' and <= '\u077F' or >= '\uFB50' and <= '\uFC3F' or >= '\uFE70' and <= '\uFEFC';
}
