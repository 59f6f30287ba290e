/*
 * Reads the list of bundles once and then tells for an asset's id which bundle it belongs to. The
 * constructor fills one entry for each folder, and BundleOf picks the longest folder that covers
 * the id.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker;

/// <summary>Which asset goes into which bundle, as content/bundles.xml says.</summary>
public sealed class BundlePlan
{
    /// <summary>
    /// Folders may lie within each other. With "ui" and "ui/map", the id "ui/map/star" belongs to
    /// the second, but "ui/mapping" to the first, as a slash must follow the folder.
    /// </summary>
    private readonly List<(string Folder, PlannedBundle Bundle)> _folders = [];

    public BundlePlan(string contentFolder)
    {
        var bundles = new List<PlannedBundle>();
        string list = Path.Combine(contentFolder, "bundles.xml");
        foreach (var entry in ContentException.LoadXml(list).Root!.Elements())
        {
            bool isPackage = entry.Name == "package";
            // A <package> needs no name and gets a fixed one; flags that are absent are false.
            var bundle = new PlannedBundle(
                isPackage ? "package" : Required("name"), isPackage, (bool?)entry.Attribute("packaged") ?? false, (bool?)entry.Attribute("variants") ?? false);
            bundles.Add(bundle);
            // All folders of an entry share one bundle object.
            _folders.AddRange(Required("folders").Split(' ').Select(folder => (folder, bundle)));

            string Required(string attribute) => (string?)entry.Attribute(attribute) ??
                throw new ContentException(ContentFault.At(list, entry, ContentError.WrongValue, $"<{entry.Name}> lacks '{attribute}'."));
        }
        Bundles = bundles;
    }

    /// <summary>The bundles stand in the order in which they are downloaded.</summary>
    public IReadOnlyList<PlannedBundle> Bundles { get; }

    /// <summary>Null when no entry covers the id.</summary>
    public PlannedBundle? BundleOf(string id) =>
        _folders.Where(entry => id == entry.Folder || id.StartsWith(entry.Folder + '/', StringComparison.Ordinal))
            .OrderByDescending(entry => entry.Folder.Length).Select(entry => entry.Bundle).FirstOrDefault();
}

/// <param name="IsPackage">The one that is always open.</param>
public sealed record PlannedBundle(string Name, bool IsPackage, bool IsPackaged, bool HasVariants);
