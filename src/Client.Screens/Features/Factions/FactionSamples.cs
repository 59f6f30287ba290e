/*
 * Supplies two screens with sample data: a copied list of the primary factions, and the shared
 * shop context once Prepare has set up its tabs.
 */
using System.Linq;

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
