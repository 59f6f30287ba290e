/*
 * Changes to the section in SectionID whatever the context, unless it is already current.
 */
namespace Vantro.Orvex.SectionChange;

public class NoArgumentsSectionChange : SectionChangeAction
{
    public override void Execute(object context) => ChangeTo(SectionID);

    protected override bool CanExecuteInternal(object context) => !SectionID.IsCurrent;
}
