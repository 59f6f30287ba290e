using System.Collections.Generic;
using System.Linq;

namespace Vantro.Orvex.Notifications;

using GameEvents = Vantro.OrvexServer.Events.GameEvents;

/// <summary>Crates that cost nothing, and special offers. Nobody is asked for them here.</summary>
public class ChestPipManager : PipTypeManager
{
    CachedService<ShopService> _shopService;

    public ChestPipManager() => Initialize();

    public override void Initialize()
    {
        Hear(ref ShopEvents.BundleListReadyEvent, OnListReady);
        Hear(ref ShopEvents.BundlesStateChangedEvent, OnStatesChanged);
        Hear(ref GameEvents.StaticSyncCompletedEvent, OnStaticSyncCompleted);
    }

    static long FreeIn(IList<Bundle>? offers) => offers?.Where(static offer => offer is { Amount: >= 1 } && offer.CurrentState == BundleState.Ready && offer.BundleType != BundleType.Loot
        && offer.RollCosts.All(static cost => cost.BundleCost.CurrentCost.Cost.Amount <= 0)).Sum(static offer => offer.Amount) ?? 0;

    void OnStaticSyncCompleted()
    {
        GameEvents.StaticSyncCompletedEvent -= OnStaticSyncCompleted;
        Refresh();
    }

    void OnListReady(ShopCategory category, IList<Bundle> offers)
    {
        if (category == ShopCategory.Chests || category == ShopCategory.Lumerac)
            Refresh();
    }

    void OnStatesChanged(List<Bundle> offers) => Refresh();

    void Refresh()
    {
        if (!_shopService.HasService)
            return;
        PipType.ShopPromotion.SetCount(_shopService.Required.GetBundlesFromCache(ShopCategory.Lumerac)?.Count(static offer => offer.IsSpecial) ?? 0);
        PipType.Chests.SetCount(FreeIn(_shopService.Required.GetBundlesFromCache(ShopCategory.Chests)));
    }
}
