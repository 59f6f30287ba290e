/*
 * Builds contexts for the commander management, skill tree and showcase screens from the live
 * managers; the last two pass null for the officer, so nobody is chosen here.
 */
namespace Vantro.Orvex.Drevaner;

public class DrevanerManagementViewControllerSample : ScreenSample
{
    public override object Make() => DrevanerManager.Instance.GetCommanderManagementSectionContext([.. Hub.InventoryManager.GetUnlockedOfficerInventoryItems(OfficerType.Commander)], true);
}

public class DrevanerSkillTreesViewControllerSample : ScreenSample
{
    public override object Make() => DrevanerManager.Instance.GetDrevanerSkillTreeCanvasContext(null, null)!;
}

public class DrevanerShowcaseViewControllerSample : ScreenSample
{
    public override object Make() => DrevanerShowcaseSectionDirector.CreateShowcaseSectionContext(null);
}
