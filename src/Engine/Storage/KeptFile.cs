using System;
using System.IO;

namespace Vantro.Engine;

/// <summary>A small file that must not get lost: it is replaced as a whole, and a twin beside it stands in when it is damaged or can't be read.</summary>
internal static class KeptFile
{
    private const string Twin = ".copy";

    /// <summary>Nobody waits for the disk without this, as in a test.</summary>
    internal static bool OutlivesPowerCuts { get; set; } = true;

    public static void Write(string path, byte[] content)
    {
        Replace(path, content);
        Replace(path + Twin, content);
    }

    /// <param name="parse">Answers null for what can't be read.</param>
    /// <exception cref="IOException">The file may be whole, but it can't be opened, and has no twin.</exception>
    public static T? Read<T>(string path, Func<byte[], T?> parse) where T : class
    {
        var (content, obstacle) = TryRead(path, parse);
        if (content is not null)
        {
            return content;
        }

        var (spare, other) = TryRead(path + Twin, parse);
        if (spare is null && (obstacle ?? other) is { } fault)
        {
            throw new IOException($"{path} and its twin ({Twin}) can't be read. Give yourself the right to read them, or move both away to begin anew.", fault);
        }

        try
        {
            if (Path.Exists(path))
            {
                Log.Error($"{path} is damaged and was put aside.");
                PutAside(path);
            }

            if (spare is not null)
            {
                // Not everything is written again soon.
                Replace(path, File.ReadAllBytes(path + Twin));
            }
        }
        catch (Exception e) when (spare is not null && e is IOException or UnauthorizedAccessException)
        {
            // A disk can be full. The twin serves until it isn't.
        }

        return spare;
    }

    /// <summary>With what keeps it from being opened, if something does.</summary>
    private static (T? Content, Exception? Obstacle) TryRead<T>(string path, Func<byte[], T?> parse) where T : class
    {
        try
        {
            return (Path.Exists(path) ? parse(File.ReadAllBytes(path)) : null, null);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return (null, e);
        }
    }

    private static void Replace(string path, byte[] content)
    {
        var options = new FileStreamOptions { Mode = FileMode.Create, Access = FileAccess.Write };
        if (!OperatingSystem.IsWindows())
        {
            options.UnixCreateMode = UnixFileMode.UserRead | UnixFileMode.UserWrite;
        }

        using (var file = new FileStream(path + ".new", options))
        {
            file.Write(content);
            file.Flush(flushToDisk: OutlivesPowerCuts);
        }

        if (Directory.Exists(path))
        {
            PutAside(path);
        }

        File.Move(path + ".new", path, overwrite: true);
    }

    private static void PutAside(string path)
    {
        var aside = path + ".damaged";
        if (!Directory.Exists(path) && !Directory.Exists(aside))
        {
            File.Move(path, aside, overwrite: true);
            return;
        }

        for (var others = 1; Path.Exists(aside); others++)
        {
            aside = $"{path}.damaged-{others}";
        }

        Directory.Move(path, aside);
    }
}
