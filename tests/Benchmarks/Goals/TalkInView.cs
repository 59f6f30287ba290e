/*
 * Compares drawn frames in silence with frames during chat, first at the station and then in the
 * open chat. Each round runs a silent stretch and a busy one, and the least average of each kind
 * counts. Talk lets a task send lines while this thread runs the frames, and returns only when
 * that task has ended, so that it sends nothing into the next silence.
 */
using System;
using System.Collections.Generic;
using System.Linq;
using System.Threading;
using System.Threading.Tasks;
using Vantro.Client.Sections;

namespace Orvex.Benchmarks.Goals;

/// <summary>
/// Ten lines a second, seen from the station, where the last one stands in a corner, and in the open chat. In silence there is
/// nothing to draw in the chat, so that its frames are only told.
/// </summary>
public sealed class TalkInView : IGoals
{
    const int Frames = 150;
    const int Rounds = 5;

    static readonly TimeSpan s_pause = TimeSpan.FromMilliseconds(100);

    public IEnumerable<Figure> Measure(Extent extent)
    {
        int frames = extent.Of(Frames), rounds = extent.Of(Rounds);
        using var game = extent.Play(isDrawn: true);
        foreach (var (place, name) in new[] { (SectionID.Starbase_Exterior, "at the station"), (SectionID.Chat_Main, "in the chat") })
        {
            game.GoHome(place);
            // Its cost is dropped: the first silence, too, then follows a talk, like the later
            // ones.
            Talk(game, frames);
            var (calm, busy) = (new List<double>(), new List<double>());
            for (var round = 0; round < rounds; round++)
            {
                calm.Add(CostOf(game.Run(frames)));
                busy.Add(Talk(game, frames));
            }

            yield return new($"Processor time of a drawn frame {name}, in silence", calm.Min(), "ms");
            yield return new("... while ten lines a second are said", busy.Min(), "ms");
            if (place == SectionID.Starbase_Exterior)
                yield return new("... and how much more that is", busy.Min() / calm.Min(), "times", 1.1);
        }
    }

    static double CostOf(FrameCost[] frames) => frames.Average(static frame => frame.Processor);

    static double Talk(PlayedMap game, int frames)
    {
        using var end = new CancellationTokenSource();
        var speaker = Task.Run(async () =>
        {
            // The end is only looked for between lines, so a pause under way is waited out.
            for (var i = 0; !end.IsCancellationRequested; i++)
            {
                game.Control($"say Maren_Holt all Line {i} of many, about nothing at all");
                await Task.Delay(s_pause);
            }
        });
        var cost = CostOf(game.Run(frames));
        end.Cancel();
        // Rethrows here what Control threw if the server refused a line.
        speaker.GetAwaiter().GetResult();
        // Time for the last line to come in, uncounted.
        game.Run(5);
        return cost;
    }
}
