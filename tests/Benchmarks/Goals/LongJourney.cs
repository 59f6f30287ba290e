/*
 * Travels at random between systems and compares the managed memory in use early and late, so that
 * what a change leaves behind shows as growth.
 */
using System;
using System.Collections.Generic;

namespace Orvex.Benchmarks.Goals;

/// <summary>What is still in use after a thousand changes of system.</summary>
public sealed class LongJourney : IGoals
{
    const double Megabyte = 1 << 20;

    public IEnumerable<Figure> Measure(Extent extent)
    {
        using var map = extent.Play();
        map.IsHurried = true;
        var systems = PlayedMap.Systems;
        map.Leave(systems[0]);
        // A fixed seed, so that each run takes the same way.
        var random = new Random(1);
        double early = Travel(extent.Of(100));
        yield return new("Memory in use after 100 random changes of system", early, "MB");
        double late = Travel(extent.Of(900));
        // Five percent more is allowed: 200 MB early may become 210.
        yield return new("... after 1,000", late, "MB", early * 1.05);

        double Travel(int changes)
        {
            for (int i = 0; i < changes; i++)
                map.Enter(systems[random.Next(systems.Length)]);
            // Collects first, so that only what is still held counts, not garbage that happens to
            // lie about.
            return GC.GetTotalMemory(forceFullCollection: true) / Megabyte;
        }
    }
}
