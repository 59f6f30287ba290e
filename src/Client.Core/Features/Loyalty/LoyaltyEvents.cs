using Vantro.Client.Core;

namespace Vantro.OrvexServer.Events;

/// <summary>News about how loyal the player is.</summary>
public static class LoyaltyEvents
{
    public static HubEvent LoyaltyTieredUpEvent;

    public static void TriggerLoyaltyTieredUpEvent() => LoyaltyTieredUpEvent.Raise();

    /// <summary>On a reload.</summary>
    public static void ClearAllHandlers() => LoyaltyTieredUpEvent = default;
}
