namespace Vantro.Orvex.Core;

/// <summary>Lets the screen come to rest, then resets the client.</summary>
public class ReentryDirector : SectionDirectorBase
{
    [Stored(Optional = true)] float _maxWait = 0.1f;

    float _wait;

    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        Hub.TutorialManager.OrNull()?.DisableTutorialCheat(reload: true);
        _wait = 0;
        return base.OnSectionEnterPrepareActivate(status, storage, ref answer);
    }

    protected override bool OnSectionEnterCheckReadyToActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        _wait += Clock.Delta;
        return Say(_wait < _maxWait ? CheckFeedback.NotOk : CheckFeedback.Ignore, ref answer);
    }

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        Hub.App.StartReload();
        return base.OnSectionEnterActivate(status, storage, ref answer);
    }
}
