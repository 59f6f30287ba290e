using System;
using System.Diagnostics;
using System.Threading;
using Vantro.Engine;

namespace Vantro.Game;

/// <summary>Runs the game without a window: as another player, or to see what the frames cost without their drawing.</summary>
internal static class PlainHost
{
    public static void Run()
    {
        var last = Stopwatch.GetTimestamp();
        while (!Loop.QuitRequested)
        {
            var now = Stopwatch.GetTimestamp();
            Loop.Step((float)Stopwatch.GetElapsedTime(last, now).TotalSeconds);
            last = now;

            var rest = Loop.FrameTime - Stopwatch.GetElapsedTime(now);
            Thread.Sleep(rest > TimeSpan.Zero ? rest : TimeSpan.Zero);
        }
    }
}
