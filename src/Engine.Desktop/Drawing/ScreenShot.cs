using System.IO;
using Silk.NET.OpenGL;
using SkiaSharp;

namespace Vantro.Engine.Desktop.Drawing;

/// <summary>Writes what the window is about to show into a PNG file.</summary>
internal static unsafe class ScreenShot
{
    public static void Save(GL gl, int width, int height, string path)
    {
        var info = new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Opaque);
        using var upsideDown = new SKBitmap(info);
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        gl.PixelStore(PixelStoreParameter.PackAlignment, 1);
        gl.ReadPixels(0, 0, (uint)width, (uint)height, PixelFormat.Rgba, PixelType.UnsignedByte, (void*)upsideDown.GetPixels());

        using var picture = new SKBitmap(info);
        using (var canvas = new SKCanvas(picture))
        {
            canvas.Scale(1, -1, 0, height / 2f);
            canvas.DrawBitmap(upsideDown, 0, 0, SKSamplingOptions.Default);
        }

        if (Path.GetDirectoryName(Path.GetFullPath(path)) is { } folder)
        {
            Directory.CreateDirectory(folder);
        }

        using var file = File.Create(path);
        picture.Encode(file, SKEncodedImageFormat.Png, 100);
    }
}
