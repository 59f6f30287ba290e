using Vantro.Client.Sections;
using Vantro.Orvex.Alliances;

namespace Vantro.Orvex.SectionChange;

/// <summary>Leads to the player's alliance, or to those that he could join.</summary>
public class AllianceSectionChangeAction : SectionChangeAction
{
    public override void Execute(object context)
    {
        if (AllianceManager.Instance.GetLocalAllianceProfileId() != 0)
            ChangeTo(SectionID.Alliance_Main, AllianceManager.Instance.GetLocalAllianceProfile());
        else
            ChangeTo(SectionID.Alliance_Join);
    }

    protected override bool CanExecuteInternal(object context) => true;
}
