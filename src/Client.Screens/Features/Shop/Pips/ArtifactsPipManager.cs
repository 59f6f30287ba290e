namespace Vantro.Orvex.Notifications;

/// <summary>Artifacts for sale.</summary>
public class ArtifactsPipManager() : PurchasableOffersPipManager(PipType.Artifacts, ShopCategory.Artifacts);
