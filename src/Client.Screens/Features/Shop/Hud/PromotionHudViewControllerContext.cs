namespace Vantro.Orvex.Promotions;

/// <summary>What the HUD points at: the event that matters most, the best offer, and the next crate that costs nothing.</summary>
public class PromotionHudViewControllerContext(PromotionElement sale, PromotionElement freeChest, PromotionElement tournament) : ITickable
{
    public PromotionElement SaleBundleElement => sale;
    public PromotionElement FreeChestElement => freeChest;
    public PromotionElement EventElement => tournament;

    public bool Tick(float deltaTime) => sale.Tick(deltaTime) | freeChest.Tick(deltaTime) | tournament.Tick(deltaTime);
}
