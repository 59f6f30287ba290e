using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Net.Http;
using System.Numerics;
using System.Runtime.InteropServices;
using System.Threading;
using Orvex.LocalServer;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine.Login;
using Vantro.Engine;
using Vantro.Engine.Content;
using Vantro.Engine.Desktop;
using Vantro.Engine.Desktop.Drawing;
using Vantro.Engine.Desktop.Ui;
using Vantro.Engine.Text;
using Vantro.Engine.Ui;
using Vantro.Game;
using Vantro.Orvex.Navigation;
using Vantro.Orvex.SlideShow;
using Vantro.OrvexServer.Models;

namespace Orvex.Benchmarks.Goals;

/// <summary>The whole game on the map, over a server that is a process of its own.</summary>
public sealed partial class PlayedMap : IDisposable
{
    const float FrameTime = 1 / 30f;

    static readonly TimeSpan s_patience = TimeSpan.FromMinutes(1);

    readonly string folder = Directory.CreateTempSubdirectory("orvex-map-").FullName;
    readonly ServerProcess server;
    readonly DesktopWindow? window;
    readonly UiPainters? painters;
    readonly GlDevice? device;

    /// <param name="isDrawn">Otherwise all but the drawing happens.</param>
    /// <param name="galaxies">So many copies of the galaxy lie side by side.</param>
    /// <param name="tellsStory"><inheritdoc cref="LocalServerOptions.TellsStory" path="/summary"/></param>
    public PlayedMap(bool isDrawn = false, int galaxies = 1, int width = 1280, int height = 720, bool tellsStory = true)
    {
        AppInfo.Identifier = "orvex";
        AppInfo.DataFolder = folder;
        AppInfo.CacheFolder = Path.Combine(folder, "cache");
        AssetLibrary.OpenPackage(ClientCode.Assemblies);
        server = ServerProcess.Start(folder, galaxies == 1 ? null : WideGalaxy.Write(Path.Combine(folder, "content"), galaxies), tellsStory);
        ClientSettings.Provide(server.Address.Url, server.Address.ApiKey, false);
        Screen.SetSize(width, height);
        if (isDrawn)
        {
            window = new DesktopWindow(new WindowOptions { Width = width, Height = height, OffScreen = true });
            painters = UiPainters.FromFolder(Path.Combine(AppInfo.PackageFolder, "content"))!;
            device = new GlDevice(window.Gl, painters);
            Fonts.Layouter = new TextLayouter(painters.Shaper) { SpriteAspect = painters.AspectOf };
            GraphicsDevice.Current = device;
            AssetLibrary.PictureReader = PictureFile.Read;
        }

        // The ways of signing in register themselves in each start.
        AuthenticationPlatformFactory.Reset();
        Loop.Begin(null, ClientCode.Assemblies);
        SlideShowDirector.Skip();
        Scenes.Load("MasterScene");
        RunUntil(() => Hub.SectionManager?.CurrentSection == SectionID.Starbase_Exterior);
        Run(30);
    }

    /// <summary>Frames follow each other at once, as fast as they are done.</summary>
    public bool IsHurried { get; set; }

    /// <summary>Pictures are only drawn of what is watched.</summary>
    public bool IsUnseen { get; set; }

    /// <summary>The player may look into them.</summary>
    public static long[] Systems => [.. GalaxyNode.Galaxy.NodeIds.Where(id => GalaxyNode.Galaxy.GetGalaxyNodeWithId(id).IsViewable)];

