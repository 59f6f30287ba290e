namespace Vantro.Orvex.Notifications;

/// <summary>What holders of territories get.</summary>
public class TerritoryPipManager() : PurchasableOffersPipManager(PipType.Territory, ShopCategory.Territory_Capture);
