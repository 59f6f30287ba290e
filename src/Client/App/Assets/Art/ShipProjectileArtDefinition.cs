/*
 * Gives ShipProjectilesArtIndex its own entry type; everything stored comes from AssetDefinition.
 */
namespace Vantro.Orvex.Ships;

public class ShipProjectileArtDefinition : AssetDefinition;
