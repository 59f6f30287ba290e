using System;
using System.Buffers;
using System.Buffers.Binary;
using System.Collections.Concurrent;
using System.IO;
using System.Numerics;
using System.Text;

namespace Vantro.Client.MurMur3;

/// <summary>The 32-bit MurmurHash3 behind every text id. Stored translations are found by it, so it never changes.</summary>
public static class MurMurHash3
{
    const uint Seed = 1701;

    // Texts are hashed on worker threads too, and the frame mustn't wait for them.
    static readonly ConcurrentDictionary<string, int> _cache = new();

    /// <summary>The hash of the text's UTF-8 bytes, remembered until the language changes.</summary>
    public static int Hash(string str) => _cache.GetOrAdd(str, HashUtf8);

    /// <summary>The hash of all that can still be read. Closes the stream.</summary>
    public static int Hash(Stream stream)
    {
        using (stream)
        {
            var bytes = new MemoryStream();
            stream.CopyTo(bytes);
            return Hash(bytes.GetBuffer().AsSpan(0, (int)bytes.Length));
        }
    }

    public static int Hash(ReadOnlySpan<byte> bytes)
    {
        var hash = Seed;
        var rest = bytes;
        for (; rest.Length >= sizeof(uint); rest = rest[sizeof(uint)..])
        {
            hash ^= Scramble(BinaryPrimitives.ReadUInt32LittleEndian(rest));
            hash = BitOperations.RotateLeft(hash, 13) * 5 + 0xe6546b64;
        }

        var tail = 0u;
        for (var i = 0; i < rest.Length; i++)
            tail |= (uint)rest[i] << (8 * i);

        return (int)Finish(hash ^ Scramble(tail) ^ (uint)bytes.Length);
    }

    public static void ClearCache() => _cache.Clear();

    static int HashUtf8(string str)
    {
        var buffer = ArrayPool<byte>.Shared.Rent(Encoding.UTF8.GetMaxByteCount(str.Length));
        try
        {
            return Hash(buffer.AsSpan(0, Encoding.UTF8.GetBytes(str, buffer)));
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(buffer);
        }
    }

    static uint Scramble(uint block) => BitOperations.RotateLeft(block * 0xcc9e2d51, 15) * 0x1b873593;

    static uint Finish(uint hash)
    {
        hash = (hash ^ hash >> 16) * 0x85ebca6b;
        hash = (hash ^ hash >> 13) * 0xc2b2ae35;
        return hash ^ hash >> 16;
    }
}
