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
    public static unsafe Texture Read(byte[] file)
    {
        using var codec = Open(file);
        var texture = Measure(codec);
        var info = new SKImageInfo(texture.Width, texture.Height, SKColorType.Bgra8888, SKAlphaType.Unpremul);
        fixed (byte* pixels = texture.Data)
        {
            if (codec.GetPixels(info, (nint)pixels) is not (SKCodecResult.Success or SKCodecResult.IncompleteInput))
            {
                throw new InvalidDataException("The picture is damaged.");
            }
        }

        Turn(texture.Data, info.Width * 4);
        texture.Apply();
        return texture;
    }

    /// <summary>The picture without its pixels.</summary>
    /// <exception cref="InvalidDataException">The bytes are no picture.</exception>
    public static Texture Measure(byte[] file)
    {
        using var codec = Open(file);
        return Measure(codec);
    }

    private static SKCodec Open(byte[] file) => SKCodec.Create(new MemoryStream(file)) ?? throw new InvalidDataException("The file is no picture.");

    private static Texture Measure(SKCodec codec)
    {
        var (width, height) = (codec.Info.Width, codec.Info.Height);
        // Most others are shown much smaller than they are.
        return new Texture(width, height, TextureFormat.ARGB32, mips: width * height <= MostShrunk) { Filter = TextureFilter.Trilinear };
    }

    /// <summary>
    /// Turns rows that begin at the top and pixels that begin with blue into ours, which begin below and with alpha. It happens in place, as the
    /// first picture to be drawn of a screen waits for it, and new memory takes longer than the work.
    /// </summary>
    private static void Turn(Span<byte> picture, int row)
    {
        var spare = new uint[row / 4];
        for (int low = 0, high = picture.Length - row; low <= high; low += row, high -= row)
        {
            var below = MemoryMarshal.Cast<byte, uint>(picture.Slice(low, row));
            var above = MemoryMarshal.Cast<byte, uint>(picture.Slice(high, row));
            BinaryPrimitives.ReverseEndianness(below, spare);
            BinaryPrimitives.ReverseEndianness(above, below);
            spare.CopyTo(above);
        }
    }
}
