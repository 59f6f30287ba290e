using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading.Tasks;
using Orvex.ContentPacker.Territories;
using Vantro.Engine;
using Vantro.Engine.Content;

namespace Orvex.ContentPacker;

/// <summary>The authored files of the source tree: those in content/, and the screens beside their classes.</summary>
public sealed class ContentTree : IAssetSource
{
    private static readonly string[] s_folders = ["templates", "scenes", "settings", "resources", "widgets", "models", "pictures", "films", "sounds"];
    private static readonly string[] s_built = ["bin", "obj"];

    private readonly Dictionary<string, ContentFile> _files = new(StringComparer.Ordinal);
    private readonly Dictionary<string, AuthoredFile> _authored = new(StringComparer.Ordinal);
    private readonly HashSet<string> _icons;
    private readonly string _root;

    /// <summary>A folder that is left out; null for none.</summary>
    private readonly string? _left;

    public ContentTree(string root, Action<ContentFault> report, bool isForPlayers = false)
    {
        _root = root;
        _left = isForPlayers ? Path.Combine(root, "src", "Client.Screens", "Tools", "Console") + Path.DirectorySeparatorChar : null;
        string content = Path.Combine(root, "content");
        // Territories take a while, and need nothing of what is read meanwhile.
        var territories = Task.Run(() => TerritorySource.Make(content, report));
        _icons = IconSource.NamesIn(content, report).ToHashSet();
        Add(Read(Path.Combine(content, Look.Id + ".xml"), content, "", report), report);
        foreach (string folder in s_folders)
            AddFolder(Path.Combine(content, folder), content, "", report);
        // The way into the game speaks before any text can be fetched.
        if (File.Exists(Path.Combine(content, "texts", "login.csv")))
            Add(Read(Path.Combine(content, "texts", "login.csv"), content, "resources/", report), report);
        foreach (string project in new[] { "Client", "Client.Screens" })
            AddFolder(Path.Combine(root, "src", project), Path.Combine(root, "src", project), "screens/", report, "*.xml");
        Faces = new FaceSource(content, report);
        AddFaces(report);
        AddThings(report);
        AddTerritories(TerritorySource.FileOf(content), territories.GetAwaiter().GetResult(), report);
    }

    public FaceSource Faces { get; }

    public IReadOnlyCollection<ContentFile> Files => _files.Values;

    public IReadOnlyCollection<AuthoredFile> Authored => _authored.Values;

    public string FullPath(ContentFile file) => Path.Combine(_root, file.Path);

    public bool Contains(string id) => _files.ContainsKey(id);

    public AuthoredFile? Open(string id) => _authored.GetValueOrDefault(id);

    public IEnumerable<string> FilesIn(string folder) => _authored.Keys.Where(id => id.StartsWith(folder + '/', StringComparison.Ordinal)).Order(StringComparer.Ordinal);

    public string? TemplateOf(string element) =>
        _authored.ContainsKey(AssetLibrary.SharedTemplates + element) ? AssetLibrary.SharedTemplates + element : null;

    /// <summary>Nobody looks at pictures here: that they exist is enough.</summary>
    public object? Load(string id, Type type)
    {
        if (type == typeof(Sprite) && id.StartsWith(AssetLibrary.Icon, StringComparison.Ordinal))
            return _icons.Contains(id[AssetLibrary.Icon.Length..]) ? new Sprite(id) : null;
        if (!_files.TryGetValue(id, out var file))
            return null;
        return file.Kind switch
        {
            AssetKind.Picture when type == typeof(Texture) => new Texture(1, 1),
            AssetKind.Picture when type == typeof(Sprite) => new Sprite(new Texture(1, 1)),
            AssetKind.Text when type == typeof(string) => "",
            AssetKind.Film when type == typeof(VideoClip) => new VideoClip([]),
            _ => null,
        };
    }

    private static AssetKind? KindOf(string path) => Path.GetExtension(path) switch
    {
        ".xml" => AssetKind.Authored,
        ".txt" or ".json" or ".csv" => AssetKind.Text,
        ".png" or ".jpg" or ".svg" or ".hull" or ".plan" or FilmSource.PosterExtension => AssetKind.Picture,
        FilmSource.Extension => AssetKind.Film,
        ".wav" or ".ogg" => AssetKind.Sound,
        _ => null,
    };

