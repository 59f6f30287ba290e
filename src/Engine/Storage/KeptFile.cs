using System;
using System.IO;

namespace Vantro.Engine;

/// <summary>A small file that must not get lost: it is replaced as a whole, and a twin beside it stands in when it is damaged.</summary>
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
    public static T? Read<T>(string path, Func<byte[], T?> parse) where T : class
    {
        if (TryRead(path, parse) is { } content)
        {
            return content;
        }

        var spare = TryRead(path + Twin, parse);
        try
        {
            if (File.Exists(path))
            {
                Log.Error($"{path} is damaged and was put aside.");
                File.Move(path, path + ".damaged", overwrite: true);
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

    private static T? TryRead<T>(string path, Func<byte[], T?> parse) where T : class => File.Exists(path) ? parse(File.ReadAllBytes(path)) : null;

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

        File.Move(path + ".new", path, overwrite: true);
    }
}
