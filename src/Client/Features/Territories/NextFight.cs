namespace Vantro.Orvex.TerritoryCapture;

/// <summary>A territory that the player's alliance may fight for.</summary>
/// <param name="Lanes">From the player's station to its nearest star; null when none leads there.</param>
public sealed record NextFight(TerritoryContext Territory, int? Lanes);
