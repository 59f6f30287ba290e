using System;
using System.Globalization;
using System.IO;
using System.Linq;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Vantro.Engine;

/// <summary>Keeps paintings for the next start of the program, where the processor would take seconds to paint them again.</summary>
internal static class PaintingCache
{
    /// <summary>Each takes some ten megabytes.</summary>
    private const int Most = 8;

    /// <summary>How much of the disk is left to what can't be made again.</summary>
    private const long LeftFree = 512 * 1024 * 1024;

    private static string Folder => Path.Combine(AppInfo.CacheFolder, "paintings");

    /// <summary>Changes with everything that the picture depends on.</summary>
    public static string KeyOf(Material painter, int width, int height)
    {
        var values = painter.Values.Vectors.OrderBy(static v => v.Key).Select(static v => string.Create(CultureInfo.InvariantCulture, $"{v.Key}{v.Value}"));
        var all = string.Join('|', [painter.Shader.Text, .. painter.Keywords.Order(StringComparer.Ordinal), .. values]);
        return string.Create(CultureInfo.InvariantCulture, $"{width}x{height}-{NameHash.Of(all):x8}");
    }

    public static Texture? Find(string key, int width, int height, bool mips = true)
    {
        var file = new FileInfo(Path.Combine(Folder, key));
        var picture = new Texture(width, height, mips: mips) { Name = key, Filter = mips ? TextureFilter.Trilinear : TextureFilter.Bilinear };
        if (!file.Exists || file.Length != picture.Data.Length + sizeof(uint))
        {
            return null;
        }

        try
        {
            using var stream = file.OpenRead();
            stream.ReadExactly(picture.Data);
            var checksum = new byte[sizeof(uint)];
            stream.ReadExactly(checksum);
            if (BitConverter.ToUInt32(checksum) != ChecksumOf(picture.Data))
            {
                return null;
            }
        }
        catch (IOException)
        {
            return null;
        }

        picture.Apply(release: true);
        return picture;
    }

    public static void Keep(string key, RenderTexture painted, IGraphicsDevice device)
    {
        var picture = new Texture(painted.Width, painted.Height);
        device.Read(painted, picture);
        var (folder, bytes) = (Folder, picture.Data);
        Activity.RunUnseen("a painting for the next start", () => Write(folder, key, bytes));
    }

    internal static void Write(string folder, string key, byte[] bytes, long leftFree = LeftFree)
    {
        var file = Path.Combine(folder, key);
        try
        {
            Directory.CreateDirectory(folder);
            if (Disk.RoomIn(folder) < leftFree + bytes.Length)
            {
                return;
            }

            using (var stream = File.Create(file + ".new"))
            {
                stream.Write(bytes);
                stream.Write(BitConverter.GetBytes(ChecksumOf(bytes)));
            }

            File.Move(file + ".new", file, overwrite: true);
            foreach (var old in new DirectoryInfo(folder).GetFiles().OrderByDescending(static f => f.LastWriteTimeUtc).Skip(Most))
            {
                old.Delete();
            }
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            // Half a painting only takes room: the next start paints it anew.
            Discard(file + ".new");
        }
    }

    private static void Discard(string file)
    {
        try
        {
            File.Delete(file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
        }
    }

    private static uint ChecksumOf(byte[] picture)
    {
        uint sum = 0;
        foreach (var eightBytes in MemoryMarshal.Cast<byte, ulong>(picture))
        {
            sum = BitOperations.Crc32C(sum, eightBytes);
        }

        return sum;
    }
}
