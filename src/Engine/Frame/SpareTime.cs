using System;
using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>
/// Work that nobody waits for yet, in small pieces. A host does it where the program would only wait for its next picture; without a host it
/// never happens, so nothing may depend on it.
/// </summary>
public static class SpareTime
{
    private static readonly Queue<Action> Waiting = new();

    public static void Add(Action piece) => Waiting.Enqueue(piece);

    /// <summary>Does one piece, unless the player waits for something else.</summary>
    /// <returns>False when there is none.</returns>
    public static bool Use()
    {
        if (!Activity.IsRecent && Waiting.TryDequeue(out var piece))
        {
            Guard.Run(piece);
        }

        return Waiting.Count > 0;
    }

    internal static void Clear() => Waiting.Clear();
}
