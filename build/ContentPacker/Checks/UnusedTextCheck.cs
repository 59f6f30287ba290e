using System;
using System.Linq;
using System.Text.RegularExpressions;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>Texts that neither a file nor the code names. Those with an id of game content ("ship_name_101") are named by the server.</summary>
internal sealed partial class UnusedTextCheck : IContentCheck
{
    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        var used = content.NamedTexts().Select(text => text.Key).ToHashSet();
        foreach (var (_, text) in content.ClientCode)
            used.UnionWith(Key().Matches(text).Select(match => match.Groups[1].Value));

        // Code puts some keys together: "timer_in_{0}".
        var patterns = used.Where(key => key.Contains('{')).Select(key => new Regex($"^{Regex.Replace(Regex.Escape(key), @"\\\{\d+}", ".+")}$")).ToList();
        var keys = content.Texts.Lines.Select(entry => entry.Line.Key).ToHashSet();
        // Each file gets one line: many texts are written before the code that shows them.
        foreach (var file in content.Texts.Lines.Select(entry => entry.Line).Where(line => !IsUsed(line.Key)).GroupBy(line => line.File))
            report(new ContentFault(file.Key, file.First().Line, 1, ContentError.UnusedText,
                $"Nothing uses {file.Count()} of these texts: {string.Join(", ", file.Take(5).Select(line => line.Key))}{(file.Count() > 5 ? " ..." : "")}"));

        bool IsUsed(string key) => ContentId().IsMatch(key) || used.Contains(key) || patterns.Exists(pattern => pattern.IsMatch(key)) || IsSpellingOfOther(key);

        // The code adds endings to a text's key for its other spellings: "_caps", "_short", "_k" for thousands.
        bool IsSpellingOfOther(string key) => key.LastIndexOf('_') is > 0 and var end && keys.Contains(key[..end]) && IsUsed(key[..end]);
    }

    [GeneratedRegex("\"([a-z0-9_{}]+)\"")]
    private static partial Regex Key();

    [GeneratedRegex(@"_\d+(_|$)")]
    private static partial Regex ContentId();
}
