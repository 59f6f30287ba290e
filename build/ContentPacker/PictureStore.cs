using System;
using System.Collections.Concurrent;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using SkiaSharp;
using Svg.Skia;

namespace Orvex.ContentPacker;

/// <summary>
/// Keeps every painted picture, and what else takes long, under the hash of what it was made from and of the code that makes it, so that it is made
/// once for all source trees of this user. Deleting the folder does no harm.
/// </summary>
public sealed class PictureStore(string folder, long limit = 256 << 20)
{
    private static readonly ConcurrentDictionary<string, byte[]> s_painters = [];

    private readonly ConcurrentDictionary<string, Lazy<byte[]>> _underWay = [];

    private bool _hasGrown;

    public static PictureStore OfUser() =>
        new(Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "Orvex.Build", "pictures"));

    /// <param name="source">All that the painter looks at, but for the size.</param>
    /// <param name="painter">The folder of its code in Painting/.</param>
    public byte[] Take(ReadOnlySpan<byte> source, int divisor, Func<byte[]> paint, string painter = "", string extension = ".png")
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        hash.AppendData(s_painters.GetOrAdd(painter, HashOfPainter));
        hash.AppendData(BitConverter.GetBytes(divisor));
        hash.AppendData(source);
        string file = Path.Combine(folder, Convert.ToHexStringLower(hash.GetHashAndReset()) + extension);
        try
        {
            byte[] kept = File.ReadAllBytes(file);
            File.SetLastWriteTimeUtc(file, DateTime.UtcNow);
            return kept;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Several may want the same picture at once.
            var painting = _underWay.GetOrAdd(file, _ => new Lazy<byte[]>(() =>
            {
                byte[] painted = paint();
                Keep(file, painted);
                return painted;
            }));
            try
            {
                return painting.Value;
            }
            finally
            {
                _underWay.TryRemove(file, out _);
            }
        }
    }

    /// <summary>Deletes what was not used for longest, if the store has become too large.</summary>
    public void Trim()
    {
        if (!_hasGrown)
            return;
        long size = 0;
        foreach (var file in new DirectoryInfo(folder).GetFiles().OrderByDescending(file => file.LastWriteTimeUtc))
        {
            // Another build may have moved or deleted it by now.
            Try(() =>
            {
                size += file.Length;
                if (size > limit)
                    file.Delete();
            });
        }
    }

    /// <summary>Moved to its place when it is whole, since others may read and write at the same time.</summary>
    private void Keep(string file, byte[] picture) => Try(() =>
    {
        Directory.CreateDirectory(folder);
        string unfinished = Path.Combine(folder, Path.GetRandomFileName());
        File.WriteAllBytes(unfinished, picture);
        File.Move(unfinished, file, overwrite: true);
        _hasGrown = true;
    });

    /// <summary>Without the store everything is painted anew, which only takes longer.</summary>
    private static void Try(Action change)
    {
        try
        {
            change();
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
        }
    }

    private static byte[] HashOfPainter(string painter)
    {
        using var hash = IncrementalHash.CreateHash(HashAlgorithmName.SHA256);
        foreach (var library in new[] { typeof(SKBitmap), typeof(SKSvg) })
            hash.AppendData(library.Module.ModuleVersionId.ToByteArray());
        var own = typeof(PictureStore).Assembly;
        foreach (string name in own.GetManifestResourceNames().Where(name => Path.GetDirectoryName(name)?.Replace('\\', '/') == $"Painting/{painter}".TrimEnd('/')).Order(StringComparer.Ordinal))
        {
            using var code = own.GetManifestResourceStream(name)!;
            hash.AppendData(SHA256.HashData(code));
        }
        return hash.GetHashAndReset();
    }
}
