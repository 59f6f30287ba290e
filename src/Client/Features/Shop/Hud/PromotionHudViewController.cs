using Vantro.Client.UI;
using Vantro.Engine;

namespace Vantro.Orvex.Promotions;

/// <summary>What the shop has for the player now, while he is at home or on the map.</summary>
public class PromotionHudViewController : ViewController<PromotionHudViewControllerContext>, IDataContextProvider
{
    [Stored] PromotionElementWidget _salePromotion = null!;
    [Stored] PromotionElementWidget _freeChest = null!;

    protected override void OnDidBindCanvasContext()
    {
        base.OnDidBindCanvasContext();
        _salePromotion.Present(this, m_context.SaleBundleElement);
        _freeChest.Present(this, m_context.FreeChestElement);
    }
}
