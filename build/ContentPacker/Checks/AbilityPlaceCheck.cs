/*
 * Finds the ship that needs the most places for abilities and reports each list in the content
 * that has fewer. The needs come from the server's records: a hull's own abilities plus those that
 * its drive, or an upgrade of it, can bring.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Xml.Linq;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>Where a ship's abilities are listed, there is a place for each: those of its hull, and those of its warp drive. The game leaves out what has none.</summary>
internal sealed class AbilityPlaceCheck : IContentCheck
{
    /// <summary>
    /// Compared with names found by reflection: if the class or field is renamed, the check finds
    /// no lists and falls silent.
    /// </summary>
    private const string List = "ShipAbilityIconsWidget", Places = "_abilityWidgets";

    /// <summary>Only a drive that leaps can tow.</summary>
    private const string Leap = "instant_warp_spec", Tow = "towing_spec";

    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        string records = Path.GetFullPath(Path.Combine(content.SourceFolder, "..", "content", "server", "records"));
        // Without both records there is nothing to compare with, and no fault is reported.
        if (!File.Exists(Path.Combine(records, "hull_specs.xml")) || !File.Exists(Path.Combine(records, "component_specs.xml")))
            return;
        // Others tell what is damaged.
        var parts = ContentException.LoadXml(Path.Combine(records, "component_specs.xml"), static _ => { }).Descendants("component_specs").ToLookup(static part => (string?)part.Attribute("id"));
        // A hull with 3 abilities and a drive that leaps and has one tow needs 3 + 2 = 5 places.
        var (name, most) = ContentException.LoadXml(Path.Combine(records, "hull_specs.xml"), static _ => { }).Descendants("hull_specs")
            .Select(hull => (Name: (string?)hull.Attribute("name") ?? "", Count: WordsOf(hull, "activated_abilities_ids").Length + AbilitiesOfDrive(WordsOf(hull, "component_defaults"))))
            .MaxBy(static hull => hull.Count);
        foreach (var list in content.Values.Where(static value => value.Owner.GetType().Name == List && value.Field.Name == Places))
        {
            if (list.Text.Split(' ', StringSplitOptions.RemoveEmptyEntries).Length is var room && room < most)
                report(ContentFault.At(list.File.Path, list.Place, ContentError.BrokenRule, $"There is room for {room} abilities, but the ship '{name}' has {most}, with those of its warp drive."));
        }

        int AbilitiesOfDrive(IEnumerable<string> fitted)
        {
            var known = new HashSet<string>(fitted);
            // Follows upgrades step by step. Add is true only for an id not yet known, so upgrades
            // that lead back to each other end the loop.
            for (var next = known.ToList(); next.Count > 0;)
                next = next.SelectMany(id => parts[id]).SelectMany(static part => WordsOf(part, "upgrade_ids")).Where(known.Add).ToList();
            // The part with the most abilities counts, not the sum of all. Without any parts the
            // result is 0, as Max would throw on an empty sequence.
            return known.SelectMany(id => parts[id]).Select(static part => part.Descendants(Leap).Any() ? 1 + part.Descendants(Tow).Count() : 0).DefaultIfEmpty().Max();
        }
    }

    /// <summary>
    /// A missing attribute gives no words.
    /// </summary>
    private static string[] WordsOf(XElement row, string attribute) => ((string?)row.Attribute(attribute) ?? "").Split(' ', StringSplitOptions.RemoveEmptyEntries);
}
