using System;
using System.Collections.Generic;
using System.IO;

namespace Orvex.ContentPacker;

/// <summary>The folder of packed content. A file that stays the same keeps its time, so that nothing is copied in vain.</summary>
public sealed class OutputFolder(string folder)
{
    private readonly HashSet<string> _written = [];

    public string Folder { get; } = Path.GetFullPath(folder);

    public byte[] Write(string path, byte[] content)
    {
        string target = Keep(path);
        if (!File.Exists(target) || !File.ReadAllBytes(target).AsSpan().SequenceEqual(content))
        {
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.WriteAllBytes(target, content);
        }
        return content;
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
