/*
 * Owns an off-screen window, the painters and the graphics device, and puts the device where the
 * engine looks for it until it is disposed of.
 */
using System;
using System.IO;
using Silk.NET.OpenGL;
using Vantro.Engine;
using Vantro.Engine.Content;
using Vantro.Engine.Desktop;
using Vantro.Engine.Desktop.Drawing;
using Vantro.Engine.Desktop.Ui;
using Vantro.Engine.Text;
using Vantro.Engine.Ui;

namespace Orvex.Benchmarks.Goals;

/// <summary>Draws the game as its window does, where nobody sees it.</summary>
sealed class HiddenWindow : IDisposable
{
    /// <summary>
    /// Takes its size from Screen, which must therefore be set before this is made.
    /// </summary>
    readonly DesktopWindow window = new(new WindowOptions { Width = Screen.Width, Height = Screen.Height, OffScreen = true });
    readonly UiPainters painters = UiPainters.FromFolder(Path.Combine(AppInfo.PackageFolder, "content"))!;

    public HiddenWindow()
    {
        // The device needs the window's GL and the painters; both are there by now, as fields are
        // set before the constructor's body runs.
        Device = new GlDevice(window.Gl, painters);
        Fonts.Layouter = new TextLayouter(painters.Shaper) { SpriteAspect = painters.AspectOf };
        GraphicsDevice.Current = Device;
        AssetLibrary.PictureReader = PictureFile.Read;
    }

    public GlDevice Device { get; }

    public GL Gl => window.Gl;

    /// <summary>Draws what has changed since the last frame.</summary>
    public void Draw()
    {
        Device.DrawFrame();
        if (Device.HasNewPicture)
            window.Show();
    }

    /// <summary>Waits for other threads that still draw.</summary>
    public void Finish() => window.Gl.Finish();

    /// <summary>
    /// The engine lets go of the device first, so that nothing draws with it any more. The rest
    /// goes in the reverse order of its making, the window last, since the device works with its
    /// GL.
    /// </summary>
    public void Dispose()
    {
        GraphicsDevice.Current = null;
        Device.Dispose();
        painters.Dispose();
        window.Dispose();
    }
}
