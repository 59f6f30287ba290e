using System.Collections.Generic;
using System.Linq;
using Vantro.Orvex.Combat;
using Vantro.Orvex.Navigation;

namespace Orvex.Benchmarks.Goals;

/// <summary>The same fleets at the same places, at peace and in ten fights.</summary>
public sealed class FightsInView : IGoals
{
    const int System = 1001;
    const int Fights = 10;
    const int Never = 1_000_000;

    public IEnumerable<Figure> Measure() => Measure(false, 300);

    internal static IEnumerable<Figure> Measure(bool isDrawn, int frames)
    {
        using var map = new PlayedMap(isDrawn);
        map.Control($"fleets {System} {Fights * 2} {Never}");
        map.Control($"stage battle {System} {Fights}");
        map.Control($"stage peace {System} {Fights}");
        map.Enter(System);
        map.ZoomTo(ZoomLevels.Far);
        map.RunUntil(() => PlayedMap.FleetsShown >= Fights * 2);
        map.Run(frames);
        double peace = CostOf(map, frames);

        map.Control($"stage battle {System} {Fights}");
        map.RunUntil(() => CombatVisualEntity.DataPool.countActive > Fights);
        map.Run(frames);
        double war = CostOf(map, frames);
        yield return new($"Processor time of a frame {(isDrawn ? "with" : "without")} drawing, {Fights * 2} fleets at peace", peace, "ms");
        yield return new($"... in {Fights} fights", war, "ms");
        yield return new("... and how much more that is", war / peace, "times", 1.5);
    }

    static double CostOf(PlayedMap map, int frames) => map.Run(frames).Average(frame => frame.Processor);
}
