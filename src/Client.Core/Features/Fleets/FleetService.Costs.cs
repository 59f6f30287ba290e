using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Services;

/// <summary>What repairs, refits, building and promotions cost.</summary>
public partial class FleetService
{
    /// <summary>What the server has quoted; not valid as long as it hasn't.</summary>
    public TimeResourceCost GetRepairCost(long fleetId) => _playerFleetServerData.TryGetValue(fleetId, out var record) && record.PrecalculatedRepair
        ? new TimeResourceCost(ResourcesService.ConvertToMutableResourceData(record.RepairCost), TimeSpan.FromSeconds(record.RepairTime))
        : new TimeResourceCost();

    /// <returns>Seconds.</returns>
    public float GetRepairTime(IFleet fleet) => SpecService.GetRepairTimeCost(fleet.HullId) + MountedParts(fleet).Sum(SpecService.GetRepairTimeCost);

    public List<MutableResourceData> GetRepairResourceCost(IFleet fleet) => MountedParts(fleet).Aggregate(
        SpecService.GetRepairResourceCost(fleet.HullId), (sum, id) => ResourcesService.AddResourceDataLists(sum, SpecService.GetRepairResourceCost(id)));

    public long GetRequiredXP(Ship ship) => ship.GetRequiredXPForNextLevel();

    /// <returns>The damaged share of all hulls, from 0 to 1.</returns>
    public double GetFleetDamagePercentage(IList<Ship> ships)
    {
        var (damage, max) = (0.0, 0.0);
        foreach (var ship in ships ?? [])
        {
            var hull = ship.Hull?.GetStat(StatType.HullHP).CurrentValue ?? 0;
            damage += Math.Min(ship.HullDamage, hull);
            max += hull;
        }

        return max > 0 ? Math.Clamp(damage / max, 0, 1) : 0;
    }

    /// <summary>The list stays the same object while the price changes.</summary>
    public CostList? GetBlueprintCosts(IShip? ship, BlueprintSpec? blueprint, bool excludeFactionBuffs)
    {
        if (blueprint == null)
            return null;

        blueprint.Costs ??= new CostList(blueprint.CraftCosts.Count);
        blueprint.Costs.UpdateList(BuffService.GetBuffedCost(ResourcesService.ConvertToMutableResourceData(blueprint.CraftCosts),
            ClientModifierType.ModComponentCost, ship as IBuffComparer, excludeFactionBuffs), ResourcesService);
        return blueprint.Costs;
    }

    /// <summary>What isn't in the inventory has to be made first.</summary>
    /// <param name="componentInventory">May be missing.</param>
    public TimeResourceCost PriceComponents(MutableShip ship, IList<InventoryItem> componentInventory)
    {
        var (resources, seconds) = (new List<MutableResourceData>(), 0f);
        foreach (var id in MountedParts(ship))
        {
            resources = ResourcesService.AddResourceDataLists(resources, SpecService.GetRefitResourceCost(id));
            seconds += SpecService.GetRefitTimeCost(id);
            if (componentInventory?.Any(item => item.RefId == id) == true)
                continue;
            resources = ResourcesService.AddResourceDataLists(resources, SpecService.GetCraftResourceCost(id) ?? []);
            seconds += SpecService.GetCraftTime(id);
        }

        return new TimeResourceCost(resources, TimeSpan.FromSeconds(seconds));
    }

    /// <param name="fleetPlayerData">Its buffs may speed things up; null for a ship without a fleet.</param>
    public void UpdateTierCosts(FleetPlayerData? fleetPlayerData, Ship ship)
    {
        if (ship.NextBaseShipTierSpec is not { } next)
            return;

        var tierSpec = ship.Hull?.ShipTierSpec;
        var seconds = MathUtils.Round((tierSpec?.CostDurationFactor ?? 1) * next.Duration);
        if (fleetPlayerData != null)
            seconds = (int)MathUtils.RoundDouble(BuffService.GetBuffedTime(seconds, ClientModifierType.ModTierUpSpeed, fleetPlayerData));

        var skip = JobService.TimeToResources(JobType.ShipTierUp, ship.GetGeneration(), seconds, 1, respectFreeSkip: true, EntityType.Player) is [var price, ..]
            ? new MutableResourceData(price)
            : null;
        if (skip == null)
            Debug.LogErrorFormat("FleetService::UpdateTierCosts –\u00a0resource list for time conversion is null or empty");
        else if (tierSpec != null)
            skip.UpdateAmount(skip.Amount * (int)tierSpec.CostResourceFactor);

        if (ship.GetActionTimeCost(ActionType.Promote) is { } known && ship.GetInstantCost(ActionType.Promote) is { } knownSkip &&
            known.TotalDuration == TimeSpan.FromSeconds(seconds) && knownSkip.Cost.Amount == skip?.Amount)
            return;
        ship.UpdateTieringUpActionData(ResourcesService.ConvertToMutableResourceData(next.BaseCosts), ResourcesService, skip, new TimerDataContext(seconds));
    }

    static IEnumerable<long> MountedParts(IShip ship) => (ship.ComponentIds ?? []).Where(static id => id != EmptySlot);
}
