using System.Collections.Generic;

namespace Vantro.Orvex.ShipManagement;

/// <summary>Fleets in the order that the player has chosen, and one of them that everything is about.</summary>
public interface ISortedFleetsContext : IFleetsContext
{
    SortComparer? FilterAndSortComparer { get; }
    List<FleetPlayerData>? SortedFleets { get; }

    void Sort();
}
