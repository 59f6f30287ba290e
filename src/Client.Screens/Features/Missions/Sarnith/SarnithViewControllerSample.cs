namespace Vantro.Orvex.Missions;

public class SarnithViewControllerSample : ScreenSample
{
    public override object Make() => Hub.ShopSceneManager.GetSharedContext<ShopSectionContext>(SectionID.Shop_Sarnith)!;
}
