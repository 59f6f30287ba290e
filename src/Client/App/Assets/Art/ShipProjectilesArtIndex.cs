namespace Orvex.AssetBundles.Editor;

/// <summary>What ships shoot.</summary>
public class ShipProjectilesArtIndex : AssetIndex<ShipProjectileArtDefinition>;
