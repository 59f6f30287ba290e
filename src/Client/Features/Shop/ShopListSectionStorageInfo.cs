namespace Vantro.Orvex.Shop;

/// <summary>Asks the shop's list to open the offer that has an item.</summary>
public class ShopListSectionStorageInfo
{
    /// <summary>The id of the item to show.</summary>
    public string? DisplayContentId;
}
