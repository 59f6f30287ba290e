/*
 * Answers as for a player without ships and fleets. Lookups of a single thing give null, the lists
 * of ships and fleets are empty, and counts are 0. Commands return without effect and without
 * calling their callbacks. Each answer is fixed and none is derived from another, so BuildShip,
 * for one, doesn't change what GetAllPlayerShips gives.
 */
using System.Collections.Generic;
using Vantro.Client.Core;
using Vantro.Networking.Core;
using Vantro.OrvexServer.Models;

namespace Vantro.OrvexServer.Services;

/// <summary>The player's own fleets and ships.</summary>
public class FleetService(ServerContext ctx) : GSService(ctx)
{
    /// <summary>
    /// A level of 0 already exceeds -1, yet IsMiningPVPUnlocked says false without comparing. Ask
    /// that method instead of comparing levels; the same holds for the two below and their methods.
    /// </summary>
    [NotBuilt] public int MiningPVPUnlockLevel => -1;
    [NotBuilt] public int PVPShipOnShipUnlockLevel => -1;
    [NotBuilt] public int PVPStarbaseUnlockLevel => -1;

    /// <summary>
    /// Null for each id, so callers must check before they use the ship.
    /// </summary>
    [NotBuilt] public Ship GetShip(long shipId) => null;
    [NotBuilt] public FleetPlayerData GetFleetPlayerData(long fleetId) => null;
    /// <summary>
    /// A new empty list at each call: callers can loop over it without a null check, and what they
    /// add to it isn't seen by others.
    /// </summary>
    [NotBuilt] public List<Ship> GetAllPlayerShips() => [];
    [NotBuilt] public List<FleetPlayerData> GetAllPlayerFleets() => [];
    [NotBuilt] public int GetNumOwnedShips() => 0;
    [NotBuilt] public List<Ship> GetIdleShips() => [];
    [NotBuilt] public List<Ship> GetPlayerShipsByHullId(long hullId) => [];
    [NotBuilt] public FleetPlayerData GetFleetPlayerDataForShip(long shipId) => null;
    [NotBuilt] public FleetPlayerData GetFleetPlayerDataForDryDockID(int drydockId) => null;
    /// <summary>
    /// Null, unlike the lists of ships and fleets, so check it before looping.
    /// </summary>
    [NotBuilt] public List<Officer> GetAllOfficersOnFleet(long fleetId) => null;
    [NotBuilt] public bool AnyPlayerFleetsDeployed() => false;
    [NotBuilt] public bool IsPlayerFleet(long fleetId) => false;
    /// <summary>
    /// Null, not 0 or -1, says that no fleet has the ship.
    /// </summary>
    [NotBuilt] public long? FindFleetByShip(long shipId) => null;
    [NotBuilt] public bool IsPrestigeShip(long hullId) => false;

    [NotBuilt]
    public bool TryGetPrestigeResearchNodes(long hullId, out IList<long> nodes)
    {
        // The list is null, not empty, so it may be used only after a result of true.
        nodes = null;
        return false;
    }

    [NotBuilt]
    public void EvaluateFleetState(FleetPlayerData fleetPlayerData)
    {
    }

    [NotBuilt]
    public void UpdateFleetRatings(FleetPlayerData fleetPlayerData, bool calcNextTier)
    {
    }

    [NotBuilt]
    public void UpdateFleetRating(IFleet fleet, bool calcNextTier)
    {
    }

    /// <summary>
    /// The answers of this class rest on no stored buffs, so they are the same before and after
    /// this call.
    /// </summary>
    [NotBuilt]
    public void RecalculateFleetBuffs()
    {
    }

    /// <summary>
    /// False says that nothing was undeployed; playerFleet stays as it was.
    /// </summary>
    [NotBuilt] public bool UndeployFleet(FleetPlayerData playerFleet) => false;
    /// <summary>
    /// Nothing is copied from deployedFleet into playerFleet, and false tells the caller so.
    /// </summary>
    [NotBuilt] public bool UpdateFleetWithDeploymentData(FleetPlayerData playerFleet, FleetDeployedData deployedFleet) => false;

    [NotBuilt]
    public void ResolveShipBonusSpecs(Ship newShip)
    {
    }

    /// <summary>
    /// The CreateSynthetic methods give null whatever they get. The ship or fleet passed in stays
    /// as it is, and cacheResult makes no difference.
    /// </summary>
    [NotBuilt] public Ship CreateSyntheticShip(Ship ship, IList<long> newComponents, IDictionary<int, long> newCosmetics) => null;
    [NotBuilt] public Ship CreateSyntheticShip(HullSpec hullSpec, bool cacheResult) => null;
    [NotBuilt] public Ship CreateSyntheticShipByHullId(long hullId, bool cacheResult) => null;
    [NotBuilt] public Ship CreateSyntheticShipAtLevel(Ship ship, int level) => null;
    [NotBuilt] public IFleet CreateSyntheticFleet(IFleet fleet, int tier, int level) => null;
    [NotBuilt] public FleetPlayerData CreateSyntheticFleet(FleetPlayerData fleet, Ship newShip) => null;
    [NotBuilt] public FleetPlayerData CreateSyntheticFleet(HullSpec hullSpec) => null;
    [NotBuilt] public FleetPlayerData CreateSyntheticFleet(Ship ship) => null;

