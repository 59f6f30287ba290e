using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;

namespace Vantro.Orvex.Login;

/// <summary>The text tables that come with the program, a column for each language.</summary>
public static partial class ShippedTexts
{
    const string FirstLanguage = "English";
    const int TagColumn = 0;

    static readonly Dictionary<string, Dictionary<string, LanguageToStringMapping[]>> Categories = new();

    /// <summary>Finds the text in all languages. One that isn't there answers its own name, so that a screen still says something.</summary>
    public static IReadOnlyList<LanguageToStringMapping> Find(string category, string identifier)
    {
        if (!Categories.TryGetValue(category, out var texts))
            Categories.Add(category, texts = Read(PackagedResources.Load<string>("texts/" + category) ?? ""));
        return texts.GetValueOrDefault(identifier) ?? [new LanguageToStringMapping("en", identifier)];
    }

    /// <summary>A table by the names of its texts.</summary>
    public static Dictionary<string, LanguageToStringMapping[]> Read(string table)
    {
        var rows = Row().Matches(table).Select(row => row.Groups["cell"].Captures.Select(cell => Unquote(cell.Value)).ToArray()).ToList();
        if (rows.Count == 0)
            return [];

        var first = Array.IndexOf(rows[0], FirstLanguage);
        return rows.Skip(1).Where(row => row.Length > first).ToDictionary(
            row => row[TagColumn],
            row => rows[0].Zip(row).Skip(first).Where(cell => cell.Second != "")
                .Select(cell => new LanguageToStringMapping(LocaleUtilities.GetLanguageCodeFromName(cell.First).ToLowerInvariant(), cell.Second)).ToArray());
    }

    static string Unquote(string cell) => cell.StartsWith('"') ? cell[1..^1].Replace("\"\"", "\"") : cell;

    [GeneratedRegex("""(?<cell>"(?:[^"]|"")*"|[^,"\r\n]*)(?:,(?<cell>"(?:[^"]|"")*"|[^,"\r\n]*))*(?:\r?\n|$)""")]
    private static partial Regex Row();
}
