using System.Collections.Generic;

namespace Vantro.Client.Core.Systems;

/// <summary>The label of a star system that names the player's fleets there.</summary>
public interface IPlayerFleetNames
{
    List<FleetPlayerData> InjectedFleets { set; }

    void UpdatePlayerFleetNames();
}
