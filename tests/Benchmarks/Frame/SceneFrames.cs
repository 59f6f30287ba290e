/*
 * Opens four scenes of the game one after the other with a single off-screen window and device,
 * and gives each a line with its mean processor time, its mean elapsed time and its number of new
 * pictures. Each scene runs for 120 frames to settle and then for 120 that count. Loop.End and
 * Hub.Forget come before the next scene begins.
 */
using System.Diagnostics;
using System.IO;
using System.Text;
using Vantro.Client.Core;
using Vantro.Engine;
using Vantro.Engine.Content;
using Vantro.Engine.Desktop;
using Vantro.Engine.Desktop.Drawing;
using Vantro.Engine.Desktop.Ui;
using Vantro.Engine.Text;
using Vantro.Engine.Ui;
using Vantro.Game;

namespace Orvex.Benchmarks.Frame;

/// <summary>
/// Scenes of the game as they are drawn, at thirty frames a second of their own time. Where the processor draws, its time over all cores
/// says more than the clock, which other programs hold up too.
/// </summary>
public sealed class SceneFrames : IMeasurement
{
    const int Frames = 120;

    public string Name => "scenes of the game at 1600 by 900, milliseconds a frame";

    public string Measure()
    {
        AssetLibrary.OpenPackage(ClientCode.Assemblies);
        ClientSettings.Provide("http://127.0.0.1:9", "key");
        using var window = new DesktopWindow(new WindowOptions { Width = 1600, Height = 900, OffScreen = true });
        using var painters = UiPainters.FromFolder(Path.Combine(AppInfo.PackageFolder, "content"));
        Fonts.Layouter = new TextLayouter(painters!.Shaper) { SpriteAspect = painters.AspectOf };
        using var device = new GlDevice(window.Gl, painters);
        GraphicsDevice.Current = device;
        Screen.SetSize(1600, 900);
        var result = new StringBuilder(device.Name);
        foreach (string scene in (string[])["Workshop", "Starbase", "Orbit", "Systems"])
        {
            Loop.Begin();
            FirstScene.Open(scene);
            Run();
            double before = ProcessorTime();
            long start = Stopwatch.GetTimestamp();
            int pictures = Run();
            // Both means are over all 120 frames, also those without a new picture. The
            // processor's may be the larger: four threads busy for 10 ms each add up to 40.
            result.Append($"\n{scene,-10} {(ProcessorTime() - before) / Frames,6:F1} of the processor, {Stopwatch.GetElapsedTime(start).TotalMilliseconds / Frames,6:F1} by the clock, {pictures} pictures in {Frames} frames");
            Loop.End();
            Hub.Forget();
        }

        // The device is disposed of on return, so Current must not point to it any more.
        GraphicsDevice.Current = null;
        return result.ToString();

        int Run()
        {
            int pictures = 0;
            for (int i = 0; i < Frames; i++)
            {
                // The scene's time goes by the step: a run is four seconds of it, however long the
                // drawing takes.
                Loop.Step(1 / 30f);
                device.DrawFrame();
                if (device.HasNewPicture)
                {
                    pictures++;
                    window.Show();
                }
            }

            return pictures;
        }
    }

    static double ProcessorTime()
    {
        using var process = Process.GetCurrentProcess();
        return process.TotalProcessorTime.TotalMilliseconds;
    }
}
