using System;
using System.Buffers.Binary;

namespace Vantro.Engine;

/// <summary>Unpacks ETC1 pictures, which desktop graphics cards can't read: blocks of 4 by 4 pixels in 8 bytes each.</summary>
public static class EtcPixels
{
    private const int Side = 4;
    private const int BlockSize = 8;
    private const int PixelSize = 4;

    private static readonly int[][] Brightness =
    [
        [2, 8, -2, -8], [5, 17, -5, -17], [9, 29, -9, -29], [13, 42, -13, -42],
        [18, 60, -18, -60], [24, 80, -24, -80], [33, 106, -33, -106], [47, 183, -47, -183],
    ];

    /// <summary>A texture with four channels, its rows in the order of the data.</summary>
    public static Texture Unpack(ReadOnlySpan<byte> blocks, int width, int height)
    {
        var texture = new Texture(width, height);
        var pixels = texture.Data.AsSpan();
        var at = 0;
        for (var y = 0; y < height; y += Side)
        {
            for (var x = 0; x < width; x += Side)
            {
                UnpackBlock(BinaryPrimitives.ReadUInt64BigEndian(blocks[at..]), pixels[((y * width + x) * PixelSize)..], width * PixelSize);
                at += BlockSize;
            }
        }

        texture.Apply();
        return texture;
    }

    /// <summary>A block has two halves, each with a colour; its pixels are that colour, darker or brighter by one of four steps.</summary>
    private static void UnpackBlock(ulong block, Span<byte> pixels, int rowSize)
    {
        var isBelow = Bits(block, 32, 1) == 1;
        Span<int> colors = stackalloc int[6];
        for (var channel = 0; channel < 3; channel++)
        {
            (colors[channel], colors[channel + 3]) = BaseColors(block, 56 - 8 * channel);
        }

        for (var pixel = 0; pixel < Side * Side; pixel++)
        {
            var (x, y) = (pixel / Side, pixel % Side);
            var half = (isBelow ? y : x) / 2;
            var step = Brightness[Bits(block, half == 0 ? 37 : 34, 3)][Bits(block, pixel + 16, 1) * 2 + Bits(block, pixel, 1)];
            var target = pixels.Slice(y * rowSize + x * PixelSize, PixelSize);
            for (var channel = 0; channel < 3; channel++)
            {
                target[channel] = (byte)Math.Clamp(colors[half * 3 + channel] + step, 0, byte.MaxValue);
            }

            target[3] = byte.MaxValue;
        }
    }

    /// <summary>Two values of 4 bits, or one of 5 and the difference of the other to it.</summary>
    private static (int First, int Second) BaseColors(ulong block, int shift)
    {
        if (Bits(block, 33, 1) == 0)
        {
            return (Bits(block, shift + 4, 4) * 17, Bits(block, shift, 4) * 17);
        }

        var first = Bits(block, shift + 3, 5);
        var second = first + (Bits(block, shift, 3) ^ 4) - 4;
        return (Widen(first), Widen(second & 31));
    }

    private static int Widen(int five) => five << 3 | five >> 2;

    private static int Bits(ulong block, int shift, int count) => (int)(block >> shift) & ((1 << count) - 1);
}
