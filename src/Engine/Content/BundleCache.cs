using System;
using System.Globalization;
using System.IO;
using System.Linq;

namespace Vantro.Engine.Content;

/// <summary>Downloaded bundles on the disk, by the address and the version that they were asked for with.</summary>
public static class BundleCache
{
    private const int ProbeSize = 65536;

    private static string Folder => Path.Combine(AppInfo.CacheFolder, "bundles");

    public static long UsedBytes => Directory.Exists(Folder) ? new DirectoryInfo(Folder).EnumerateFiles().Sum(static file => file.Length) : 0;

    /// <summary>Whether the disk takes a file, as a try shows.</summary>
    public static bool HasRoom
    {
        get
        {
            try
            {
                var file = NewFile();
                try
                {
                    File.WriteAllBytes(file, new byte[ProbeSize]);
                }
                finally
                {
                    File.Delete(file);
                }

                return true;
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                return false;
            }
        }
    }

    public static bool Contains(string url, int version) => version != 0 && File.Exists(PathOf(url, version));

    public static void Clear()
    {
        if (Directory.Exists(Folder))
        {
            Directory.Delete(Folder, recursive: true);
        }
    }

    internal static string PathOf(string url, int version) => Path.Combine(Folder, $"{NameOf(url)}-{version:x8}");

    /// <summary>Where a download collects its bytes, so that the cache never holds half a file.</summary>
    internal static string NewFile()
    {
        Directory.CreateDirectory(Folder);
        DeleteLeftovers();
        return Path.Combine(Folder, Guid.NewGuid().ToString("N") + ".part");
    }

    /// <summary>Takes the finished file, and lets go of the same bundle's other versions.</summary>
    internal static string Keep(string file, string url, int version)
    {
        var kept = PathOf(url, version);
        foreach (var old in Directory.GetFiles(Folder, NameOf(url) + "-*"))
        {
            if (old != kept)
            {
                File.Delete(old);
            }
        }

        File.Move(file, kept, overwrite: true);
        return kept;
    }

    /// <summary>Deletes a bundle that is of no use any more. What isn't of the cache stays.</summary>
    internal static void Forget(string file)
    {
        if (Path.GetDirectoryName(file) == Folder)
        {
            File.Delete(file);
        }
    }

    /// <summary>Deletes what programs that ended in the middle of a download left. A running one has written within the last day.</summary>
    private static void DeleteLeftovers()
    {
        // Files know the system's time alone.
        var dayAgo = TimeProvider.System.GetUtcNow().AddDays(-1);
        foreach (var part in new DirectoryInfo(Folder).EnumerateFiles("*.part"))
        {
            if (part.LastWriteTimeUtc < dayAgo)
            {
                part.Delete();
            }
        }
    }

    private static string NameOf(string url) => string.Create(
        CultureInfo.InvariantCulture, $"{NameHash.Of(url):x8}{NameHash.Of(url[(url.Length / 2)..]):x8}");
}
