/*
 * Plays one stage of a duel and yields what its drawn frames cost in processor time and memory. On
 * the way there it opens the list of stages, waits until the first minigame has some, launches the
 * stage and waits until play has begun. Fight then runs twice on the same game: the first round's
 * frames are dropped, and the second's give all four figures.
 */
using System.Collections.Generic;
using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.Utils;
using Vantro.Engine;
using Vantro.Orvex.Minigames;
using Vantro.Orvex.Minigames.Game;

namespace Orvex.Benchmarks.Goals;

/// <summary>Half a minute of a duel: the player aims and fires whenever a gun is ready, and the enemy fires back.</summary>
public sealed class DuelInView : IGoals
{
    const string Stage = "duel_mail";
    const int Frames = 900;

    public IEnumerable<Figure> Measure(Extent extent)
    {
        using var game = extent.Play(isDrawn: true);
        // Holds only for the way to the duel and is taken back before the first shot, so that the
        // fight itself is measured as it is drawn.
        game.IsHurried = game.IsUnseen = true;
        Hub.SectionManager.TriggerSectionChange(SectionID.MinigameStages, null);
        game.RunUntil(static () => Hub.SectionManager.CurrentSection == SectionID.MinigameStages && MinigamesManager.Instance.GetFirstMinigame() is { Stages.Count: > 0 });
        game.Run(30);
        MinigamesManager.Instance.LaunchStage("duel", Stage, TwoLaneHash.Of(Stage), false);
        game.RunUntil(static () => Hub.SectionManager.CurrentSection == SectionID.Minigame && !Hub.SectionManager.IsSectionChangeInProgress && GameManager.Instance.IsPlaying());
        game.IsHurried = game.IsUnseen = false;

        // What is made for the first shot is kept for all others.
        Fight(game, extent.Of(Frames / 3));
        // The short form gets 60 frames instead of the usual two, since a single shot already
        // takes 13.
        var frames = Fight(game, extent.Of(Frames, 60));
        yield return new("Processor time of a drawn frame in a duel", FrameCost.Median(frames, static frame => frame.Processor), "ms");
        yield return new("... of the longest one", frames.Max(static frame => frame.Processor), "ms", 33);
        yield return new("Memory for a frame in a duel", FrameCost.Median(frames, static frame => frame.Bytes) / 1024, "KB", 1);
        yield return new("... on average, shots included", frames.Average(static frame => frame.Bytes) / 1024, "KB");
    }

    /// <summary>
    /// Stops early when the duel ends, so the list may be shorter than asked. It may also be
    /// longer, as a shot isn't cut off: one begun at 899 of 900 frames ends at 912.
    /// </summary>
    static List<FrameCost> Fight(PlayedMap game, int frames)
    {
        var all = new List<FrameCost>();
        while (all.Count < frames && GameManager.Instance.IsPlaying())
        {
            // The cooldown is asked first, so the scene is searched only when a shot is possible.
            // Without a target one frame passes and the search starts again.
            if (!GameManager.Instance.WeaponsController.IsSelectedWeaponOnCooldown()
                && Scenes.FindAll<AimTarget>().FirstOrDefault(static mark => mark.SceneObject.ActiveInHierarchy && mark.IsTargetSelectable()) is { } mark)
            {
                mark.SetSelection(AimTarget.SelectState.Selected);
                MinigameEvents.TriggerAimTargetSelected((RectTransform)mark.Transform, mark.Id);
                // Time between aiming and the attack; these frames count like all others.
                all.AddRange(game.Run(12));
                GameManager.Instance.QteController.ExecuteAttack();
            }

            all.AddRange(game.Run(1));
        }

        return all;
    }
}
