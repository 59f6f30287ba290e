using System;
using System.Collections.Generic;
using System.Threading;

namespace Vantro.Engine;

/// <summary>All engine objects that memory holds, for developers who look for what never goes. Nothing is noted before <see cref="Watch"/>.</summary>
public static class LivingObjects
{
    private static readonly Lock Gate = new();
    private static List<WeakReference<EngineObject>>? noted;
    private static int crowded;

    public static bool IsWatched => noted is not null;

    /// <summary>Notes each new object from now on. What is older stays unknown.</summary>
    public static void Watch()
    {
        lock (Gate)
        {
            noted ??= [];
        }
    }

    /// <summary>Destroyed or not. Collect the garbage before, if only those count that somebody still holds.</summary>
    public static List<EngineObject> List()
    {
        lock (Gate)
        {
            Tidy();
            var living = new List<EngineObject>(noted?.Count ?? 0);
            foreach (var note in noted ?? [])
            {
                if (note.TryGetTarget(out var o))
                {
                    living.Add(o);
                }
            }

            return living;
        }
    }

    internal static void Note(EngineObject o)
    {
        if (noted is null)
        {
            return;
        }

        lock (Gate)
        {
            noted.Add(new WeakReference<EngineObject>(o));
            if (noted.Count > crowded)
            {
                Tidy();
            }
        }
    }

    /// <summary>Forgets what is gone, and waits with the next time until there are twice as many.</summary>
    private static void Tidy()
    {
        noted?.RemoveAll(static note => !note.TryGetTarget(out _));
        crowded = Math.Max(100_000, (noted?.Count ?? 0) * 2);
    }
}
