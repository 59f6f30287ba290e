using System;
using System.Collections.Generic;
using System.IO;
using System.Linq;
using System.Security.Cryptography;
using System.Text;

namespace Vantro.Engine.Content;

/// <summary>What the content build says about its bundles. The game's own indexes are made of it.</summary>
/// <param name="Bundles">All of them at the position of their <see cref="BundleRecord.Id"/>, or, for what ships with the program, just those.</param>
/// <param name="Missing">What doesn't ship, in the order in which it is best downloaded. Empty in the index of the server.</param>
public sealed record BundleIndex(IReadOnlyList<BundleRecord> Bundles, IReadOnlyList<BundleRecord> Missing)
{
    private const int ChecksumSize = 8;

    /// <summary>Reads the index, which vouches for all other files and so begins with a checksum of its own.</summary>
    public static BundleIndex Read(byte[] content)
    {
        if (content.Length < ChecksumSize || !ChecksumOf(content.AsSpan(ChecksumSize)).SequenceEqual(content.AsSpan(0, ChecksumSize)))
        {
            throw new InvalidDataException("The index of the bundles is damaged.");
        }

        using var reader = new BinaryReader(new MemoryStream(content, ChecksumSize, content.Length - ChecksumSize), Encoding.UTF8);
        return new BundleIndex(ReadBundles(reader), ReadBundles(reader));
    }

    public byte[] Write()
    {
        var content = new MemoryStream();
        using var writer = new BinaryWriter(content, Encoding.UTF8);
        WriteBundles(writer, Bundles);
        WriteBundles(writer, Missing);
        return [.. ChecksumOf(content.ToArray()), .. content.ToArray()];
    }

    private static ReadOnlySpan<byte> ChecksumOf(ReadOnlySpan<byte> content) => SHA256.HashData(content).AsSpan(0, ChecksumSize);

    private static BundleRecord[] ReadBundles(BinaryReader reader) => Repeat(reader, static r => new BundleRecord(
        r.ReadString(), r.ReadString(), r.ReadUInt16(), r.ReadUInt16(), Repeat(r, static r => r.ReadUInt16()), Repeat(r, static r => r.ReadUInt16()),
        r.ReadInt32(), r.ReadInt64(), Repeat(r, static r => new AssetRecord(r.ReadString(), r.ReadInt32()))));

    private static T[] Repeat<T>(BinaryReader reader, Func<BinaryReader, T> read)
    {
        var items = new T[reader.ReadUInt16()];
        for (var i = 0; i < items.Length; i++)
        {
            items[i] = read(reader);
        }

        return items;
    }

    private static void WriteBundles(BinaryWriter writer, IReadOnlyList<BundleRecord> bundles)
    {
        writer.Write((ushort)bundles.Count);
        foreach (var bundle in bundles)
        {
            writer.Write(bundle.Name);
            writer.Write(bundle.Variant);
            writer.Write(bundle.Id);
            writer.Write(bundle.Order);
            WriteIds(writer, bundle.Dependencies);
            WriteIds(writer, bundle.OtherVariants);
            writer.Write(bundle.Hash);
            writer.Write(bundle.FileSize);
            writer.Write((ushort)bundle.Assets.Count);
            foreach (var asset in bundle.Assets)
            {
                writer.Write(asset.Name);
                writer.Write(asset.HashedId);
            }
        }
    }

    private static void WriteIds(BinaryWriter writer, IReadOnlyList<ushort> ids)
    {
        writer.Write((ushort)ids.Count);
        foreach (var id in ids)
        {
            writer.Write(id);
        }
    }
}
