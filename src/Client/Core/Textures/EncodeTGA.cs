using System;
using System.Buffers.Binary;
using Vantro.Engine;

namespace Vantro.Client.Core;

/// <summary>Writes a readable texture as a TGA picture: the header, then the pixels.</summary>
public sealed class EncodeTGA(Texture texture, bool opaque) : IDisposable
{
    const int UncompressedTrueColour = 2;
    const int BitsPerPixel = 32;

    public Texture Texture { get; private set; } = texture;

    /// <summary>The texture's own alpha isn't written.</summary>
    public bool Opaque => opaque;

    public byte[] TGAHeader { get; private set; }
    public byte[] Bytes { get; private set; }

    public void Encode()
    {
        if (Texture == null)
            return;

        TGAHeader = new byte[18];
        TGAHeader[2] = UncompressedTrueColour;
        BinaryPrimitives.WriteUInt16LittleEndian(TGAHeader.AsSpan(12), (ushort)Texture.Width);
        BinaryPrimitives.WriteUInt16LittleEndian(TGAHeader.AsSpan(14), (ushort)Texture.Height);
        TGAHeader[16] = BitsPerPixel;

        Bytes = new byte[Texture.Width * Texture.Height * 4];
        for (int y = 0, at = 0; y < Texture.Height; y++)
            for (var x = 0; x < Texture.Width; x++, at += 4)
            {
                var color = Texture.GetPixel(x, y);
                (Bytes[at], Bytes[at + 1], Bytes[at + 2]) = (ByteOf(color.B), ByteOf(color.G), ByteOf(color.R));
                Bytes[at + 3] = opaque ? byte.MaxValue : ByteOf(color.A);
            }
    }

    public void Dispose() => (Texture, Bytes) = (null, null);

    // Cut, not rounded; but a channel read from a byte gives that byte again.
    static byte ByteOf(float channel) => (byte)Math.Clamp(channel * byte.MaxValue + 0.001f, 0, byte.MaxValue);
}
