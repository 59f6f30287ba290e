/*
 * Runs the measurement of FleetsInView with a window, painters and a GL device around it. The base
 * class does all the steps and calls back here for the fleet counts, the size, the clock and Draw.
 * Draw needs the fields that Measure fills first, and it runs inside the timed part of each step.
 */
using System.Diagnostics;
using System.IO;
using Vantro.Engine;
using Vantro.Engine.Desktop;
using Vantro.Engine.Desktop.Drawing;
using Vantro.Engine.Desktop.Ui;
using Vantro.Engine.Text;
using Vantro.Engine.Ui;

namespace Orvex.Benchmarks.Frame;

/// <summary>The same with the drawing, by the clock: other programs hold it up.</summary>
public sealed class FleetsDrawn : FleetsInView
{
    DesktopWindow? window;
    GlDevice? device;

    public override string Name => "a frame of the map at 1280 by 720, drawn, with fleets in view that the server moves";

    /// <summary>
    /// The base repeats the last count at rest, which makes three passes: 0, 200 and 200 at rest.
    /// </summary>
    protected override int[] Fleets => [0, 200];

    protected override (int Width, int Height) Size => (1280, 720);

    protected override double Clock => Stopwatch.GetTimestamp() * 1000.0 / Stopwatch.Frequency;

    public override string Measure()
    {
        using (window = new DesktopWindow(new WindowOptions { Width = 1280, Height = 720, OffScreen = true }))
        using (var painters = UiPainters.FromFolder(Path.Combine(AppInfo.PackageFolder, "content")))
        using (device = new GlDevice(window.Gl, painters))
        {
            Fonts.Layouter = new TextLayouter(painters!.Shaper) { SpriteAspect = painters.AspectOf };
            GraphicsDevice.Current = device;
            string result = $"{device.Name}{base.Measure()}";
            // Cleared while the device still lives, since the using blocks dispose of it on
            // return.
            GraphicsDevice.Current = null;
            return result;
        }
    }

    protected override void Draw()
    {
        device!.DrawFrame();
        if (device.HasNewPicture)
            window!.Show();
    }
}
