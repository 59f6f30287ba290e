using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Orvex.Navigation;

namespace Orvex.Benchmarks.Goals;

/// <summary>A system full of strangers, each with its label and its way; each takes a new course every ten seconds, and the server pushes all of them.</summary>
public sealed class CrowdedSystem : IGoals
{
    const int System = 1001;
    const int Frames = 600;
    const int Never = 1_000_000;

    public IEnumerable<Figure> Measure()
    {
        using var map = new PlayedMap();
        double few = Fill(map, 200, 10).Processor;
        yield return new("Processor time of a frame without drawing, 200 fleets in view", few, "ms");
        double many = Fill(map, 2000, 10).Processor;
        yield return new("... with 2,000 fleets", many, "ms", 8);
        yield return new("... and how much more that is", many / few, "times", 10);
        var silent = Fill(map, 2000, Never);
        yield return new("... with 2,000 fleets and a silent server", silent.Processor, "ms");
        yield return new("Allocated in a frame with 2,000 fleets and a silent server", silent.Bytes, "bytes", 0);
    }

    static FrameCost Fill(PlayedMap map, int fleets, int seconds)
    {
        map.Control($"fleets {System} {fleets} {seconds}");
        map.Enter(System);
        map.ZoomTo(ZoomLevels.Far);
        map.RunUntil(() => PlayedMap.FleetsShown >= fleets);
        // Ships get their models one after the other.
        map.Run(fleets);
        var frames = map.Run(Frames);
        map.Leave(System);
        return new(FrameCost.Median(frames, frame => frame.Processor), FrameCost.Median(frames, frame => frame.Clock), (long)FrameCost.Median(frames, frame => frame.Bytes));
    }
}