    private void AddFolder(string folder, string idRoot, string prefix, Action<ContentFault> report, string pattern = "*")
    {
        if (!Directory.Exists(folder))
            return;
        var files = Directory.GetFiles(folder, pattern, SearchOption.AllDirectories).Order(StringComparer.Ordinal)
            .Where(file => !Path.GetRelativePath(folder, file).Split(Path.DirectorySeparatorChar).Any(s_built.Contains) && (_left == null || !file.StartsWith(_left, StringComparison.Ordinal)));
        foreach (var file in files.AsParallel().AsOrdered().Select(file => Read(file, idRoot, prefix, report)))
            Add(file, report);
    }

    private void AddFaces(Action<ContentFault> report)
    {
        string path = Path.GetRelativePath(_root, Faces.File).Replace('\\', '/');
        foreach (string id in Faces.Ids)
            _files.Add(id, new ContentFile(id, AssetKind.Picture, path));
        foreach (var (id, xml) in Faces.Databases)
        {
            if (AuthoredFile.Read(id, Faces.File, new MemoryStream(xml), report) is { } authored)
                _authored.Add(id, authored);
            _files.Add(id, new ContentFile(id, AssetKind.Authored, path, xml));
        }
    }

    private void AddThings(Action<ContentFault> report)
    {
        if (!_authored.TryGetValue(ThingSource.Pictures, out var pictures) || !_authored.TryGetValue(ThingSource.Table, out var written))
            return;

        var things = new ThingSource(pictures);
        foreach (var (id, drawing) in things.LargePictures)
        {
            if (_files.TryGetValue(drawing, out var file))
                _files.Add(id, file with { Id = id, Scale = ThingSource.Scale });
        }
        byte[] table = things.MakeTable(written.Root);
        if (AuthoredFile.Read(ThingSource.Table, written.Path, new MemoryStream(table), report) is { } authored)
            _authored[ThingSource.Table] = authored;
        _files[ThingSource.Table] = _files[ThingSource.Table] with { Made = table };
    }

    private void AddTerritories(string path, byte[]? shapes, Action<ContentFault> report)
    {
        if (shapes is null || AuthoredFile.Read(TerritorySource.Asset, path, new MemoryStream(shapes), report) is not { } authored)
            return;
        _authored.Add(TerritorySource.Asset, authored);
        _files.Add(TerritorySource.Asset, new ContentFile(TerritorySource.Asset, AssetKind.Authored, Path.GetRelativePath(_root, path).Replace('\\', '/'), shapes));
    }

    private static SourceFile Read(string fullPath, string idRoot, string prefix, Action<ContentFault> report)
    {
        string id = prefix + Path.ChangeExtension(Path.GetRelativePath(idRoot, fullPath), null).Replace('\\', '/');
        // NAME.GROUP.xml stands beside a feature and adds to what others made: <All of="GROUP" /> takes it in.
        if (AuthoredFile.NameOf(id).Split('.') is [var name, var group])
            id = group + '/' + name;
        var kind = KindOf(fullPath);
        if (kind != AssetKind.Authored)
            return new SourceFile(fullPath, id, kind);
        using var xml = File.OpenRead(fullPath);
        var authored = AuthoredFile.Read(id, fullPath, xml, report);
        return new SourceFile(fullPath, authored?.Id ?? id, kind, authored);
    }

    private void Add(SourceFile file, Action<ContentFault> report)
    {
        var (fullPath, id, fileKind, authored) = file;
        if (fileKind is not { } kind)
        {
            report(new ContentFault(fullPath, 1, 1, ContentError.UnreadableFile, "Nothing in the game can read this kind of file."));
            return;
        }

        if (authored != null)
            _authored.TryAdd(id, authored);
        else if (kind == AssetKind.Authored)
            return;
        if (!_files.TryAdd(id, new ContentFile(id, kind, Path.GetRelativePath(_root, fullPath).Replace('\\', '/'))))
            report(new ContentFault(fullPath, 1, 1, ContentError.DuplicateName, $"{_files[id].Path} has the id '{id}' already. Give one of them another name."));
    }

    /// <param name="Kind">Null if nothing in the game can read it.</param>
    /// <param name="Authored">What stands in it, unless it is of another kind or damaged.</param>
    private sealed record SourceFile(string FullPath, string Id, AssetKind? Kind, AuthoredFile? Authored = null);
}
