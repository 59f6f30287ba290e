using System;
using System.Diagnostics;
using System.IO;
using Vantro.Engine.Content;
using Vantro.Engine.Desktop.Drawing;
using Vantro.Engine.Desktop.Ui;
using Vantro.Engine.Input;
using Vantro.Engine.Text;
using Vantro.Engine.Ui;

namespace Vantro.Engine.Desktop;

/// <summary>Runs the engine's frames in a window until the player or the game ends them.</summary>
public sealed class DesktopHost : IDisposable
{
    /// <summary>After a pause the game goes on where it was, not many seconds later.</summary>
    private const float LongestStep = 0.25f;

    private readonly DesktopWindow window;
    private readonly UiPainters? painters;
    private readonly GlDevice device;
    private readonly EventPump events;
    private readonly WindowDisplay display;
    private readonly SoundDevice sound;
    private readonly QuitSignals signals = new();
    private readonly FrameLimiter limiter = new();
    private (string Path, int Frame)? shot;

    /// <exception cref="NoDisplayException">There is no display, or one that cannot draw.</exception>
    public DesktopHost(WindowOptions options)
    {
        window = new DesktopWindow(options);
        painters = UiPainters.FromFolder(Path.Combine(AppInfo.PackageFolder, "content"));
        if (painters is not null)
        {
            Fonts.Layouter = new TextLayouter(painters.Shaper) { SpriteAspect = painters.AspectOf };
        }

        device = new GlDevice(window.Gl, painters);
        events = new EventPump(window);
        display = new WindowDisplay(window);
        GraphicsDevice.Current = device;
        AssetLibrary.PictureReader = PictureFile.Read;
        if (PackagedResources.Load<Texture>("Icon") is { } icon)
        {
            window.SetIcon(icon);
        }

        sound = new SoundDevice();
    }

    /// <summary>Saves a picture of a frame, and ends the program after it.</summary>
    public void ShootAndQuit(string path, int frame) => shot = (path, frame);

    /// <summary>Returns when the program is asked to end.</summary>
    public void Run()
    {
        Loop.Add(FramePhase.Drawing, Draw);
        var last = Stopwatch.GetTimestamp();
        while (!Loop.QuitRequested && !signals.Received)
        {
            events.Read();
            var now = Stopwatch.GetTimestamp();
            var step = (float)Stopwatch.GetElapsedTime(last, now).TotalSeconds;
            last = now;

            // A picture has to be the same each time that it is taken.
            Loop.Step(shot is null ? Math.Min(step, LongestStep) : 1f / Clock.TargetFrameRate);
            if (events.IsHidden)
            {
                events.WaitForOne();
            }
            else if (shot is null)
            {
                limiter.Wait(Clock.TargetFrameRate);
            }
        }

        Loop.Remove(FramePhase.Drawing, Draw);
    }

    public void Dispose()
    {
        GraphicsDevice.Current = null;
        signals.Dispose();
        display.Dispose();
        sound.Dispose();
        device.Dispose();
        Fonts.Layouter = new TextLayouter(new FixedWidthShaper());
        painters?.Dispose();
        window.Dispose();
    }

    private void Draw()
    {
        if (events.IsHidden)
        {
            return;
        }

        var isWanted = shot is { } last && Clock.Frame >= last.Frame;
        if (isWanted || Keyboard.WentDown(Key.F12))
        {
            device.DrawAnew();
        }

        device.DrawFrame();
        if (Keyboard.WentDown(Key.F12))
        {
            ScreenShot.Save(window.Gl, Screen.Width, Screen.Height, Path.Combine(AppInfo.DataFolder, "pictures", $"{DateTime.Now:yyyy-MM-dd HH.mm.ss}.png"));
        }

        if (isWanted)
        {
            ScreenShot.Save(window.Gl, Screen.Width, Screen.Height, shot!.Value.Path);
            Loop.Quit();
        }

        if (device.HasNewPicture)
        {
            window.Show();
        }
    }
}
