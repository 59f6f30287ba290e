using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

/// <summary>The player's own fleets and ships.</summary>
[NotBuilt]
public class FleetService(ServerContext ctx) : GSService(ctx)
{
    public int MiningPVPUnlockLevel => -1;
    public int PVPShipOnShipUnlockLevel => -1;
    public int PVPStarbaseUnlockLevel => -1;

    public Ship GetShip(long shipId) => null;
    public FleetPlayerData GetFleetPlayerData(long fleetId) => null;
    public List<Ship> GetAllPlayerShips() => [];
    public List<FleetPlayerData> GetAllPlayerFleets() => [];
    public int GetNumOwnedShips() => 0;
    public List<Ship> GetIdleShips() => [];
    public List<Ship> GetPlayerShipsByHullId(long hullId) => [];
    public FleetPlayerData GetFleetPlayerDataForShip(long shipId) => null;
    public FleetPlayerData GetFleetPlayerDataForDryDockID(int drydockId) => null;
    public List<Officer> GetAllOfficersOnFleet(long fleetId) => null;
    public bool AnyPlayerFleetsDeployed() => false;
    public bool IsPlayerFleet(long fleetId) => false;
    public long? FindFleetByShip(long shipId) => null;
    public bool IsPrestigeShip(long hullId) => false;

    public bool TryGetPrestigeResearchNodes(long hullId, out IList<long> nodes)
    {
        nodes = null;
        return false;
    }

    public void EvaluateFleetState(FleetPlayerData fleetPlayerData)
    {
    }

    public void UpdateFleetRatings(FleetPlayerData fleetPlayerData, bool calcNextTier)
    {
    }

    public void UpdateFleetRating(IFleet fleet, bool calcNextTier)
    {
    }

    public void RecalculateFleetBuffs()
    {
    }

    public bool UndeployFleet(FleetPlayerData playerFleet) => false;
    public bool UpdateFleetWithDeploymentData(FleetPlayerData playerFleet, FleetDeployedData deployedFleet) => false;

    public void ResolveShipBonusSpecs(Ship newShip)
    {
    }

    public Ship CreateSyntheticShip(Ship ship, IList<long> newComponents, IDictionary<int, long> newCosmetics) => null;
    public Ship CreateSyntheticShip(HullSpec hullSpec, bool cacheResult) => null;
    public Ship CreateSyntheticShipByHullId(long hullId, bool cacheResult) => null;
    public Ship CreateSyntheticShipAtLevel(Ship ship, int level) => null;
    public IFleet CreateSyntheticFleet(IFleet fleet, int tier, int level) => null;
    public FleetPlayerData CreateSyntheticFleet(FleetPlayerData fleet, Ship newShip) => null;
    public FleetPlayerData CreateSyntheticFleet(HullSpec hullSpec) => null;
    public FleetPlayerData CreateSyntheticFleet(Ship ship) => null;

    public TimeResourceCost GetRepairCost(long fleetId) => null;
    public float GetRepairTime(IFleet fleet) => 0;
    public List<MutableResourceData> GetRepairResourceCost(IFleet fleet) => [];
    public long GetRequiredXP(Ship ship) => 0;
    public double GetFleetDamagePercentage(IList<Ship> ships) => 0;
    public CostList GetBlueprintCosts(IShip ship, BlueprintSpec blueprint, bool excludeFactionBuffs) => null;
    public TimeResourceCost PriceComponents(MutableShip ship, IList<InventoryItem> componentInventory) => null;

    public bool IsMiningPVPUnlocked() => false;
    public bool IsShipPVPUnlocked() => false;
    public bool IsStarbasePVPUnlocked() => false;
    public PVPStatus GetPVPStatus(FleetDeployedData targetShip, FleetPlayerData currentShip) => PVPStatus.CanAttack;
    public PVPStatus CheckTargetLevelAgainstBand(int targetPlayerLevel, BandType bandType) => PVPStatus.CanAttack;

    public void RepairFleet(long fleetId, CallbackContainer<int> callbacks)
    {
    }

    public void InstantRepairFleet(long fleetID, CallbackContainer<int> callbacks)
    {
    }

    public void ClearOutFleetRepairState(long fleetId)
    {
    }

    public void UnlockShipForbiddenTechSlot(long shipId, CallbackContainer<Ship> callbacks)
    {
    }

    public void ModifyFleet(long fleetId, IList<long> fleetLayout, CallbackContainer<int> callbacks)
    {
    }

    public void BuildShip(long hullId, IList<long> componentIds, CallbackContainer<int> callbacks, bool instant)
    {
    }

    public void BuildShip(IShip ship, CallbackContainer<int> callbacks, bool instant)
    {
    }

    public void BuildShip(InventoryItem item, CallbackContainer<int> callbacks, bool instant)
    {
    }

    public void ScrapShip(long shipId, CallbackContainer<int> callbacks)
    {
    }

    public void InstantShipLevel(long shipId, CallbackContainer<int> callbacks)
    {
    }

    public void RecoverStuckFleets()
    {
    }

    public void UpgradeShipComponent(long shipId, int slotIndex, CallbackContainer<Ship> callbacks)
    {
    }

    public void UpgradeShipComponent(long shipId, int slotIndex, long upgradeToComponentId, CallbackContainer<Ship> callbacks)
    {
    }

    public void TierUpShip(long shipId, CallbackContainer<Ship> callbacks)
    {
    }

    public void TierUpShip(long shipId, bool instant, CallbackContainer<Ship> callbacks)
    {
    }
}
