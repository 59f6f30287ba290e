/*
 * Turns the icon list of the content into one that carries each icon's drawing, taken from the
 * JSON sets of the installed packages. Pack looks each entry up through Find, which opens a set
 * when an icon first asks for it and keeps it in _sets. Licenses goes through the keys of _sets,
 * so it has to be enumerated after Pack; before that it yields nothing.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text.Json;
using System.Xml.Linq;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker;

/// <summary>The icons that content/icons.xml names, out of the installed packages.</summary>
public sealed class IconSource(string contentFolder)
{
    private readonly string _list = Path.Combine(contentFolder, "icons.xml");
    private readonly Dictionary<string, JsonElement> _sets = [];

    /// <summary>
    /// An icon without a name is answered as an empty string, not skipped; Pack is what reports it.
    /// </summary>
    public static IEnumerable<string> NamesIn(string contentFolder, Action<ContentFault> report) =>
        ContentException.LoadXml(Path.Combine(contentFolder, "icons.xml"), report).Root!.Elements("icon").Select(icon => (string?)icon.Attribute("name") ?? "");

    /// <summary>Makes the list that the game reads: each icon with its shape. Nothing is left out silently: a wrong name is told with its line.</summary>
    public XDocument Pack(Action<ContentFault> report)
    {
        var packed = new XElement("icons");
        foreach (var icon in ContentException.LoadXml(_list, report).Root!.Elements("icon"))
        {
            // The tests build on each other, so an entry gets at most one fault. A source has
            // exactly two parts: "a:b" is icon b of set a, while "a" and "a:b:c" are faults. The
            // svg element only gives a shape of several elements the single root that parsing
            // needs; its children alone are packed.
            if ((string?)icon.Attribute("name") is not { } name)
                Fault(icon, "The icon has no name.");
            else if ((string?)icon.Attribute("from") is not { } from)
                Fault(icon, $"The icon '{name}' does not say where it is from.");
            else if (from.Split(':') is not [var set, var source] || Find(set, source) is not var (shape, size))
                Fault(icon, $"No installed icon package has '{from}'.");
            else
                packed.Add(new XElement("icon", new XAttribute("name", name), new XAttribute("size", size), icon.Attribute("arrow"), XElement.Parse($"<svg>{shape}</svg>").Nodes()));
        }
        return new XDocument(packed);

        void Fault(XElement icon, string message) => report(ContentFault.At(_list, icon, ContentError.WrongValue, message));
    }

    /// <summary>The licences of the icons taken by <see cref="Pack"/>.</summary>
    public IEnumerable<License> Licenses()
    {
        foreach (string set in _sets.Keys)
        {
            var info = Read(set, "info.json");
            var license = info.GetProperty("license");
            string author = Text(info.GetProperty("author"), "name");
            // Any other terms break off the enumeration, so a package with new ones needs its own
            // case here.
            string terms = Text(license, "spdx") switch
            {
                "MIT" => $"Copyright (c) {author}\n\n{License.Terms("Mit")}",
                "CC-BY-3.0" => $"By {author}, {Text(info.GetProperty("author"), "url")}\nChanged: drawn in other colours and sizes.\nhttps://creativecommons.org/licenses/by/3.0/\n",
                var other => throw new InvalidDataException($"The icon package '{set}' has terms that nobody looked at yet: {other}"),
            };
            yield return new License($"{Text(info, "name")}, {Text(license, "title")}", terms);
        }
    }

    /// <summary>
    /// Null stands for a missing package as well as for a missing icon; Pack tells both as the same
    /// fault.
    /// </summary>
    private (string Shape, int Size)? Find(string set, string name)
    {
        if (!_sets.TryGetValue(set, out var icons))
        {
            if (!File.Exists(PathOf(set, "icons.json")))
                return null;
            _sets.Add(set, icons = Read(set, "icons.json"));
        }
        if (icons.GetProperty("aliases").TryGetProperty(name, out var alias))
            name = Text(alias, "parent");
        // The size is the width given for the whole set.
        return icons.GetProperty("icons").TryGetProperty(name, out var icon) ? (Text(icon, "body"), icons.GetProperty("width").GetInt32()) : null;
    }

    private string PathOf(string set, string file) => Path.Combine(contentFolder, "node_modules", "@iconify-json", set, file);

    private JsonElement Read(string set, string file)
    {
        using var json = File.OpenRead(PathOf(set, file));
        // The document stays undisposed because the elements kept in _sets read from its memory.
        // The file may close, since parsing has read it to the end.
        return JsonDocument.Parse(json).RootElement;
    }

    private static string Text(JsonElement element, string property) => element.GetProperty(property).GetString()!;
}
