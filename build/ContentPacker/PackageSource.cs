using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Xml.Linq;

namespace Orvex.ContentPacker;

/// <summary>The packages out of which a finished game has files, the runtime among them.</summary>
internal static class PackageSource
{
    /// <summary>The terms of each; packages that share a text share an entry.</summary>
    /// <param name="files">All files of the game, where the build found them.</param>
    public static IEnumerable<License> Licenses(IEnumerable<string> files) => files
        .Select(static file => Path.GetDirectoryName(file)!).Distinct()
        .Select(PackageAbove).OfType<string>().Distinct()
        .SelectMany(LicensesIn)
        .GroupBy(static license => license.Text, static license => license.Work)
        .Select(static group => new License(string.Join(", ", group.Order(StringComparer.Ordinal)), group.Key))
        .OrderBy(static license => license.Work, StringComparer.Ordinal);

    /// <summary>The description of the package that a folder belongs to; null for the game's own.</summary>
    private static string? PackageAbove(string folder)
    {
        for (string? above = folder; above != null; above = Path.GetDirectoryName(above))
        {
            if (Directory.EnumerateFiles(above, "*.nuspec").FirstOrDefault() is { } description)
                return description;
        }
        return null;
    }

    private static IEnumerable<License> LicensesIn(string description)
    {
        var package = XDocument.Load(description).Root!.Elements().First();
        string name = Text("id");
        var texts = Directory.EnumerateFiles(Path.GetDirectoryName(description)!)
            .Where(static file => Path.GetFileName(file).StartsWith("LICENSE", StringComparison.OrdinalIgnoreCase)
                || Path.GetFileName(file).StartsWith("THIRD-PARTY", StringComparison.OrdinalIgnoreCase))
            .Select(file => new License(name, File.ReadAllText(file).ReplaceLineEndings("\n").Trim())).ToList();
        if (texts.Count > 0)
            return texts;
        string maker = Text("copyright") is { Length: > 0 } copyright ? copyright : $"Copyright (c) {Text("authors")}";
        string terms = Text("license") switch
        {
            "MIT" => License.Terms("Mit"),
            "BSD-3-Clause" => License.Terms("Bsd"),
            // The full text of this license stands in the notices of the runtime.
            "Apache-2.0" => "Licensed under the Apache License, Version 2.0\nhttp://www.apache.org/licenses/LICENSE-2.0\n",
            var other => throw new InvalidDataException($"The package '{name}' has terms that nobody looked at yet: {other}"),
        };
        return [new License(name, $"{maker}\n\n{terms}")];

        string Text(string element) => package.Elements().FirstOrDefault(found => found.Name.LocalName == element)?.Value ?? "";
    }
}
