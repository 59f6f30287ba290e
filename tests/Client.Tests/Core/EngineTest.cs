using System;
using System.IO;
using Vantro.Engine;

namespace Vantro.Client.Tests.Core;

/// <summary>Runs each test in an engine without a window, with a log to read and a data folder of its own.</summary>
public abstract class EngineTest : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("orvex-test-").FullName;
    readonly RecordedLog log;

    protected EngineTest()
    {
        AppInfo.DataFolder = folder;
        Loop.Begin();
        log = new RecordedLog();
    }

    private protected RecordedLog Log => log;

    protected static void Step(int frames = 1, float seconds = 0.05f)
    {
        for (var i = 0; i < frames; i++)
            Loop.Step(seconds);
    }

    public virtual void Dispose()
    {
        Loop.End();
        Directory.Delete(folder, recursive: true);
    }
}
