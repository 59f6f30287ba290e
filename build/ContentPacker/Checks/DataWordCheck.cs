/*
 * Holds the words of the server's XML tables against the words its C# code has in quotes. Check
 * first gathers the quoted words of all the server's sources, then the case labels of the methods
 * in s_kinds. Each table goes through two passes: the first judges steps, conditions and rewards
 * by the labels of their own method, the second judges the remaining names by the words of the
 * whole server. Elements reported in the first pass are remembered, so the second doesn't report
 * them again.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using System.Xml.XPath;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>What the server's code never names stands in its tables in vain: a step of a mission that nobody can do, a reward that nobody gets. The server would refuse to start.</summary>
internal sealed partial class DataWordCheck : IContentCheck
{
    /// <summary>What of a table is read without naming it.</summary>
    private const string Free = "looks.xml";

    private const string Missions = "Missions/MissionReader.Goals.cs", Things = "Inventory/Find.cs";

    /// <summary>Kinds that are the cases of one method.</summary>
    private static readonly (string Elements, string File, string Method, string What)[] s_kinds =
    [
        ("/missions/mission/*[not(self::needs or self::reward)]", Missions, "ReadGoal", "step of a mission"),
        ("/missions/mission/needs/*", Missions, "ReadCondition", "condition of a mission"),
        ("/missions/mission/reward/*[not(self::person)] | /chests/chest/* | //prize/* | //winner/* | //extra/* | //wave/*[not(self::hostile)] | //offer/*[not(self::price or self::standing or self::window)]", Things, "Read", "reward"),
    ];

    public bool ReadsFilesOnly => true;

    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        string server = Path.Combine(content.SourceFolder, "LocalServer"), tables = Path.GetFullPath(Path.Combine(content.SourceFolder, "..", "content", "server"));
        if (!File.Exists(Path.Combine(server, Missions)) || !Directory.Exists(tables))
            return;

        // Only literals that are one word count, so "a b" adds nothing. The set doesn't tell where
        // a word was found: a name passes if any source has it in quotes, for whatever purpose.
        // That is why s_kinds needs the narrower test by method.
        var words = Directory.EnumerateFiles(server, "*.cs", SearchOption.AllDirectories).Where(static file => !file.Contains($"{Path.DirectorySeparatorChar}obj{Path.DirectorySeparatorChar}"))
            .AsParallel().SelectMany(static file => Word().Matches(File.ReadAllText(file)).Select(static word => word.Groups[1].Value).Distinct()).ToHashSet();
        var kinds = s_kinds.Select(kind => (kind.Elements, kind.What, Known: CasesOf(File.ReadAllText(Path.Combine(server, kind.File)), kind.Method))).ToList();
        foreach (string file in Directory.EnumerateFiles(tables, "*.xml").Concat(Directory.EnumerateFiles(Path.Combine(tables, "missions"), "*.xml"))
            .Where(static file => Path.GetFileName(file) != Free))
        {
            var table = ContentException.LoadXml(file, report);
            // Holds the elements themselves, not their names: two misspelt <x> in one table are
            // two faults, while one element that several kinds select is a single fault.
            var unknown = new HashSet<XObject>();
            foreach (var (elements, what, known) in kinds)
            {
                foreach (var element in table.XPathSelectElements(elements).Where(element => !known.Contains(element.Name.LocalName) && unknown.Add(element)))
                    report(ContentFault.At(file, element, ContentError.UnknownElement, $"<{element.Name}> is no {what}. There are {string.Join(", ", known.Order(StringComparer.Ordinal))}."));
            }

            // Starts with the children of the root, so the root's own name and attributes aren't
            // compared.
            foreach (var element in table.Root!.Elements().DescendantsAndSelf())
            {
                if (!words.Contains(element.Name.LocalName) && !unknown.Contains(element))
                    report(ContentFault.At(file, element, ContentError.UnknownElement, $"The server knows no <{element.Name}>."));
                // Attributes are looked at even if their element was reported, since each can be
                // misspelt by itself.
                foreach (var attribute in element.Attributes().Where(attribute => !words.Contains(attribute.Name.LocalName)))
                    report(ContentFault.At(file, attribute, ContentError.UnknownField, $"The server knows no '{attribute.Name}' of <{element.Name}>."));
            }
        }
    }

    private static HashSet<string> CasesOf(string code, string method)
    {
        // Finds the declaration by the type of its first parameter, which a call doesn't have. The
        // text then ends at the first brace that stands exactly four spaces in; deeper braces
        // don't match. A method named in s_kinds must keep this form: if neither signature is
        // found, start is -1 and the search for the end throws.
        int start = code.IndexOf($" {method}(TableFile", StringComparison.Ordinal) is >= 0 and var found ? found : code.IndexOf($" {method}(XElement", StringComparison.Ordinal);
        return Case().Matches(code[start..code.IndexOf("\n    }", start, StringComparison.Ordinal)]).Select(static word => word.Groups[1].Value).ToHashSet();
    }

    [GeneratedRegex("""
        "(\w+)"
        """)]
    private static partial Regex Word();

    /// <summary>As in <c>case "visit" or "ring":</c> and <c>"chest" =></c>.</summary>
    [GeneratedRegex("""
        "(\w+)"(?=(?: or "\w+")*(?: when [^:\n]*)?(?::|\s*=>))
        """)]
    private static partial Regex Case();
}
