using System;
using System.Globalization;

namespace Vantro.Client.Localization;

/// <summary>A text about a number of things: "Open a crate | Open {0} crates". It has one form for each way in which its language counts; of those that it lacks the last one stands in.</summary>
internal static class CountedText
{
    public const string Between = " | ";

    public static string For(string language, long count, string text)
    {
        var forms = text.Split(Between);
        return forms[Math.Min(FormOf(language, count), forms.Length - 1)];
    }

    /// <summary>Writes a number as the language groups its digits.</summary>
    public static string Number(string language, long number) => number.ToString("N0", CultureInfo.GetCultureInfo(language == "ar" ? "ar-AE" : language));

    private static int FormOf(string language, long count) => (language, count % 10, count % 100) switch
    {
        ("ru", 1, not 11) => 0,
        ("ru", >= 2 and <= 4, not (>= 12 and <= 14)) => 1,
        ("ru", _, _) => 2,
        ("ar", _, _) when count is 1 or 2 => (int)count - 1,
        ("ar", _, >= 3 and <= 10) => 2,
        ("ar", _, >= 11) => 3,
        ("ar", _, _) => 4,
        ("fr" or "pt", _, _) => count is 0 or 1 ? 0 : 1,
        _ => count == 1 ? 0 : 1,
    };
}
