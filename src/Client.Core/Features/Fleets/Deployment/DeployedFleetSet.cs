/*
 * Keeps fleets in a list for their order and their ids in a hash set for quick lookup. AddFleet,
 * RemoveFleet and Clear change both together, and the two must always hold the same fleets.
 */
using System.Collections.Generic;

namespace Vantro.OrvexServer.Services;

/// <summary>Either the player's fleets in space or those of everybody else, in the order in which they came.</summary>
public class DeployedFleetSet
{
    const int DefaultCapacity = 6;

    readonly HashSet<long> _fleetIds;
    readonly List<FleetDeployedData> _fleets;

    public DeployedFleetSet(DeployedFleetSegment segment, int capacity)
    {
        if (capacity < 1)
        {
            Debug.LogError("[DEPLOYMENT SERVICE] Capacity for fleet set must be greater than zero");
            capacity = DefaultCapacity;
        }

        Segment = segment;
        _fleetIds = new HashSet<long>(capacity);
        _fleets = new List<FleetDeployedData>(capacity);
    }

    public DeployedFleetSegment Segment { get; }
    /// <summary>
    /// A live view, like Fleets: adding or removing a fleet while looping over it breaks the loop.
    /// </summary>
    public IReadOnlySet<long> FleetIds => _fleetIds;
    public IReadOnlyList<FleetDeployedData> Fleets => _fleets;
    public int FleetCount => _fleets.Count;

    public bool Contains(long fleetId) => _fleetIds.Contains(fleetId);

    public void AddFleet(FleetDeployedData fleet)
    {
        // The hash set ignores a repeated id but the list doesn't, so a fleet has to be added just
        // once for FleetCount to match FleetIds.
        _fleetIds.Add(fleet.ID);
        _fleets.Add(fleet);
    }

    public void RemoveFleet(FleetDeployedData fleet)
    {
        _fleetIds.Remove(fleet.ID);
        _fleets.Remove(fleet);
    }

    public void Clear()
    {
        _fleetIds.Clear();
        _fleets.Clear();
    }
}
