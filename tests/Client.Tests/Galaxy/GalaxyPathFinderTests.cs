using System;
using System.Collections;
using System.Diagnostics;
using System.Linq;
using Orvex.Game.Tests.Bench;
using Vantro.OrvexServer.Models;
using Vantro.OrvexServer.Services;
using Xunit;
using Xunit.Abstractions;

namespace Orvex.Client.Tests.Galaxy;

public sealed class GalaxyPathFinderTests(ITestOutputHelper output) : IDisposable
{
    const int Range = 30;

    public void Dispose() => StarChart.Forget();

    [Theory]
    [InlineData("1-2:10 2-3:10 1-3:25", "1 2 3", PathFindResult.Ok, 3)]
    [InlineData("1-2:30 2-3:30", "1 2 3", PathFindResult.Ok, 3)]
    [InlineData("1-2:31 2-3:10", "1 2 3", PathFindResult.OutOfRange, 2)]
    [InlineData("1-2:31 2-3:10 1-4:30 4-5:30 5-3:30", "1 4 5 3", PathFindResult.Ok, 3)]
    [InlineData("1-2:10! 2-3:10 1-4:20 4-3:20", "1 4 3", PathFindResult.Ok, 3)]
    [InlineData("1-2:10 2-3:10!", "1 2 3", PathFindResult.Inaccessible, 3)]
    [InlineData("1-2:10", null, PathFindResult.InvalidData, 0)]
    // Of two equal ways the one that was found first.
    [InlineData("1-2:10 1-4:10 2-3:10 4-3:10", "1 2 3", PathFindResult.Ok, 3)]
    public void AFleetTakesTheShortestWayThatIsOpen(string lanes, string way, PathFindResult result, long accessible)
    {
        var found = Find(StarChart.Install(5, lanes), 1, 3);
        Assert.Equal((way, result, accessible), (found.Nodes == null ? null : string.Join(' ', found.Nodes), found.Result, found.AccessibleToNodeId));
    }

    [Fact]
    public void TollsOfOneKindAddUp()
    {
        var found = Find(StarChart.Install(4, "1-2:10$5 2-4:10 4-3:10$20"), 1, 3);
        var toll = Assert.Single(found.TollCosts!);
        Assert.Equal((PathFindResult.Ok, true, 7, 25), (found.Result, found.HasToll, toll.ResourceId, toll.Value));
    }

    [Fact]
    public void AnEmbattledStarIsInTheWay() =>
        Assert.Equal(PathFindResult.Inaccessible, Find(StarChart.Install(3, "1-2:10 2-3:10", waveDefense: 2), 1, 3).Result);

    [Fact]
    public void AnUnknownStarLeavesTheResultAsItWas() =>
        Assert.Equal((PathFindResult.InvalidData, false), (Find(StarChart.Install(3, "1-2:10"), 1, 99).Result, new PathFinderResultData().Valid));

    /// <summary>The search of a fleet that was given up must not hold up the others.</summary>
    [Fact]
    public void OneSearchWaitsForTheOther()
    {
        var galaxy = StarChart.Install(3, "1-2:10 2-3:10");
        var (first, second) = (new PathFinderResultData(), new PathFinderResultData());
        var (search, next) = (Search(galaxy, 1, 3, first), Search(galaxy, 3, 1, second));
        Assert.True(search.MoveNext());
        for (int i = 0; i < 5; i++)
            Assert.True(next.MoveNext());
        Assert.False(second.Valid);

        ((IDisposable)search).Dispose();
        while (next.MoveNext())
        {
        }

        Assert.Equal([3, 2, 1], second.Nodes!);
        Assert.False(first.Valid);
    }

    /// <summary>Also when the target can't be reached, and all stars have to be looked at twice.</summary>
    [Fact]
    public void FiveThousandStarsTakeNoTime()
    {
        const int Stars = 5000;
        const int Row = 70;
        const int Most = 500;
        var lanes = Enumerable.Range(1, Stars - 1)
            .SelectMany(star => new[] { (star, star + 1), (star, star + Row), (star, star + Row + 1) })
            .Where(lane => lane.Item2 < Stars)
            .SelectMany(lane => new[] { lane, (lane.Item2, lane.Item1) })
            .ToLookup(lane => lane.Item1, lane => new StarChart.Lane(lane.Item1, lane.Item2, 5 + lane.Item1 * 7 % 20));
        var galaxy = StarChart.Install(Stars, lanes);
        Find(galaxy, 1, Stars - 1);

        foreach (int target in new[] { Stars - 1, Stars })
        {
            // Other programs may have the processor for a while, but not all the time.
            var patience = Stopwatch.StartNew();
            TimeSpan time;
            do
            {
                long began = Stopwatch.GetTimestamp();
                Assert.Equal(target != Stars, Find(galaxy, 1, target).Valid);
                time = Stopwatch.GetElapsedTime(began);
            }
            while (time.TotalMilliseconds >= Most && patience.Elapsed < Jobs.Patience);

            output.WriteLine($"to {target}: {time.TotalMilliseconds:0.0} ms");
            Assert.True(time.TotalMilliseconds < Most);
        }
    }

    static PathFinderResultData Find(OptimisedGalaxy galaxy, long from, long to)
    {
        var result = new PathFinderResultData();
        var search = Search(galaxy, from, to, result);
        while (search.MoveNext())
        {
        }

        return result;
    }

    static IEnumerator Search(OptimisedGalaxy galaxy, long from, long to, PathFinderResultData result) =>
        GalaxyPathFinder.FindPath(galaxy, new NodeAddress(from), new NodeAddress(to), Range, false, result);
}
