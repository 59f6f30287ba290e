/*
 * Times the frames of one large sync, first at the station and then in the inventory. At each
 * place, quiet frames give the calm level before game controls order the crates and everything
 * else. The frames that follow yield the longest one and the work above calm.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;

namespace Orvex.Benchmarks.Goals;

/// <summary>A sync that changes two hundred things at once: all modules, their effects, ships, resources, and a heap of crates.</summary>
public sealed class ManyNews : IGoals
{
    const int Crates = 140;
    const int Seconds = 5;

    public IEnumerable<Figure> Measure(Extent extent)
    {
        int crates = extent.Of(Crates), frames = extent.Of(30 * Seconds, 30);
        using var game = extent.Play();
        foreach (var place in (SectionID[])[SectionID.Starbase_Exterior, SectionID.InventoryList])
        {
            game.GoHome(place);
            double calm = FrameCost.Median(game.Run(90), frame => frame.Processor);
            long before = CratesOwned;
            for (int i = 0; i < crates; i++)
                game.Control("give chest 1");
            game.Control("give all");
            var news = game.Run(frames);
            // Guards against measuring quiet frames when the sync comes too late.
            if (CratesOwned < before + crates)
                throw new TimeoutException("The sync doesn't come.");

            // The second time the modules stand already.
            string kind = place == SectionID.InventoryList ? $"{crates} new crates, seen from the inventory" : "200 changes, seen from the station";
            yield return new($"Longest frame of a sync with {kind}", news.Max(frame => frame.Processor), "ms", 100);
            // With a calm of 4 ms, frames of 3, 10 and 6 ms add 0 + 6 + 2 = 8 ms.
            yield return new("... and all its work, to the last widget", news.Sum(frame => Math.Max(0, frame.Processor - calm)), "ms");
        }
    }

    static long CratesOwned => OrvexApp.Service<InventoryService>().GetInventory(InventoryId.Stacks)!.Items.Sum(stack => stack.Count);
}
