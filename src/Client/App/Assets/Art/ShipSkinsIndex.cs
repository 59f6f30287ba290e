namespace Vantro.Orvex.Ships;

/// <summary>The skins of hulls.</summary>
public class ShipSkinsIndex : AssetIndex<ShipSkinDefinition>;
