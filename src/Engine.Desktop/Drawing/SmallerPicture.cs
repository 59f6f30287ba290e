using System;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>Makes pictures half as large, for where they are seen from afar.</summary>
internal static class SmallerPicture
{
    private const uint NoLowestBits = 0xFEFEFEFE;

    /// <param name="pixels">Of four bytes, in any order.</param>
    /// <param name="smaller">Has room for the new picture. It may be where the old one lies.</param>
    /// <param name="width">Becomes that of the new picture, as <paramref name="height"/> does: half of it, but at least one pixel.</param>
    public static void Make(ReadOnlySpan<uint> pixels, Span<uint> smaller, ref int width, ref int height)
    {
        var (columns, rows) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
        for (var y = 0; y < rows; y++)
        {
            var below = pixels.Slice(First(y, rows, height) * width, width);
            var above = pixels.Slice(Math.Min(First(y, rows, height) + 1, height - 1) * width, width);
            for (var x = 0; x < columns; x++)
            {
                var left = First(x, columns, width);
                var right = Math.Min(left + 1, width - 1);
                // One mean is rounded down and the other up, so that pictures don't get darker from size to size.
                var (a, b) = (Lower(below[left], above[left]), Lower(below[right], above[right]));
                smaller[y * columns + x] = (a | b) - (((a ^ b) & NoLowestBits) >> 1);
            }
        }

        (width, height) = (columns, rows);
    }

    /// <summary>The first of the two pixels in the middle of what becomes one. Of an odd number some are left out, spread over the whole.</summary>
    private static int First(int at, int count, int size) => size == 2 * count ? 2 * at : Math.Max(0, ((2 * at + 1) * size - count) / (2 * count));

    /// <summary>The mean of each byte.</summary>
    private static uint Lower(uint a, uint b) => (a & b) + (((a ^ b) & NoLowestBits) >> 1);
}
