using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.IO;
using System.Linq;
using System.Runtime.InteropServices;
using System.Threading;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Vantro.Engine;
using Vantro.Networking.Core;

namespace Orvex.Benchmarks.Goals;

/// <summary>At the pace of the game's window, over a server that is a process of its own.</summary>
sealed partial class TimedMap : PlayedMap
{
    readonly string folder = Directory.CreateTempSubdirectory("orvex-map-").FullName;
    readonly Stopwatch watch = Stopwatch.StartNew();
    readonly ServerProcess server;
    readonly HiddenWindow? window;

    public TimedMap(bool isDrawn, int galaxies, int width, int height)
    {
        server = ServerProcess.Start(folder, galaxies == 1 ? null : WideGalaxy.Write(Path.Combine(folder, "content"), galaxies), tellsStory: false);
        Screen.SetSize(width, height);
        window = isDrawn ? new HiddenWindow() : null;
        Launch();
    }

    protected override TimeSpan Now => watch.Elapsed;

    protected override ServerAddress Server => server.Address;

    public override void Dispose()
    {
        GameClient.End();
        window?.Dispose();
        server.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    public override void LoseAnswers(int oneIn)
    {
        Control($"lose / 1 {oneIn * 3}");
        Control($"halve / 2 {oneIn * 3}");
        Control($"delay / 5 3 {oneIn * 3}");
    }

    /// <summary>What differs between two new starts, too, only goes on with the time.</summary>
    public override List<string> FindDifferences()
    {
        const int longestStart = 45;
        var (client, moment) = (new Possessions(), DateTimeUtils.UtcNow);
        // The new start comes to the same moment, up to which no fleet arrives and nothing is finished on the server.
        Control($"clock -{longestStart}");
        Restart();
        RunUntil(() => DateTimeUtils.UtcNow >= moment);
        var server = new Possessions();
        Restart();
        var moving = server.Compare(new Possessions()).Select(NameOf).ToHashSet();
        return client.Compare(server).FindAll(difference => !moving.Contains(NameOf(difference)));

        static string NameOf(string difference) => difference.Split(": client ")[0];
    }

    public override void Silence(bool isSilent)
    {
        const int goOn = 18, halt = 19;
        if (OperatingSystem.IsLinux())
            kill(server.Id, isSilent ? halt : goOn);
    }

    public override double DrawAlone()
    {
        Loop.Step(FrameTime);
        window!.Finish();
        var before = Environment.CpuUsage.TotalTime;
        window.Draw();
        window.Finish();
        return (Environment.CpuUsage.TotalTime - before).TotalMilliseconds;
    }

    void Restart()
    {
        GameClient.End();
        Launch();
    }

    void Launch()
    {
        GameClient.Begin(folder, server.Address, time: null);
        // Whoever has a mission may be led on at once.
        RunUntil(static () => GameClient.HasArrived);
        Run(30);
    }

    protected override FrameCost Step()
    {
        long start = Stopwatch.GetTimestamp(), bytes = GC.GetAllocatedBytesForCurrentThread();
        double before = ThreadClock.Now;
        Loop.Step(FrameTime);
        if (!IsUnseen)
            window?.Draw();

        var cost = new FrameCost(ThreadClock.Now - before, Stopwatch.GetElapsedTime(start).TotalMilliseconds, GC.GetAllocatedBytesForCurrentThread() - bytes);
        if (IsHurried)
            return cost;

        // As the window does it, also when a picture takes all the time there is.
        SpareTime.Use();
        var rest = TimeSpan.FromSeconds(FrameTime) - Stopwatch.GetElapsedTime(start);
        if (rest > TimeSpan.Zero)
            Thread.Sleep(rest);

        return cost;
    }

    [DllImport("libc")]
    static extern int kill(int process, int signal);
}
