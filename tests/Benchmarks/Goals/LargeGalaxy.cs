using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

namespace Orvex.Benchmarks.Goals;

/// <summary>The galaxy as it ships, and one with ten times its stars.</summary>
public sealed class LargeGalaxy : IGoals
{
    const int Frames = 300;

    public IEnumerable<Figure> Measure()
    {
        var (small, smallSearch) = (0.0, 0.0);
        foreach (int galaxies in (int[])[1, 13])
        {
            using var map = new PlayedMap(galaxies: galaxies);
            var systems = GalaxyNode.Galaxy.NodeIds;
            double longest = map.Leave(systems[0]).Processor;
            double frame = FrameCost.Median(map.Run(Frames), frame => frame.Processor);
            double search = Search();
            yield return new($"Processor time of a frame without drawing, {systems.Count:N0} stars", frame, "ms", galaxies == 1 ? null : Math.Max(small * galaxies, 1));
            yield return new("... the longest frame when the map opens", longest, "ms", 100);
            yield return new("... the search for a way from one end to the other", search, "ms", galaxies == 1 ? null : smallSearch * galaxies);
            (small, smallSearch) = (frame, search);
        }
    }

    static double Search()
    {
        var galaxy = GalaxyNode.Galaxy;
        var (from, to) = (new NodeAddress(galaxy.NodeIds[0]), new NodeAddress(galaxy.NodeIds[^1]));
        var times = Enumerable.Range(0, 20).Select(_ =>
        {
            var result = new PathFinderResultData();
            long start = Stopwatch.GetTimestamp();
            for (var steps = GalaxyPathFinder.FindPath(galaxy, from, to, 1000, false, result); steps.MoveNext();)
            {
            }

            return result.Nodes.Length > 1 ? Stopwatch.GetElapsedTime(start).TotalMilliseconds : throw new InvalidOperationException("No way leads there.");
        });
        return times.Order().ElementAt(10);
    }
}
