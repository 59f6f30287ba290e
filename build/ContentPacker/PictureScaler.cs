using System;
using SkiaSharp;

namespace Orvex.ContentPacker;

internal static class PictureScaler
{
    private static readonly SKSamplingOptions s_smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    public static byte[] Shrink(byte[] picture, int divisor)
    {
        using var full = SKBitmap.Decode(picture);
        using var small = full.Resize(new SKSizeI(Math.Max(1, full.Width / divisor), Math.Max(1, full.Height / divisor)), s_smooth);
        using var png = small.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }
}
