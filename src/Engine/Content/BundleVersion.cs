using System;
using System.Buffers.Binary;
using System.IO;
using System.Security.Cryptography;

namespace Vantro.Engine.Content;

/// <summary>The version of a bundle is told by its bytes: the same file has the same one, and a damaged file has another.</summary>
public static class BundleVersion
{
    /// <summary>A version is never 0, which stands for "no version".</summary>
    public static int Of(ReadOnlySpan<byte> file) => FromHash(SHA256.HashData(file));

    public static int OfFile(string path)
    {
        using var file = File.OpenRead(path);
        return FromHash(SHA256.HashData(file));
    }

    internal static int FromHash(byte[] sha256) => BinaryPrimitives.ReadInt32LittleEndian(sha256) | 1;
}
