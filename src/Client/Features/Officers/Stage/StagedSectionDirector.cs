/*
 * Takes a section's screen and a cinematic stage through the same steps of entering and leaving.
 * The screen's step comes first, and the stage gets its own only when that returned true. While
 * preparing, the stage's result is ignored; in the later steps it counts as much as the screen's.
 * A subclass names the Storyboard to play.
 */
using Vantro.Client.Sections;
using Vantro.Engine;
using Vantro.Orvex.Sections;
using static Vantro.Client.Sections.SectionManager;

namespace Vantro.Orvex.Officers;

/// <summary>Shows a screen about somebody who stands on a stage behind it. Without the stage he can still be read about.</summary>
public abstract class StagedSectionDirector : SectionDirectorLoadAndShow
{
    [Stored] CinematicComponent _cinematicComponent = new();

    protected abstract string Storyboard { get; }

    protected override void OnStarted()
    {
        base.OnStarted();
        _cinematicComponent.Initialize(this, static (_, _) => { });
    }

    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (!base.OnSectionEnterPrepareActivate(status, storage, ref answer))
            return false;

        // The stage writes into a feedback of its own and its return value is dropped, so a stage
        // that can't be prepared changes neither the answer nor the result.
        var stage = CheckFeedback.Ignore;
        // Set anew on each entry, before the component prepares, so that it prepares with this
        // storyboard.
        _cinematicComponent.SetStoryboard(Storyboard, Storyboard, _context);
        _cinematicComponent.OnSectionEnterPrepareActivate(status, storage, ref stage);
        return true;
    }

    protected override bool OnSectionEnterCheckReadyToActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer) =>
        base.OnSectionEnterCheckReadyToActivate(status, storage, ref answer) && _cinematicComponent.OnSectionEnterCheckReadyToActivate(status, storage, ref answer);

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer) =>
        base.OnSectionEnterActivate(status, storage, ref answer) && _cinematicComponent.OnSectionEnterActivate(status, storage, ref answer);

    /// <summary>
    /// As long as the base returns false, the stage is not told to sleep.
    /// </summary>
    protected override bool OnSectionExitSleep(SectionStatus status, SectionStorage storage, ref CheckFeedback answer) =>
        base.OnSectionExitSleep(status, storage, ref answer) && _cinematicComponent.OnSectionExitSleep(status, storage, ref answer);

    protected override bool OnSectionExitDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer) =>
        base.OnSectionExitDrop(status, storage, ref answer) && _cinematicComponent.OnSectionExitDrop(status, storage, ref answer);
}
