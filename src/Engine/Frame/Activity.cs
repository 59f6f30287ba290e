using System;
using System.Collections.Concurrent;
using System.Collections.Generic;
using System.Threading;
using System.Threading.Tasks;

namespace Vantro.Engine;

/// <summary>
/// Work that is under way outside the frames: a request, a frame on its way through a socket, a job of a worker. A test that
/// steps the program waits until there is none, and a game's folder stays until then, so start such work here:
/// <code>Activity.Run("the way to Latchford", () => { ... MainThread.Post(result); });</code>
/// What takes more than one job begins and ends by hand, after its result was posted. What only waits for the other side, as an
/// idle socket, is no activity.
/// </summary>
public static class Activity
{
    /// <summary>The results of what ended may for so many frames still go from one to the next, or start something new. Where pictures take long, that is no question of time.</summary>
    private const int Aftermath = 10;

    private static readonly ConcurrentDictionary<long, string> UnderWay = new();
    private static readonly ConcurrentDictionary<long, string> Unseen = new();
    private static long last;
    private static int lastEnd = -Aftermath;
    private static int hastyFrame = -1;

    public static bool IsIdle => UnderWay.IsEmpty;

    /// <summary>Something is under way, or ended so shortly ago that others may still wait for the next frames.</summary>
    public static bool IsRecent => !IsIdle || (uint)(Clock.Frame - Volatile.Read(ref lastEnd)) < Aftermath;

    /// <summary>Nothing is under way, not even what no frame waits for.</summary>
    public static bool IsStill => !HasAny(UnderWay) && !HasAny(Unseen);

    /// <summary>All that is under way, also what no frame waits for.</summary>
    public static IReadOnlyList<string> Names => [.. UnderWay.Values, .. Unseen.Values];

    /// <summary>Nothing is under way, but somebody goes from frame to frame while the player waits for it: the next one needn't wait for anything.</summary>
    public static bool IsHasty => hastyFrame == Clock.Frame && IsIdle;

    /// <summary>Lets the next frames follow at once. For what goes from frame to frame while the player waits for it.</summary>
    public static void Hasten()
    {
        hastyFrame = Clock.Frame;
        Volatile.Write(ref lastEnd, Clock.Frame);
    }

    /// <summary>What hangs is no longer waited for.</summary>
    public static void Forget()
    {
        UnderWay.Clear();
        Unseen.Clear();
    }

    /// <summary>Ends when disposed, on whatever thread; disposing it twice does no harm.</summary>
    /// <param name="isSeen">Whether frames hurry to show what comes of it.</param>
    public static Work Begin(string name, bool isSeen = true)
    {
        var id = Interlocked.Increment(ref last);
        (isSeen ? UnderWay : Unseen)[id] = name;
        return new Work(id);
    }

#pragma warning disable ORVEX002 // all others begin their work here
    /// <summary>Does it on a worker.</summary>
    public static Task Run(string name, Action work) => Track(name, Reporting(Task.Run(work)));

    /// <inheritdoc cref="Run(string, Action)"/>
    public static Task Run(string name, Func<Task> work) => Track(name, Reporting(Task.Run(work)));

    /// <inheritdoc cref="Run(string, Action)"/>
    public static Task<T> Run<T>(string name, Func<T> work) => Track(name, Reporting(Task.Run(work)));

    /// <summary>Does on a worker what no frame waits for, as what is kept for the next start. No frame comes sooner because of it.</summary>
    public static Task RunUnseen(string name, Action work) => Track(name, Reporting(Task.Run(work)), isSeen: false);
#pragma warning restore ORVEX002

    /// <summary>Counts it as under way until the task has ended, so that whoever has waited finds it done.</summary>
    /// <inheritdoc cref="Begin"/>
    public static T Track<T>(string name, T task, bool isSeen = true)
        where T : Task
    {
        var work = Begin(name, isSeen);
        task.ContinueWith(_ => work.Dispose(), CancellationToken.None, TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);
        return task;
    }

    /// <summary>Most callers never look at their task, so nobody else would hear of its failure.</summary>
    private static T Reporting<T>(T task)
        where T : Task
    {
        task.ContinueWith(
            static failed => Log.Exception(failed.Exception!.GetBaseException()), CancellationToken.None,
            TaskContinuationOptions.OnlyOnFaulted | TaskContinuationOptions.ExecuteSynchronously, TaskScheduler.Default);
        return task;
    }

    /// <summary>Asked several times a frame: unlike its own count, this waits for nobody who writes.</summary>
    private static bool HasAny(ConcurrentDictionary<long, string> works)
    {
        foreach (var _ in works)
        {
            return true;
        }

        return false;
    }

    public readonly struct Work(long id) : IDisposable
    {
        public void Dispose()
        {
            if (UnderWay.TryRemove(id, out _))
            {
                Volatile.Write(ref lastEnd, Clock.Frame);
            }

            Unseen.TryRemove(id, out _);
        }
    }
}
