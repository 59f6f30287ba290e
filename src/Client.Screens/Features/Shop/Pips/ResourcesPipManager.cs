using System.Linq;

namespace Vantro.Orvex.Notifications;

/// <summary>Gifts that can be taken now: a tab counts those on its own shelf, and the shop's button all of them, each once.</summary>
public class ResourcesPipManager() : ShopPipManager((ShopCategoryMask)ShopCategory.Chests + ShopCategory.Resources_DRP + ShopCategory.Gacha + ShopCategory.Resources + ShopCategory.Lumerac
    + ShopCategory.Consumables + ShopCategory.Artifacts + ShopCategory.Away_Teams + ShopCategory.Events + ShopCategory.Territory_Capture + ShopCategory.Alliances)
{
    public override void Initialize()
    {
        base.Initialize();
        Hear(ref UserProfileEvents.OnLocalUserLevelChangedEvent, OnLevelChanged);
    }

    public override void Refresh()
    {
        var gifts = Offers.Where(static offer => offer.IsGift && offer.CanBePurchased()).ToLookup(static offer => (ShopCategory)offer.Category);
        PipType.Resources.SetCount(gifts[ShopCategory.Resources].Count());
        PipType.DailyOffers.SetCount(gifts[ShopCategory.Resources_DRP].Count());
        PipType.Lumerac.SetCount(gifts[ShopCategory.Lumerac].Count());
        PipType.BoostGifts.SetCount(gifts[ShopCategory.Consumables].Count());
        PipType.ShopGifts.SetCount(gifts.Sum(static shelf => shelf.Count()));
    }

    // Some shelves have been asked for already, but not all.
    protected override void OnGameSessionStarted()
    {
        LifecycleManagerEvents.GameSessionStartedEvent -= OnGameSessionStarted;
        FetchBundles();
    }

    /// <summary>Some gifts are for players of a certain level.</summary>
    void OnLevelChanged(int delta) => FetchBundles();
}