    /// <summary>
    /// Null here, while for the same fleet GetRepairTime gives 0 and GetRepairResourceCost an empty
    /// list; only those two can be used without a null check.
    /// </summary>
    [NotBuilt] public TimeResourceCost GetRepairCost(long fleetId) => null;
    [NotBuilt] public float GetRepairTime(IFleet fleet) => 0;
    [NotBuilt] public List<MutableResourceData> GetRepairResourceCost(IFleet fleet) => [];
    /// <summary>
    /// Check for 0 before dividing by this, as for a share of progress.
    /// </summary>
    [NotBuilt] public long GetRequiredXP(Ship ship) => 0;
    /// <summary>
    /// The ships aren't looked at, so an empty list gives 0 too.
    /// </summary>
    [NotBuilt] public double GetFleetDamagePercentage(IList<Ship> ships) => 0;
    /// <summary>
    /// Null rather than an empty list of costs, so it can't be read as free of charge.
    /// </summary>
    [NotBuilt] public CostList GetBlueprintCosts(IShip ship, BlueprintSpec blueprint, bool excludeFactionBuffs) => null;
    [NotBuilt] public TimeResourceCost PriceComponents(MutableShip ship, IList<InventoryItem> componentInventory) => null;

    [NotBuilt] public bool IsMiningPVPUnlocked() => false;
    [NotBuilt] public bool IsShipPVPUnlocked() => false;
    [NotBuilt] public bool IsStarbasePVPUnlocked() => false;
    /// <summary>
    /// Doesn't depend on the unlock methods above: it gives CanAttack while they give false, so a
    /// caller that needs both must ask both.
    /// </summary>
    [NotBuilt] public PVPStatus GetPVPStatus(FleetDeployedData targetShip, FleetPlayerData currentShip) => PVPStatus.CanAttack;
    /// <summary>
    /// Neither argument is looked at: levels 1 and 50 both give CanAttack in each band.
    /// </summary>
    [NotBuilt] public PVPStatus CheckTargetLevelAgainstBand(int targetPlayerLevel, BandType bandType) => PVPStatus.CanAttack;

    /// <summary>
    /// callbacks isn't called, neither for success nor for failure, so no flow may wait for it.
    /// This holds for each command below that takes callbacks.
    /// </summary>
    [NotBuilt]
    public void RepairFleet(long fleetId, CallbackContainer<int> callbacks)
    {
    }

    [NotBuilt]
    public void InstantRepairFleet(long fleetID, CallbackContainer<int> callbacks)
    {
    }

    [NotBuilt]
    public void ClearOutFleetRepairState(long fleetId)
    {
    }

    [NotBuilt]
    public void UnlockShipForbiddenTechSlot(long shipId, CallbackContainer<Ship> callbacks)
    {
    }

    [NotBuilt]
    public void ModifyFleet(long fleetId, IList<long> fleetLayout, CallbackContainer<int> callbacks)
    {
    }

    /// <summary>
    /// The overloads differ in what names the ship: a hull with its components, a ship, or an
    /// inventory item.
    /// </summary>
    [NotBuilt]
    public void BuildShip(long hullId, IList<long> componentIds, CallbackContainer<int> callbacks, bool instant)
    {
    }

    [NotBuilt]
    public void BuildShip(IShip ship, CallbackContainer<int> callbacks, bool instant)
    {
    }

    [NotBuilt]
    public void BuildShip(InventoryItem item, CallbackContainer<int> callbacks, bool instant)
    {
    }

    [NotBuilt]
    public void ScrapShip(long shipId, CallbackContainer<int> callbacks)
    {
    }

    [NotBuilt]
    public void InstantShipLevel(long shipId, CallbackContainer<int> callbacks)
    {
    }

    [NotBuilt]
    public void RecoverStuckFleets()
    {
    }

    [NotBuilt]
    public void UpgradeShipComponent(long shipId, int slotIndex, CallbackContainer<Ship> callbacks)
    {
    }

    /// <summary>
    /// Names the component to reach, which the overload above doesn't ask for.
    /// </summary>
    [NotBuilt]
    public void UpgradeShipComponent(long shipId, int slotIndex, long upgradeToComponentId, CallbackContainer<Ship> callbacks)
    {
    }

    [NotBuilt]
    public void TierUpShip(long shipId, CallbackContainer<Ship> callbacks)
    {
    }

    /// <summary>
    /// instant stands before callbacks here, but after it in BuildShip.
    /// </summary>
    [NotBuilt]
    public void TierUpShip(long shipId, bool instant, CallbackContainer<Ship> callbacks)
    {
    }
}
