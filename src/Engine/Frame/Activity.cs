using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Diagnostics;
using System.Threading;
using System.Threading.Tasks;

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
    /// <summary>For so long the results of what ended may still go from frame to frame, or start something new.</summary>
    private static readonly TimeSpan Aftermath = TimeSpan.FromMilliseconds(40);

    private static readonly ConcurrentDictionary<long, string> UnderWay = new();
    private static long last;
    private static long lastEnd;
    private static int hastyFrame = -1;

    public static bool IsIdle => UnderWay.IsEmpty;

    /// <summary>Something is under way, or ended so shortly ago that others may still wait for the next frames.</summary>
    public static bool IsRecent => !IsIdle || Stopwatch.GetElapsedTime(Interlocked.Read(ref lastEnd)) < Aftermath;

    /// <summary>What is under way, for the message of a test that waits in vain.</summary>
    public static ICollection<string> Names => UnderWay.Values;

    /// <summary>Nothing is under way, but somebody goes from frame to frame while the player waits for it: the next one needn't wait for anything.</summary>
    public static bool IsHasty => hastyFrame == Clock.Frame && IsIdle;

    /// <summary>Lets the next frames follow at once. For what goes from frame to frame while the player waits for it.</summary>
    public static void Hasten()
    {
        hastyFrame = Clock.Frame;
        Interlocked.Exchange(ref lastEnd, Stopwatch.GetTimestamp());
    }

    /// <summary>Ends when disposed, on whatever thread; disposing it twice does no harm.</summary>
    public static Work Begin(string name)
    {
        var id = Interlocked.Increment(ref last);
        UnderWay[id] = name;
        return new Work(id);
    }

    /// <summary>Under way until the task has ended, so that whoever has waited finds it done.</summary>
    public static T Track<T>(string name, T task)
        where T : Task
    {
        var work = Begin(name);
        task.ContinueWith(_ => work.Dispose(), CancellationToken.None, TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);
        return task;
    }

    public readonly struct Work(long id) : IDisposable
    {
        public void Dispose()
        {
            if (UnderWay.TryRemove(id, out _))
            {
                Interlocked.Exchange(ref lastEnd, Stopwatch.GetTimestamp());
            }
        }
    }
}
