namespace Halvane;

/// <summary>The collector's own library, of which a desktop has none: nothing is collected, and the switch is only told.</summary>
static class FirebaseAnalytics
{
    public static void SetAnalyticsCollectionEnabled(bool enabled) => PartnerServices.Post("firebase", new { @event = "collection", enabled });
}
