/*
 * Takes the longest frame of each change between the galaxy and a system: the first opening of the
 * map, a series of visits, and a visit to a system with many fleets. The order matters, since only
 * the first Leave can show what a first opening costs.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Orvex.Benchmarks.Goals;

public sealed class ChangesOfView : IGoals
{
    const int Crowded = 1001;
    const int Changes = 20;
    const int Fleets = 2000;

    public IEnumerable<Figure> Measure(Extent extent)
    {
        int changes = extent.Of(Changes), fleets = extent.Of(Fleets);
        using var map = extent.Play();
        yield return new("Longest frame when the map opens for the first time", map.Leave(Crowded).Processor, "ms", 100);
        var random = new Random(1);
        var systems = PlayedMap.Systems;
        // ToList makes the trips here, once, each in and then out. Left lazy, both calls of Max
        // below would make them all again.
        var ways = Enumerable.Range(0, changes).Select(_ => systems[random.Next(systems.Length)]).Select(system => (In: map.Enter(system), Out: map.Leave(system))).ToList();
        yield return new($"Longest frame of {changes} ways into systems", ways.Max(way => way.In.Processor), "ms", 100);
        yield return new("... and out again", ways.Max(way => way.Out.Processor), "ms", 100);
        map.Control($"fleets {Crowded} {fleets} 10");
        yield return new($"Longest frame into a system with {fleets:N0} fleets", map.Enter(Crowded).Processor, "ms", 100);
        var after = map.Run(extent.Of(300));
        yield return new("... of the ten seconds after it", after.Max(frame => frame.Processor), "ms", 100);
        yield return new("... and out again", map.Leave(Crowded).Processor, "ms", 100);
    }
}
