using System;
using System.Collections.Generic;
using System.IO;
using System.IO.Compression;
using System.Linq;
using System.Text;

namespace Vantro.Engine.Content;

/// <summary>
/// A file of assets: a mark, the table, then each asset's bytes in the table's order. Reading one needs no lock and may happen on every thread.
/// </summary>
public sealed class AssetBundle : EngineObject
{
    private const uint Mark = 0x3142414F; // "OAB1"

    private readonly Stream file;
    private readonly Dictionary<string, AssetEntry> byName;

    private AssetBundle(Stream file)
    {
        this.file = file;
        using var reader = new BinaryReader(file, Encoding.UTF8, leaveOpen: true);
        if (reader.ReadUInt32() != Mark)
        {
            throw new InvalidDataException("This is no asset bundle, or one of another version.");
        }

        var entries = new List<AssetEntry>();
        long offset = 0;
        for (var left = reader.ReadInt32(); left > 0; left--)
        {
            entries.Add(new AssetEntry(reader.ReadString(), (AssetKind)reader.ReadByte(), reader.ReadString(), reader.ReadInt32(), reader.ReadInt32()) { Offset = offset });
            offset += entries[^1].StoredLength;
        }

        var start = file.Position;
        Assets = entries.Select(e => e with { Offset = e.Offset + start }).ToArray();
        // Only in the package can two assets share a name; its assets are looked up by their ids.
        byName = Assets.DistinctBy(static e => e.Name).ToDictionary(static e => e.Name);
        if (start + offset != file.Length)
        {
            throw new InvalidDataException("The asset bundle is cut off.");
        }
    }

    public IReadOnlyList<AssetEntry> Assets { get; }

    public static AssetBundle Open(string path) => Open(new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.ReadWrite | FileShare.Delete)).Named(path);

    public static AssetBundle Open(Stream seekable)
    {
        try
        {
            return new AssetBundle(seekable);
        }
        catch (Exception e)
        {
            seekable.Dispose();
            throw e as InvalidDataException ?? new InvalidDataException("The asset bundle is damaged.", e);
        }
    }

    /// <summary>Writes a bundle. The same assets give the same bytes.</summary>
    public static void Write(Stream target, IEnumerable<(string Id, AssetKind Kind, string Source, byte[] Content)> assets)
    {
        var stored = assets.OrderBy(static a => a.Id, StringComparer.Ordinal).AsParallel().AsOrdered().Select(static a => (Asset: a, Bytes: Deflate(a.Content))).ToList();
        using var writer = new BinaryWriter(target, Encoding.UTF8, leaveOpen: true);
        writer.Write(Mark);
        writer.Write(stored.Count);
        foreach (var ((id, kind, source, content), bytes) in stored)
        {
            writer.Write(id);
            writer.Write((byte)kind);
            writer.Write(source);
            writer.Write(content.Length);
            writer.Write(bytes.Length);
        }

        stored.ForEach(s => writer.Write(s.Bytes));
    }

    /// <summary>Loads an asset by its name; without a type as what it is.</summary>
    public AssetRequest LoadAsync(string name, Type? type = null) => Library.LoadAsync(this, name, type);

    /// <summary>Closes the file.</summary>
    /// <param name="withAssets">Ends all that was made of it, wherever it is in use.</param>
    public void Unload(bool withAssets)
    {
        Library.Remove(this, withAssets);
        DestroyNow(this);
    }

    public AssetEntry? Find(string name) => byName.GetValueOrDefault(name);

    public byte[] Read(AssetEntry asset)
    {
        var bytes = new byte[asset.StoredLength];
        lock (file)
        {
            file.Position = asset.Offset;
            file.ReadExactly(bytes);
        }

        if (asset.StoredLength == asset.Length)
        {
            return bytes;
        }

        var content = new byte[asset.Length];
        using var deflated = new DeflateStream(new MemoryStream(bytes), CompressionMode.Decompress);
        deflated.ReadExactly(content);
        return content;
    }

    private static AssetLibrary Library => AssetLibrary.Current ?? throw new InvalidOperationException("No content is open.");

    private protected override void Kill()
    {
        file.Dispose();
        MarkDestroyed();
    }

    private AssetBundle Named(string path)
    {
        Name = Path.GetFileNameWithoutExtension(path);
        return this;
    }

    /// <summary>Pictures and sounds are packed already: what hardly shrinks stays as it is.</summary>
    private static byte[] Deflate(byte[] content)
    {
        var packed = new MemoryStream();
        using (var deflate = new DeflateStream(packed, CompressionLevel.Optimal, leaveOpen: true))
        {
            deflate.Write(content);
        }

        return packed.Length < content.Length * 0.9 ? packed.ToArray() : content;
    }
}
