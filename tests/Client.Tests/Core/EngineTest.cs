using System;
using System.IO;
using Halvane;
using Orvex.Game.Tests.Bench;
using Vantro.Engine;
using Vantro.Networking.Core;
using Xunit;

namespace Vantro.Client.Tests.Core;

/// <summary>Runs each test in an engine without a window, with a log to read and a data folder of its own.</summary>
public abstract class EngineTest : IDisposable
{
    const int MostFrames = 2000;

    readonly string folder = GameFolder.Create("orvex-test-");
    readonly RecordedLog log;

    protected EngineTest()
    {
        (AppInfo.DataFolder, AppInfo.CacheFolder) = (folder, Path.Combine(folder, "cache"));
        Chance.Seed(1);
        SharedDice.Seed(1);
        Screen.SetSize(1920, 1080);
        Loop.Begin(new SteppedTime());
        // It remembers the time of a frame by its number.
        DateTimeUtils.ResetDelta();
        log = new RecordedLog();
    }

    private protected RecordedLog Log => log;

    protected static void Step(int frames = 1, float seconds = 0.05f)
    {
        for (var i = 0; i < frames; i++)
        {
            ((SteppedTime)Clock.Source).Advance(seconds);
            Loop.Step(seconds);
        }
    }

    /// <summary>Runs frames until it has happened. Each waits for the work beside them, however long that takes.</summary>
    protected static void StepUntil(Func<bool> condition)
    {
        for (var left = MostFrames; !condition(); left--)
        {
            Assert.True(left > 0, "It did not happen.");
            Jobs.Await();
            Step();
        }
    }

    public virtual void Dispose()
    {
        Loop.End();
        CorePackage.Forget();
        Jobs.Await();
        GameFolder.Delete(folder);
    }
}
