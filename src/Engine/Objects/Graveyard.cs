using System.Collections.Generic;

namespace Vantro.Engine;

/// <summary>Objects that wait for the end of a frame to be destroyed.</summary>
internal static class Graveyard
{
    private static readonly List<(EngineObject Object, double Due)> Waiting = [];

    public static void Add(EngineObject o, double delay) => Waiting.Add((o, Clock.Time + delay));

    /// <summary>Destroys what is due, and what that destroys in turn.</summary>
    public static void Sweep()
    {
        var kept = 0;
        for (var i = 0; i < Waiting.Count; i++)
        {
            if (Waiting[i].Due > Clock.Time)
            {
                Waiting[kept++] = Waiting[i];
            }
            else
            {
                EngineObject.DestroyNow(Waiting[i].Object);
            }
        }

        Waiting.RemoveRange(kept, Waiting.Count - kept);
    }

    public static void Clear() => Waiting.Clear();
}
