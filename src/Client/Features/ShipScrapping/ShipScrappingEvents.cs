namespace Vantro.Orvex.ShipScrapping;

/// <summary>The ships of the list tell their screen by these that their pictures are there, or can't be had.</summary>
public static class ShipScrappingEvents
{
    public static HubEvent<AssetBundleResource?> OnShipScrappingItemLoaded;

    /// <summary>Gets the picture and what is wrong with it.</summary>
    public static HubEvent<AssetBundleResource, string> OnShipScrappingItemFailedLoad;
}
