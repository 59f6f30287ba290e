using System;
using System.Buffers.Binary;
using System.IO;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>Makes textures of PNG and JPEG files. Any thread may do it.</summary>
public static class PictureFile
{
    /// <summary>A picture with more pixels fills the screen. Smaller copies of it would take a long frame to make, and nobody sees them.</summary>
    private const int MostShrunk = 1 << 20;

    /// <exception cref="InvalidDataException">The bytes are no picture.</exception>
    public static Texture Read(byte[] file)
    {
        using var codec = SKCodec.Create(new MemoryStream(file)) ?? throw new InvalidDataException("The file is no picture.");
        var info = new SKImageInfo(codec.Info.Width, codec.Info.Height, SKColorType.Bgra8888, SKAlphaType.Unpremul);
        using var bitmap = SKBitmap.Decode(codec, info) ?? throw new InvalidDataException("The picture is damaged.");

        // Most others are shown much smaller than they are.
        var texture = new Texture(info.Width, info.Height, TextureFormat.ARGB32, mips: info.Width * info.Height <= MostShrunk) { Filter = TextureFilter.Trilinear };
        Turn(bitmap.GetPixelSpan(), texture.Data, info.Width * 4);
        texture.Apply();
        return texture;
    }

    /// <summary>Turns rows that begin at the top and pixels that begin with blue into ours, which begin below and with alpha.</summary>
    private static void Turn(ReadOnlySpan<byte> from, Span<byte> to, int row)
    {
        for (var start = 0; start < from.Length; start += row)
        {
            var target = to.Slice(to.Length - start - row, row);
            BinaryPrimitives.ReverseEndianness(MemoryMarshal.Cast<byte, uint>(from.Slice(start, row)), MemoryMarshal.Cast<byte, uint>(target));
        }
    }
}
