using Vantro.OrvexServer.Models;
using Kept = Vantro.Engine.Preferences;

namespace Vantro.Orvex.Missions;

/// <summary>Fleets arrive, mine and fight while the game is closed. Whoever comes back hears what he would have heard then.</summary>
public partial class MissionManager
{
    const string LastSteps = "mission_step_";

    /// <summary>The step at which the player was last told what to do.</summary>
    static void NoteStep(IMission mission, IMissionObjective step)
    {
        if (!IsDaily(mission))
            Kept.SetText(KeyFor(mission.Id), $"{PlayerId} {step.Id}");
    }

    static void ForgetStep(long mission) => Kept.Delete(KeyFor(mission));

    /// <summary>Thanks for the step that was done meanwhile, then the words for the next one.</summary>
    void CatchUpWithStep(IMission mission, IMissionObjective step)
    {
        var last = Kept.GetText(KeyFor(mission.Id));
        if (mission is not { IsComplete: false, IsArchived: false, PreviousObjective: { } done } || last == $"{PlayerId} {step.Id}" || last != $"{PlayerId} {done.Id}")
            return;

        if (step is { IsDilemmaChoice: false, IsDilemmaOutcome: false, ObjectiveStart: { } words } && IsWorthSaying(words))
            Await(words);
        Say(mission, done.ObjectiveEnd, before: step.ObjectiveStart);
    }

    static string KeyFor(long mission) => LastSteps + mission;
}
