/// <summary>Leads to the members' requests for help. They are the first tab of each visit.</summary>
public class AllianceHelpDirector : AllianceBaseDirector
{
    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        _allianceSectionContext.SelectedTabIndex = 0;
        return base.OnSectionEnterActivate(status, storage, ref answer);
    }
}
