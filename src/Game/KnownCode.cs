using System;
using System.IO;
using System.Runtime;
using System.Security.Cryptography;

namespace Vantro.Game;

/// <summary>
/// Has the runtime note what code a run needs, so that the next one compiles it on another core before it is called. Damaged notes
/// would end the program: they are kept with a checksum, and each serves one start.
/// </summary>
internal sealed class KnownCode : IDisposable
{
    private readonly string notes;
    private readonly string kept;

    /// <summary>Null where nothing can be written: the start takes a little longer then.</summary>
    public static KnownCode? TryStart(string dataFolder, string program)
    {
        try
        {
            return new KnownCode(dataFolder, program);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    /// <param name="program">Which of those on this data folder: each runs other code.</param>
    public KnownCode(string dataFolder, string program)
    {
        var folder = Directory.CreateDirectory(Path.Combine(dataFolder, "cache", "code")).FullName;
        notes = Path.Combine(folder, program);
        kept = notes + ".kept";
        File.Delete(notes);
        if (File.Exists(kept))
        {
            var content = File.ReadAllBytes(kept);
            File.Delete(kept);
            var end = Math.Max(0, content.Length - SHA256.HashSizeInBytes);
            if (SHA256.HashData(content.AsSpan(0, end)).AsSpan().SequenceEqual(content.AsSpan(end)))
            {
                File.WriteAllBytes(notes, content[..end]);
            }
        }

        ProfileOptimization.SetProfileRoot(folder);
        ProfileOptimization.StartProfile(program);
    }

    public void Dispose()
    {
        // Writes them.
        ProfileOptimization.StartProfile(null);
        try
        {
            var content = File.ReadAllBytes(notes);
            File.WriteAllBytes(kept, [.. content, .. SHA256.HashData(content)]);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The next start takes a little longer.
        }
    }
}
