using Vantro.Orvex.Shop;

namespace Vantro.Orvex.Notifications;

/// <summary>Resources for sale.</summary>
public class ResourcesPipManager() : PurchasableOffersPipManager(PipType.Resources, (ShopCategoryMask)ShopCategory.Resources + ShopCategory.Resources_DRP);
