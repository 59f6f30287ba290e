/*
 * Serves authored files from memory to a ContentLoader and gathers the faults of both reading and
 * loading in one list. The constructor reads each text first and then creates the loader, which
 * comes back to this object as its source of files, templates and assets.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Text;
using Vantro.Engine;
using Vantro.Engine.Content;

namespace Orvex.Engine.Tests.Content;

/// <summary>Authored files that stand in the test itself.</summary>
internal sealed class Library : IAssetSource
{
    private readonly Dictionary<string, AuthoredFile> _files = [];

    public Library(params (string Id, string Xml)[] files)
    {
        foreach (var (id, xml) in files)
            _files.Add(id, AuthoredFile.Read(id, id + ".xml", new MemoryStream(Encoding.UTF8.GetBytes(xml)), Faults.Add)!);
        // Classes are looked up in this test assembly, so the behaviours beside this class can be
        // used as elements.
        Loader = new ContentLoader(new ContentTypes(typeof(Library).Assembly), this, Faults.Add);
    }

    public ContentLoader Loader { get; }

    public List<ContentFault> Faults { get; } = [];

    public AuthoredFile? Open(string id) => _files.GetValueOrDefault(id);

    /// <summary>
    /// The slash keeps "parts" from matching "partsOfOthers/Lost", while "parts/inner/Right" still
    /// matches.
    /// </summary>
    public IEnumerable<string> FilesIn(string folder) => _files.Keys.Where(id => id.StartsWith(folder + '/', StringComparison.Ordinal));

    /// <summary>
    /// A file can be used as an element of its own name, unless its root is a scene.
    /// </summary>
    public string? TemplateOf(string element) => _files.ContainsKey(element) && _files[element].Root.Name != AuthoredFile.SceneElement ? element : null;

    /// <summary>
    /// One sprite is known; null for the rest means there is no such asset.
    /// </summary>
    public object? Load(string id, Type type) => id == "icon:ship" ? new Sprite("ship") : null;

    /// <summary>The faults in short: "Row(3,5) UnknownField".</summary>
    public string Report() => string.Join('\n', Faults.Select(f => $"{Path.GetFileNameWithoutExtension(f.File)}({f.Line},{f.Column}) {f.Error}"));
}
