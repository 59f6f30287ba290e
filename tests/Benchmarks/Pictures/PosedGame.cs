using System;
using System.IO;
using Orvex.Benchmarks.Goals;
using Orvex.Game.Tests.Bench;
using Orvex.LocalServer;
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Engine.Desktop.Drawing;

namespace Orvex.Benchmarks.Pictures;

/// <summary>Client and server on one clock that only the frames move, and with the same dice: each time it comes to the same moments.</summary>
sealed class PosedGame : PlayedGame
{
    readonly string folder = Directory.CreateTempSubdirectory("orvex-pictures-").FullName;
    readonly SteppedTime time = new();
    readonly LocalServerHost server;
    readonly HiddenWindow window;
    int frames;

    public PosedGame(int width, int height)
    {
        server = LocalServerHost.Start(new LocalServerOptions { DataFolder = Path.Combine(folder, "server"), Time = time, Seed = 1, OutlivesPowerCuts = false, TellsStory = false });
        Screen.SetSize(width, height);
        window = new HiddenWindow();
        Launch();
    }

    protected override TimeSpan Now => TimeSpan.FromSeconds(frames * FrameTime);

    public T Get<T>() => server.Get<T>();

    protected override ServerAddress Server => server.Address;

    public void Shoot(string path, int longest)
    {
        window.Device.DrawPicture();
        using var picture = ScreenShot.Take(window.Gl, Screen.Width, Screen.Height);
        ScreenShot.Save(picture, path, longest);
    }

    /// <summary>The player is away for a while, and comes back to what has happened meanwhile.</summary>
    public void Restart(TimeSpan away)
    {
        Quit();
        time.Advance(away.TotalSeconds);
        Launch();
    }

    public override void Dispose()
    {
        Quit();
        window.Dispose();
        server.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    void Launch()
    {
        Chance.Seed(1);
        GameClient.Begin(folder, server.Address, time);
        Step();
        // The game has thrown its dice by now.
        SharedDice.Seed(1);
        // Whoever comes back may be told news first.
        RunUntil(static () => GameClient.HasArrived);
        GoHome(SectionID.Starbase_Exterior);
    }

    void Quit()
    {
        GameClient.End();
        Traffic.Await(server);
    }

    protected override FrameCost Step()
    {
        frames++;
        Traffic.Step(time, FrameTime, server);
        return default;
    }
}
