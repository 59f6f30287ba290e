/*
 * Plays random changes of territory owners against the alliance colours and checks three promises
 * after some of them: owners have distinct colours, changed colours are announced, and the result
 * depends only on who owns something now. Seeds are fixed, so a failing run can be repeated.
 * GetAlliancesWithNewColours is called after the updates and before colours are read.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Reflection;
using Vantro.Engine;
using Vantro.Orvex.TerritoryCapture;
using Xunit;

namespace Vantro.Client.Tests.Map;

public sealed class AllianceColourTests
{
    /// <summary>
    /// Also the largest number of alliances drawn at once, so a distinct colour for each is just
    /// possible.
    /// </summary>
    const int Colours = 5;

    [Fact]
    public void WhoeverHasTerritoriesHasAColourThatNobodyElseHas()
    {
        for (var seed = 0; seed < 200; seed++)
        {
            var random = new Random(seed);
            var colours = Make();
            var owners = new long[17];
            var painted = new Dictionary<long, Color32>();
            for (var change = 0; change < 60; change++)
            {
                var territory = random.Next(owners.Length);
                // 0 is nobody.
                var next = random.NextInt64(0, Colours + 1) * 7919 * (seed + 1);
                colours.TerritoryUpdated(owners[territory], next);
                owners[territory] = next;
                // Two changes in three go unchecked, so several gains and losses pile up before
                // the colours are asked for.
                if (random.Next(3) > 0)
                    continue;

                var recoloured = colours.GetAlliancesWithNewColours();
                var alliances = owners.Where(static owner => owner > 0).Distinct().ToList();
                var seen = alliances.ToDictionary(static alliance => alliance, colours.GetAllianceColor);
                Assert.Equal(seen.Count, seen.Values.Distinct().Count());
                // The map paints only what it is told of.
                Assert.All(alliances.Where(alliance => painted.TryGetValue(alliance, out var before) && !before.Equals(seen[alliance])), alliance => Assert.Contains(alliance, recoloured));
                // Replaced, not merged: an alliance that lost its last territory is forgotten and
                // counts as new when it returns.
                painted = seen;

                // Another player, who has just come, sees the same.
                var fresh = Make();
                // The newcomer hears of each alliance once and in random order, so neither history
                // nor the number of territories may influence a colour.
                foreach (var alliance in alliances.OrderBy(_ => random.Next()))
                    fresh.TerritoryUpdated(0, alliance);
                fresh.GetAlliancesWithNewColours();
                Assert.All(alliances, alliance => Assert.Equal(seen[alliance], fresh.GetAllianceColor(alliance)));
            }
        }
    }

    static TerritoryOverlayAllianceColors Make()
    {
        // The palette is a private field, hence reflection. Red values run from 40 to 200; with
        // more than six colours the byte would wrap.
        var palette = SettingsAsset.Create<TerritoryOverlayColors>();
        typeof(TerritoryOverlayColors).GetField("_territoryColors", BindingFlags.Instance | BindingFlags.NonPublic)!
            .SetValue(palette, Enumerable.Range(1, Colours).Select(static i => new Color32((byte)(i * 40), 0, 0, 255)).ToArray());
        return new TerritoryOverlayAllianceColors(palette);
    }
}
