using System.Collections.Generic;
using System.Linq;
using System.Runtime.Serialization;

namespace Vantro.OrvexServer.Services;

/// <summary>Orders to the drydocks. What they change comes back with the reply, as the new records of ships and fleets.</summary>
public partial class FleetService
{
    const long EmptySlot = ComponentLayout.EmptySlot;

    [DataContract]
    struct FleetIdRequest
    {
        [DataMember(Name = "fleet_id")] public long FleetId;
    }

    [DataContract]
    struct BuildFleetRequest
    {
        [DataMember(Name = "hull_id")] public long HullId;
        [DataMember(Name = "instant")] public bool Instant;
    }

    [DataContract]
    struct ModifyFleetRequest
    {
        [DataMember(Name = "fleet_id")] public long FleetId;
        [DataMember(Name = "ship_layout")] public List<long> FleetLayout;
    }

    [DataContract]
    struct ShipIdRequest
    {
        [DataMember(Name = "ship_id")] public long ShipId;
    }

    [DataContract]
    struct ShipComponentSpecifyUpgradeRequest
    {
        [DataMember(Name = "ship_id")] public long ShipId;
        [DataMember(Name = "slot_index")] public int SlotIndex;
        [DataMember(Name = "upgrade_to_component_id")] public long UpgradeToComponentId;
    }

    [DataContract]
    struct ShipRequest
    {
        [DataMember(Name = "ship_id")] public long ShipId;
        [DataMember(Name = "instant")] public bool Instant;
    }

    /// <summary>Serves the scrapyard and slots of forbidden techs.</summary>
    [DataContract]
    struct OwnedShipRequest
    {
        [DataMember(Name = "ship_id")] public long ShipId;
        [DataMember(Name = "user_id")] public string? UserId;
    }

    public void RepairFleet(long fleetId, CallbackContainer<int> callbacks) => Repair(GameServerEndpoints.REPAIR_FLEET, fleetId, callbacks);
    public void InstantRepairFleet(long fleetID, CallbackContainer<int> callbacks) => Repair(GameServerEndpoints.INSTANT_REPAIR_FLEET, fleetID, callbacks);

    /// <summary>The quote was for the damage that has just been mended.</summary>
    public void ClearOutFleetRepairState(long fleetId)
    {
        if (_playerFleetServerData.TryGetValue(fleetId, out var record))
        {
            record.RepairCost?.Clear();
            (record.RepairTime, record.PrecalculatedRepair) = (0, false);
        }

        if (GetFleetPlayerData(fleetId)?.Ship is { } ship)
            (ship.IsDestroyed, ship.CauseOfDestruction) = (false, DamageSources.NotSet);
    }

    public void UnlockShipForbiddenTechSlot(long shipId, CallbackContainer<Ship> callbacks) =>
        ChangeShip(GameServerEndpoints.ADD_FORBIDDEN_TECH_SLOT, shipId, OwnedShip(shipId), callbacks);

    /// <param name="fleetLayout">The ships by place; -1 leaves a place empty.</param>
    public void ModifyFleet(long fleetId, IList<long> fleetLayout, CallbackContainer<int> callbacks) => Send(GameServerEndpoints.MODIFY_FLEET,
        new ModifyFleetRequest { FleetId = fleetId, FleetLayout = fleetLayout.Where(static id => id != EmptySlot).ToList() }, callbacks);

    public void BuildShip(long hullId, IList<long>? componentIds, CallbackContainer<int> callbacks, bool instant) =>
        Dispatch(Dispatcher.PostToGame(GameServerEndpoints.BUILD_SHIP, SyncLevel.Regular, new BuildFleetRequest { HullId = hullId, Instant = instant }), callbacks, () =>
        {
            if (instant && SpecService.GetHull(hullId) is { } hull)
                FleetEvents.TriggerInstantShipBuiltEvent(hull);
            return 1;
        });

    public void BuildShip(IShip ship, CallbackContainer<int> callbacks, bool instant) => BuildShip(ship.HullId,
        InventoryService.GetInventoryBlueprintItemById(ship.HullId, BlueprintOutputType.BlueprintOutputHull, ownedOnly: true), callbacks, instant);

