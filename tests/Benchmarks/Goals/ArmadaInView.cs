/*
 * Compares the frames of a system at peace with those of the same system while all its fleets but
 * one attack that one. Control gives the orders, and Run steps the map and returns the cost of
 * each frame. One fight is staged and ended before the one that counts.
 */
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

    public IEnumerable<Figure> Measure(Extent extent)
    {
        // At full extent 15 attackers and 30 * 12 = 360 frames. Where the fleets are set up, one
        // is added for the fleet under attack.
        int fleets = extent.Of(Fleets), frames = extent.Of(30 * SecondsOfFight);
        using var map = extent.Play(isDrawn: true);
        map.Control($"fleets {System} {fleets + 1} {Never} {Radius}");
        map.Watch(System, fleets + 1, Nearer);
        var peace = map.Run(frames);
        // The first fight loads what all of them need.
        map.Control($"stage armada {System} {fleets}");
        map.RunUntil(static () => CombatVisualEntity.DataPool.countActive > 0);
        map.Run(frames);
        // Ends the first fight, and the 90 frames after it let it die away before the second.
        map.Control($"stage peace {System} {fleets}");
        map.Run(90);

        map.Control($"stage armada {System} {fleets}");
        var war = map.Run(frames);
        yield return new($"Processor time of the main thread, {fleets + 1} fleets at peace, the longest frame", peace.Max(static frame => frame.Processor), "ms");
        yield return new($"... while {fleets} of them attack one, the longest frame", war.Max(static frame => frame.Processor), "ms", 16);
        yield return new("... the usual frame", FrameCost.Median([.. war], static frame => frame.Processor), "ms");
    }
}
