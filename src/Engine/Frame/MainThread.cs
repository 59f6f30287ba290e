using System;
using System.Collections.Concurrent;
using System.Diagnostics;

namespace Vantro.Engine;

/// <summary>The one thread that owns the scene, and the queue through which others hand it results.</summary>
public static class MainThread
{
    /// <summary>What a frame gives to them. Assets that arrive together would otherwise be made, and shown, in one long frame.</summary>
    private static readonly TimeSpan Share = TimeSpan.FromMilliseconds(10);

    private static readonly ConcurrentQueue<Action> Waiting = new();
    private static int id;

    public static bool IsCurrent => Environment.CurrentManagedThreadId == id;

    /// <summary>Runs the action at the start of the next frame. May be called from every thread.</summary>
    public static void Post(Action action) => Waiting.Enqueue(action);

    [Conditional("DEBUG")]
    public static void Check()
    {
        if (id != 0 && !IsCurrent)
        {
            throw new InvalidOperationException("Only the main thread may touch the scene.");
        }
    }

    internal static void Claim() => id = Environment.CurrentManagedThreadId;

    /// <summary>Runs what was posted before this call, as much as fits into the frame; what that posts in turn waits for the next one.</summary>
    internal static void Drain()
    {
        var begin = Clock.Source.GetTimestamp();
        for (var n = Waiting.Count; n > 0 && Clock.Source.GetElapsedTime(begin) < Share && Waiting.TryDequeue(out var action); n--)
        {
            Guard.Run(action);
        }
    }

    internal static void Clear() => Waiting.Clear();
}
