/*
 * Times the galaxy code on rings of two sizes, so that a cost growing faster than the number of
 * systems shows. For each size MakeRing builds the data, Use goes through it once untimed, and the
 * mean of fifty more rounds is given in milliseconds. One galaxy object serves all the rounds of
 * its size.
 */
using System;
using System.Collections.Generic;
using System.Diagnostics;
using System.Linq;
using Vantro.OrvexServer.Models;

namespace Orvex.Benchmarks.Map;

/// <summary>Reading a galaxy once, listing its lanes, and searching all of it: ten times the systems may cost ten times the time.</summary>
public sealed class GalaxyGraph : IMeasurement
{
    const int Rounds = 50;

    public string Name => "galaxy of 500 and 5,000 systems: read, list lanes, search";

    public string Measure() => $"{Measure(500)} and {Measure(5000)}";

    static string Measure(int systems)
    {
        var galaxy = MakeRing(systems);
        Use(galaxy);
        long start = Stopwatch.GetTimestamp();
        for (int i = 0; i < Rounds; i++)
            Use(galaxy);
        return $"{Stopwatch.GetElapsedTime(start).TotalMilliseconds / Rounds:F2} ms";
    }

    static void Use(OptimisedGalaxy galaxy)
    {
        galaxy.PrecalculateGalaxyData();
        GalaxyNode.UpdateGalaxy(galaxy);
        List<GalaxyNodeConnection> lanes = null!;
        galaxy.GetUniqueConnections(ref lanes);
        // MakeRing gives all systems level 1, so no system of level 99 ends the search early.
        galaxy.TryFindNearestNodeOfLevel(0, 99, out _);
    }

    // Each system has lanes to the next three and the last three.
    static OptimisedGalaxy MakeRing(int systems)
    {
        int[] steps = [-3, -2, -1, 1, 2, 3];
        var all = Enumerable.Range(0, systems).ToList();
        var galaxy = new OptimisedGalaxy { NodeIds = { all.Select(i => (long)i) } };
        foreach (var perSystem in new[] { galaxy.XCoords, galaxy.YCoords, galaxy.Levels, galaxy.Priorities, galaxy.FactionInfluences })
            perSystem.AddRange(all);
        foreach (var perSystem in new[] { galaxy.Factions, galaxy.TransIds, galaxy.AssetIds })
            perSystem.AddRange(galaxy.NodeIds);
        // The loop above has put 0, 1, 2 and so on in here too; without clearing, the list would
        // be twice as long as the others.
        galaxy.Levels.Clear();
        galaxy.Levels.AddRange(all.Select(_ => 1));
        // Lanes lie in one flat list, six in a row for each system, so those of system 2 start at
        // 12. The loop below has to add them in this same order.
        galaxy.ConnectionsOffset.AddRange(all.Select(i => i * steps.Length));
        galaxy.ConnectionsCount.AddRange(all.Select(_ => steps.Length));

        foreach (var (from, step) in all.SelectMany(i => steps.Select(step => (i, step))))
        {
            galaxy.SourceIds.Add(from);
            // Adding the count keeps the remainder from going negative: in a ring of 500, three
            // back from 0 is 497.
            galaxy.DestIds.Add((from + step + systems) % systems);
            galaxy.Distances.Add(Math.Abs(step));
            galaxy.UnlockOffset.Add(0);
            galaxy.UnlockReqCount.Add(0);
        }

        return galaxy;
    }
}
