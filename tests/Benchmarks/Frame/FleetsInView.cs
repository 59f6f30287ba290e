/*
 * Starts a server process and the whole game in a temporary folder, then measures the navigation
 * map with several numbers of fleets. For each pass, Measure tells the server over HTTP how many
 * fleets there are to be, enters the system, waits until they are shown, takes a Sample and goes
 * back to the galaxy. Every frame goes through Step, which runs the loop and Draw between two
 * readings of Clock. Subclasses vary the counts, size, clock and drawing through the virtual
 * members.
 */
using System;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Net.Http;
using System.Runtime.InteropServices;
using System.Text;
using System.Threading;
using Orvex.LocalServer;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Content;
using Vantro.Engine.Ui;
using Vantro.Game;
using Vantro.Orvex.Navigation;

namespace Orvex.Benchmarks.Frame;

/// <summary>
/// The whole game without its drawing, over a system full of strangers: each takes a new course every ten seconds, and the server, a process
/// of its own, pushes each of them. Times are those of the frames' own thread, so that other programs don't count.
/// </summary>
public class FleetsInView : IMeasurement
{
    const int StarSystem = 1001;
    const int Frames = 600;

    // Seconds from one course of a fleet to its next.
    const int Busy = 10;
    /// <summary>
    /// A pause of over eleven days, so that no fleet is due for a new course while the pass at rest
    /// is measured.
    /// </summary>
    const int Silent = 1_000_000;

    const float FrameTime = 1 / 30f;

    public virtual string Name => "processor time of a frame without drawing, with fleets in view that the server moves";

    public virtual string Measure()
    {
        string folder = Directory.CreateTempSubdirectory("orvex-fleets-").FullName;
        AppInfo.Identifier = "orvex";
        AppInfo.DataFolder = folder;
        AppInfo.CacheFolder = Path.Combine(folder, "cache");
        AssetLibrary.OpenPackage(typeof(OrvexApp).Assembly);
        using var server = ServerProcess.Start(folder);
        ClientSettings.Provide(server.Address.Url, server.Address.ApiKey, false);
        Screen.SetSize(Size.Width, Size.Height);
        Loop.Begin(null, typeof(OrvexApp).Assembly);
        Scenes.Load("MasterScene");
        RunUntil(() => Hub.SectionManager?.CurrentSection == SectionID.Starbase_Exterior);

        var result = new StringBuilder();
        // With the counts 0, 200 and 2,000 the passes are (0, 10), (200, 10), (2000, 10) and
        // (2000, 1000000). Fleets needs at least one entry, as Fleets[^1] throws on an empty
        // array.
        foreach ((int fleets, int pause) in Fleets.Select(fleets => (fleets, Busy)).Append((Fleets[^1], Silent)))
        {
            Tell(server.Address, $"fleets {StarSystem} {fleets} {pause}");
            NavigationSectionManager.ChangeNavigationSection(SectionID.Navigation_System, StarSystem);
            RunUntil(() => Hub.SectionManager.CurrentSection == SectionID.Navigation_System);
            Run(60);
            NavigationSectionManager.Instance.NavigationManager.NavigationCamera.NavZoomCamera.ChangeToLevel(ZoomLevels.Far, false, 0);
            RunUntil(() => Shown >= fleets);
            // Ships get their models one after the other.
            Run(pause == Silent ? fleets : 120);
            result.Append($"\n{fleets,5} sent, {Shown,5} shown{(pause == Silent ? ", at rest" : "")}: {Sample()}");
            NavigationSectionManager.ChangeNavigationSection(SectionID.Navigation_Galaxy, StarSystem);
            RunUntil(() => Hub.SectionManager.CurrentSection == SectionID.Navigation_Galaxy);
            Run(60);
        }

        Loop.End();
        Directory.Delete(folder, recursive: true);
        return result.ToString();
    }

    protected virtual int[] Fleets => [0, 200, 2000];

    protected virtual (int Width, int Height) Size => (1600, 900);

    /// <summary>In milliseconds.</summary>
    protected virtual double Clock => ThreadTime();

    /// <summary>
    /// Called by Step between its two readings of Clock, so whatever an override does counts as
    /// part of the frame.
    /// </summary>
    protected virtual void Draw()
    {
    }

    static int Shown => Scenes.FindAll<NavigationFleetEntity>(includeInactive: false).Count();

    static void Tell(ServerAddress address, string command)
    {
        using var http = new HttpClient();
        using var request = new HttpRequestMessage(HttpMethod.Post, address.Url + "/control") { Content = new StringContent(command) };
        request.Headers.Add("X-Api-Key", address.ControlKey);
        using var reply = http.Send(request);
        reply.EnsureSuccessStatusCode();
    }

    string Sample()
    {
        // Allocated before the counter is read, so the array stays out of the bytes.
        var times = new double[Frames];
        long before = GC.GetAllocatedBytesForCurrentThread();
        int collections = GC.CollectionCount(0);
        for (int i = 0; i < Frames; i++)
            times[i] = Step();
        long bytes = (GC.GetAllocatedBytesForCurrentThread() - before) / Frames;
        Array.Sort(times);
        // Of 600 sorted times, index 300 serves as the median, and index 594 has only the five
        // longest after it.
        return $"{times[Frames / 2]:F2} ms (mean {times.Average():F2}, one in a hundred above {times[Frames * 99 / 100]:F2}), {bytes:N0} bytes, " +
               $"{GC.CollectionCount(0) - collections} collections in {Frames} frames";
    }

    void RunUntil(Func<bool> condition)
    {
        // The condition is tested before each step, so one that already holds costs no frame. The
        // limit is two minutes of real time.
        for (var watch = Stopwatch.StartNew(); !condition(); Step())
        {
            if (watch.Elapsed > TimeSpan.FromMinutes(2))
                throw new TimeoutException("The map doesn't get there.");
        }
    }

    void Run(int frames)
    {
        for (int i = 0; i < frames; i++)
            Step();
    }

    /// <summary>Runs a frame at its time; returns how long it took.</summary>
    double Step()
    {
        // This clock paces the frame, while Clock prices it. The sleep comes after the cost is
        // taken and so isn't counted: a frame of 12 ms sleeps about 21 of its 33. A late frame
        // sleeps for zero, and the lost time isn't made up.
        long start = Stopwatch.GetTimestamp();
        double before = Clock;
        Loop.Step(FrameTime);
        Draw();
        double taken = Clock - before;
        var rest = TimeSpan.FromSeconds(FrameTime) - Stopwatch.GetElapsedTime(start);
        Thread.Sleep(rest > TimeSpan.Zero ? rest : TimeSpan.Zero);
        return taken;
    }

    static double ThreadTime()
    {
        const int clockOfThread = 3;
        // Elsewhere than on Linux this is plain elapsed time, in which other programs count too.
        if (!OperatingSystem.IsLinux())
            return Stopwatch.GetTimestamp() * 1000.0 / Stopwatch.Frequency;
        clock_gettime(clockOfThread, out var time);
        return time.Seconds * 1000.0 + time.Nanoseconds / 1e6;
    }

    [DllImport("libc")]
    static extern int clock_gettime(int clock, out Timespec time);

    /// <summary>
    /// The C library fills this in place, so the order and width of the fields must match its own.
    /// ThreadTime turns 2 seconds and 500,000 nanoseconds into 2000.5 ms.
    /// </summary>
    struct Timespec
    {
        public long Seconds;
        public long Nanoseconds;
    }
}
