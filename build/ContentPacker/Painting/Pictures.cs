using System;
using System.IO;
using SkiaSharp;
using Svg.Skia;

namespace Orvex.ContentPacker;

/// <summary>Makes the PNG files of the bundles.</summary>
internal static class Pictures
{
    private static readonly SKSamplingOptions s_smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    public static byte[] Shrink(byte[] picture, int divisor)
    {
        using var codec = SKCodec.Create(new MemoryStream(picture)) ?? throw new InvalidDataException("The picture can't be read.");
        using var full = SKBitmap.Decode(codec);
        using var small = full.Resize(new SKSizeI(Math.Max(1, full.Width / divisor), Math.Max(1, full.Height / divisor)), s_smooth);
        return Encode(small);
    }

    /// <summary>Paints a drawing in the size that it names, times the scale.</summary>
    public static byte[] Paint(byte[] svg, float scale)
    {
        using var drawing = new SKSvg();
        var picture = drawing.Load(new MemoryStream(svg)) ?? throw new InvalidDataException("The drawing can't be read.");
        var size = picture.CullRect.Size;
        using var painted = new SKBitmap(Math.Max(1, (int)MathF.Round(size.Width * scale)), Math.Max(1, (int)MathF.Round(size.Height * scale)));
        using (var canvas = new SKCanvas(painted))
        {
            canvas.Scale(painted.Width / size.Width, painted.Height / size.Height);
            canvas.DrawPicture(picture);
        }
        return Encode(painted);
    }

    public static byte[] Encode(SKBitmap bitmap)
    {
        using var png = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return png.ToArray();
    }
}
