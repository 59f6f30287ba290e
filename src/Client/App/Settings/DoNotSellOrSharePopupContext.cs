using Halvane;

namespace Vantro.Orvex.GameSettings;

/// <summary>Who keeps what the player has said about personal data.</summary>
public record DoNotSellOrSharePopupContext(IDataSharingConsentProvider DataSharingConsentProvider);
