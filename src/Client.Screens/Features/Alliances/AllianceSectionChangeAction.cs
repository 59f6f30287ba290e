namespace Vantro.Orvex.SectionChange;

/// <summary>Leads to the player's alliance, or to those that are open.</summary>
public class AllianceSectionChangeAction : SectionChangeAction
{
    public override void Execute(object context)
    {
        if (LocalPlayer.HasAlliance)
            ChangeTo(SectionID.Alliance_Main, LocalPlayer.Alliance);
        else
            ChangeTo(SectionID.Alliance_Join);
    }

    protected override bool CanExecuteInternal(object context) => true;
}
