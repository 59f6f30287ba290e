using System;
using System.Buffers.Binary;

/// <summary>Writes a texture as an uncompressed TGA picture, which every tool reads. A file is the header and then the bytes.</summary>
public sealed class EncodeTGA(Texture texture, bool opaque) : IDisposable
{
    const int HeaderSize = 18;
    const byte TrueColour = 2;
    const byte BitsPerPixel = 32;

    public Texture? Texture { get; private set; } = texture;
    public bool Opaque { get; } = opaque;
    public byte[] TGAHeader { get; private set; } = [];

    /// <summary>Blue, green, red and alpha of each pixel, from the bottom row up.</summary>
    public byte[]? Bytes { get; private set; }

    public void Encode()
    {
        if (Texture == null)
            return;

        TGAHeader = new byte[HeaderSize];
        TGAHeader[2] = TrueColour;
        BinaryPrimitives.WriteUInt16LittleEndian(TGAHeader.AsSpan(12), (ushort)Texture.Width);
        BinaryPrimitives.WriteUInt16LittleEndian(TGAHeader.AsSpan(14), (ushort)Texture.Height);
        TGAHeader[16] = BitsPerPixel;

        Bytes = new byte[Texture.Width * Texture.Height * 4];
        var at = 0;
        for (var y = 0; y < Texture.Height; y++)
            for (var x = 0; x < Texture.Width; x++)
            {
                var pixel = Texture.GetPixel(x, y);
                Bytes[at++] = Channel(pixel.B);
                Bytes[at++] = Channel(pixel.G);
                Bytes[at++] = Channel(pixel.R);
                Bytes[at++] = Opaque ? byte.MaxValue : Channel(pixel.A);
            }
    }

    /// <summary>Cut, but what was read from a byte is that byte again.</summary>
    static byte Channel(float value) => (byte)Math.Clamp(value * byte.MaxValue + 0.001f, 0, byte.MaxValue);

    public void Dispose() => (Texture, Bytes) = (null, null);
}
