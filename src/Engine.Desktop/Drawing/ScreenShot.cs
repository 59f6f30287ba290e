using System;
using System.IO;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>Writes what the window is about to show into a PNG file.</summary>
internal static unsafe class ScreenShot
{
    /// <param name="longest">Larger pictures are made smaller, until no side has more pixels.</param>
    public static void Save(GL gl, int width, int height, string path, int longest = int.MaxValue)
    {
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using var upsideDown = new SKBitmap(info);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
        gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, (void*)upsideDown.GetPixels());

        var scale = Math.Min(1, (float)longest / Math.Max(width, height));
        using var picture = new SKBitmap(info.WithSize((int)(width * scale), (int)(height * scale)));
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
        picture.Encode(file, SKEncodedImageFormat.Png, 100);
    }
}
