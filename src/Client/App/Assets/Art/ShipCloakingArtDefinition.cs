/*
 * Gives ShipCloakingArtIndex its own entry type, with AssetDefinition's members unchanged.
 */
namespace Vantro.Orvex.Ships;

public class ShipCloakingArtDefinition : AssetDefinition;
