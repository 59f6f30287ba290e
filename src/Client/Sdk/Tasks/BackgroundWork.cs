/*
 * Runs jobs one after another on a single worker thread and brings work back to the main thread.
 * ScheduleBackgroundWork queues a job and wakes Work, which takes jobs until none is left; Do runs
 * each and passes its completion to ExecuteInMainThread. What other threads hand over there waits
 * until Update runs it. Each queue is guarded by a lock on itself, and the two locks are not held
 * together.
 */
using System;
using System.Collections;
using System.Collections.Generic;
using System.Threading;

namespace Halvane;

public class BackgroundWork(IEngineFacade engineFacade) : AbstractServiceBehaviour(engineFacade), IBackgroundWork
{
    const string ExpensiveNote = " - NOTE: logging from background workers is expensive and shouldn't be done in production builds";

    readonly Queue<Job> pendingJobs = new();
    readonly Queue<Action> pendingMainThreadWork = new();
    /// <summary>
    /// Several Set calls before the worker wakes count as one, so a wake-up means "look in the
    /// queue", not "one job".
    /// </summary>
    readonly AutoResetEvent workReadyEvent = new(false);
    /// <summary>
    /// Taken when the object is made, so it must be constructed on the main thread.
    /// </summary>
    readonly int _mainThreadId = Environment.CurrentManagedThreadId;
    volatile bool isMainThreadWorkPending;
    volatile bool isEnding;
    Thread? workThread;

    readonly record struct Job(Action Work, Action? Completion, IDisposable Mark);

    public bool IsWorkerThread => Thread.CurrentThread == workThread;
    public bool IsMainThread => Environment.CurrentManagedThreadId == _mainThreadId;

    public override int Priority() => 10000;

    public override void Update()
    {
        // Spares the lock in frames without work; the flag changes only under the lock, together
        // with the queue.
        if (!isMainThreadWorkPending)
            return;

        Action[] ready;
        lock (pendingMainThreadWork)
        {
            // Copied out so that the actions run without the lock; what other threads add
            // meanwhile waits for the next Update.
            ready = [.. pendingMainThreadWork];
            pendingMainThreadWork.Clear();
            isMainThreadWorkPending = false;
        }

        foreach (var action in ready)
        {
            // Caught one by one, so that a failing action doesn't take the rest of the batch with
            // it.
            try
            {
                action();
            }
            catch (Exception e)
            {
                Vantro.Engine.Log.Exception(e);
            }
        }
    }

    /// <summary>What waits is still done, and what others ask for while they end is done at once: it writes their files.</summary>
    public override void OnApplicationQuit()
    {
        // Must come before Set: the worker, once awake, empties the queue and then sees the flag
        // and ends. The Join waits a second at most.
        isEnding = true;
        workReadyEvent.Set();
        workThread?.Join(TimeSpan.FromSeconds(1));
    }

    public void ScheduleBackgroundWork(Action work, Action? onComplete)
    {
        // The mark begins here and not in Do, so it covers the time in the queue too.
        var job = new Job(work, onComplete, Activity.Begin("work of the SDK"));
        if (isEnding)
        {
            Do(job);
            return;
        }

        lock (pendingJobs)
        {
            pendingJobs.Enqueue(job);
            // The thread starts with the first job; the lock keeps two callers from starting two.
            if (workThread == null)
            {
                workThread = new Thread(Work) { IsBackground = true, Name = "SDK" };
                workThread.Start();
            }
        }

        workReadyEvent.Set();
    }

    public void ExecuteInMainThread(Action work)
    {
        if (IsMainThread)
        {
            work();
            return;
        }

        lock (pendingMainThreadWork)
        {
            pendingMainThreadWork.Enqueue(work);
            isMainThreadWorkPending = true;
        }
    }

    public void ExecuteInMainThreadRoutine(IEnumerator work) => ExecuteInMainThread(() => EngineFacade.StartRoutine(work));

    /// <summary>Writes errors, and nothing else.</summary>
    public void Log(LogKind logType, string msg)
    {
        if (logType is not (LogKind.Error or LogKind.Assert))
            return;

        // Decided before the hop, since inside the lambda it would be the main thread in either
        // case.
        var text = IsMainThread ? msg : msg + ExpensiveNote;
        ExecuteInMainThread(() => Debug.LogError(text));
    }

    public void Log(string msg) => Log(LogKind.Log, msg);
    public void LogError(string msg) => Log(LogKind.Error, msg);
    public void LogWarning(string msg) => Log(LogKind.Warning, msg);

    void Work()
    {
        while (!isEnding)
        {
            workReadyEvent.WaitOne();
            // Take gives a default Job when the queue is empty, and its null Work ends the loop.
            // Three jobs behind one wake-up are thus all done.
            while (Take() is { Work: not null } job)
                Do(job);
        }
    }

    void Do(Job job)
    {
        try
        {
            job.Work();
        }
        catch (Exception e)
        {
            LogError($"Exception running background job: {e}\n for job {job.Work.Method}");
        }

        // Outside the try, so the completion follows a failed job as well.
        if (job.Completion != null)
            ExecuteInMainThread(job.Completion);
        job.Mark.Dispose();
    }

    Job Take()
    {
        lock (pendingJobs)
            return pendingJobs.TryDequeue(out var job) ? job : default;
    }
}
