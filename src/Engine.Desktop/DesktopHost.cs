using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Text;
using System.Threading.Tasks;
using SDL;
using Tmds.DBus.Protocol;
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
    /// <summary>What comes as soon as usual needs no answer from the window.</summary>
    private static readonly TimeSpan UsualWait = TimeSpan.FromSeconds(1);

    private static readonly TimeSpan BetweenLooks = TimeSpan.FromMilliseconds(20);

    /// <summary>After a pause the game goes on where it was, not many seconds later.</summary>
    private const float LongestStep = 0.25f;

    /// <summary>While a picture takes long, so many frames for each one go on without: requests, routines and input don't wait for it.</summary>
    private const int MostUnseenFrames = 4;

    private readonly DesktopWindow window;
    private readonly UiPainters? painters;
    private readonly GlDevice device;
    private readonly EventPump events;
    private readonly WindowDisplay display;
    private readonly SoundDevice sound;
    private readonly BusNotices? notices;
    private readonly QuitSignals signals = new();
    private readonly FrameLimiter limiter = new();
    private readonly PressAnswer answer = new();
    private (string Path, int Frame)? shot;
    private TimeSpan drawingTime;
    private long lastStep;
    private bool wantsPicture;
    private readonly List<(string Path, int Longest, Action Done)> pictures = [];
    private Task saving = Task.CompletedTask;

    private bool MustEnd => Loop.QuitRequested || signals.Received;

    /// <summary>The picture for which a program was started is taken behind other windows, too.</summary>
    private bool IsHidden => events.IsHidden && shot is null;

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
        sound = new SoundDevice();
        events = new EventPump(window, sound);
        display = new WindowDisplay(window);
        Display.IsModeGiven = options.FullScreen || options.Width is not null;
        GraphicsDevice.Current = device;
        Screen.TakePicture = (path, longest, done) => pictures.Add((path, longest, done));
        AssetLibrary.PictureReader = PictureFile.Read;
        AssetLibrary.PictureMeasurer = PictureFile.Measure;
        VideoPlayer.FilmReader = FilmFile.Read;
        if (PackagedResources.Load<Texture>("Icon") is { } icon)
        {
            window.SetIcon(icon);
        }

        if (OperatingSystem.IsLinux() && !options.OffScreen)
        {
            notices = new BusNotices(options.Title, DBusAddress.Session, window.Raise);
            Notices.Host = notices;
        }
        else if (!options.OffScreen)
        {
            Notices.Host = events.Notices = new SystemNotices(window, options.Title);
        }

        // An empty picture: the driver compiles now what all need, while the game waits for its server anyway.
        device.DrawFrame();
    }

    /// <summary>Serves a program that can't open its own window: returns when the player has read it.</summary>
    public static unsafe void Tell(string title, string message) =>
        SDL3.SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, title, message, null);

    /// <summary>Returns when the player has chosen: false for the second answer. Whoever closes the question, or can't be asked, takes the first.</summary>
    public static unsafe bool Ask(string title, string question, string yes, string no)
    {
        fixed (byte* titleText = Encoding.UTF8.GetBytes(title + '\0'), text = Encoding.UTF8.GetBytes(question + '\0'), first = Encoding.UTF8.GetBytes(yes + '\0'),
            second = Encoding.UTF8.GetBytes(no + '\0'))
        {
            var buttons = stackalloc SDL_MessageBoxButtonData[]
            {
                new() { flags = SDL_MessageBoxButtonFlags.SDL_MESSAGEBOX_BUTTON_RETURNKEY_DEFAULT, buttonID = 0, text = first },
                new() { buttonID = 1, text = second },
            };
            var box = new SDL_MessageBoxData { flags = SDL_MessageBoxFlags.SDL_MESSAGEBOX_INFORMATION, title = titleText, message = text, numbuttons = 2, buttons = buttons };
            var answer = 0;
            SDL3.SDL_ShowMessageBox(&box, &answer);
            return answer != 1;
        }
    }

    /// <summary>Whether the name of a picture ends like one.</summary>
    public static bool CanShoot(string path) => ScreenShot.CanWrite(path);

    /// <summary>Saves a picture of a frame, and ends the program after it.</summary>
    public void ShootAndQuit(string path, int frame) => shot = (path, frame);

    /// <inheritdoc cref="DesktopWindow.Raise"/>
    public void Raise() => window.Raise();

    /// <summary>Waits for what the first frame needs. It may take long, so the window can be closed meanwhile.</summary>
    /// <returns>False when it was.</returns>
    public bool WaitFor(Task work)
    {
        for (var wait = UsualWait; Task.WaitAny([work], wait) < 0; wait = BetweenLooks)
        {
            events.Read();
            if (MustEnd)
            {
                return false;
            }
        }

        return true;
    }

    /// <summary>Returns when the program is asked to end.</summary>
    public void Run()
    {
        Loop.Add(FramePhase.Drawing, Draw);
        lastStep = Stopwatch.GetTimestamp();
        while (!MustEnd)
        {
            if (shot is null)
            {
                Step();
            }
            else
            {
                // A picture has to be the same each time that it is taken.
                events.Read();
                Loop.Step(1f / Clock.TargetFrameRate);
            }

            if (IsHidden)
            {
                events.WaitForOne();
            }
            else if (shot is null)
            {
                Rest();
            }
        }

        window.Remember();
        Screen.IsSeen = true;
        Loop.Remove(FramePhase.Drawing, Draw);
    }

    public void Dispose()
    {
        Task.WaitAny(saving);
        GraphicsDevice.Current = null;
        signals.Dispose();
        Notices.Withdraw();
        Notices.Host = null;
        notices?.Dispose();
        display.Dispose();
        sound.Dispose();
        device.Dispose();
        Fonts.Layouter = new TextLayouter(new FixedWidthShaper());
        painters?.Dispose();
        window.Dispose();
    }

    /// <summary>Makes up for the frames that the last picture took the time of, then draws the next one.</summary>
    private void Step()
    {
        var seconds = TakePassed();
        var unseen = Math.Min(MostUnseenFrames, (int)(drawingTime / Loop.FrameTime));
        for (var left = unseen; left >= 0 && !MustEnd; left--)
        {
            Screen.IsSeen = left == 0;
            events.Read();
            StepFrame(seconds / (unseen + 1));
        }

        answer.Show();
    }

    private void StepFrame(float seconds)
    {
        if (events.TakePress())
        {
            answer.Press();
        }

        answer.Step(seconds);
    }

    /// <summary>
    /// Passes the time until the next picture, with frames that nobody sees as long as results may wait for them. Who presses something
    /// sees what comes of it as soon as it stands.
    /// </summary>
    private void Rest()
    {
        Screen.IsSeen = false;
        SpareTime.Use();
        while (!MustEnd && limiter.Left(Clock.TargetFrameRate) is var left && left > FrameLimiter.SleepError)
        {
            if (answer.Stands)
            {
                limiter.Skip();
                return;
            }

            var time = Loop.FrameTime;
            if (events.WaitForPress(time < left ? time : left - FrameLimiter.SleepError) || time < left)
            {
                StepFrame(TakePassed());
            }
        }

        limiter.Wait(Clock.TargetFrameRate);
    }

    private float TakePassed()
    {
        var now = Stopwatch.GetTimestamp();
        var passed = (float)Stopwatch.GetElapsedTime(lastStep, now).TotalSeconds;
        lastStep = now;
        return Math.Min(passed, LongestStep);
    }

    private void Draw()
    {
        wantsPicture |= Keyboard.WentDown(Key.F12);
        if (IsHidden || !Screen.IsSeen || Screen.IsKept)
        {
            drawingTime = default;
            return;
        }

        var start = Stopwatch.GetTimestamp();
        DrawPicture();
        drawingTime = Stopwatch.GetElapsedTime(start);
    }

    private void DrawPicture()
    {
        if (events.TakeLostPicture())
        {
            device.ShowAgain();
        }

        var isWanted = shot is { } last && Clock.Frame >= last.Frame;
        if (isWanted || wantsPicture || pictures.Count > 0)
        {
            device.DrawPicture();
        }
        else
        {
            device.DrawFrame();
        }

        if (wantsPicture)
        {
            wantsPicture = false;
            SavePicture(Path.Combine(AppInfo.DataFolder, "pictures", $"{DateTime.Now:yyyy-MM-dd HH.mm.ss.fff}.png"), int.MaxValue, null);
        }

        foreach (var (path, longest, done) in pictures)
        {
            SavePicture(path, longest, done);
        }

        pictures.Clear();
        if (isWanted)
        {
            using var picture = ScreenShot.Take(window.Gl, Screen.Width, Screen.Height);
            ScreenShot.Save(picture, shot!.Value.Path);
            Loop.Quit();
        }

        if (device.HasNewPicture)
        {
            window.Show();
        }
    }

    /// <summary>Without room for a picture the game goes on.</summary>
    /// <param name="done">Called when it is there, or can't be.</param>
    private void SavePicture(string path, int longest, Action? done)
    {
        var picture = ScreenShot.Take(window.Gl, Screen.Width, Screen.Height);
        saving = Activity.RunUnseen("a picture of the window", () =>
        {
            try
            {
                using (picture)
                {
                    ScreenShot.Save(picture, path, longest);
                }
            }
            catch (Exception e) when (e is IOException or UnauthorizedAccessException)
            {
                Log.Warning($"No picture: {e.Message}");
            }

            if (done is not null)
            {
                MainThread.Post(done);
            }
        });
    }
}
