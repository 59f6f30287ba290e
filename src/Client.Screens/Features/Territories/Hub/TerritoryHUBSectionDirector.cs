namespace Vantro.Orvex.Alliances;

/// <summary>Leads to what one's alliance has among the stars.</summary>
public class TerritoryHUBSectionDirector : AllianceBaseDirector
{
    protected override bool OnSectionEnterPrepareActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (!base.OnSectionEnterPrepareActivate(status, storage, ref answer))
            return false;

        _allianceSectionContext.SelectedTabIndex = 0;
        if (TerritoryCaptureManager.Instance.TryGetAllianceTerritorySlots(out var slots) && slots.AssignedSlots.Count > 0)
            _allianceSectionContext.ServiceDataList = TerritoryCaptureManager.Instance.GetTerritoryServiceData(slots.GetAssignedTerritoryIds(), forceFetch: true);
        return Say(CheckFeedback.Ok, ref answer);
    }
}
