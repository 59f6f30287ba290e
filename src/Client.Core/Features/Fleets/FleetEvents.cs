using System.Collections.Generic;

namespace Vantro.OrvexServer.Events;

/// <summary>News about the player's fleets and ships.</summary>
public static class FleetEvents
{
    public static HubEvent<List<FleetPlayerData>, List<FleetPlayerData>> PlayerFleetsAddedEvent;

    /// <summary>Fleets of the player do something else than before, at home or in space, or have another ship.</summary>
    public static HubEvent<List<FleetPlayerData>> PlayerFleetsChangedEvent;

    public static HubEvent<HullSpec> InstantShipBuiltEvent;
    public static HubEvent<List<Ship>> ShipsRemovedEvent;
    public static HubEvent<List<Ship>> ShipsUpgradedEvent;
    public static HubEvent<List<Ship>> ShipsAddedEvent;
    public static HubEvent TCSlideshowFlagSaveFailedEvent;
    public static HubEvent TCSlideshowFlagSavedEvent;
    public static HubEvent<Ship> PlayerShipCosmeticsUpdatedEvent;

    public static void TriggerPlayerFleetsAddedEvent(List<FleetPlayerData> allFleetData, List<FleetPlayerData> newFleetData) => PlayerFleetsAddedEvent.Raise(allFleetData, newFleetData);
    public static void TriggerPlayerFleetsChangedEvent(List<FleetPlayerData> changedFleets) => PlayerFleetsChangedEvent.Raise(changedFleets);
    public static void TriggerInstantShipBuiltEvent(HullSpec hull) => InstantShipBuiltEvent.Raise(hull);
    public static void TriggerShipRemovedEvent(List<Ship> removedShips) => ShipsRemovedEvent.Raise(removedShips);
    public static void TriggerShipUpgradedEvent(List<Ship> upgradedShips) => ShipsUpgradedEvent.Raise(upgradedShips);
    public static void TriggerShipAddedEvent(List<Ship> addedShips) => ShipsAddedEvent.Raise(addedShips);
    public static void TriggerTCSlideshowSaveFailedEvent() => TCSlideshowFlagSaveFailedEvent.Raise();
    public static void TriggerTCSlideshowSavedEvent() => TCSlideshowFlagSavedEvent.Raise();
    public static void TriggerPlayerShipCosmeticsUpdatedEvent(Ship playerShip) => PlayerShipCosmeticsUpdatedEvent.Raise(playerShip);
}
