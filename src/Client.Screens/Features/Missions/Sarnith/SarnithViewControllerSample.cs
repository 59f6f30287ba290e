using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Orvex.Shop;

namespace Vantro.Orvex.Missions;

public class SarnithViewControllerSample : ScreenSample
{
    public override object Make() => Hub.ShopSceneManager.GetSharedContext<ShopSectionContext>(SectionID.Shop_Sarnith)!;
}
