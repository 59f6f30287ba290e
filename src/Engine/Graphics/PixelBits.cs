/*
 * Works out how many bytes a picture takes in a texture format, and reads or writes one pixel in a
 * few uncompressed formats. LengthOf, Read and Write all rest on the bit count from Of. For
 * blocked formats LengthOf rounds each side up to whole blocks, so 5 by 5 pixels of DXT1 take 4
 * blocks of 8 bytes, 32 in all. Nothing is kept between calls: Texture hands in its bytes with a
 * pixel index that it has clamped to the picture.
 */
using System;
using System.Runtime.InteropServices;

namespace Vantro.Engine;

/// <summary>Sizes and single pixels of the texture formats.</summary>
public static class PixelBits
{
    /// <summary>Bits of one pixel.</summary>
    public static int Of(TextureFormat format) => format switch
    {
        TextureFormat.PVRTC_RGB2 or TextureFormat.PVRTC_RGBA2 => 2,
        TextureFormat.DXT1 or TextureFormat.BC4 or TextureFormat.PVRTC_RGB4 or TextureFormat.PVRTC_RGBA4 or TextureFormat.ETC_RGB4
            or TextureFormat.EAC_R or TextureFormat.EAC_R_SIGNED or TextureFormat.ETC2_RGB or TextureFormat.ETC2_RGBA1 => 4,
        TextureFormat.Alpha8 or TextureFormat.DXT5 or TextureFormat.BC5 or TextureFormat.BC6H or TextureFormat.BC7
            or TextureFormat.EAC_RG or TextureFormat.EAC_RG_SIGNED or TextureFormat.ETC2_RGBA8 => 8,
        TextureFormat.ARGB4444 or TextureFormat.RGBA4444 or TextureFormat.RGB565 or TextureFormat.R16 or TextureFormat.RG16
            or TextureFormat.RHalf or TextureFormat.YUY2 => 16,
        TextureFormat.RGB24 => 24,
        TextureFormat.RGBAHalf or TextureFormat.RGFloat => 64,
        TextureFormat.RGBAFloat => 128,
        _ => 32,
    };

    /// <summary>Whether the format packs blocks of 4 by 4 pixels.</summary>
    public static bool IsBlocked(TextureFormat format) => format is >= TextureFormat.DXT1 and <= TextureFormat.PVRTC_RGBA4;

    /// <summary>Bytes of a picture of this size.</summary>
    public static int LengthOf(TextureFormat format, int width, int height) => IsBlocked(format)
        ? (width + 3) / 4 * ((height + 3) / 4) * Of(format) * 2
        : width * height * Of(format) / 8;

    internal static Color Read(ReadOnlySpan<byte> data, TextureFormat format, int pixel)
    {
        var size = Of(format) / 8;
        // RGB24 has 24 / 8 = 3 bytes, so pixel 5 is bytes 15 to 17. An index outside the data
        // makes Slice throw. Formats below 8 bits get a size of 0, and the switch then refuses
        // them.
        var p = data.Slice(pixel * size, size);
        // Alpha8 comes back as white with the stored alpha: a byte of 51 gives 0.2. RGBAFloat
        // takes the bytes as a Color just as they lie, so its field layout is part of the format.
        return format switch
        {
            TextureFormat.Alpha8 => new(1, 1, 1, p[0] / 255f),
            TextureFormat.RGB24 => Color.FromBytes(p[0], p[1], p[2]),
            TextureFormat.RGBA32 => Color.FromBytes(p[0], p[1], p[2], p[3]),
            TextureFormat.ARGB32 => Color.FromBytes(p[1], p[2], p[3], p[0]),
            TextureFormat.BGRA32 => Color.FromBytes(p[2], p[1], p[0], p[3]),
            TextureFormat.RFloat => new(MemoryMarshal.Read<float>(p), 0, 0),
            TextureFormat.RGBAFloat => MemoryMarshal.Read<Color>(p),
            _ => throw new NotSupportedException($"Single pixels of the format {format} can't be read."),
        };
    }

    /// <summary>
    /// Has to keep the same byte order for each format as Read, or a pixel comes back with its
    /// channels swapped.
    /// </summary>
    internal static void Write(Span<byte> data, TextureFormat format, int pixel, Color color)
    {
        var size = Of(format) / 8;
        var p = data.Slice(pixel * size, size);
        var packed = color.Packed;
        // Red is the lowest byte: 0x80FF4020 splits into r 0x20, g 0x40, b 0xFF and a 0x80.
        var (r, g, b, a) = ((byte)packed, (byte)(packed >> 8), (byte)(packed >> 16), (byte)(packed >> 24));
        switch (format)
        {
            case TextureFormat.Alpha8:
                p[0] = a;
                break;
            case TextureFormat.RGB24:
                (p[0], p[1], p[2]) = (r, g, b);
                break;
            case TextureFormat.RGBA32:
                (p[0], p[1], p[2], p[3]) = (r, g, b, a);
                break;
            case TextureFormat.ARGB32:
                (p[0], p[1], p[2], p[3]) = (a, r, g, b);
                break;
            case TextureFormat.BGRA32:
                (p[0], p[1], p[2], p[3]) = (b, g, r, a);
                break;
            // The float formats store the colour's own numbers, not the packed bytes, so they keep
            // finer steps than 1/255. RFloat drops all but red.
            case TextureFormat.RFloat:
                MemoryMarshal.Write(p, color.R);
                break;
            case TextureFormat.RGBAFloat:
                MemoryMarshal.Write(p, color);
                break;
            default:
                throw new NotSupportedException($"Single pixels of the format {format} can't be written.");
        }
    }
}
