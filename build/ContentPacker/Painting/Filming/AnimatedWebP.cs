using System;
using System.Buffers.Binary;
using System.IO;
using System.Text;

namespace Orvex.ContentPacker.Filming;

/// <summary>Joins pictures to a film. Each was encoded alone, side by side with others.</summary>
internal static class AnimatedWebP
{
    private const int FileHeader = 12;
    private const int ChunkHeader = 8;
    private const byte IsAnimated = 2;
    private const byte ReplacesOthers = 2;

    /// <param name="duration">Of each picture, in milliseconds.</param>
    /// <param name="pictures">WebP files of the film's size, without transparency.</param>
    public static byte[] Join(int width, int height, int duration, byte[][] pictures)
    {
        var chunks = new MemoryStream();
        Write(chunks, "VP8X", [IsAnimated, 0, 0, 0, .. Low24(width - 1), .. Low24(height - 1)]);
        Write(chunks, "ANIM", [0, 0, 0, 255, 0, 0]);
        foreach (byte[] picture in pictures)
            Write(chunks, "ANMF", [0, 0, 0, 0, 0, 0, .. Low24(width - 1), .. Low24(height - 1), .. Low24(duration), ReplacesOthers, .. PixelsOf(picture)]);

        var file = new MemoryStream();
        Write(file, "RIFF", [.. "WEBP"u8, .. chunks.ToArray()]);
        return file.ToArray();
    }

    /// <summary>The one chunk that a film takes over; colour profiles and the like stay behind.</summary>
    private static ReadOnlySpan<byte> PixelsOf(ReadOnlySpan<byte> file)
    {
        for (int at = FileHeader; at < file.Length;)
        {
            int length = ChunkHeader + BinaryPrimitives.ReadInt32LittleEndian(file[(at + 4)..]);
            length += length % 2;
            if (file[at..].StartsWith("VP8 "u8))
                return file.Slice(at, length);
            at += length;
        }
        throw new InvalidDataException("The picture has no pixels.");
    }

    private static void Write(Stream to, string name, byte[] content)
    {
        byte[] length = new byte[4];
        BinaryPrimitives.WriteInt32LittleEndian(length, content.Length);
        to.Write(Encoding.ASCII.GetBytes(name));
        to.Write(length);
        to.Write(content);
        if (content.Length % 2 != 0)
            to.WriteByte(0);
    }

    private static byte[] Low24(int number) => [(byte)number, (byte)(number >> 8), (byte)(number >> 16)];
}
