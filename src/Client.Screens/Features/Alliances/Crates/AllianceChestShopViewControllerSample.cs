using System.Linq;

namespace Vantro.Orvex.Shop;

public sealed class AllianceChestShopViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var context = ShopListViewControllerSample.MakeContext();
        context.PlayerChests = ShopCards.Make().Take(3).ToList();
        return context;
    }
}
