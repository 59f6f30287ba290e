namespace Vantro.Orvex.Alliances;

public class HUDAllianceChestAndNewsLoadAndShow : HUDLoadAndShow<HudAllianceAndNewsViewControllerContext>
{
    protected override void InitializeContext() => Context = new HudAllianceAndNewsViewControllerContext();
}
