using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;

namespace Orvex.ContentPacker;

/// <summary>
/// The folder of packed content. A file that stays the same keeps its time, so that nothing is copied in vain; and what it was made from is
/// remembered beside the folder, so that it isn't made in vain either.
/// </summary>
public sealed class OutputFolder
{
    private readonly HashSet<string> _written = [];
    private readonly Dictionary<string, string> _origins = [], _lastOrigins = [];
    private readonly string _originsFile;

    public OutputFolder(string folder)
    {
        Folder = Path.TrimEndingDirectorySeparator(Path.GetFullPath(folder));
        _originsFile = Folder + ".origins";
        if (!File.Exists(_originsFile))
            return;
        foreach (string line in File.ReadAllLines(_originsFile))
            _lastOrigins[line[(line.IndexOf(' ') + 1)..]] = line[..line.IndexOf(' ')];
        // A run that breaks off leaves files that nobody has looked at.
        File.Delete(_originsFile);
    }

    public string Folder { get; }

    /// <summary>Makes a file unless it lies there, made from the same, and answers where that is.</summary>
    /// <param name="origin">A hash of all that it is made from.</param>
    public string Take(string path, string origin, Func<byte[]> make)
    {
        _origins[path] = origin;
        string target = Keep(path);
        if (_lastOrigins.GetValueOrDefault(path) != origin || !File.Exists(target))
            Write(path, make());
        return target;
    }

    /// <summary>Called when nothing was wrong with what was made.</summary>
    public void RememberOrigins() => File.WriteAllLines(_originsFile, _origins.Select(static file => $"{file.Value} {file.Key}"));

    public void Write(string path, byte[] content)
    {
        string target = Keep(path);
        if (!File.Exists(target) || !File.ReadAllBytes(target).AsSpan().SequenceEqual(content))
        {
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.WriteAllBytes(target, content);
        }
    }

    /// <summary>Takes a file as it is.</summary>
    public void Copy(string path, string source)
    {
        var (target, from) = (new FileInfo(Keep(path)), new FileInfo(source));
        if (target.Exists && target.Length == from.Length && target.LastWriteTimeUtc >= from.LastWriteTimeUtc)
            return;
        target.Directory!.Create();
        from.CopyTo(target.FullName, overwrite: true);
        target.LastWriteTimeUtc = from.LastWriteTimeUtc;
    }

    /// <summary>Deletes what earlier runs left and this one didn't write.</summary>
    public void RemoveOthers()
    {
        foreach (string file in Directory.GetFiles(Folder, "*", SearchOption.AllDirectories))
        {
            if (!_written.Contains(file))
                File.Delete(file);
        }
    }

    private string Keep(string path)
    {
        string target = Path.GetFullPath(Path.Combine(Folder, path));
        _written.Add(target);
        return target;
    }
}