    public void BuildShip(InventoryItem item, CallbackContainer<int> callbacks, bool instant) => BuildShip(item.HullSpec.Id, item, callbacks, instant);

    public void ScrapShip(long shipId, CallbackContainer<int>? callbacks) =>
        Send(GameServerEndpoints.SCRAP_SHIP, OwnedShip(shipId), new CallbackContainer<int>(
            result => callbacks?.OnSuccess?.Invoke(result),
            error =>
            {
                Debug.LogError("Scrap ship FAILURE");
                callbacks?.OnError?.Invoke(error);
            }));

    public void InstantShipLevel(long shipId, CallbackContainer<int> callbacks) =>
        Send(GameServerEndpoints.INSTANT_SHIP_LEVEL, new ShipIdRequest { ShipId = shipId }, callbacks);

    public void RecoverStuckFleets() =>
        Dispatch<int>(Dispatcher.PostToGame(GameServerEndpoints.UNSTICK_SHIPS, SyncLevel.Regular), null, static () => 1, errorHandling: CallbackErrorHandling.Ignore);

    public void UpgradeShipComponent(long shipId, int slotIndex, CallbackContainer<Ship> callbacks) => UpgradeShipComponent(shipId, slotIndex, EmptySlot, callbacks);

    public void UpgradeShipComponent(long shipId, int slotIndex, long upgradeToComponentId, CallbackContainer<Ship> callbacks) => ChangeShip(
        GameServerEndpoints.UPGRADE_SHIP_COMPONENT, shipId,
        new ShipComponentSpecifyUpgradeRequest { ShipId = shipId, SlotIndex = slotIndex, UpgradeToComponentId = upgradeToComponentId }, callbacks);

    public void TierUpShip(long shipId, CallbackContainer<Ship> callbacks) => TierUpShip(shipId, instant: false, callbacks);

    public void TierUpShip(long shipId, bool instant, CallbackContainer<Ship> callbacks) =>
        ChangeShip(GameServerEndpoints.TIER_UP_SHIP, shipId, new ShipRequest { ShipId = shipId, Instant = instant }, callbacks);

    void Send<T>(string path, T body, CallbackContainer<int> callbacks) =>
        Dispatch(Dispatcher.PostToGame(path, SyncLevel.Regular, body), callbacks, static () => 1);

    void Repair(string path, long fleetId, CallbackContainer<int> callbacks) =>
        Dispatch(Dispatcher.PostToGame(path, SyncLevel.Regular, new FleetIdRequest { FleetId = fleetId }), callbacks, () =>
        {
            if (callbacks != null)
                ClearOutFleetRepairState(fleetId);
            return 1;
        });

    void ChangeShip<T>(string path, long shipId, T body, CallbackContainer<Ship> callbacks) =>
        Dispatch(Dispatcher.PostToGame(path, SyncLevel.Regular, body), callbacks, () =>
        {
            var ship = GetShip(shipId);
            if (ship == null)
                Debug.LogErrorFormat("FleetService: {0} – Cannot return ship object as the ID {1} cannot be found. Returning null instead.", path, shipId);
            return ship!;
        });

    /// <summary>A blueprint that is used up goes as soon as the order is given, and comes back when it fails.</summary>
    void BuildShip(long hullId, InventoryItem? blueprint, CallbackContainer<int> callbacks, bool instant)
    {
        var parts = blueprint?.Count ?? 0;
        var usedUp = blueprint?.BlueprintSpec is { IsConsumable: true } spec && parts == spec.PartsNeeded ? blueprint : null;
        if (usedUp != null)
            usedUp.Count = 0;

        BuildShip(hullId, (IList<long>?)null, new CallbackContainer<int>(
            result => callbacks?.OnSuccess?.Invoke(result),
            error =>
            {
                if (usedUp != null)
                    usedUp.Count = parts;
                callbacks?.OnError?.Invoke(error);
            },
            callbacks?.OnRetry), instant);
    }

    OwnedShipRequest OwnedShip(long shipId) => new() { ShipId = shipId, UserId = _localProfile?.UserId };
}
