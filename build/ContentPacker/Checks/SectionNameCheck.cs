using System;
using System.Collections.Generic;
using System.Globalization;
using System.Linq;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>
/// Not each id of a section has one in this game. A button that leads to such an id would do nothing, without a word. And a new id is the hash of its
/// name, which servers and links rely on.
/// </summary>
internal sealed partial class SectionNameCheck : IContentCheck
{
    private static readonly string[] s_makers = ["section", "mySectionId", "SectionIds"];

    public bool ReadsFilesOnly => true;

    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        var known = content.Tree.Authored.SelectMany(static file => file.Root.DescendantsAndSelf().Attributes()).Where(static attribute => s_makers.Contains(attribute.Name.LocalName))
            .SelectMany(static attribute => attribute.Value.Split(' ')).ToHashSet();
        foreach (var (file, code) in content.ClientCode)
        {
            foreach (var id in file.EndsWith("SectionID.cs", StringComparison.Ordinal) ? Id().Matches(code) : Enumerable.Empty<Match>())
            {
                string name = id.Groups["name"].Value;
                int hash = name.Aggregate(0, static (sum, letter) => unchecked((sum * 31) + letter));
                if (id.Groups["number"].Value != hash.ToString(CultureInfo.InvariantCulture))
                    report(new ContentFault(file, code.AsSpan(0, id.Groups["name"].Index).Count('\n') + 1, 1, ContentError.WrongValue, $"The id of a section is the hash of its name: {name} = {hash},"));
            }

            foreach (var name in Entered().Matches(code).Select(static match => match.Groups["name"]).Where(name => !known.Contains(name.Value)))
            {
                var parts = known.Where(other => other.StartsWith(name.Value + "_", StringComparison.Ordinal)).Order(StringComparer.Ordinal).ToList();
                report(new ContentFault(file, code.AsSpan(0, name.Index).Count('\n') + 1, 1, ContentError.MissingReference,
                    $"No file makes the section {name.Value}, so nobody gets there.{(parts.Count > 0 ? $" There are {string.Join(", ", parts)}." : Spelling.Hint(name.Value, known))}"));
            }
        }
    }

    public static IEnumerable<string> SectionsEnteredBy(string code) => Entered().Matches(code).Select(static match => match.Value);

    /// <summary>A comment behind the number says why it is another one.</summary>
    [GeneratedRegex(@"^\s+(?<name>\w+) = (?<number>-?\d+),\r?$", RegexOptions.Multiline)]
    private static partial Regex Id();

    [GeneratedRegex(@"\bSectionID\.(?<name>\w+)\.Enter\(")]
    private static partial Regex Entered();
}
