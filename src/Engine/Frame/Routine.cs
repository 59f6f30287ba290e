/*
 * Holds where one routine stands between frames: Routines steps the enumerator on top of the
 * stack, and a nested one that runs out hands back to the one below.
 */
using System.Collections;
using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>A running routine. Yield one inside another to wait for its end.</summary>
public sealed class Routine : IWait
{
    internal readonly Stack<IEnumerator> Steps = new();
    internal readonly Behaviour? Host;
    internal object? Waiting;
    internal double WakeTime;
    internal int LastFrame;
    internal bool IsStepping;
    internal volatile bool OnWorker;

    internal Routine(Behaviour? host, IEnumerator steps)
    {
        Host = host;
        Steps.Push(steps);
    }

    public bool IsDone { get; internal set; }

    public bool KeepWaiting => !IsDone;
}
