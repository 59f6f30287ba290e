using System;
using System.Collections.Generic;
using System.Linq;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>Not each id of a section has one in this game. A button that leads to such an id would do nothing, without a word.</summary>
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
            foreach (var name in Entered().Matches(code).Select(static match => match.Groups["name"]).Where(name => !known.Contains(name.Value)))
            {
                var parts = known.Where(other => other.StartsWith(name.Value + "_", StringComparison.Ordinal)).Order(StringComparer.Ordinal).ToList();
                report(new ContentFault(file, code.AsSpan(0, name.Index).Count('\n') + 1, 1, ContentError.MissingReference,
                    $"No file makes the section {name.Value}, so nobody gets there.{(parts.Count > 0 ? $" There are {string.Join(", ", parts)}." : Spelling.Hint(name.Value, known))}"));
            }
        }
    }

    public static IEnumerable<string> SectionsEnteredBy(string code) => Entered().Matches(code).Select(static match => match.Value);

    [GeneratedRegex(@"\bSectionID\.(?<name>\w+)\.Enter\(")]
    private static partial Regex Entered();
}
