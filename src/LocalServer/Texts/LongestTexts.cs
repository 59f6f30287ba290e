using System;
using System.Collections.Generic;
using System.Linq;
using System.Text;
using System.Text.RegularExpressions;

namespace Orvex.LocalServer.Texts;

/// <summary>Gives all texts of a kind the longest one's words, so that a test sees at any of them whether there is room for each.</summary>
internal static partial class LongestTexts
{
    private const string Wide = "mwMWШЩЮЖМшщюжмфФыЫ@%", Narrow = "`ilIjtfr.,:;'’!|()[] -";

    /// <summary>How numbers and times are written isn't a name.</summary>
    private static readonly string[] s_forms = ["numbers", "shared_time"];

    /// <param name="entries">By category.</param>
    public static void Spread(Dictionary<string, List<TextEntry>> entries)
    {
        foreach (var texts in entries.Where(static category => !s_forms.Contains(category.Key)).Select(static category => category.Value))
        {
            var longest = texts.GroupBy(KindOf).ToDictionary(static kind => kind.Key, static kind => kind.SelectMany(static text => text.ByLanguage.Keys).Distinct()
                .ToDictionary(static language => language, language => kind.Select(text => text.In(language)).MaxBy(WidthOf)!));
            for (var i = 0; i < texts.Count; i++)
            {
                texts[i] = texts[i] with { ByLanguage = longest[KindOf(texts[i])] };
            }
        }
    }

    /// <summary>Only what is filled in alike can stand for each other. Planets have longer ids than stars.</summary>
    private static (string Section, int Length, string Key, string Places) KindOf(TextEntry text) =>
        (text.Section, text.Id.Length, Digits().Replace(text.Key, "0"), string.Concat(Places().Matches(text.In(TextEntry.English)).Select(static place => place.Value).Order(StringComparer.Ordinal)));

    /// <summary>A server has no typefaces, so this is about right.</summary>
    private static float WidthOf(string text) => Tags().Replace(text, "").EnumerateRunes().Sum(static letter =>
        letter.Value > 0x2E80 ? 2
        : Wide.Contains((char)letter.Value, StringComparison.Ordinal) ? 1.4f
        : Narrow.Contains((char)letter.Value, StringComparison.Ordinal) ? 0.55f
        : Rune.IsUpper(letter) ? 1.2f
        : 1);

    [GeneratedRegex(@"\d+")]
    private static partial Regex Digits();

    [GeneratedRegex(@"\{[^}]*\}|\|")]
    private static partial Regex Places();

    [GeneratedRegex("<[^>]*>")]
    private static partial Regex Tags();
}
