using System.Collections.Generic;

namespace Vantro.Orvex.Alliances;

/// <summary>Leads to the list of friends and enemies, and keeps it up to date.</summary>
public class AllianceDiplomacyDirector : AllianceBaseDirector
{
    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (!base.OnSectionEnterActivate(status, storage, ref answer))
            return false;
        FillList();
        AllianceEvents.AllianceDiplomacyUpdatedEvent += OnAllianceDiplomacyUpdated;
        return true;
    }

    protected override SectionID GoBackBehaviour(SectionStatus status, SectionNavHistory history)
    {
        AllianceManager.Instance.HideDiplomacyStatusPopup();
        return base.GoBackBehaviour(status, history);
    }

    void OnAllianceDiplomacyUpdated(List<AllianceProfile> alliances, bool isUserAction)
    {
        if (isUserAction)
            FillList();
    }

    void FillList() => _allianceSectionContext.DiplomaticAlliancesList = AllianceManager.Instance.GetLocalAllianceDiplomacyList()?.ToList() ?? [];
}
