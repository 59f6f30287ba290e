/*
 * Measures the same three things on one galaxy and then on many copies side by side: a frame, the
 * opening of the map and the search for a way. The medians of the first round become the limits of
 * the second, so the order of the rounds matters. What is asked of the larger galaxy is that its
 * costs grow no faster than its stars.
 */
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
    const int Galaxies = 13;
    const int Frames = 300;
    const int Searches = 20;

    public IEnumerable<Figure> Measure(Extent extent)
    {
        var (small, smallSearch) = (0.0, 0.0);
        foreach (int galaxies in (int[])[1, extent.Of(Galaxies)])
        {
            using var map = extent.Play(galaxies: galaxies);
            var systems = GalaxyNode.Galaxy.NodeIds;
            // Comes before the frames are run, so that their median is of a map already open.
            double longest = map.Leave(systems[0]).Processor;
            double frame = FrameCost.Median(map.Run(extent.Of(Frames)), frame => frame.Processor);
            double search = Search(extent.Of(Searches));
            // One galaxy has no limit. With 13 a frame may take 13 times as long, but 1 ms is
            // allowed in any case: 0.05 ms before would give 0.65 and so 1, while 0.2 ms gives
            // 2.6.
            yield return new($"Processor time of a frame without drawing, {systems.Count:N0} stars", frame, "ms", galaxies == 1 ? null : Math.Max(small * galaxies, 1));
            yield return new("... the longest frame when the map opens", longest, "ms", 100);
            yield return new("... the search for a way from one end to the other", search, "ms", galaxies == 1 ? null : smallSearch * galaxies);
            (small, smallSearch) = (frame, search);
        }
    }

    /// <summary>
    /// Median by the clock of the way from the first system to the last one, in the order of the
    /// ids, that a way of more than one node leads to. Finding that system isn't timed.
    /// </summary>
    static double Search(int times)
    {
        var systems = GalaxyNode.Galaxy.NodeIds;
        // Islands have no lane to the others.
        long farthest = systems.Last(system => Find(systems[0], system).Nodes?.Length > 1);
        return Enumerable.Range(0, times).Select(_ =>
        {
            long start = Stopwatch.GetTimestamp();
            Find(systems[0], farthest);
            return Stopwatch.GetElapsedTime(start).TotalMilliseconds;
        }).Order().ElementAt(times / 2);
    }

    static PathFinderResultData Find(long from, long to)
    {
        var result = new PathFinderResultData();
        // The search gets on only as its enumerator is moved, so it is driven to its end here in
        // one go. The way is then read from the result that was handed in.
        for (var steps = GalaxyPathFinder.FindPath(GalaxyNode.Galaxy, new NodeAddress(from), new NodeAddress(to), 1000, false, result); steps.MoveNext();)
        {
        }

        return result;
    }
}
