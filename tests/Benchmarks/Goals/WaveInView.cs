/*
 * Measures how long frames take while two waves set off. Control commands equip the player and
 * open the waves, the map then zooms in on the star, and each wave is run for the same number of
 * frames. Both stretches have run before the first figure is yielded.
 */
using System.Collections.Generic;
using System.Linq;
using Vantro.Orvex.WaveDefense;
using Vantro.OrvexServer.Models;

namespace Orvex.Benchmarks.Goals;

/// <summary>Hostiles set off for a star that the player holds: the first wave of the game, and the next one.</summary>
public sealed class WaveInView : IGoals
{
    const int Star = 1901;
    const int SecondsOfAWave = 15;
    const float Nearer = 0.6f;

    public IEnumerable<Figure> Measure(Extent extent)
    {
        using var map = extent.Play(isDrawn: true);
        map.Control("give level 12");
        map.Control("give resource 5 900");
        map.Control("give ship 7 1 15");
        map.Control("wave open");
        // The commands go to the server; the client must know of the fleet and the visited star
        // before the view goes there.
        map.RunUntil(static () => WaveDefenseManager.Instance.GetLocalPlayerFleetsCount() == 1 && GalaxyNode.Galaxy.GetGalaxyNodeWithId(Star).Visited);
        map.Watch(Star, 1, Nearer);
        // Three seconds of game time, uncounted, so that entering the system isn't taken for the
        // wave.
        map.Run(90);

        map.Control("wave begin");
        var first = map.Run(extent.Of(30 * SecondsOfAWave));
        map.Control("wave next");
        var second = map.Run(extent.Of(30 * SecondsOfAWave));
        yield return new("Processor time of the main thread as the first wave sets off, the longest frame", first.Max(static frame => frame.Processor), "ms", 33);
        yield return new("... and as the next one does", second.Max(static frame => frame.Processor), "ms", 33);
        yield return new("... the usual frame", FrameCost.Median([.. second], static frame => frame.Processor), "ms");
    }
}
