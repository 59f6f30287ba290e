namespace Vantro.Orvex.Alliances;

/// <summary>Leads to one of the three pages for whoever is in no alliance yet: those that are open, the form of a new one, and those that have sent invitations.</summary>
public class AllianceSetupDirector : AllianceBaseDirector
{
    bool _previousBackButtonState;

    static ScreenManager Screens => ScreenManager.Instance;
    static AllianceManager Alliances => AllianceManager.Instance;

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        // What was typed stays for as long as the player is somewhere among these pages, and on the way back to them.
        if (!status.isGoBackStep && !SectionSceneChangeController.IsAllianceSection(status.PreviousSection))
            _allianceSectionContext.ClearForm();

        _allianceSectionContext.Profile = _allianceSectionContext.ScratchProfile;
        _allianceSectionContext.SelectedTabIndex = MySectionId switch { SectionID.Alliance_Join => 0, SectionID.Alliance_Invite => 2, _ => 1 };
        if (!base.OnSectionEnterActivate(status, storage, ref answer))
            return false;

        Hear(ref AllianceEvents.AllianceJoinedEvent, OnJoined);
        _previousBackButtonState = Screens.BackButtonEnabled;
        if (TutorialManager.IsBlockingInput)
            Screens.BackButtonEnabled = false;
        if (MySectionId == SectionID.Alliance_Invite)
            Alliances.AddInviteErrorHandler();
        // Others were taken in before they came back here.
        if (MySectionId != SectionID.Alliance_Join && LocalPlayer.Alliance is { } own)
            Sections.WhenThere(() => OnJoined(own));
        return true;
    }

    /// <summary>Some are taken in by others while they still look around here, or write.</summary>
    void OnJoined(AllianceProfile own)
    {
        if (!TutorialManager.IsBlockingInput)
            Sections.TriggerSectionChange(SectionID.Alliance_Main, own, isGoBackStep: true);
    }

    protected override bool OnSectionExitSleepOrDrop(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (!base.OnSectionExitSleepOrDrop(status, storage, ref answer))
            return false;
        // Whoever has gone on to the page beside it has left this one already.
        if (MyState == State.Idle)
            return true;

        Screens.BackButtonEnabled = _previousBackButtonState;
        if (MySectionId == SectionID.Alliance_Invite)
            Alliances.RemoveInviteErrorHandler();
        return true;
    }

    protected override SectionID GoBackBehaviour(SectionStatus status, SectionNavHistory history)
    {
        if (status.CurrentSection != MySectionId)
            return status.CurrentSection;

        if (LocalPlayer.HasAlliance)
        {
            // Whoever has got into the alliance through these pages has a history that ends before it.
            history.RemoveUntilNot([SectionID.Alliance_Join, SectionID.Alliance_Diplomacy_List]);
            history.Add(SectionID.Alliance_Main);
            return SectionID.Alliance_Diplomacy_List;
        }

        return history.PopToLastThatIsNot(
        [
            SectionID.Alliance_Join, SectionID.Alliance_Create, SectionID.Alliance_Invite, SectionID.Alliance_Main, SectionID.Alliance_Management,
            SectionID.Alliance_Choose_Emblem, SectionID.Leaderboard_Details
        ]);
    }
}
