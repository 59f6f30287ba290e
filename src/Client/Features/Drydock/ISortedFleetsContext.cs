using System.Collections.Generic;
using Vantro.Client.Sorting;
using Vantro.Orvex.HUD;
using Vantro.OrvexServer.Models;

namespace Vantro.Orvex.ShipManagement;

/// <summary>Fleets in the order that the player has chosen, and one of them that everything is about.</summary>
public interface ISortedFleetsContext : IFleetsContext
{
    SortComparer? FilterAndSortComparer { get; }
    List<FleetPlayerData>? SortedFleets { get; }

    void Sort();
}
