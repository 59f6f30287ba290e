using System.Linq;
using Vantro.Client.Core;
using Vantro.Client.Sections;
using Vantro.Client.UI;
using Vantro.Orvex.Shop;

namespace Vantro.Orvex.Factions;

public class FactionComparisonViewControllerSample : ScreenSample
{
    public override object Make() => FactionsManager.Instance.PrimaryFactionsData.ToList();
}

public class FactionsStoreViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var context = Hub.ShopSceneManager.GetSharedContext<ShopSectionContext>(SectionID.Shop_MainFactions)!;
        FactionsDirector.Prepare(context);
        return context;
    }
}
