/*
 * Draws the "Workshop" scene at full size in two ways, by the engine's batch through OpenGL and by
 * Skia from the current draw list. Contests opens an off-screen window, lets the scene settle,
 * draws each once and, if asked, saves both pictures for comparison. It is an iterator, so window,
 * device and scene stay alive while the contest runs and are taken down after it. DrawOurs leaves
 * its result in the shared pixel array, from which Save writes.
 */
using System;
using System.Collections.Generic;
using System.IO;
using System.Numerics;
using Silk.NET.OpenGL;
using SkiaSharp;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Engine.Content;
using Vantro.Engine.Desktop;
using Vantro.Engine.Desktop.Drawing;
using Vantro.Engine.Desktop.Ui;
using Vantro.Engine.Text;
using Vantro.Engine.Ui;
using Vantro.Game;

namespace Orvex.Benchmarks.Ui;

/// <summary>The workshop's user interface, laid out and changed, until its pixels lie in memory: by our batch and by Skia on the processor.</summary>
public sealed class ScreenBenchmark : IBenchmark
{
    private const int Width = 1920;
    private const int Height = 1080;

    /// <summary>
    /// Four bytes a pixel, 8,294,400 in all, kept between rounds so that none of them pays for a
    /// new array.
    /// </summary>
    private readonly byte[] _pixels = new byte[Width * Height * 4];

    public IEnumerable<Contest> Contests()
    {
        using var window = new DesktopWindow(new WindowOptions { Width = Width, Height = Height, OffScreen = true });
        using var painters = UiPainters.FromFolder(Path.Combine(AppInfo.PackageFolder, "content"))!;
        // Needs the window's GL, so it is made after the window and, being declared later,
        // disposed before it.
        using var device = new GlDevice(window.Gl, painters);
        Fonts.Layouter = new TextLayouter(painters.Shaper) { SpriteAspect = painters.AspectOf };
        Screen.SetSize(Width, Height);
        AssetLibrary.OpenPackage(ClientCode.Assemblies);
        ClientSettings.Provide("http://127.0.0.1:9", "key");
        Loop.Begin();
        FirstScene.Open("Workshop");
        // Until everything has faded in.
        for (int i = 0; i < 120; i++)
            Loop.Step(1 / 60f);

        using var skia = new SkiaScreen(painters, Width, Height);
        DrawOurs(window.Gl, device);
        skia.Draw(DrawList.Current);
        // An unset or empty variable saves nothing. The folder must exist, since creating a file
        // doesn't create it.
        if (Environment.GetEnvironmentVariable("SAVE_SCREENS") is { Length: > 0 } folder)
        {
            Save(Path.Combine(folder, "ours.png"));
            skia.Save(Path.Combine(folder, "skia.png"));
        }

        yield return new Contest("a full screen of controls, 1920 by 1080", () => DrawOurs(window.Gl, device), () => skia.Draw(DrawList.Current));
        Loop.End();
        Hub.Forget();
        Fonts.Layouter = new TextLayouter(new FixedWidthShaper());
    }

    private void DrawOurs(GL gl, GlDevice device)
    {
        // Nothing changes between the rounds, so the interface is invalidated to give the update
        // its work again.
        device.Ui.Invalidate();
        device.Ui.Update();
        gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        gl.Viewport(0, 0, Width, Height);
        gl.ClearColor(0, 0, 0, 1);
        gl.Clear(ClearBufferMask.ColorBufferBit);
        device.Ui.Draw(null, new Vector2(Width, Height));
        // Reading into memory waits until the drawing is finished; without it only the handing
        // over of commands would be timed.
        gl.ReadPixels<byte>(0, 0, Width, Height, PixelFormat.Rgba, PixelType.UnsignedByte, _pixels);
    }

    private void Save(string path)
    {
        using var picture = new SKBitmap(new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Opaque));
        // OpenGL gives the bottom row first and a picture begins at the top, so row 0 goes to row
        // 1079 and row 1079 to row 0.
        for (int y = 0; y < Height; y++)
            _pixels.AsSpan(y * Width * 4, Width * 4).CopyTo(picture.GetPixelSpan()[((Height - 1 - y) * Width * 4)..]);
        using var file = File.Create(path);
        picture.Encode(file, SKEncodedImageFormat.Png, 100);
    }
}
