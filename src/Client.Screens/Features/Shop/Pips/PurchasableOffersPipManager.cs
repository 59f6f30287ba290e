using System.Linq;

namespace Vantro.Orvex.Notifications;

/// <summary>Offers of some shelves that the player can buy now.</summary>
public abstract class PurchasableOffersPipManager(PipType pipType, ShopCategoryMask categories) : ShopPipManager(categories)
{
    public override void Initialize()
    {
        base.Initialize();
        Hear(ref ResourcesEvents.ResourcesChangedEvent, OnResourcesChanged);
    }

    public override void Refresh() => pipType.SetCount(Offers.Count(static offer => offer.CanBePurchased()));

    void OnResourcesChanged(PlayerResources resources) => Refresh();
}
