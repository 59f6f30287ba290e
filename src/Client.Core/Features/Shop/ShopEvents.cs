using System.Collections.Generic;

namespace Vantro.OrvexPlatform.Content;

/// <summary>News of the store. All but the first word of a purchase come at the end of a frame.</summary>
public static class ShopEvents
{
    public static HubEvent<CurrencyTypeMask> ShopStateChangedEvent;
    public static HubEvent<bool> ShopInitialisationSuccessEvent;

    /// <summary>What is on a shelf now, after the server has said it.</summary>
    public static HubEvent<ShopCategory, IList<Bundle>> BundleListReadyEvent;

    public static HubEvent<List<Bundle>> BundlesStateChangedEvent;

    /// <summary>The order is about to be sent.</summary>
    public static HubEvent<Bundle> PurchaseStartedEvent;

    public static HubEvent<Bundle> PurchaseCompletedEvent;
    public static HubEvent<Bundle, PurchaseFailureReason, GSError?> PurchaseFailedEvent;

    /// <summary>The offers of a shelf that the player can pay and hasn't looked at yet.</summary>
    public static HubEvent<ShopCategory, List<Bundle>> BundlesCanAffordEvent;

    /// <summary>Names the offers that the player can't pay.</summary>
    public static HubEvent<ShopCategory, List<Bundle>> BundlesCannotAffordEvent;
}
