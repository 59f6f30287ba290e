using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Vantro.Engine;
using Vantro.Orvex.Navigation;

namespace Orvex.Benchmarks.Goals;

/// <summary>By the clock, which other programs hold up too: leave the machine alone meanwhile.</summary>
public sealed class DrawnMap : IGoals
{
    const int System = 1001;
    const int Frames = 200;
    const long TerritoryInTheMiddle = 9005;

    /// <summary>In frames. The first of each isn't counted: territories that have just come are painted in it.</summary>
    const int Turn = 4;

    public IEnumerable<Figure> Measure(Extent extent)
    {
        int count = extent.Of(Frames);
        using var map = extent.Play(isDrawn: true);
        foreach (int fleets in (int[])[0, extent.Of(200)])
        {
            map.Fill(System, fleets, 10);
            var frames = map.Run(count);
            yield return new($"A drawn frame at {Screen.Width} by {Screen.Height} with {fleets} fleets", FrameCost.Median(frames, frame => frame.Clock), "ms", 33);
            yield return new("... and what its thread does of that", FrameCost.Median(frames, frame => frame.Processor), "ms");
            map.Leave(System);
        }

        // At rest nothing would be drawn anew.
        var camera = NavigationSectionManager.Instance.NavigationManager.NavigationCamera;
        var galaxy = Enumerable.Range(0, count).Select(frame =>
        {
            camera.SetFocusPositionNow(new Vector3(frame, 0, 0));
            return map.Run(1)[0];
        }).ToList();
        yield return new("A drawn frame of the galaxy that moves", FrameCost.Median(galaxy, frame => frame.Clock), "ms", 33);

        // All of it that can be seen at once, and each territory has an owner.
        string[] owners = ["AMBER", "NINE", "QH"];
        foreach (var (i, line) in map.Control("territory").Split('\n').Index())
            map.Control($"territory {line.Split(' ')[0]} owner {owners[i % owners.Length]}");
        // By turns, so that whatever else the machine does holds up both.
        var territories = NavigationSectionManager.Instance.NavigationManager.TerritoryOverlay;
        camera.NavZoomCamera.Distance = camera.NavZoomCamera.Maximum;
        map.Run(60);
        var costs = Enumerable.Range(0, 4 * count).Select(frame =>
        {
            territories.SceneObject.SetActive(frame / Turn % 2 == 0);
            camera.SetFocusPositionNow(territories.GetTerritoryCentre(TerritoryInTheMiddle) + new Vector3(frame * 0.5f, 0, 0));
            return map.Run(1)[0];
        }).ToList();
        // Of each turn the quickest frame, which nothing else has held up.
        double Cost(int turn) => FrameCost.Median(costs.Chunk(Turn).Where((_, i) => i % 2 == turn).Select(frames => frames.Skip(1).MinBy(frame => frame.Clock)), frame => frame.Clock);
        yield return new("... and how much dearer territories make it, seen from afar", (Cost(0) / Cost(1) - 1) * 100, "%", 10);
    }
}
