/*
 * Searches the client's code by regular expressions for pairs of text key and category, and
 * reports the pairs that content.Texts lacks. Check first gathers the string constants of all
 * code, then takes the files that NamesTexts lets through, has Named find the pairs and turns each
 * word into its value. TextsNamedBy gives the same finds, unresolved, to other callers.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>Texts that code names by words or constants: players would read the name of a missing one.</summary>
internal sealed partial class CodeTextCheck : IContentCheck
{
    /// <summary>
    /// A file with none of these is not searched at all, so a new form in the patterns below may
    /// need its sign here.
    /// </summary>
    private static readonly string[] s_signs = ["LocaleTextContext", "ShowTransientBox", "new(\"", "\"game_settings_"];

    public bool ReadsFilesOnly => true;

    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        // Distinct lets a constant that is repeated with the same value still count as one;
        // different values stay side by side for OnlyOne to see.
        var everywhere = content.ClientCode.SelectMany(source => Constants(source.Text)).Distinct().ToLookup(constant => constant.Name, constant => constant.Value);
        foreach (var (file, code) in content.ClientCode.Where(static source => NamesTexts(source.Text)))
        {
            var own = Constants(code).Distinct().ToLookup(constant => constant.Name, constant => constant.Value);
            foreach (var (match, category) in Named(code).Select(named => (named.Match, ValueOf(named.Category))))
            {
                // Null when the word is no constant, or one with several values. Such a pair is
                // left alone, as its text can't be told from the code.
                string? key = ValueOf(match.Groups["key"].Value);
                // Some name signs in place of texts, and keys with placeholders are filled while the game runs.
                if (string.IsNullOrEmpty(key) || category is null || key.Contains('{') || !content.Texts.Categories.Contains(category) || content.Texts.Contains(category, key))
                    continue;
                report(new ContentFault(file, code.AsSpan(0, match.Index).Count('\n') + 1, 1, ContentError.UnknownText, $"There is no text '{category}/{key}'."));
            }

            // A literal loses its quotes. Any other word is looked up in its own file first, so a
            // constant there wins over others of the same name.
            string? ValueOf(string word) => word[0] == '"' ? word.Trim('"') : OnlyOne(own, word) ?? OnlyOne(everywhere, word);
        }
    }

    public static IEnumerable<string> TextsNamedBy(string code) => NamesTexts(code) ? Named(code).Select(static named => $"{named.Match.Value} {named.Category}") : [];

    /// <summary>Finds the texts that code names, also by way of a file's own function that adds the category, as in <c>Text("toast_ship_complete")</c>.</summary>
    private static IEnumerable<(Match Match, string Category)> Named(string code) =>
        Context().Matches(code).Select(static match => (match, match.Groups["category"].Value)).Concat(
            from maker in Maker().Matches(code)
            from call in Call().Matches(code)
            where call.Groups["name"].Value == maker.Groups["name"].Value
            select (call, maker.Groups["category"].Value))
        .Concat(Setting().Matches(code).Select(static match => (match, "\"game_settings\"")));

    private static bool NamesTexts(string code) => s_signs.Any(sign => code.Contains(sign, StringComparison.Ordinal));

    private static IEnumerable<(string Name, string Value)> Constants(string code) =>
        Constant().Matches(code).Select(match => (match.Groups[1].Value, match.Groups[2].Value));

    /// <summary>
    /// Two values are enough to know that the name is ambiguous: with "a" in one file and "b" in
    /// another the result is null.
    /// </summary>
    private static string? OnlyOne(ILookup<string, string> constants, string name) => constants[name].Take(2).ToList() is [var value] ? value : null;

    [GeneratedRegex("""\b(?:LocaleTextContext(?:\s+\w+\s*=\s*new)?|ShowTransientBox|new)\(\s*(?<key>"[^"\\]*"|\w+)\s*,\s*(?<category>"[^"\\]*"|\w+)\s*[,)]""")]
    private static partial Regex Context();

    /// <summary>The rows of the settings get their words alone, and add the category themselves.</summary>
    [GeneratedRegex("""(?<key>"game_settings_\w+")""")]
    private static partial Regex Setting();

    /// <summary>
    /// The parameter must be handed on unchanged as the key, which the back reference demands; a
    /// function that alters it is not followed.
    /// </summary>
    [GeneratedRegex("""\bstatic LocaleTextContext (?<name>\w+)\(string (?<key>\w+)\) => new\(\k<key>, (?<category>"[^"\\]*"|\w+)""")]
    private static partial Regex Maker();

    /// <summary>
    /// Takes only calls without a qualifier and with one literal, so Text("x") is found and
    /// Other.Text("x") is not.
    /// </summary>
    [GeneratedRegex("""(?<![\w.])(?<name>[A-Z]\w*)\((?<key>"[^"\\]*")\)""")]
    private static partial Regex Call();

    [GeneratedRegex("""\bconst string (\w+) = "([^"]*)";""")]
    private static partial Regex Constant();
}
