/*
 * Holds each "place" file against the others, against the list in Beginnings and against the link
 * files. The lookups are built before the loop, because a button may stand behind one that comes
 * later in the list. The rules are asked one by one, so a single file can earn several faults,
 * each placed at its root element.
 */
using System;
using System.Linq;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker.Checks;

/// <summary>A button of the menus (NAME.place.xml) has an icon and words, stands behind one that is there or begins a row, and leads where a link (NAME.links.xml) leads too.</summary>
internal sealed class MenuPlaceCheck : IContentCheck
{
    private const string Beginnings = "resources/Hud/Places";

    private static readonly string[] s_needed = ["sectionID", "icon", "text"];

    public bool ReadsFilesOnly => true;

    public void Check(CheckedContent content, Action<ContentFault> report)
    {
        var places = content.Tree.FilesIn("place").Select(id => content.Tree.Open(id)!).ToList();
        var sections = places.ToLookup(static file => (string?)file.Root.Attribute("sectionID"));
        // An attribute's value counts here as the id of a place that begins a row, whatever the
        // attribute is called. Without the file the set is empty, and a button then can't do
        // without its after.
        var first = content.Tree.Open(Beginnings)?.Root.Attributes().Select(static attribute => attribute.Value).ToHashSet() ?? [];
        // Link files spell it sectionId and place files sectionID; XML names differ by case, so
        // the two can't be swapped.
        var linked = content.Tree.FilesIn("links").Select(id => (string?)content.Tree.Open(id)!.Root.Attribute("sectionId")).ToHashSet();
        foreach (var file in places)
        {
            foreach (string name in s_needed.Where(name => string.IsNullOrEmpty((string?)file.Root.Attribute(name))))
                Fault($"A button of the menus needs {name}=\"...\".");
            if (file.Root.Attribute("after") == null && !first.Contains(file.Id))
                Fault("A button of the menus needs after=\"...\": the section behind whose button it stands.");
            if (file.Root.Attribute("after") is { } after && !sections.Contains(after.Value))
                Fault($"No button of the menus leads to '{after.Value}', so this one can't stand behind it.");
            // The lookup counts this file as well, so 1 is the good case. Of two files with one
            // section, both are reported.
            if (file.Root.Attribute("sectionID") is { } section && sections[section.Value].Count() > 1)
                Fault($"Another button of the menus leads to '{section.Value}' already.");
            if (file.Root.Attribute("sectionID") is { } place && !linked.Contains(place.Value))
                Fault($"No link leads to '{place.Value}'. Each place in a menu has one, in a file NAME.links.xml.");

            void Fault(string message) => report(ContentFault.At(file.Path, file.Root, ContentError.BrokenRule, message));
        }
    }
}