    public void Dispose()
    {
        Loop.End();
        Hub.Forget();
        GraphicsDevice.Current = null;
        device?.Dispose();
        painters?.Dispose();
        window?.Dispose();
        server.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>What "./play ctl" can do, and what that answers.</summary>
    public string Control(string command)
    {
        using var http = new HttpClient();
        using var request = new HttpRequestMessage(HttpMethod.Post, server.Address.Url + "/control") { Content = new StringContent(command) };
        request.Headers.Add("X-Api-Key", server.Address.ControlKey);
        using var reply = http.Send(request);
        reply.EnsureSuccessStatusCode();
        return new StreamReader(reply.Content.ReadAsStream()).ReadToEnd();
    }

    /// <summary>The server stands still, and its lines stay open. Only where a process can be halted.</summary>
    public void Silence(bool isSilent)
    {
        const int goOn = 18, halt = 19;
        if (OperatingSystem.IsLinux())
            kill(server.Id, isSilent ? halt : goOn);
    }

    /// <returns>The most that any frame of the way there took, and of the second after it.</returns>
    public FrameCost Enter(long system) => Go(SectionID.Navigation_System, system);

    public FrameCost Leave(long system) => Go(SectionID.Navigation_Galaxy, system);

    /// <summary>Fills the system that is shown, so that all fleets stay in view from as far away as players can look.</summary>
    public void Fill(long system, int fleets, int seconds)
    {
        Control($"fleets {system} {fleets} {seconds} {Crowd.Radius}");
        Watch(system, fleets);
    }

    /// <summary>Enters a system and waits until all its fleets are there with their models.</summary>
    /// <param name="distance">As a share of the farthest.</param>
    public void Watch(long system, int fleets, float distance = 1)
    {
        Enter(system);
        var map = NavigationSectionManager.Instance.NavigationManager;
        map.NavigationCamera.SetFocusPositionNow(Vector3.Zero);
        map.NavigationCamera.NavZoomCamera.Distance = map.NavigationCamera.NavZoomCamera.Maximum * distance;
        RunUntil(() => Crowd.Count().InView >= fleets);
        // Ships get their models one after the other.
        bool wasHurried = IsHurried;
        IsHurried = true;
        Run(fleets);
        IsHurried = wasHurried;
    }

    public FrameCost[] Run(int frames) => [.. Enumerable.Range(0, frames).Select(_ => Step())];

    public void RunUntil(Func<bool> condition)
    {
        for (var watch = Stopwatch.StartNew(); !condition(); Step())
        {
            if (watch.Elapsed > s_patience)
                throw new TimeoutException("The map doesn't get there.");
        }
    }

    /// <inheritdoc cref="Enter"/>
    public FrameCost GoHome(SectionID section) => Go(section, () => Hub.SectionManager.TriggerSectionChange(section, null), static () => true);

    FrameCost Go(SectionID section, long system) => Go(section, () => NavigationSectionManager.ChangeNavigationSection(section, system),
        () => NavigationSectionManager.Instance.NavigationManager.ViewData is { ChangeViewData.ChangingView: false } view
            && (section == SectionID.Navigation_Galaxy || view.ViewingAddress.System == system));

    FrameCost Go(SectionID section, Action begin, Func<bool> isShown)
    {
        var longest = default(FrameCost);
        var watch = Stopwatch.StartNew();
        begin();
        for (int left = IsHurried ? 5 : 30; left > 0; left -= IsThere() ? 1 : 0)
        {
            var frame = Step();
            longest = new FrameCost(Math.Max(longest.Processor, frame.Processor), Math.Max(longest.Clock, frame.Clock), Math.Max(longest.Bytes, frame.Bytes));
            if (watch.Elapsed > s_patience)
                throw new TimeoutException($"The game doesn't get to {section}: it is at {Hub.SectionManager.CurrentSection}, changing {Hub.SectionManager.IsSectionChangeInProgress}, {NavigationSectionManager.Instance?.NavigationManager.ViewData.ChangeViewData.ChangingView}, {NavigationSectionManager.Instance?.NavigationManager.ViewData.ViewingAddress}.");
        }

        return longest;

        bool IsThere() => Hub.SectionManager.CurrentSection == section && !Hub.SectionManager.IsSectionChangeInProgress && isShown();
    }

    /// <summary>
    /// Milliseconds of all cores that a drawn picture takes, once everything it shows has been worked out. Where the processor draws, that says
    /// how fast pictures can follow each other on a quiet machine, and hardly changes on a busy one.
    /// </summary>
    public double DrawAlone()
    {
        Loop.Step(FrameTime);
        window!.Gl.Finish();
        var before = Environment.CpuUsage.TotalTime;
        device!.DrawFrame();
        if (device.HasNewPicture)
            window.Show();
        window.Gl.Finish();
        return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds;
    }

    /// <summary>Runs a frame at its time.</summary>
    FrameCost Step()
    {
        long start = Stopwatch.GetTimestamp(), bytes = GC.GetAllocatedBytesForCurrentThread();
        double before = ThreadTime();
        Loop.Step(FrameTime);
        if (device != null && !IsUnseen)
        {
            device.DrawFrame();
            if (device.HasNewPicture)
                window!.Show();
        }

        var cost = new FrameCost(ThreadTime() - before, Stopwatch.GetElapsedTime(start).TotalMilliseconds, GC.GetAllocatedBytesForCurrentThread() - bytes);
        var rest = IsHurried ? TimeSpan.Zero : TimeSpan.FromSeconds(FrameTime) - Stopwatch.GetElapsedTime(start);
        if (rest > TimeSpan.Zero)
        {
            SpareTime.Use();
            Thread.Sleep(rest);
        }

        return cost;
    }

    /// <summary>What other programs do doesn't count in it.</summary>
    public static double ThreadTime()
    {
        const int clockOfThread = 3;
        if (!OperatingSystem.IsLinux())
            return Stopwatch.GetTimestamp() * 1000.0 / Stopwatch.Frequency;
        clock_gettime(clockOfThread, out var time);
        return time.Seconds * 1000.0 + time.Nanoseconds / 1e6;
    }

    [DllImport("libc")]
    static extern int clock_gettime(int clock, out Timespec time);

    [DllImport("libc")]
    static extern int kill(int process, int signal);

    struct Timespec
    {
        public long Seconds;
        public long Nanoseconds;
    }
}
