/*
 * Turns a mesh into Base64 text over deflated bytes, and back. ToString writes the positions, the
 * texture coordinate sets, the number of parts and then each part; Parse must read them in that
 * same order. Normals, tangents and colours aren't written, so a parsed mesh has none.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics.CodeAnalysis;
using System.IO;
using System.IO.Compression;
using System.Runtime.InteropServices;

namespace Vantro.Engine;

/// <summary>A mesh that the build has made, as a word in an authored file. It keeps places, texture coordinates and triangles.</summary>
public sealed class PackedMesh(Mesh mesh) : IParsable<PackedMesh>
{
    public Mesh Mesh => mesh;

    public static PackedMesh Parse(string s, IFormatProvider? provider)
    {
        using var bytes = new MemoryStream();
        using (var packed = new DeflateStream(new MemoryStream(Convert.FromBase64String(s)), CompressionMode.Decompress))
        {
            packed.CopyTo(bytes);
        }

        // Copying left the position at the end, where the reader would find nothing.
        bytes.Position = 0;
        using var reader = new BinaryReader(bytes);
        var mesh = new Mesh();
        Read(reader, mesh.Positions);
        foreach (var set in mesh.Uv)
        {
            Read(reader, set);
        }

        // A new mesh already has one empty part, which would push the stored ones up by one.
        mesh.Parts.Clear();
        for (var parts = reader.ReadInt32(); parts > 0; parts--)
        {
            var part = new List<int>();
            Read(reader, part);
            mesh.Parts.Add(part);
        }

        // Bounds aren't stored; this measures them from the positions.
        mesh.Apply();
        return new PackedMesh(mesh);
    }

    public static bool TryParse([NotNullWhen(true)] string? s, IFormatProvider? provider, [MaybeNullWhen(false)] out PackedMesh result)
    {
        try
        {
            result = s is null ? null : Parse(s, provider);
        }
        catch (Exception e) when (e is FormatException or IOException)
        {
            // Bad Base64 or a list that is cut short ends here.
            result = null;
        }

        return result is not null;
    }

    public override string ToString()
    {
        using var bytes = new MemoryStream();
        // Closing the writer flushes the last deflated bytes, so it must happen before ToArray.
        using (var writer = new BinaryWriter(new DeflateStream(bytes, CompressionLevel.SmallestSize)))
        {
            Write(writer, mesh.Positions);
            foreach (var set in mesh.Uv)
            {
                Write(writer, set);
            }

            writer.Write(mesh.Parts.Count);
            mesh.Parts.ForEach(part => Write(writer, part));
        }

        return Convert.ToBase64String(bytes.ToArray());
    }

    private static void Write<T>(BinaryWriter writer, List<T> list) where T : unmanaged
    {
        // The count goes first, then the raw elements: three ints take 4 + 12 bytes.
        writer.Write(list.Count);
        writer.Write(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(list)));
    }

    private static void Read<T>(BinaryReader reader, List<T> list) where T : unmanaged
    {
        // The list needs its full length first, as the bytes are read straight into its storage.
        CollectionsMarshal.SetCount(list, reader.ReadInt32());
        reader.BaseStream.ReadExactly(MemoryMarshal.AsBytes(CollectionsMarshal.AsSpan(list)));
    }
}
