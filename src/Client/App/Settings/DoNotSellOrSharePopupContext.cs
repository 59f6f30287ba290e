using Halvane;

namespace Vantro.Orvex.GameSettings;

/// <summary>Who keeps the player's word on his data.</summary>
public record DoNotSellOrSharePopupContext(IDataSharingConsentProvider DataSharingConsentProvider);
