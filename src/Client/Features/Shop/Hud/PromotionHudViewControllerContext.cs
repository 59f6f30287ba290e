using Vantro.Client.Lerping;

namespace Vantro.Orvex.Promotions;

/// <summary>What the HUD points at: the best offer, and the next crate that costs nothing.</summary>
public class PromotionHudViewControllerContext(PromotionElement sale, PromotionElement freeChest) : ITickable
{
    public PromotionElement SaleBundleElement => sale;
    public PromotionElement FreeChestElement => freeChest;

    public bool Tick(float deltaTime) => sale.Tick(deltaTime) | freeChest.Tick(deltaTime);
}
