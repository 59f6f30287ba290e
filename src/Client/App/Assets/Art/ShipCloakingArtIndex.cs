namespace Orvex.AssetBundles.Editor;

/// <summary>What a ship looks like while it hides.</summary>
public class ShipCloakingArtIndex : AssetIndex<ShipCloakingArtDefinition>;
