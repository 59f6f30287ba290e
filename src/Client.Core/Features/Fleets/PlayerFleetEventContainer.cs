/*
 * Keeps changes waiting, one collection for each kind, until FireEvents passes them to
 * FleetEvents. The Add methods only record, so listeners hear nothing before that call. It goes in
 * a fixed order: changed fleets, added fleets, then removed, added, upgraded and repainted ships.
 * Clear drops whatever is waiting without announcing it.
 */
using System.Collections.Generic;

namespace Vantro.OrvexServer.Services;

/// <summary>Collects what happens to the player's own fleets and ships, and announces each kind once.</summary>
public class PlayerFleetEventContainer(int capacity)
{
    /// <summary>
    /// The capacity is only the starting size, not a limit.
    /// </summary>
    readonly List<FleetPlayerData> _stateChangedFleets = new(capacity);
    readonly EventBatch<FleetPlayerData> _addedFleets = new();
    readonly EventBatch<Ship> _removedShips = new();
    readonly EventBatch<Ship> _addedShips = new();
    readonly EventBatch<Ship> _upgradedShips = new();
    readonly EventBatch<Ship> _shipUpdatedCosmetics = new();

    public IReadOnlyList<FleetPlayerData> StateChangedFleets => _stateChangedFleets;

    public void AddFleetStateChanged(FleetPlayerData fleet)
    {
        // A fleet that changes several times before the next firing is reported once, at the place
        // of its first change.
        if (!_stateChangedFleets.Contains(fleet))
            _stateChangedFleets.Add(fleet);
    }

    public void AddFleetAdded(FleetPlayerData fleet) => _addedFleets.AddOnce(fleet);
    public void AddShipRemoved(Ship ship) => _removedShips.AddOnce(ship);
    public void AddShipAdded(Ship ship) => _addedShips.AddOnce(ship);
    public void AddShipUpgraded(Ship ship) => _upgradedShips.AddOnce(ship);
    public void AddShipUpdatedCosmetics(Ship ship) => _shipUpdatedCosmetics.AddOnce(ship);

    public void FireEvents(FleetService fleetService)
    {
        if (_stateChangedFleets.Count > 0)
        {
            // Listeners get a copy, and the list is emptied before they run. A change that a
            // listener reports then waits for the next firing and doesn't alter the list being
            // read.
            var changed = new List<FleetPlayerData>(_stateChangedFleets);
            _stateChangedFleets.Clear();
            FleetEvents.TriggerPlayerFleetsChangedEvent(changed);
        }

        // Listeners get all fleets along with the new ones; the full set is fetched only when
        // there are new ones to announce.
        if (_addedFleets.TryTake(out var fleets))
            FleetEvents.TriggerPlayerFleetsAddedEvent(fleetService.GetAllPlayerFleets(), fleets);
        if (_removedShips.TryTake(out var removed))
            FleetEvents.TriggerShipRemovedEvent(removed);
        if (_addedShips.TryTake(out var added))
            FleetEvents.TriggerShipAddedEvent(added);
        if (_upgradedShips.TryTake(out var upgraded))
            FleetEvents.TriggerShipUpgradedEvent(upgraded);
        // This event takes a single ship, so it is raised once for each one in the batch.
        if (_shipUpdatedCosmetics.TryTake(out var painted))
            painted.ForEach(FleetEvents.TriggerPlayerShipCosmeticsUpdatedEvent);
    }

    public void Clear()
    {
        _stateChangedFleets.Clear();
        _addedFleets.Clear();
        _removedShips.Clear();
        _addedShips.Clear();
        _upgradedShips.Clear();
        _shipUpdatedCosmetics.Clear();
    }
}
