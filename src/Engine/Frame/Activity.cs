using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Threading;

namespace Vantro.Engine;

/// <summary>
/// Work that is under way outside the frames: a request, a frame on its way through a socket, a job of a worker. A test that
/// steps the program waits until there is none, so say it wherever such work begins:
/// <code>using (Activity.Begin("GET /sync")) { ... MainThread.Post(result); }</code>
/// End it after the result was posted, or the test runs ahead of it. What only waits for the other side, as an idle socket,
/// is no activity.
/// </summary>
public static class Activity
{
    private static readonly ConcurrentDictionary<long, string> UnderWay = new();
    private static long last;

    public static bool IsIdle => UnderWay.IsEmpty;

    /// <summary>What is under way, for the message of a test that waits in vain.</summary>
    public static ICollection<string> Names => UnderWay.Values;

    /// <summary>Ends when disposed, on whatever thread; disposing it twice does no harm.</summary>
    public static Work Begin(string name)
    {
        var id = Interlocked.Increment(ref last);
        UnderWay[id] = name;
        return new Work(id);
    }

    public readonly struct Work(long id) : IDisposable
    {
        public void Dispose() => UnderWay.TryRemove(id, out _);
    }
}
