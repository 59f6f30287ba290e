namespace Vantro.Orvex.Alliances;

/// <summary>Leads to an alliance: the one that it is given, or the player's own.</summary>
public class AllianceMainDirector : AllianceBaseDirector
{
    bool _isGoingBack;

    static AllianceManager Alliances => AllianceManager.Instance;

    protected override void OnCreated() => Sections.OnEnterSection += ShowOwnAgain;

    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (storage.LastTriggerArgs is AllianceProfile profile)
            _allianceSectionContext.Profile = profile;
        else if (storage.LastTriggerArgs == null && LocalPlayer.Alliance is { } own)
            _allianceSectionContext.Profile = own;
        _allianceSectionContext.ShouldUseViewProfileAnim = storage.LastTriggerArgs is AllianceSectionContext;
        _allianceSectionContext.SelectedTabIndex = 0;
        return base.OnSectionEnterActivate(status, storage, ref answer);
    }

    protected override SectionID GoBackBehaviour(SectionStatus status, SectionNavHistory history)
    {
        if (status.CurrentSection != MySectionId)
            return status.CurrentSection;

        _isGoingBack = true;
        Alliances.HideDiplomacyStatusPopup();
        if (_allianceSectionContext.Profile?.Id != LocalPlayer.AllianceId)
            return history.PopToLastThatIsNot([SectionID.Alliance_Main, SectionID.Alliance_Management, SectionID.CutsceneVideo]);
        return history.Last == SectionID.Alliance_Management ? base.GoBackBehaviour(status, history) : history.PopToLastThatIsNot(
        [
            SectionID.Alliance_Join, SectionID.Alliance_Create, SectionID.Alliance_Invite, SectionID.Alliance_Main, SectionID.Alliance_Management, SectionID.CutsceneVideo
        ]);
    }

    /// <summary>The screens that follow are about the player's own alliance again.</summary>
    CheckFeedback ShowOwnAgain(SectionStatus status, SectionEnterPhases phase, SectionStorage storage)
    {
        if (phase == SectionEnterPhases._03_ActivateSection && status.PreviousSection == MySectionId && _isGoingBack)
        {
            _isGoingBack = false;
            if (LocalPlayer.Alliance is { } own)
                _allianceSectionContext.Profile = own;
        }

        return CheckFeedback.Ok;
    }
}
