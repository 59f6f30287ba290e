namespace Vantro.Orvex.Shop;

/// <summary>Asks the shop's list to open the offer that has an item, or the first that takes a resource.</summary>
public class ShopListSectionStorageInfo
{
    /// <summary>The id of the item to show.</summary>
    public string? DisplayContentId;

    /// <summary>The id of the resource that the player wants to give.</summary>
    public long? Payment;
}
