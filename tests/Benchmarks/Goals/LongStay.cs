/*
 * Goes round the same sections again and again and compares the managed memory in use early and
 * late, so that what a visit leaves behind shows as growth.
 */
using System;
using System.Collections.Generic;
using Vantro.Client.Sections;

namespace Orvex.Benchmarks.Goals;

/// <summary>What is still in use after many ways through the station.</summary>
public sealed class LongStay : IGoals
{
    const double Megabyte = 1 << 20;

    static readonly SectionID[] s_places =
    [
        SectionID.Starbase_Interior, SectionID.Research_LandingPage, SectionID.Starbase_Exterior, SectionID.InventoryList, SectionID.ShipConstruction_HullSelection
    ];

    public IEnumerable<Figure> Measure(Extent extent)
    {
        using var game = extent.Play();
        game.IsHurried = true;
        // Even the short form sees each of the five places once, so that what they load on a first
        // visit is already in the early figure.
        double early = Wander(extent.Of(20, s_places.Length));
        yield return new("Memory in use after 20 changes of section", early, "MB");
        double late = Wander(extent.Of(180));
        yield return new("... after 200", late, "MB", early * 1.02);

        double Wander(int changes)
        {
            // Starts from the first place on each call: 20 changes are four rounds, 180 are 36.
            for (int i = 0; i < changes; i++)
                game.GoHome(s_places[i % s_places.Length]);
            return GC.GetTotalMemory(forceFullCollection: true) / Megabyte;
        }
    }
}
