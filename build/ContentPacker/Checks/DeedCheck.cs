/*
 * Reads the deeds out of the text of Deed.cs, line by line, and compares each with what it needs
 * elsewhere: a text, an icon, a row of action_specs.xml, a button for that row, and server code
 * that creates its feat. On the way it fills a dictionary from key to way. The points in
 * events.xml and the deed_ and goal_ texts are checked against that dictionary, so both loops have
 * to come after the one over the lines.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using System.Xml.Linq;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>What events and goals count stands in the server's <c>Deed.cs</c>. Without its text the server wouldn't start, without icon or way a goal's card would have an empty picture or no button.</summary>
internal sealed partial class DeedCheck : IContentCheck
{
    private const string Signs = "resources/Signs", Buttons = "resources/Missions/Actions", IconFolder = "Events/Icons/icon_", Texts = "event", Nowhere = "Nowhere";

    public bool ReadsFilesOnly => true;

    /// <summary>
    /// Gives one path or none. Without the file the loop in Check doesn't run and nothing is
    /// reported.
    /// </summary>
    public static IEnumerable<string> FilesIn(string sourceFolder) => new[] { Path.Combine(sourceFolder, "LocalServer", "Tournaments", "Deed.cs") }.Where(File.Exists);

    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        string tables = Path.GetFullPath(Path.Combine(content.SourceFolder, "..", "content", "server"));
        foreach (string file in FilesIn(content.SourceFolder))
        {
            // Keeps what follows the prefix: "Events/Icons/icon_cup" becomes "cup", the form in
            // which a deed names its icon. If the signs can't be opened the list is empty, and
            // each deed's icon is reported.
            var icons = (content.Tree.Open(Signs)?.Root.Descendants().Attributes("identifier") ?? []).Select(static sign => sign.Value)
                .Where(static sign => sign.StartsWith(IconFolder, StringComparison.Ordinal)).Select(static sign => sign[IconFolder.Length..]).ToList();
            // A lookup gives an empty sequence for an id it doesn't have, where a dictionary would
            // throw; the search for buttons below relies on that. Rows that share an id are all
            // kept. Domain and action go through Word here and for the buttons, or the two
            // spellings would never be equal.
            var ways = Rows("records/action_specs.xml", "action_specs").ToLookup(static row => (string?)row.Attribute("id") ?? "", static row => (Domain: Word(row, "domain"), Action: Word(row, "action_type")));
            var buttons = (content.Tree.Open(Buttons)?.Root.Descendants() ?? []).Select(static button => (Domain: Word(button, "domain"), Action: Word(button, "actionType"))).ToHashSet();
            var deeds = new Dictionary<string, string>();
            var told = FeatsTold(Path.Combine(content.SourceFolder, "LocalServer"));
            string[] lines = File.ReadAllLines(file);
            for (int i = 0; i < lines.Length; i++)
            {
                // Only a line that begins with On< after its indent is taken for a deed, so one
                // that is commented out is passed over.
                if (!lines[i].TrimStart().StartsWith("On<", StringComparison.Ordinal))
                    continue;
                // Everything up to the comma after the way has to stand on this one line.
                // On<Feat.Won>("win", icon: "cup", way: 12, gives the feat Won, the key win, the
                // icon cup and the way 12. An empty icon name fits the pattern, too, and is judged
                // with the icons below.
                if (Deed().Match(lines[i]) is not { Success: true } deed)
                {
                    Report(ContentError.BrokenRule, "A deed begins with On<Feat.NAME>(\"key\", icon: \"name\", way: number, so that it can be checked.");
                    continue;
                }

                string key = deed.Groups["key"].Value, icon = deed.Groups["icon"].Value, way = deed.Groups["way"].Value;
                // Entered before the tests, so a deed with a fault is still known to the rules and
                // texts further down. A line that didn't fit the pattern never gets here, and
                // rules that count its key are reported as well. Of two deeds with the same key
                // the later one's way stays.
                deeds[key] = way;
                if (!content.Texts.Contains(Texts, "deed_" + key))
                    Report(ContentError.UnknownText, $"Players can't read what '{key}' is: there is no 'deed_{key}' in content/texts/{Texts}.csv.");
                if (!icons.Contains(icon))
                    Report(ContentError.MissingReference, $"There is no icon '{IconFolder}{icon}' in content/{Signs}.xml. There are {string.Join(", ", icons.Order(StringComparer.Ordinal))}.");
                if (way != Nowhere && !ways.Contains(way))
                    Report(ContentError.MissingReference, $"GO would lead nowhere: content/server/records/action_specs.xml has no row {way}. There are {string.Join(", ", ways.Where(row => buttons.Contains(row.First())).Select(static row => $"{row.Key} ({row.First().Domain} {row.First().Action})"))}.");
                if (!told.Contains(deed.Groups["feat"].Value))
                    Report(ContentError.BrokenRule, $"Nobody can earn '{key}': whoever lets players do it calls witnesses.Tell(player.Id, new Feat.{deed.Groups["feat"].Value}(...)), and nothing does.");
                // Nothing comes out for Nowhere or a missing row, so a missing row is reported
                // only once, above. Inside the filter "way" is the pair of domain and action; in
                // the message it is the deed's own way again.
                foreach (var (domain, action) in ways[way].Where(way => !buttons.Contains(way)))
                    Report(ContentError.MissingReference, $"There would be no GO: content/{Buttons}.xml has no button for '{action}' of '{domain}', where way {way} leads.");

                void Report(ContentError error, string message) => report(new ContentFault(file, i + 1, 1, error, message));
            }

            foreach (var rule in Rows("events.xml", "points"))
            {
                string key = (string?)rule.Attribute("for") ?? "";
                // A rule gets one fault at most, the first that applies. Only daily goals need a
                // way; under other kinds a deed that leads Nowhere is fine. A rule without "for"
                // is looked up as an empty key.
                if (!deeds.TryGetValue(key, out string? way))
                    ReportRule(ContentError.MissingReference, $"Nobody can count '{key}': Deed.cs doesn't have it.{Spelling.Hint(key, deeds.Keys)}");
                else if (way == Nowhere && (string?)rule.Parent!.Attribute("kind") == "daily_goals")
                    ReportRule(ContentError.BrokenRule, $"This goal's card would have no GO: in Deed.cs the way of '{key}' is {Nowhere}.");
                else if ((string?)rule.Attribute("abroad") == "true" && !content.Texts.Contains(Texts, $"deed_{key}_abroad"))
                    ReportRule(ContentError.UnknownText, $"There is no text '{Texts}/deed_{key}_abroad'.");

                void ReportRule(ContentError error, string message) => report(ContentFault.At(Path.Combine(tables, "events.xml"), rule, error, message));
            }

            // Without its "goal_KEY" a goal is told in other words, so a misspelt one would only seem to work.
            foreach (var text in content.Texts.Lines.Where(static text => text.Category == Texts).Select(static text => text.Line))
            {
                // The ending is cut off, so "deed_win_abroad" and "goal_win" both ask for the deed
                // "win". A key that itself ended in "_abroad" would be cut as well.
                if (Words().Match(text.Key) is { Success: true } words && !deeds.ContainsKey(words.Groups["key"].Value))
                    report(new ContentFault(text.File, text.Line, 1, ContentError.UnusedText, $"Nothing uses '{text.Key}': Deed.cs has no '{words.Groups["key"].Value}'.{Spelling.Hint(words.Groups["key"].Value, deeds.Keys)}"));
            }
        }

        // A table that doesn't exist has no rows: without events.xml no rule is checked, without
        // action_specs.xml each way but Nowhere is reported.
        IEnumerable<XElement> Rows(string table, string name) =>
            Path.Combine(tables, table) is var path && File.Exists(path) ? ContentException.LoadXml(path, report).Descendants(name) : [];
    }

    /// <summary>
    /// A feat counts as told where the text has "new Feat.NAME(" in just this form; one created in
    /// another way, such as by a bare new(...), isn't found.
    /// </summary>
    private static HashSet<string> FeatsTold(string server) => Directory.EnumerateFiles(server, "*.cs", SearchOption.AllDirectories)
        .Where(static file => !file.Contains($"{Path.DirectorySeparatorChar}obj{Path.DirectorySeparatorChar}"))
        .AsParallel().SelectMany(static file => Told().Matches(File.ReadAllText(file)).Select(static feat => feat.Groups["feat"].Value)).ToHashSet();

    /// <summary>What the tables call DOMAIN_SHOP and ACTION_TYPE_CLAIM is "shop" and "claim" for the client.</summary>
    private static string Word(XElement row, string name) =>
        ((string?)row.Attribute(name) ?? "").Replace("DOMAIN_", "", StringComparison.Ordinal).Replace("ACTION_TYPE_", "", StringComparison.Ordinal).ToLowerInvariant();

    [GeneratedRegex(@"new Feat\.(?<feat>\w+)\(")]
    private static partial Regex Told();

    /// <summary>"goal_count" is for all that have none of their own.</summary>
    [GeneratedRegex("^(?:deed|goal)_(?!count$)(?<key>.+?)(?:_abroad)?$")]
    private static partial Regex Words();

    [GeneratedRegex("""On<Feat\.(?<feat>\w+)>\("(?<key>\w+)", icon: "(?<icon>\w*)", way: (?<way>\w+),""")]
    private static partial Regex Deed();
}
