namespace Vantro.Orvex.GameSettings;

/// <summary>For the question whether personal data may be sold or shared: who knows and keeps the player's answer.</summary>
public record DoNotSellOrSharePopupContext(IDataSharingConsentProvider DataSharingConsentProvider);
