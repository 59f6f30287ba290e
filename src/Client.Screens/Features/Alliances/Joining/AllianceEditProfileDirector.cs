namespace Vantro.Orvex.Alliances;

/// <summary>Leads to the form of an alliance that stands already. The player changes a copy.</summary>
public class AllianceEditProfileDirector : AllianceBaseDirector
{
    protected override bool OnSectionEnterActivate(SectionStatus status, SectionStorage storage, ref CheckFeedback answer)
    {
        if (!status.isGoBackStep && storage.LastTriggerArgs is AllianceProfile profile)
        {
            var form = _allianceSectionContext.ScratchProfile;
            (form.Tag, form.Name, form.Slogan, form.Emblem, form.Privacy) = (profile.Tag, profile.Name, profile.Slogan, profile.Emblem, profile.Privacy);
            _allianceSectionContext.Profile = profile;
        }

        _allianceSectionContext.SelectedTabIndex = 0;
        return base.OnSectionEnterActivate(status, storage, ref answer);
    }

    protected override SectionID GoBackBehaviour(SectionStatus status, SectionNavHistory history) => status.CurrentSection == MySectionId ? history.PopLast() : status.CurrentSection;
}
