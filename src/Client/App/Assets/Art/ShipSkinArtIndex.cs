namespace Orvex.AssetBundles.Editor;

/// <summary>The paints of ships.</summary>
public class ShipSkinArtIndex : AssetIndex<ShipSkinArtDefinition>;
