using System;
using System.IO;
using System.Threading;
using Vantro.Engine;
using Xunit;

namespace Vantro.Client.Tests.Core;

/// <summary>Runs each test in an engine without a window, with a log to read and a data folder of its own.</summary>
public abstract class EngineTest : IDisposable
{
    const int MostFrames = 2000;

    readonly string folder = Directory.CreateTempSubdirectory("orvex-test-").FullName;
    readonly RecordedLog log;

    protected EngineTest()
    {
        (AppInfo.DataFolder, AppInfo.CacheFolder) = (folder, Path.Combine(folder, "cache"));
        Loop.Begin();
        log = new RecordedLog();
    }

    private protected RecordedLog Log => log;

    protected static void Step(int frames = 1, float seconds = 0.05f)
    {
        for (var i = 0; i < frames; i++)
            Loop.Step(seconds);
    }

    /// <summary>Runs frames until it has happened. Each waits for the work beside them, however long that takes.</summary>
    protected static void StepUntil(Func<bool> condition)
    {
        for (var left = MostFrames; !condition(); left--)
        {
            Assert.True(left > 0, "It did not happen.");
            AwaitWork();
            Step();
        }
    }

    protected static void AwaitWork() =>
        Assert.True(SpinWait.SpinUntil(static () => Activity.IsIdle, TimeSpan.FromMinutes(1)), "Still at work: " + string.Join(", ", Activity.Names));

    public virtual void Dispose()
    {
        Loop.End();
        Directory.Delete(folder, recursive: true);
    }
}
