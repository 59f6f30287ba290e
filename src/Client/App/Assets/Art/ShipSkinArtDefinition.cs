/*
 * Lets ShipSkinArtIndex hold entries of their own type, without extra data.
 */
namespace Vantro.Orvex.Ships;

public class ShipSkinArtDefinition : AssetDefinition;
