/*
 * Scrolls one sheet of players in a drawn game, in turn with portraits and without, and compares
 * the processor time of the two. Measure shows the sheet and waits for it, CostOf scrolls one of
 * its two lists for a round, and Quietest merges the rounds frame by frame. That only works
 * because each round has the same number of frames and starts at position 0.
 */
using System.Collections.Generic;
using System.Linq;
using System.Numerics;
using Vantro.Client.AssetBundles;
using Vantro.Client.Tools;
using Vantro.Client.UI;
using Vantro.Engine;
using Vantro.Engine.Ui;

namespace Orvex.Benchmarks.Goals;

/// <summary>A list of a hundred players that scrolls, with their portraits and without.</summary>
public sealed class PortraitsInAList : IGoals
{
    const int Frames = 150;
    const int Rounds = 8;
    const float Step = 23;

    public IEnumerable<Figure> Measure(Extent extent)
    {
        int frames = extent.Of(Frames), rounds = extent.Of(Rounds);
        using var game = extent.Play(isDrawn: true);
        game.IsHurried = true;
        var screen = AssetBundleResource.GenerateAssetBundleResource("screens/Tools/Things/PlayerSheet");
        screen.Load<SceneObject>(new SceneObject("holder"));
        game.RunUntil(() => screen.IsLoaded);
        ScreenManager.Show(screen, null, UIPriority.Dialog, UIFrame.Main);
        game.RunUntil(static () => Scenes.FindAny<PlayerSheet>() != null);
        var sheet = Scenes.FindAny<PlayerSheet>()!;
        // All portraits have been on the screen once.
        CostOf(game, sheet, frames, true);
        game.Run(100);

        var (with, without) = (new List<List<FrameCost>>(), new List<List<FrameCost>>());
        // Both kinds take turns, so that a slow spell of the machine falls on both.
        for (var round = 0; round < rounds; round++)
        {
            with.Add(CostOf(game, sheet, frames, true));
            without.Add(CostOf(game, sheet, frames, false));
        }

        // Two rounds of 4, 9 and 6, 5 ms give (4 + 5) / 2 = 4.5 ms, less than either round's own
        // average.
        var (faces, names) = (Quietest(frames, with), Quietest(frames, without));
        yield return new("Processor time of a drawn frame, a list of names that scrolls", names, "ms");
        yield return new("... with their portraits", faces, "ms");
        yield return new("... and how much more that is", faces / names, "times", 1.2);
    }

    /// <summary>Each frame shows the same in every round. What else the machine does adds to some rounds, so the least of them counts.</summary>
    static double Quietest(int frames, List<List<FrameCost>> rounds) => Enumerable.Range(0, frames).Average(frame => rounds.Min(round => round[frame].Processor));

    static List<FrameCost> CostOf(PlayedMap game, PlayerSheet sheet, int frames, bool hasPortraits)
    {
        sheet.ShowPortraits(hasPortraits);
        // What switching the lists costs passes here uncounted.
        game.Run(5);
        // Single throws unless exactly one scroll view has the name.
        var content = (RectTransform)Scenes.FindAll<ScrollView>().Single(view => view.SceneObject.Name == (hasPortraits ? "players" : "names")).SceneObject.Find("viewport/content")!.Transform;
        return Enumerable.Range(0, frames).Select(frame =>
        {
            // Set from the frame's number, not added up: frame 10 stands at 230 in every round.
            content.AnchoredPosition = new Vector2(0, frame * Step);
            return game.Run(1)[0];
        }).ToList();
    }
}
