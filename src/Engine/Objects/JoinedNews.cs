using System;
using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>
/// All news that components have joined. Whoever is destroyed is told nothing any more, but is taken from the list only when somebody joins or leaves it:
/// one that nobody else joins would hold a closed screen until then.
/// </summary>
public static class JoinedNews
{
    private static readonly List<WeakReference<IListeners>> All = new(1024);
    private static long destroyed;

    internal static void Add(IListeners listeners)
    {
        lock (All)
        {
            if (All.Count == All.Capacity)
            {
                All.RemoveAll(static known => !known.TryGetTarget(out _));
            }

            All.Add(new(listeners));
        }
    }

    /// <summary>Call it now and then.</summary>
    public static void ForgetDestroyed()
    {
        if (destroyed == EngineObject.DestroyedCount)
        {
            return;
        }

        destroyed = EngineObject.DestroyedCount;
        lock (All)
        {
            foreach (var known in All)
            {
                if (known.TryGetTarget(out var listeners))
                {
                    listeners.ForgetDestroyed();
                }
            }
        }
    }
}
