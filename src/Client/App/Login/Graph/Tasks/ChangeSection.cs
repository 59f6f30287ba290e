namespace Vantro.Client.BehaviourGraph;

/// <summary>Ends when the section has been entered. It waits its turn when another change is under way.</summary>
public class ChangeSection : LoginStep
{
    [Stored] BlackboardParameter<SectionID> sectionID = new();

    bool _isTaken;

    public override string Info => $"Next SectionName={sectionID.Value}";

    protected override void OnExecute()
    {
        // Slides and film both tell how it all began.
        if (sectionID.Value == SectionID.SlideShow && Hub.VideoPlayerManager.IsVideoPlaybackEnabled)
            sectionID.Value = SectionID.IntroVideo;

        _isTaken = false;
        SectionManager.Entering += OnEnterSection;
    }

    protected override void OnUpdate() => _isTaken = _isTaken || sectionID.Value.Enter();

    protected override void OnStop() => SectionManager.Entering -= OnEnterSection;

    CheckFeedback OnEnterSection(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase is SectionEnterPhases._03_ActivateSection or SectionEnterPhases._04_SectionActivated && status.NextSection == sectionID.Value)
        {
            Login.MakeWay();
            EndAction();
        }

        return CheckFeedback.Ignore;
    }
}
