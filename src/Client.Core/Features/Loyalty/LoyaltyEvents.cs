namespace Vantro.OrvexServer.Events;

/// <summary>News about how loyal the player is.</summary>
public static class LoyaltyEvents
{
    public static HubEvent LoyaltyTieredUpEvent;

    public static void TriggerLoyaltyTieredUpEvent() => LoyaltyTieredUpEvent.Raise();
}
