using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;
using System.Threading.Tasks;
using Orvex.ContentPacker.Checks;
using Vantro.Engine;
using Vantro.Engine.Desktop.Drawing;

namespace Orvex.ContentPacker;

/// <summary>
/// Remembers what the last check without a fault looked at. Most changes of the game's code alter nothing that content could name, and then
/// there is nothing to check or to pack.
/// </summary>
internal sealed class LastCheck(string root, ClientCode clientCode, IReadOnlyList<string> gameAssemblies, string packed)
{
    private readonly string _file = Path.TrimEndingDirectorySeparator(Path.GetFullPath(packed)) + ".checked";
    private readonly string _content = DescribeContent(root);

    /// <summary>Worked out beside the rest: after an edit of the content nobody has to wait for it.</summary>
    private readonly Task<string> _code = Task.Run(() => DescribeCode(clientCode, gameAssemblies));

    public bool StillHolds() => Directory.Exists(packed) && File.Exists(_file) && File.ReadAllLines(_file) is [var content, var code] && content == _content && code == _code.Result;

    public void Forget() => File.Delete(_file);

    public void Keep() => File.WriteAllLines(_file, [_content, _code.Result]);

    private static string DescribeContent(string root)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        // The last one brings the shaders whose values materials set.
        foreach (var tool in new[] { typeof(LastCheck), typeof(Hull), typeof(ShaderFile) })
            hash.AppendData(tool.Module.ModuleVersionId.ToByteArray());
        foreach (var file in FilesOfContent(root).OrderBy(static file => file.FullName, StringComparer.Ordinal))
            hash.AppendData(Encoding.UTF8.GetBytes($"{file.FullName} {file.Length} {file.LastWriteTimeUtc.Ticks}\n"));
        return Convert.ToHexStringLower(hash.GetHashAndReset());
    }

    private static string DescribeCode(ClientCode clientCode, IReadOnlyList<string> gameAssemblies)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (byte[] shape in gameAssemblies.AsParallel().AsOrdered().Select(AssemblyShape.HashOf))
            hash.AppendData(shape);
        // Two texts that change places leave the same words in the assembly, the id of a section is only a number there, and what animators are told isn't seen at all.
        foreach (string text in clientCode.Files.SelectMany(static code => CodeTextCheck.TextsNamedBy(code.Text).Concat(SectionNameCheck.SectionsEnteredBy(code.Text)).Concat(StateNameCheck.StatesToldBy(code.Text))))
            hash.AppendData(Encoding.UTF8.GetBytes(text));
        return Convert.ToHexStringLower(hash.GetHashAndReset());
    }

    private static IEnumerable<FileInfo> FilesOfContent(string root)
    {
        DirectoryInfo content = new(Path.Combine(root, "content")), source = new(Path.Combine(root, "src"));
        return content.EnumerateFiles()
            .Concat(content.EnumerateDirectories().Where(static folder => folder.Name != "node_modules").SelectMany(static folder => folder.EnumerateFiles("*", SearchOption.AllDirectories)))
            .Concat(source.EnumerateDirectories("Client*").SelectMany(static project => project.EnumerateFiles("*.xml", SearchOption.AllDirectories)))
            .Concat(RefusalTextCheck.FilesIn(source.FullName).Concat(DeedCheck.FilesIn(source.FullName)).Select(static file => new FileInfo(file)));
    }
}
