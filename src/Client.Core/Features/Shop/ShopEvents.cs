using System.Collections.Generic;
using Vantro.Orvex.Shop;
using Vantro.OrvexPlatform.Content;

namespace Vantro.OrvexServer.Events;

/// <summary>News about what is on offer.</summary>
public static class ShopEvents
{
    /// <summary>The offers of a shelf that the player can pay.</summary>
    public static HubEvent<ShopCategory, List<Bundle>> BundlesCanAffordEvent;

    /// <summary>On a reload.</summary>
    public static void ClearAllHandlers() => BundlesCanAffordEvent = default;
}
