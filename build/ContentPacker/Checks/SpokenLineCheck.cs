using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Xml.Linq;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>What the server's tables say, and who says it: the words stand beside them in CSV files. It doesn't start without a line that somebody is to say.</summary>
internal sealed class SpokenLineCheck : IContentCheck
{
    private const string Talk = "talk.xml";

    public bool ReadsFilesOnly => true;

    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        string server = Path.GetFullPath(Path.Combine(content.SourceFolder, "..", "content", "server")), missions = Path.Combine(server, "missions");
        Compare(Path.Combine(server, "galaxy.xml"), "star_names.csv", static galaxy => galaxy.Elements("system").Attributes("name").Select(static star => ((XObject)star, star.Value)), report);
        Compare(Path.Combine(server, "galaxy.xml"), "place_names.csv", static galaxy => galaxy.Elements("system").Elements().Attributes("place").Select(static place => ((XObject)place, place.Value)), report);
        Compare(Path.Combine(server, Talk), "talk.csv", static talk => talk.Elements("moment").Attributes("name").Select(static moment => ((XObject)moment, $"{moment.Value}.1")), report);
        foreach (string chapter in Directory.Exists(missions) ? Directory.EnumerateFiles(missions, "*.xml") : [])
            Compare(chapter, Path.GetFileNameWithoutExtension(chapter) + ".csv", static chapter => chapter.Elements("mission").SelectMany(LinesOf), report);
    }

    private static void Compare(string table, string words, Func<XElement, IEnumerable<(XObject Place, string Tag)>> said, Action<ContentFault> report)
    {
        string file = Path.Combine(Path.GetDirectoryName(table)!, words);
        if (!File.Exists(table))
            return;
        // What else is wrong with both files is told by others.
        bool isDamaged = false;
        var lines = File.Exists(file) ? TextBook.Read(file, fault => isDamaged |= fault.Error == ContentError.UnreadableFile, out _) : [];
        var wanted = said(ContentException.LoadXml(table, _ => isDamaged = true).Root!).ToList();
        if (isDamaged)
            return;

        foreach (var (place, tag) in wanted.Where(line => !lines.ContainsKey(line.Tag)))
            report(ContentFault.At(table, place, ContentError.UnknownText, $"{words} has no '{tag}'."));
        // One moment has several lines, of which only the first has to be there.
        var known = wanted.Select(line => NameOf(line.Tag)).ToHashSet();
        foreach (var line in lines.Values.Where(line => !known.Contains(NameOf(line.Key))))
            report(new ContentFault(file, line.Line, 1, ContentError.UnknownText, $"Nobody says '{line.Key}': {Path.GetFileName(table)} doesn't name it."));
    }

    private static string NameOf(string tag) => tag.Split('.')[0];

    /// <summary>The lines of a mission bear its number and three digits, its choices two.</summary>
    private static IEnumerable<(XObject Place, string Tag)> LinesOf(XElement mission)
    {
        string id = (string?)mission.Attribute("id") ?? "";
        string[] names = (string?)mission.Attribute("sold") == "true" ? ["title_", "narrative_", "title_as_reward_", "narrative_as_reward_"] : ["title_", "narrative_"];
        return names.Select(name => ((XObject)mission, name + id))
            .Concat(Numbers(mission.Descendants().Attributes().Where(static line => line.Name.LocalName is "lines" or "says"), $"line_{id}", 3))
            .Concat(Numbers(mission.Elements("choose").Attributes("next"), $"choice_{id}", 2));
    }

    private static IEnumerable<(XObject Place, string Tag)> Numbers(IEnumerable<XAttribute> places, string name, int digits) =>
        places.SelectMany(place => place.Value.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(number => ((XObject)place, name + number.PadLeft(digits, '0'))));
}
