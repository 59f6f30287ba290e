namespace Orvex.LoadingScreen;

/// <summary>Covers the old game while the client begins anew. All screens end then, the loading screen among them.</summary>
public class ReentryUISpinner : Behaviour
{
    [Stored] VisibilityController _visibilityController = null!;

    protected override void OnEnabled() => Hear(ref SectionManager.Entering, OnEnterSection);

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._04_SectionActivated && status.CurrentSection == SectionID.Reentry)
            _visibilityController.Show(instant: true);
        else if (phase == SectionEnterPhases._03_ActivateSection && status.CurrentSection is SectionID.Login or SectionID.AppInit)
            _visibilityController.Hide();
        return CheckFeedback.Ok;
    }
}
