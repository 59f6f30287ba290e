namespace Vantro.Orvex.Sections;

/// <summary>Shows somebody, or something, on a stage, with a screen about it if there is one. Without the stage it can still be read about.</summary>
public abstract class StagedSectionDirector : SectionDirectorLoadAndShow
{
    [Stored] CinematicComponent _cinematicComponent = new();

    protected abstract string Storyboard { get; }

    /// <summary>The storyboard when nobody has made a better one.</summary>
    protected virtual string FallbackStoryboard => Storyboard;
    protected bool HasStage { get; private set; }

    protected override void OnStarted()
    {
        base.OnStarted();
        HasStage = _cinematicComponent.Initialize(this, static (_, _) => { });
    }

    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (!base.OnSectionEnterPrepareActivate(status, storage, ref answer))
            return false;

        var stage = CheckFeedback.Ignore;
        _cinematicComponent.SetStoryboard(Storyboard, FallbackStoryboard, _context);
        _cinematicComponent.OnSectionEnterPrepareActivate(status, storage, ref stage);
        return true;
    }

    protected override bool OnSectionEnterCheckReadyToActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer) =>
        base.OnSectionEnterCheckReadyToActivate(status, storage, ref answer) && _cinematicComponent.OnSectionEnterCheckReadyToActivate(status, storage, ref answer);

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer) =>
        base.OnSectionEnterActivate(status, storage, ref answer) && _cinematicComponent.OnSectionEnterActivate(status, storage, ref answer);

    protected override bool OnSectionExitSleep(SectionStatus status, SectionStorage storage, ref CheckFeedback answer) =>
        base.OnSectionExitSleep(status, storage, ref answer) && _cinematicComponent.OnSectionExitSleep(status, storage, ref answer);

    protected override bool OnSectionExitDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer) =>
        base.OnSectionExitDrop(status, storage, ref answer) && _cinematicComponent.OnSectionExitDrop(status, storage, ref answer);
}
