using System;
using System.Collections.Generic;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Xml.Linq;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>What an effect gains is shown as its value, unless the effect says that its chance is what grows. Players would read "+0 %" of it. An effect of a module has a value for each of its levels.</summary>
internal sealed class RankedValueCheck : IContentCheck
{
    private const string Chance = "BUFF_RANKED_VALUE_TYPE_CHANCE";

    public bool ReadsFilesOnly => true;

    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        string records = Path.GetFullPath(Path.Combine(content.SourceFolder, "..", "content", "server", "records"));
        if (!Directory.Exists(records))
            return;
        // Others tell what is damaged.
        var files = Directory.GetFiles(records, "*.xml").Order(StringComparer.Ordinal).Select(static file => (Path: file, Xml: ContentException.LoadXml(file, static _ => { }))).ToList();
        var maneuvers = files.SelectMany(static file => file.Xml.Descendants().Attributes("captain_maneuver_id")).Select(static id => id.Value).ToHashSet();
        var levels = files.SelectMany(static file => file.Xml.Descendants("starbase_specs").Attributes("buff_ids"))
            .SelectMany(static effects => effects.Value.Split(' ').Select(effect => (effect, Count: effects.Parent!.Elements("levels").Count()))).ToLookup(static module => module.effect, static module => module.Count);
        foreach (var (file, xml) in files)
        {
            foreach (var chances in xml.Descendants().Attributes("ranked_chances"))
            {
                var effect = chances.Parent!;
                if (Grows(chances) && !Grows(effect.Attribute("ranked_buff_values")) && (string?)effect.Attribute("ranked_value_type") != Chance)
                    report(ContentFault.At(file, chances, ContentError.BrokenRule, $"Only the chances of {(string?)effect.Attribute("buff_id")} grow. Say so with ranked_value_type=\"{Chance}\"."));
            }

            foreach (var values in xml.Descendants("starbase_buffs_specs").Attributes("ranked_buff_values"))
            {
                int count = values.Value.Split(' ').Length;
                foreach (int wanted in levels[(string?)values.Parent!.Attribute("buff_id") ?? ""].Where(wanted => wanted != count))
                    report(ContentFault.At(file, values, ContentError.BrokenRule, $"{count} values stand here for the {wanted} levels of the module."));
            }
        }

        // What a captain does has its value first, and then what each kind of friend adds to it.
        bool Grows(XAttribute? ranks)
        {
            List<double> numbers = [.. (ranks?.Value ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static number => double.Parse(number, CultureInfo.InvariantCulture))];
            double same = maneuvers.Contains((string?)ranks?.Parent!.Attribute("buff_id") ?? "") ? 0 : numbers.FirstOrDefault();
            return numbers.Skip(1).Any(number => number != same);
        }
    }
}
