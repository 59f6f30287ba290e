using Silk.NET.OpenGL;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>How OpenGL names the bytes of a texture format.</summary>
/// <param name="BlockBytes">Of four by four pixels in a compressed format, 0 in a plain one.</param>
internal readonly record struct PixelLayout(InternalFormat Internal, PixelFormat Format, PixelType Type, int BlockBytes = 0)
{
    public static PixelLayout? Of(TextureFormat format) => format switch
    {
        TextureFormat.Alpha8 => new(InternalFormat.R8, PixelFormat.Red, PixelType.UnsignedByte),
        TextureFormat.RGB24 => new(InternalFormat.Rgb8, PixelFormat.Rgb, PixelType.UnsignedByte),
        TextureFormat.RGBA32 => new(InternalFormat.Rgba8, PixelFormat.Rgba, PixelType.UnsignedByte),
        // Without a size the driver keeps the order of the channels: that of windows, for which software renderers have their fastest ways.
        TextureFormat.BGRA32 => new(InternalFormat.Rgba, PixelFormat.Bgra, PixelType.UnsignedByte),
        // And then it takes over the bytes as they are.
        TextureFormat.ARGB32 => new(InternalFormat.Rgba, PixelFormat.Bgra, PixelType.UnsignedInt8888),
        TextureFormat.RGB565 => new(InternalFormat.Rgb8, PixelFormat.Rgb, PixelType.UnsignedShort565),
        TextureFormat.RGBA4444 => new(InternalFormat.Rgba4, PixelFormat.Rgba, PixelType.UnsignedShort4444),
        TextureFormat.ARGB4444 => new(InternalFormat.Rgba4, PixelFormat.Bgra, PixelType.UnsignedShort4444Rev),
        TextureFormat.R16 => new(InternalFormat.R16, PixelFormat.Red, PixelType.UnsignedShort),
        TextureFormat.RG16 => new(InternalFormat.RG8, PixelFormat.RG, PixelType.UnsignedByte),
        TextureFormat.RHalf => new(InternalFormat.R16f, PixelFormat.Red, PixelType.HalfFloat),
        TextureFormat.RGHalf => new(InternalFormat.RG16f, PixelFormat.RG, PixelType.HalfFloat),
        TextureFormat.RGBAHalf => new(InternalFormat.Rgba16f, PixelFormat.Rgba, PixelType.HalfFloat),
        TextureFormat.RFloat => new(InternalFormat.R32f, PixelFormat.Red, PixelType.Float),
        TextureFormat.RGFloat => new(InternalFormat.RG32f, PixelFormat.RG, PixelType.Float),
        TextureFormat.RGBAFloat => new(InternalFormat.Rgba32f, PixelFormat.Rgba, PixelType.Float),
        TextureFormat.RGB9e5Float => new(InternalFormat.Rgb9E5, PixelFormat.Rgb, PixelType.UnsignedInt5999Rev),
        TextureFormat.DXT1 => new(InternalFormat.CompressedRgbaS3TCDxt1Ext, default, default, 8),
        TextureFormat.DXT5 => new(InternalFormat.CompressedRgbaS3TCDxt5Ext, default, default, 16),
        TextureFormat.BC4 => new(InternalFormat.CompressedRedRgtc1, default, default, 8),
        TextureFormat.BC5 => new(InternalFormat.CompressedRGRgtc2, default, default, 16),
        TextureFormat.BC6H => new(InternalFormat.CompressedRgbBptcUnsignedFloat, default, default, 16),
        TextureFormat.BC7 => new(InternalFormat.CompressedRgbaBptcUnorm, default, default, 16),
        _ => null,
    };
}
