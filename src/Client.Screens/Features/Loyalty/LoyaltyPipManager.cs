using System.Collections.Generic;

namespace Vantro.Orvex.Notifications;

using GameEvents = Vantro.OrvexServer.Events.GameEvents;

/// <summary>Gifts for loyal players: one for all tiers together, one for that of the day.</summary>
public class LoyaltyPipManager : PipTypeManager
{
    public LoyaltyPipManager() => Initialize();

    public override void Initialize()
    {
        Hear(ref GameEvents.StaticSyncCompletedEvent, OnStaticSyncCompleted);
        Hear(ref LoyaltyManager.LoyaltyTieredUpEvent, OnTieredUp);
        Hear(ref LoyaltyManager.LoyaltyTierBundlesUpdatedEvent, Refresh);
        Hear(ref ShopEvents.BundlesStateChangedEvent, OnStatesChanged);
    }

    void OnStaticSyncCompleted()
    {
        GameEvents.StaticSyncCompletedEvent -= OnStaticSyncCompleted;
        Refresh();
    }

    void OnTieredUp(int tier) => Refresh();

    void OnStatesChanged(List<Bundle> offers)
    {
        if (offers.Exists(static offer => offer?.Category == ShopCategory.Loyalty.Key))
            Refresh();
    }

    static void Refresh()
    {
        // Looking for the daily one brings the others up to date.
        var hasDaily = LoyaltyManager.Instance.HasDailyLoyaltyBundle();
        PipType.LoyaltyChests.SetCount((LoyaltyManager.Instance.HasBundlesToCollect ? 1 : 0) + (hasDaily ? 1 : 0), PipNotificationIconType.ExclamationMark);
    }
}
