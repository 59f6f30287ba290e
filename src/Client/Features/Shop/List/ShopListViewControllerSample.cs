using System.Linq;
using Vantro.Client.Tools;
using Vantro.Client.UI;

namespace Vantro.Orvex.Shop;

public sealed class ShopListViewControllerSample : ScreenSample
{
    public override object Make()
    {
        var context = ShopSectionContext.GenerateContext(ShopSceneManager.Instance);
        context.PlayerChests = ShopCards.Make().ToList();
        return context;
    }
}
