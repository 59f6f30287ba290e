using System.Collections.Generic;
using System.Linq;
using Vantro.Orvex.Combat;

namespace Orvex.Benchmarks.Goals;

/// <summary>Fifteen fleets fall upon one, with all that is shown of it.</summary>
public sealed class ArmadaInView : IGoals
{
    const int System = 1001;
    const int Fleets = 15;
    const int Never = 1_000_000;
    const int Radius = 200;
    const float Nearer = 0.4f;
    const int SecondsOfFight = 12;

    public IEnumerable<Figure> Measure()
    {
        using var map = new PlayedMap(isDrawn: true);
        map.Control($"fleets {System} {Fleets + 1} {Never} {Radius}");
        map.Watch(System, Fleets + 1, Nearer);
        var peace = map.Run(30 * SecondsOfFight);
        // The first fight loads what all of them need.
        map.Control($"stage armada {System} {Fleets}");
        map.RunUntil(static () => CombatVisualEntity.DataPool.countActive > 0);
        map.Run(30 * SecondsOfFight);
        map.Control($"stage peace {System} {Fleets}");
        map.Run(90);

        map.Control($"stage armada {System} {Fleets}");
        var war = map.Run(30 * SecondsOfFight);
        yield return new($"Processor time of the main thread, {Fleets + 1} fleets at peace, the longest frame", peace.Max(static frame => frame.Processor), "ms");
        yield return new($"... while {Fleets} of them attack one, the longest frame", war.Max(static frame => frame.Processor), "ms", 16);
        yield return new("... the usual frame", FrameCost.Median([.. war], static frame => frame.Processor), "ms");
    }
}
