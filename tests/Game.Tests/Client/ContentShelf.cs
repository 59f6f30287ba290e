/*
 * Builds a content folder in a temporary directory that a server can be started on. The
 * constructor copies the shipped server tables and texts, Put writes bundles, and Mislabel
 * falsifies a version. Both end in Publish, which writes the whole index anew from _records. A
 * bundle has to be put before it is mislabelled or named among the needs of another.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using Orvex.LocalServer;
using Vantro.Engine;
using Vantro.Engine.Content;

namespace Orvex.Game.Tests.Client;

/// <summary>A content server's folder, whose bundles a test makes and changes.</summary>
internal sealed class ContentShelf
{
    /// <summary>
    /// The place in this list is also the number of the bundle: the index itself takes 0, so the
    /// first bundle put gets 1. Records are replaced but never removed, which keeps the numbers
    /// that others refer to valid.
    /// </summary>
    private readonly List<BundleRecord> _records = [new("master_index", "", 0, 0, [], [], 1, 0, [])];

    public ContentShelf()
    {
        // The rest of the server needs its tables.
        foreach (string file in Directory.GetFiles(LocalServerOptions.ShippedContent, "*", SearchOption.AllDirectories))
        {
            string path = Path.GetRelativePath(LocalServerOptions.ShippedContent, file);
            if (path.StartsWith("server", StringComparison.Ordinal) || path.StartsWith("texts", StringComparison.Ordinal))
            {
                Directory.CreateDirectory(Path.GetDirectoryName(Path.Combine(Folder, path))!);
                File.Copy(file, Path.Combine(Folder, path));
            }
        }
    }

    /// <summary>
    /// Initializers run before the body of the constructor, so the folder exists when the copying
    /// starts.
    /// </summary>
    public string Folder { get; } = Directory.CreateTempSubdirectory("orvex-content-").FullName;

    /// <summary>Makes a bundle of XML files, or makes it anew.</summary>
    /// <param name="name">With the variant, if it has one.</param>
    /// <param name="needs">The bundles that it refers to.</param>
    /// <param name="assets">Each with its id.</param>
    public void Put(string name, string[] needs, params (string Id, string Xml)[] assets)
    {
        var file = new MemoryStream();
        AssetBundle.Write(file, assets.Select(asset => (asset.Id, AssetKind.Authored, asset.Id + ".xml", Encoding.UTF8.GetBytes(asset.Xml))));
        string path = Path.Combine(Folder, "bundles", name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllBytes(path, file.ToArray());

        // The added empty text serves as the variant of a name without a dot: "ships" gives
        // "ships" and "", while "ships.hd" gives "ships" and "hd".
        string[] parts = [.. name.Split('.'), ""];
        int place = _records.FindIndex(bundle => bundle.FullName == name);
        var record = new BundleRecord(parts[0], parts[1], (ushort)(place < 0 ? _records.Count : place), 0,
            needs.Select(need => _records.Find(bundle => bundle.Name == need)!.Id).ToArray(), [], BundleVersion.Of(file.ToArray()), file.Length,
            assets.Select(asset => new AssetRecord(AuthoredFile.NameOf(asset.Id), NameHash.Of(asset.Id))).ToArray());
        // A bundle that is made anew keeps its number, so the needs of other bundles still point
        // to it.
        if (place < 0)
        {
            _records.Add(record);
        }
        else
        {
            _records[place] = record;
        }

        Publish();
    }

    /// <summary>Announces a version that isn't the file's.</summary>
    public void Mislabel(string name)
    {
        int place = _records.FindIndex(bundle => bundle.FullName == name);
        // Only the record changes and the file stays as it is, until the next Put of this name
        // sets the true version again.
        _records[place] = _records[place] with { Hash = _records[place].Hash + 2 };
        Publish();
    }

    private void Publish()
    {
        // The variants are worked out at each writing, because a new variant also changes the
        // records of those put before it.
        var records = _records.Select(bundle => bundle with
        {
            OtherVariants = _records.Where(other => other.Name == bundle.Name && other.Id != bundle.Id).Select(other => other.Id).ToArray(),
        });
        using var file = File.Create(Path.Combine(Folder, "bundles", "master_index"));
        AssetBundle.Write(file, [("master_index", AssetKind.Data, "", new BundleIndex(records.ToList(), []).Write())]);
    }
}
