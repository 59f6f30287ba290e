using System;
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Threading;

namespace Vantro.Engine;

/// <summary>The one thread that owns the scene, and the queue through which others hand it results.</summary>
public static class MainThread
{
    /// <summary>What a frame gives to them. Assets that arrive together would otherwise be made, and shown, in one long frame.</summary>
    private static readonly TimeSpan Share = TimeSpan.FromMilliseconds(10);

    private static readonly ConcurrentQueue<(Action Action, int Game)> Waiting = new();

    /// <summary>The game for which something is done, on whatever thread; 0 for the program itself.</summary>
    private static readonly AsyncLocal<int> Game = new();
    private static int lastGame;
    private static int id;

    public static bool IsCurrent => Environment.CurrentManagedThreadId == id;

    /// <summary>Runs the action at the start of the next frame, unless the game has ended for which it was done. May be called from every thread.</summary>
    public static void Post(Action action) => Waiting.Enqueue((action, Game.Value));

    /// <summary>Runs the action at the start of the next frame, whichever game that is. For lines to the outside, which outlive the game that opened them.</summary>
    public static void PostToAnyGame(Action action) => Waiting.Enqueue((action, 0));

    [Conditional("DEBUG")]
    public static void Check()
    {
        if (id != 0 && !IsCurrent)
        {
            throw new InvalidOperationException("Only the main thread may touch the scene.");
        }
    }

    internal static void Claim()
    {
        id = Environment.CurrentManagedThreadId;
        Game.Value = ++lastGame;
    }

    /// <summary>Runs what was posted before this call, as much as fits into the frame; what that posts in turn waits for the next one.</summary>
    internal static void Drain()
    {
        var begin = Clock.Source.GetTimestamp();
        for (var n = Waiting.Count; n > 0 && Clock.Source.GetElapsedTime(begin) < Share && Waiting.TryDequeue(out var result); n--)
        {
            if (result.Game == 0 || result.Game == lastGame)
            {
                Guard.Run(result.Action);
            }
        }
    }

    internal static void Clear() => Waiting.Clear();
}
