using System;
using System.IO;
using System.Runtime;
using System.Security.Cryptography;

namespace Vantro.Game;

/// <summary>
/// Has the runtime note what code a run needs, so that the next one compiles it on another core before it is called. Damaged notes
/// would end the program: they are kept with a checksum, each serves one start, and each run writes into a file of its own, as the last one on the folder may still be ending.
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
        kept = Path.Combine(folder, program + ".kept");
        notes = Path.Combine(folder, $"{program}.{Environment.ProcessId}");
        foreach (var left in Directory.GetFiles(folder, program + "*"))
        {
            // By a run that was killed.
            if (left != kept)
            {
                File.Delete(left);
            }
        }

        if (File.Exists(kept))
        {
            File.Move(kept, notes);
            var content = File.ReadAllBytes(notes);
            File.Delete(notes);
            var end = Math.Max(0, content.Length - SHA256.HashSizeInBytes);
            if (SHA256.HashData(content.AsSpan(0, end)).AsSpan().SequenceEqual(content.AsSpan(end)))
            {
                File.WriteAllBytes(notes, content[..end]);
            }
        }

        ProfileOptimization.SetProfileRoot(folder);
        ProfileOptimization.StartProfile(Path.GetFileName(notes));
    }

    public void Dispose()
    {
        // Writes them.
        ProfileOptimization.StartProfile(null);
        try
        {
            var content = File.ReadAllBytes(notes);
            File.WriteAllBytes(notes, [.. content, .. SHA256.HashData(content)]);
            File.Move(notes, kept, overwrite: true);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // The next start takes a little longer.
        }
    }
}
