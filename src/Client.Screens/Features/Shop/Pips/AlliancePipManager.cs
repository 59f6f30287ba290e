namespace Vantro.Orvex.Notifications;

/// <summary>What alliances get.</summary>
public class AlliancePipManager() : PurchasableOffersPipManager(PipType.Alliances, ShopCategory.Alliances);
