namespace Vantro.Orvex.Notifications;

/// <summary>What is sold to away teams.</summary>
public class AwayTeamsBundlePipManager() : PurchasableOffersPipManager(PipType.AwayTeamsBundles, ShopCategory.Away_Teams);
