using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Threading.Tasks;

namespace Vantro.Client.Core;

/// <summary>Hears, on a worker, whether the bytes are on the disk, and the full path.</summary>
public delegate void BytesWrittenCallBack(bool success, string filename);

/// <summary>
/// Reads and writes the client's own files in one folder of its persistent data. Operations on one file follow each other;
/// only reading at once ever waits for them.
/// </summary>
public class DiskAccessor
{
    const long Mebibyte = 1 << 20;

    /// <summary>The last operation on each file that is still under way.</summary>
    static readonly Dictionary<string, Task> Pending = new();

    public DiskAccessor(string directoryName)
    {
        DirName = directoryName;
        FilePath = Path.GetFullPath(Path.Combine(AppInfo.DataFolder, directoryName));
    }

    public DiskAccessor(IEnumerable<string> directoryNames) : this(Path.Combine(directoryNames.ToArray()))
    {
    }

    public string DirName { get; }
    public string FilePath { get; }

    /// <summary>Lets the player put files elsewhere. Other names stay in the folder.</summary>
    public bool AcceptsFullPaths { get; init; }

    public int FileCountOnDisk => ListFiles().Count;

    public void WipeFolder()
    {
        Settle(FilePath + Path.DirectorySeparatorChar);
        if (Directory.Exists(FilePath))
            Directory.Delete(FilePath, true);
        Directory.CreateDirectory(FilePath);
    }

    public bool TryDelete(string filename)
    {
        string path = Settled(filename);
        if (!File.Exists(path))
            return false;
        File.Delete(path);
        return !File.Exists(path);
    }

    /// <summary>Renames a file that can't be used, so that a new one can take its place. That needs no right to read it.</summary>
    public bool TryPutAside(string filename)
    {
        string path = Settled(filename);
        try
        {
            File.Move(path, path + ".damaged", true);
            return true;
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    public bool DoesFileExistOnDisk(string filename) => File.Exists(FullPath(filename));

    public List<string> ListFiles() => Directory.EnumerateFiles(Folder()).Where(path => !path.Contains(".DS_Store")).ToList();

    /// <summary>Null when there is no such file.</summary>
    public byte[]? GetBytes(string filename)
    {
        string path = Settled(filename);
        return File.Exists(path) ? File.ReadAllBytes(path) : null;
    }

    public string GetString(string filename)
    {
        string path = Settled(filename);
        return File.Exists(path) ? File.ReadAllText(path) : "";
    }

    public string WriteToDisk(string text, string filename)
    {
        string path = Settled(filename);
        File.WriteAllText(path, text);
        return path;
    }

    /// <summary>Adds the text and a line break.</summary>
    public string AppendToFile(string text, string filename)
    {
        string path = Settled(filename);
        File.AppendAllText(path, text + "\n");
        return path;
    }

    /// <summary>Null when the disk is too full.</summary>
    public string? WriteToDisk(byte[] bytes, string filename)
    {
        string path = Settled(filename);
        if (!HasRoomFor(bytes.Length))
            return null;
        Replace(path, bytes);
        return path;
    }

    /// <summary>False when there is no such file. Otherwise the callback gets the bytes, or null and false, on a worker.</summary>
    public bool GetBytesAsync(string filename, Action<byte[]?, bool>? callBack)
    {
        string path = FullPath(filename);
        if (!File.Exists(path))
            return false;
        Enqueue(path, () => File.ReadAllBytes(path), callBack);
        return true;
    }

    /// <param name="create">Replaces the file; otherwise the bytes are added to it.</param>
    public void WriteToDiskAsync(byte[] bytes, BytesWrittenCallBack? callBack, bool create, string filename)
    {
        string path = FullPath(filename);
        if (!HasRoomFor(bytes.Length))
        {
            callBack?.Invoke(false, path);
            return;
        }
        Enqueue(path, () =>
        {
            if (create)
                Replace(path, bytes);
            else
                Append(path, bytes);
            return bytes;
        }, (_, success) => callBack?.Invoke(success, path));
    }

    static void Enqueue(string path, Func<byte[]> operation, Action<byte[]?, bool>? callBack)
    {
        Activity.Work activity = Activity.Begin("file " + Path.GetFileName(path));
        lock (Pending)
        {
            Task before = Pending.GetValueOrDefault(path, Task.CompletedTask);
            Task next = before.ContinueWith(_ => Run(operation, callBack, activity), TaskScheduler.Default);
            Pending[path] = next;
            next.ContinueWith(_ => Forget(path, next), TaskScheduler.Default);
        }
    }

    static void Run(Func<byte[]> operation, Action<byte[]?, bool>? callBack, Activity.Work activity)
    {
        using (activity)
        {
            byte[]? bytes = null;
            try
            {
                bytes = operation();
            }
            catch (Exception exception)
            {
                Debug.LogErrorFormat("[DISK ACCESSOR] {0}", exception);
            }
            callBack?.Invoke(bytes, bytes != null);
        }
    }

    static void Forget(string path, Task operation)
    {
        lock (Pending)
            if (Pending.GetValueOrDefault(path) == operation)
                Pending.Remove(path);
    }

    /// <summary>Waits for what is under way on one file, or in the whole folder.</summary>
    static void Settle(string path)
    {
        Task[] operations;
        lock (Pending)
            operations = Pending.Where(entry => entry.Key.StartsWith(path, StringComparison.Ordinal)).Select(entry => entry.Value).ToArray();
        Task.WaitAll(operations);
    }

    /// <summary>The file is the old one or the new one, never a part.</summary>
    static void Replace(string path, byte[] bytes)
    {
        string unfinished = path + ".new";
        File.WriteAllBytes(unfinished, bytes);
        File.Move(unfinished, path, true);
    }

    static void Append(string path, byte[] bytes)
    {
        using var file = new FileStream(path, FileMode.Append, FileAccess.Write, FileShare.None);
        file.Write(bytes);
    }

    bool HasRoomFor(int length) => length / Mebibyte < Disk.RoomIn(Folder()) / Mebibyte;

    /// <summary>The path of a file that nobody is at work on.</summary>
    string Settled(string filename)
    {
        string path = FullPath(filename);
        Settle(path);
        return path;
    }

    /// <summary>Some names are made of what a server sent: none may lead out of the folder.</summary>
    string FullPath(string filename)
    {
        if (AcceptsFullPaths && Path.IsPathFullyQualified(filename))
            return Path.GetFullPath(filename);
        string path = Path.GetFullPath(Path.Combine(Folder(), filename));
        return path.StartsWith(FilePath + Path.DirectorySeparatorChar, StringComparison.Ordinal)
            ? path
            : throw new ArgumentException($"The file {filename} lies outside of {DirName}.");
    }

    string Folder() => Directory.CreateDirectory(FilePath).FullName;
}
