using System;
using System.Collections;
using System.Collections.Generic;
using System.Threading;

namespace Vantro.Engine;

/// <summary>
/// Runs enumerators over many frames. The first step runs inside <see cref="Start"/>, later ones once a frame. A yielded
/// number waits that many game seconds, a nested enumerator, a <see cref="Routine"/> or an <see cref="IWait"/> until it
/// ends, anything else one frame; every wait lasts at least one frame.
/// </summary>
public static class Routines
{
    private static readonly List<Routine> Running = [];

    public static int Count => Running.Count;

    /// <summary>Starts a routine that ends with its host; without one it runs until it is done.</summary>
    public static Routine Start(Behaviour? host, IEnumerator steps)
    {
        ArgumentNullException.ThrowIfNull(steps);
        var routine = new Routine(host, steps);
        if (host is not null)
        {
            host.Hosted ??= [];
            host.Hosted.RemoveAll(static r => r.IsDone);
            host.Hosted.Add(routine);
        }

        // Already listed in its first step, so that it ends with a host that the step itself ends.
        Running.Add(routine);
        Advance(routine);
        return routine;
    }

    public static void Stop(Routine? routine)
    {
        if (routine is null || routine.IsDone)
        {
            return;
        }

        routine.IsDone = true;
        if (!routine.OnWorker && !routine.IsStepping)
        {
            Release(routine);
        }
    }

    public static void StopAll(Behaviour host)
    {
        if (host.Hosted is { } hosted)
        {
            host.Hosted = null;
            hosted.ForEach(Stop);
        }
    }

    internal static void Step()
    {
        var count = Running.Count;
        for (var i = 0; i < count && i < Running.Count; i++)
        {
            var routine = Running[i];
            // A routine that started earlier in this frame has had its step already.
            if (!routine.IsDone && routine.LastFrame != Clock.Frame && !IsWaiting(routine))
            {
                Advance(routine);
            }
        }

        Running.RemoveAll(static r => r.IsDone);
    }

    internal static void Clear()
    {
        Running.ForEach(Stop);
        Running.Clear();
    }

    private static bool IsWaiting(Routine routine)
    {
        if (routine.OnWorker || Clock.Time < routine.WakeTime)
        {
            return true;
        }

        if (routine.Waiting is not IWait wait)
        {
            return false;
        }

        try
        {
            return wait.KeepWaiting;
        }
        catch (Exception e)
        {
            Fail(routine, e);
            return true;
        }
    }

    private static void Advance(Routine routine)
    {
        (routine.Waiting, routine.LastFrame) = (null, Clock.Frame);
        while (!routine.IsDone && routine.Steps.TryPeek(out var steps))
        {
            bool more;
            try
            {
                routine.IsStepping = true;
                more = steps.MoveNext();
            }
            catch (Exception e)
            {
                routine.IsStepping = false;
                Fail(routine, e);
                return;
            }

            routine.IsStepping = false;

            if (routine.IsDone)
            {
                // Stopped by its own step.
                Release(routine);
                return;
            }

            if (!more)
            {
                if (routine.Steps.Count > 0)
                {
                    routine.Steps.Pop();
                }

                continue;
            }

            switch (steps.Current)
            {
                case IWait wait:
                    routine.Waiting = wait;
                    return;
                case IEnumerator nested:
                    routine.Steps.Push(nested);
                    continue;
                case ThreadSwitch.ToWorker:
                    RunOnWorker(routine);
                    return;
                case float or double or int or long:
                    routine.WakeTime = Clock.Time + Convert.ToDouble(steps.Current);
                    return;
                default:
                    return;
            }
        }

        routine.IsDone = true;
    }

    /// <summary>
    /// Runs the last blocks of all steps. Not while one of them is at work: they would run twice. One that throws ends neither the
    /// others nor the component that stops it.
    /// </summary>
    private static void Release(Routine routine)
    {
        while (routine.Steps.TryPop(out var steps))
        {
            Guard.Run(steps as IDisposable, static s => s?.Dispose());
        }
    }

    private static void RunOnWorker(Routine routine)
    {
        routine.OnWorker = true;
        Activity.Run("a routine's work", () =>
        {
            Exception? error = null;
            try
            {
                while (!routine.IsDone && routine.Steps.TryPeek(out var steps))
                {
                    if (!steps.MoveNext())
                    {
                        routine.Steps.Pop();
                    }
                    else if (steps.Current is ThreadSwitch.ToMain)
                    {
                        break;
                    }
                    else if (steps.Current is IEnumerator nested)
                    {
                        routine.Steps.Push(nested);
                    }
                    else if (steps.Current is float or double or int)
                    {
                        Thread.Sleep(TimeSpan.FromSeconds(Convert.ToDouble(steps.Current)));
                    }
                }
            }
            catch (Exception e)
            {
                error = e;
            }

            MainThread.Post(() =>
            {
                routine.OnWorker = false;
                if (error is not null)
                {
                    Fail(routine, error);
                }
                else if (routine.IsDone)
                {
                    Release(routine);
                }
            });
        });
    }

    private static void Fail(Routine routine, Exception e)
    {
        routine.IsDone = true;
        Release(routine);
        Log.Exception(e, routine.Host);
    }
}
