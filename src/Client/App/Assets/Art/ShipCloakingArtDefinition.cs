using Vantro.Client.AssetLookup;

namespace Vantro.Orvex.Ships;

public class ShipCloakingArtDefinition : AssetDefinition;
