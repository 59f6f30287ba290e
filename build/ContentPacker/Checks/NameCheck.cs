using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.RegularExpressions;
using Orvex.LocalServer.People;
using Orvex.LocalServer.Texts;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>
/// Texts write stars, ships and people as the game does in the same language: whoever is told to fly to "Берёзовка" looks for that on the map. Endings may differ.
/// No two things have the same name there.
/// </summary>
internal sealed partial class NameCheck : IContentCheck
{
    private const string English = "English";

    /// <summary>It fights as ships do, but "Station" is a word, not its name.</summary>
    private const string Station = "ship_name_60";

    private const string RussianEndings = "аеийоуыьэюя";

    /// <summary>Their headlines name what they tell of.</summary>
    private static readonly string[] s_news = ["news.csv", "interstitials.csv"];

    public bool ReadsFilesOnly => true;

    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        string folder = Path.GetFullPath(Path.Combine(content.SourceFolder, "..", "content")), texts = Path.Combine(folder, "texts"), server = Path.Combine(folder, "server");
        string starFile = Path.Combine(server, "star_names.csv"), peopleFile = Path.Combine(server, Person.File);
        var stars = Read(starFile).ToList();
        var people = ReadPeople(peopleFile);
        var groups = people.Where(static group => !group.IsHuman && group.Is("officers")).Select(group => new Text(new TextLine(peopleFile, group.Line, group.Key, []), group.Names));
        var things = stars.Concat(Read(Path.Combine(server, "territory_names.csv"))).Concat(groups).Select(static name => (Thing: name.Line.Key, Name: name)).ToList();

        // A server may share its name with a ship, as Meridian does, and has its own spelling.
        var servers = Read(Path.Combine(texts, "server_transfer.csv")).Where(static text => text.Line.Key.StartsWith("server_transfer_server_", StringComparison.Ordinal));
        var names = stars.Concat(ReadShips(texts)).Concat(servers).Select(static name => name.ByLanguage)
            .Concat(people.Where(static person => person.IsHuman).Select(static person => person.Texts.Last().Texts)).ToLookup(static name => name[English]);
        foreach (string file in new[] { texts, server }.Where(Directory.Exists).SelectMany(static part => Directory.EnumerateFiles(part, "*.csv", SearchOption.AllDirectories).Order(StringComparer.Ordinal)))
        {
            if (file == starFile || file == peopleFile)
                continue;
            foreach (var text in Read(file))
            {
                Compare(text, names, report);
                if (NameOfThing().Match(text.Line.Key) is { Success: true } name && !s_news.Contains(Path.GetFileName(file)))
                    things.Add((name.Groups["thing"].Value, text));
            }
        }
        TellTwins(things, report);
    }

    /// <summary>Whoever looks for a thing by its name finds that one. What bears one number is one thing in several tables.</summary>
    private static void TellTwins(IEnumerable<(string Thing, Text Name)> things, Action<ContentFault> report)
    {
        var named = things.SelectMany(static thing => thing.Name.ByLanguage.Select(name => (thing.Thing, thing.Name.Line, Language: name.Key, Name: name.Value)));
        foreach (var same in named.GroupBy(static name => (name.Language, name.Name.ToUpperInvariant())))
        {
            var first = same.First();
            foreach (var twin in same.Where(name => name.Thing != first.Thing))
                report(new ContentFault(twin.Line.File, twin.Line.Line, 1, ContentError.DuplicateName,
                    $"'{twin.Line.Key}' is called '{twin.Name}' in {twin.Language}, as is '{first.Line.Key}' in {Path.GetFileName(first.Line.File)}({first.Line.Line})."));
        }
    }

    private static void Compare(Text text, ILookup<string, IReadOnlyDictionary<string, string>> names, Action<ContentFault> report)
    {
        foreach (string word in Capitalised().Matches(text.English).Select(static word => word.Value).Distinct().Where(names.Contains))
        {
            var missing = text.ByLanguage.Where(words => !names[word].Any(name => Has(words.Value, name.GetValueOrDefault(words.Key, word)))).ToList();

            // A word that only looks like somebody's name is translated by most, as "crane".
            if (missing.Count > text.ByLanguage.Count / 2)
                continue;
            foreach (string language in missing.Select(static words => words.Key))
                report(new ContentFault(text.Line.File, text.Line.Line, 1, ContentError.BrokenRule, $"'{text.Line.Key}' lacks {names[word].First().GetValueOrDefault(language, word)}, as the game calls {word} in {language}."));
        }
    }

    private static bool Has(string words, string name) => words.Contains(RussianEndings.Contains(name[^1]) ? name[..^1] : name, StringComparison.Ordinal);

    private static IEnumerable<Text> ReadShips(string texts)
    {
        // The Dominion is a ship and a power, and the power's name is translated.
        var powers = Read(Path.Combine(texts, "navigation.csv")).Where(static text => text.Line.Key.StartsWith("faction_tag_", StringComparison.Ordinal)).Select(static power => power.English).ToList();
        return Read(Path.Combine(texts, "ships.csv")).Where(ship => ship.Line.Key.StartsWith("ship_name_", StringComparison.Ordinal)
            && ship.Line.Key != Station && !powers.Contains(ship.English));
    }

    /// <summary>What is wrong with the files is told by others.</summary>
    private static IEnumerable<Text> Read(string file) => !File.Exists(file) ? [] : TextBook.Read(file, static _ => { }, out var languages).Values
        .Where(line => line.Texts.Count == languages.Count)
        .Select(line => new Text(line, languages.Zip(line.Texts).ToDictionary(static text => text.First, static text => text.Second)));

    private static IReadOnlyList<Person> ReadPeople(string file)
    {
        try
        {
            return File.Exists(file) ? Person.ReadAll(file) : [];
        }
        catch (CsvException)
        {
            return [];
        }
    }

    /// <summary>As "ship_name_101", "starbase_module_6_name" and "title_hunt". What a thing does or shows, where it belongs, and the hostile that flies it may be called like it.</summary>
    [GeneratedRegex(@"^(?!.*(?:buff|asa|tree|slot|avatar|frame|marauder))(?:\w+_name_(?<thing>\d+)|\w+_(?<thing>\d+)_name|title_(?!as_)(?<thing>\w+))$")]
    private static partial Regex NameOfThing();

    [GeneratedRegex(@"\p{Lu}\p{L}+")]
    private static partial Regex Capitalised();

    private sealed record Text(TextLine Line, IReadOnlyDictionary<string, string> ByLanguage)
    {
        public string English => ByLanguage[NameCheck.English];
    }
}
