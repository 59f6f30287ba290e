namespace Vantro.Orvex.HailingFrequencies;

/// <param name="FleetPlayerData">Who would greet.</param>
/// <param name="AnchorPoint">Its place on the screen; null for none.</param>
public sealed record HailingFrequenciesPopupContext(FleetPlayerData FleetPlayerData, RectTransform? AnchorPoint);
