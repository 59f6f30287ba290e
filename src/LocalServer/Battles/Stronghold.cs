using System.Collections.Generic;
using Orvex.LocalServer.Accounts;
using Orvex.LocalServer.Alliances;
using Orvex.LocalServer.Fleets;

namespace Orvex.LocalServer.Battles;

/// <summary>A station that can be besieged.</summary>
/// <param name="Player">Whose it is; null for one that an alliance shares.</param>
/// <param name="Alliance">Which shares it, or null.</param>
/// <param name="Garrison">The guns first. None of these is in space.</param>
internal sealed record Stronghold(Player? Player, Alliance? Alliance, List<FleetInSpace> Garrison)
{
    /// <summary>The id of the player or of the alliance.</summary>
    public string Owner => Garrison[0].Owner;
}
