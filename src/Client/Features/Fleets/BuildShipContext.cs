using Vantro.Client.Core;

namespace Vantro.Orvex.FleetManagement;

/// <summary>The tile among the player's ships that leads to the shipyard.</summary>
[NotBuilt]
public class BuildShipContext;
