using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using Orvex.LocalServer.People;
using Vantro.Engine;
using Vantro.Engine.Content;
using Vantro.Engine.Desktop.Drawing;

namespace Orvex.ContentPacker;

/// <summary>
/// All that packed content depends on, in one line: files by their size and time, what refers to what, and the tools. It is kept beside the
/// packed folder, so that a change of the game's code, which changes none of it, packs nothing anew.
/// </summary>
internal sealed class PackingOrigin(string contentFolder, ContentTree tree, IEnumerable<(string From, string To)> references)
{
    private readonly string _line = Describe(contentFolder, tree, references);

    public bool IsOf(string packed) => Directory.Exists(packed) && File.Exists(FileOf(packed)) && File.ReadAllText(FileOf(packed)) == _line;

    /// <summary>Nothing is kept of a packing that found faults or broke off.</summary>
    public IReadOnlyList<ContentFault> Keep(string packed, Func<IReadOnlyList<ContentFault>> pack)
    {
        File.Delete(FileOf(packed));
        var faults = pack();
        if (faults.Count == 0)
            File.WriteAllText(FileOf(packed), _line);
        return faults;
    }

    private static string FileOf(string packed) => Path.TrimEndingDirectorySeparator(Path.GetFullPath(packed)) + ".origin";

    private static string Describe(string contentFolder, ContentTree tree, IEnumerable<(string From, string To)> references)
    {
        var lists = new[] { "", "texts", "portraits", "shop", "videos", "messages" }.Select(folder => Path.Combine(contentFolder, folder)).Where(Directory.Exists).SelectMany(Directory.GetFiles)
            .Concat([Path.Combine(contentFolder, "server", Person.File), Path.Combine(contentFolder, "server", "galaxy.xml")]).Where(File.Exists);
        var files = tree.Files.Select(tree.FullPath).Concat(lists).Distinct().Order(StringComparer.Ordinal)
            .Select(StampOf);
        var ties = references.Select(static pair => $"{pair.From} > {pair.To}").Order(StringComparer.Ordinal);
        return Hash(files.Concat(ties));
    }

    /// <summary>Tells a file as it is now from what it was.</summary>
    public static string StampOf(string path)
    {
        var file = new FileInfo(path);
        return $"{file.FullName} {file.Length} {file.LastWriteTimeUtc.Ticks}";
    }

    /// <summary>Of the given lines and of the tools, which make something else of them when they change.</summary>
    public static string Hash(IEnumerable<string> lines)
    {
        var tools = new[] { typeof(Packer), typeof(Hull), typeof(ShaderFile) }.Select(static type => type.Module.ModuleVersionId.ToString());
        return Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join('\n', tools.Concat(lines)))));
    }
}
