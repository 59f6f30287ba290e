using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>
/// Texts that neither a file nor the code names, nor the server. Those with an id of game content ("ship_name_101") are named by the server's data.
/// A change of the server's code alone doesn't start this check: who takes a text's last use away there is told with the next change of the content.
/// </summary>
internal sealed partial class UnusedTextCheck : IContentCheck
{
    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        HashSet<string> used = content.NamedTexts().Select(text => text.Key).Concat(WordsOfFiles(content)).ToHashSet(), beginnings = [], endings = [];
        foreach (string text in content.ClientCode.Select(static code => code.Text).Concat(FilesOfServer(content.SourceFolder).Select(File.ReadAllText)))
        {
            used.UnionWith(Key().Matches(text).Select(static match => match.Groups[1].Value));
            beginnings.UnionWith(Beginning().Matches(text).Select(static match => match.Groups["start"].Value));
            endings.UnionWith(Ending().Matches(text).Select(static match => match.Groups["end"].Value));
        }

        // Code puts some keys together: "timer_in_{0}". One without a word of its own, such as "{0}_{1}", would fit every text.
        var patterns = used.Where(static key => key.Contains('{') && Placeholder().Replace(key, "").Any(char.IsAsciiLetter)).Select(static key => new Regex($"^{Regex.Replace(Regex.Escape(key), @"\\\{\d+}", ".+")}$")).ToList();
        var keys = content.Texts.Lines.Select(entry => entry.Line.Key).ToHashSet();
        // Each file gets one line: many texts are written before the code that shows them.
        foreach (var file in content.Texts.Lines.Select(entry => entry.Line).Where(line => !IsUsed(line.Key)).GroupBy(line => line.File))
            report(new ContentFault(file.Key, file.First().Line, 1, ContentError.UnusedText,
                $"Nothing uses {file.Count()} of these texts: {string.Join(", ", file.Take(5).Select(line => line.Key))}{(file.Count() > 5 ? " ..." : "")}"));

        bool IsUsed(string key) => ContentId().IsMatch(key) || used.Contains(key) || beginnings.Any(beginning => key.StartsWith(beginning, StringComparison.Ordinal))
            || endings.Any(ending => key.EndsWith(ending, StringComparison.Ordinal) && used.Contains(key[..^ending.Length]))
            || patterns.Exists(pattern => pattern.IsMatch(key)) || IsSpellingOfOther(key);

        // The code adds endings to a text's key for its other spellings: "_caps", "_short", "_k" for thousands.
        bool IsSpellingOfOther(string key) => key.LastIndexOf('_') is > 0 and var end && keys.Contains(key[..end]) && IsUsed(key[..end]);
    }

    /// <summary>Some texts stand in lists, and some lose their numbers before the checks see them. They are written "category/key", or by their identifier alone.</summary>
    private static IEnumerable<string> WordsOfFiles(CheckedContent content)
    {
        var categories = content.Texts.Categories.ToHashSet();
        return from place in content.Tree.Authored.SelectMany(static file => file.Root.DescendantsAndSelf()).Attributes()
               from word in place.Value.Split(' ')
               let slash = word.IndexOf('/')
               where place.Name.LocalName.EndsWith("dentifier", StringComparison.Ordinal) || (slash > 0 && categories.Contains(word[..slash].TrimStart('@')))
               select word[(slash + 1)..];
    }

    /// <summary>Its code and its tables.</summary>
    private static IEnumerable<string> FilesOfServer(string sourceFolder)
    {
        return In(Path.Combine(sourceFolder, "LocalServer"), "*.cs").Where(static file => !file.Contains($"{Path.DirectorySeparatorChar}obj{Path.DirectorySeparatorChar}"))
            .Concat(In(Path.GetFullPath(Path.Combine(sourceFolder, "..", "content", "server")), "*.xml"));

        static IEnumerable<string> In(string folder, string names) => Directory.Exists(folder) ? Directory.EnumerateFiles(folder, names, SearchOption.AllDirectories) : [];
    }

    [GeneratedRegex("\"([a-z0-9_{}]+)\"")]
    private static partial Regex Key();

    /// <summary>As in <c>$"deed_{kind}"</c> and <c>"account_" + name</c>.</summary>
    [GeneratedRegex("""\$"(?<start>[a-z][a-z0-9_]*_)\{|"(?<start>[a-z][a-z0-9_]*_)" \+""")]
    private static partial Regex Beginning();

    /// <summary>As in <c>$"{question}_title"</c> and <c>question + "_title"</c>.</summary>
    [GeneratedRegex(@"(?:\$""\{\w+}|\w \+ "")(?<end>_[a-z0-9_]+)""")]
    private static partial Regex Ending();

    [GeneratedRegex(@"\{\w*}")]
    private static partial Regex Placeholder();

    [GeneratedRegex(@"_\d+(_|$)")]
    private static partial Regex ContentId();
}
