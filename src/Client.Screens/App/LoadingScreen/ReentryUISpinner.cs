namespace Orvex.LoadingScreen;

/// <summary>Covers the way from one session to the next: the end of the old one, and the start of the new one until the login has its picture.</summary>
public class ReentryUISpinner : Behaviour
{
    [Stored] VisibilityController _visibilityController;

    protected override void OnEnabled() => Hear(ref SectionManager.Entering, OnEnterSection);

    protected override void OnStarted()
    {
        if (Hub.App.SessionCount > 0)
            _visibilityController.Show(instant: true);
    }

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._04_SectionActivated && status.CurrentSection == SectionID.Reentry)
            _visibilityController.Show(instant: true);
        else if (phase == SectionEnterPhases._03_ActivateSection && status.CurrentSection is SectionID.Login or SectionID.AppInit)
            _visibilityController.Hide();
        return CheckFeedback.Ok;
    }
}
