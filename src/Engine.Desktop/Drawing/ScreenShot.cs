using System;
using System.IO;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>Writes what the window is about to show into a file, as the ending of its name says.</summary>
internal static unsafe class ScreenShot
{
    /// <summary>Of what loses a little: nobody sees it.</summary>
    private const int Quality = 80;

    public static bool CanWrite(string path) => FormatOf(path) is not null;

    /// <summary>Upside down, as the window has it.</summary>
    public static SKBitmap Take(GL gl, int width, int height)
    {
        var picture = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
        gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, (void*)picture.GetPixels());
        return picture;
    }

    /// <summary>Takes as long as many frames. Any thread may do it.</summary>
    /// <param name="longest">Larger pictures are made smaller, until no side has more pixels.</param>
    /// <exception cref="NotSupportedException">The name ends like no picture's.</exception>
    public static void Save(SKBitmap upsideDown, string path, int longest = int.MaxValue)
    {
        var format = FormatOf(path) ?? throw new NotSupportedException($"The name of a picture ends in .png, .jpg or .webp: {path}");
        var scale = Math.Min(1, (float)longest / Math.Max(upsideDown.Width, upsideDown.Height));
        using var picture = new SKBitmap(upsideDown.Info.WithSize((int)(upsideDown.Width * scale), (int)(upsideDown.Height * scale)));
        using (var canvas = new SKCanvas(picture))
        {
            canvas.Translate(0, picture.Height);
            canvas.Scale(scale, -scale);
            canvas.DrawBitmap(upsideDown, 0, 0, scale < 1 ? new SKSamplingOptions(SKCubicResampler.Mitchell) : SKSamplingOptions.Default);
        }

        if (Path.GetDirectoryName(Path.GetFullPath(path)) is { } folder)
        {
            Directory.CreateDirectory(folder);
        }

        using var file = File.Create(path);
        picture.Encode(file, format, Quality);
    }

    private static SKEncodedImageFormat? FormatOf(string path) => Path.GetExtension(path).ToUpperInvariant() switch
    {
        ".PNG" => SKEncodedImageFormat.Png,
        ".JPG" or ".JPEG" => SKEncodedImageFormat.Jpeg,
        ".WEBP" => SKEncodedImageFormat.Webp,
        _ => null,
    };
}
