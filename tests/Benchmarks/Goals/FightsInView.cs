/*
 * Measures the same fleets in the same view, first at peace and then fighting, and yields both
 * medians and their ratio. Battle and peace are each staged once before anything is measured, so
 * the peace figure too comes after a first battle. CostOf does the measuring for both, which keeps
 * the two comparable.
 */
using System.Collections.Generic;
using System.Linq;
using Vantro.Orvex.Combat;
using Vantro.Orvex.Navigation;

namespace Orvex.Benchmarks.Goals;

/// <summary>Fleets at their places, at peace and then in ten fights.</summary>
public sealed class FightsInView : IGoals
{
    const int System = 1001;
    const int Fights = 10;
    const int Frames = 200;
    const int Never = 1_000_000;

    // From farthest away fights aren't drawn.
    const int Radius = 200;
    const float Nearer = 0.4f;

    public IEnumerable<Figure> Measure(Extent extent)
    {
        int fights = extent.Of(Fights), frames = extent.Of(Frames);
        using var map = extent.Play(isDrawn: true);
        // Two fleets for each fight, so ten fights take twenty.
        map.Control($"fleets {System} {fights * 2} {Never} {Radius}");
        map.Control($"stage battle {System} {fights}");
        map.Control($"stage peace {System} {fights}");
        map.Watch(System, fights * 2, Nearer);
        double peace = CostOf(map, frames);
        map.Control($"stage battle {System} {fights}");
        // Goes on only once more combat visuals are active than there are fights, at least 11 for
        // ten. Frames from before that would make war look cheaper.
        map.RunUntil(() => CombatVisualEntity.DataPool.countActive > fights);
        double war = CostOf(map, frames);
        yield return new($"Processor time of a drawn frame, {fights * 2} fleets at peace in view", peace, "ms");
        yield return new($"... in {fights} fights", war, "ms");
        yield return new("... and how much more that is", war / peace, "times", 1.5);
    }

    /// <summary>
    /// Lets as many frames pass uncounted as it then measures: 200 asked for are 400 played.
    /// </summary>
    static double CostOf(PlayedMap map, int frames)
    {
        map.Run(frames);
        return FrameCost.Median(Enumerable.Range(0, frames).Select(Watched).ToList(), frame => frame.Processor);

        FrameCost Watched(int frame)
        {
            // A view that stands still is drawn only now and then, which would compare frames with none.
            NavigationSectionManager.Instance.NavigationManager.ViewData.Camera.MainCamera.FieldOfView += frame % 2 == 0 ? 0.01f : -0.01f;
            return map.Run(1)[0];
        }
    }
}
