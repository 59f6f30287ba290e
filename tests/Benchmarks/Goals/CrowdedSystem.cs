/*
 * Measures a system with 200 fleets and then with 2,000, and reports what is shown, what the
 * server pushed and what a frame costs. Crowd counts the scene, the event handler adds up the
 * changes and the map runs the frames. Figures are yielded as they come, so the work goes on only
 * while the caller enumerates. The last part silences the server with the larger crowd still in
 * place.
 */
using System.Collections.Generic;
using System.Linq;
using Vantro.OrvexServer.Events;

namespace Orvex.Benchmarks.Goals;

/// <summary>
/// A system full of strangers, all in view, each with its way, and with its label where there is room; each takes a new course every ten seconds, and
/// the server pushes all of them.
/// </summary>
public sealed class CrowdedSystem : IGoals
{
    const int System = 1001;
    const int Few = 200, Many = 2000;
    const int Seconds = 10;
    /// <summary>
    /// Twenty seconds at 30 frames each, so two rounds of new courses. 4,000 changes in that time
    /// give 4,000 / (2.0 * 10) = 200 a second.
    /// </summary>
    const int Frames = 30 * 2 * Seconds;

    public IEnumerable<Figure> Measure(Extent extent)
    {
        using var map = extent.Play();
        var (few, many) = (0.0, 0.0);
        int news = 0;
        DeploymentEvents.OnFleetsUpdatedEvent += told => news += told.Count;
        foreach (int fleets in (int[])[extent.Of(Few), extent.Of(Many, 4)])
        {
            map.Fill(System, fleets, Seconds);
            int moving = Crowd.CountMoving(map);
            // Drops what came in while the system filled and CountMoving ran its frames.
            news = 0;
            var frames = map.Run(extent.Of(Frames));
            var crowd = Crowd.Count();
            yield return new($"{fleets:N0} fleets: in view", crowd.InView, "");
            yield return new("... on a course", crowd.OnCourse, "");
            yield return new("... that moved within a second", moving, "");
            yield return new("... with the model of their ship", crowd.Ships, "");
            yield return new("... with a label: none may cover another", crowd.Labels, "");
            yield return new("... changes in a second that the server pushed", news / (2.0 * Seconds), "");
            (few, many) = (many, frames.Average(static frame => frame.Processor));
            yield return new("... processor time of a frame without drawing", many, "ms", fleets == Many ? 8 : null);
            yield return new("... the longest of them", frames.Max(static frame => frame.Processor), "ms");
            // Only in the first pass is few still 0, as the tuple assignment has just moved the
            // old many into it. After the second pass the map stays in the system for the silent
            // part.
            if (few == 0)
                map.Leave(System);
        }

        yield return new("How much more 2,000 fleets cost than 200", many / few, "times", 10);
        map.Silence(true);
        // What is still on its way comes first.
        map.Run(15);
        int flying = Crowd.CountMoving(map);
        var silent = map.Run(30);
        map.Silence(false);
        yield return new("2,000 fleets and a silent server: fleets that still fly", flying, "");
        yield return new("... processor time of a frame", silent.Average(static frame => frame.Processor), "ms");
        // A median of 0 still allows a few frames that allocate; the sum in the next figure shows
        // them.
        yield return new("... allocated in a frame", FrameCost.Median(silent, static frame => frame.Bytes), "bytes", 0);
        yield return new("... and in a second, by what looks around once in a while", silent.Sum(static frame => frame.Bytes), "bytes");
    }
}
