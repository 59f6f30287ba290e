/*
 * Opens the station from the map and from outside, and yields the longest frame of each way, by
 * the clock and not by processor time. Each figure is measured only when the caller asks for it,
 * and starts where the one before left the game, so the order of the steps matters.
 */
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Sections;

namespace Orvex.Benchmarks.Goals;

/// <summary>From the map into a station with everything built, drawn by whatever draws on this machine.</summary>
public sealed class WaysHome : IGoals
{
    const int OwnSystem = 1001;
    const int Times = 5;

    public IEnumerable<Figure> Measure(Extent extent)
    {
        int times = extent.Of(Times);
        using var map = extent.Play(isDrawn: true);
        map.Control("give all");
        map.Run(90);
        map.Leave(OwnSystem);
        yield return new("Longest frame when the station opens from the map", map.GoHome(SectionID.Starbase_Exterior).Clock, "ms", 100);
        yield return new("... when the player goes inside for the first time", map.GoHome(SectionID.Starbase_Interior).Clock, "ms", 100);
        map.Leave(OwnSystem);
        yield return new("... from the map straight inside", map.GoHome(SectionID.Starbase_Interior).Clock, "ms", 100);
        // Only the cost of GoHome is returned, so the way out to the map isn't counted.
        var again = Enumerable.Range(0, times).Select(_ =>
        {
            map.Leave(OwnSystem);
            return map.GoHome(SectionID.Starbase_Exterior);
        }).ToList();
        yield return new($"... and {times} times more", again.Max(static frame => frame.Clock), "ms", 100);
        // The last visit left the game outside.
        yield return new("A frame outside", FrameCost.Median(map.Run(extent.Of(60)), static frame => frame.Clock), "ms");
        map.GoHome(SectionID.Starbase_Interior);
        yield return new("A frame inside", FrameCost.Median(map.Run(extent.Of(60)), static frame => frame.Clock), "ms");
    }
}
