using System;
using System.IO;
using Vantro.Engine;

namespace Vantro.Client.Core;

/// <summary>Reads and writes the files of one folder of the application's data.</summary>
public class DiskAccessor(string directoryName)
{
    const long BytesOfMebibyte = 1 << 20;

    string _filePath;

    public string DirName => directoryName;

    public string FilePath => _filePath ??= Path.GetFullPath(Path.Combine(AppInfo.DataFolder, directoryName));

    public byte[] GetBytes(string filename)
    {
        var path = PathOf(filename);
        return File.Exists(path) ? File.ReadAllBytes(path) : null;
    }

    /// <summary>Replaces the whole file, or leaves it as it was. Null when there is no room for it.</summary>
    public string WriteToDisk(byte[] bytes, string filename)
    {
        var path = PathOf(filename);
        if (bytes.Length / BytesOfMebibyte >= new DriveInfo(FilePath).AvailableFreeSpace / BytesOfMebibyte)
            return null;

        File.WriteAllBytes(path + ".new", bytes);
        File.Move(path + ".new", path, overwrite: true);
        return path;
    }

    public string WriteToDisk(string text, string filename)
    {
        var path = PathOf(filename);
        File.WriteAllText(path, text);
        return path;
    }

    /// <summary>Adds the text and a line break.</summary>
    public string AppendToFile(string text, string filename)
    {
        var path = PathOf(filename);
        File.AppendAllText(path, text + "\n");
        return path;
    }

    public bool TryDelete(string filename)
    {
        var path = PathOf(filename);
        var existed = File.Exists(path);
        File.Delete(path);
        return existed;
    }

    public void WipeFolder()
    {
        if (Directory.Exists(FilePath))
            Directory.Delete(FilePath, recursive: true);
        Directory.CreateDirectory(FilePath);
    }

    /// <summary>Some names are made of what a server sent: none may lead out of the folder.</summary>
    string PathOf(string filename)
    {
        Directory.CreateDirectory(FilePath);
        var path = Path.GetFullPath(Path.Combine(FilePath, filename));
        return path.StartsWith(FilePath + Path.DirectorySeparatorChar, StringComparison.Ordinal)
            ? path
            : throw new ArgumentException($"The file {filename} lies outside of {directoryName}.");
    }
}
