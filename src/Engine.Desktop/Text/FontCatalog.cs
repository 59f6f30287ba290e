using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Xml.Linq;
using Vantro.Engine.Text;

namespace Vantro.Engine.Desktop.Text;

/// <summary>The families of the game's fonts with their files, and those that help out for missing characters.</summary>
public sealed class FontCatalog
{
    private readonly Dictionary<(string Family, bool Bold), string> files = [];
    private readonly Dictionary<string, string[]> fallbacks = new(StringComparer.OrdinalIgnoreCase);

    public static FontCatalog Read(Stream xml)
    {
        var catalog = new FontCatalog();
        var root = XDocument.Load(xml).Root!;
        catalog.DefaultFamily = (string?)root.Element("family")?.Attribute("name") ?? "";
        foreach (var family in root.Elements("family"))
        {
            foreach (var face in family.Elements("face"))
            {
                catalog.files.Add((Required(family, "name"), (string?)face.Attribute("style") == "Bold"), Required(face, "file"));
            }
        }

        foreach (var fallback in root.Elements("fallback"))
        {
            var families = Required(fallback, "families").Split(' ');
            if (Array.Find(families, name => !catalog.HasFamily(name)) is { } unknown)
            {
                throw new InvalidDataException($"The fonts name the unknown family '{unknown}' as a fallback.");
            }

            foreach (var language in ((string?)fallback.Attribute("languages") ?? "").Split(' '))
            {
                catalog.fallbacks.Add(language, families);
            }
        }

        return catalog;

        static string Required(XElement element, string name) =>
            (string?)element.Attribute(name) ?? throw new InvalidDataException($"A font's <{element.Name}> lacks '{name}'.");
    }

    /// <summary>All font files by their paths.</summary>
    public IEnumerable<string> Files => files.Values.Distinct();

    /// <summary>The one that comes first: texts whose own family doesn't exist are read in it.</summary>
    public string DefaultFamily { get; private set; } = "";

    public bool HasFamily(string name) => files.ContainsKey((name, false));

    /// <summary>The file for a family; a bold style without one of its own is made from the normal one.</summary>
    public string FileOf(string family, FontStyle style, out bool embolden)
    {
        embolden = false;
        if (style.HasFlag(FontStyle.Bold))
        {
            if (files.TryGetValue((family, true), out var bold))
            {
                return bold;
            }

            embolden = true;
        }

        return files.TryGetValue((family, false), out var file) ? file : throw new ArgumentException($"There is no font family '{family}'.");
    }

    /// <summary>Families to try in turn for a language tag; a longer tag is looked up by its beginning, as "ja-JP" by "ja".</summary>
    public string[] FallbacksFor(string language)
    {
        while (true)
        {
            if (fallbacks.TryGetValue(language, out var families))
            {
                return families;
            }

            if (language.Length == 0)
            {
                return [];
            }

            language = language[..Math.Max(0, language.LastIndexOf('-'))];
        }
    }
}
