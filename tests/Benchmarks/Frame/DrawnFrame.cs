/*
 * Adds the drawing of a GL device to the loop's Drawing phase and has BusyFrame do the measuring,
 * so that its figures take in the drawing. Window and device outlive that run.
 */
using Vantro.Engine;
using Vantro.Engine.Desktop;
using Vantro.Engine.Desktop.Drawing;

namespace Orvex.Benchmarks.Frame;

/// <summary>The busy frame with its drawing.</summary>
public sealed class DrawnFrame : IMeasurement
{
    public string Name => "the same, drawn at 960 by 540";

    public string Measure()
    {
        using var window = new DesktopWindow(new WindowOptions { Width = 960, Height = 540, OffScreen = true });
        using var device = new GlDevice(window.Gl, null);
        Screen.SetSize(960, 540);
        Loop.Add(FramePhase.Drawing, device.DrawFrame);
        string result = new BusyFrame().Measure();
        Loop.Remove(FramePhase.Drawing, device.DrawFrame);
        return result;
    }
}
