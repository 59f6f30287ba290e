using Vantro.Client.AssetLookup;

namespace Vantro.Orvex.Ships;

public class ShipSkinArtDefinition : AssetDefinition;
