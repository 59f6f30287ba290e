using System.Collections.Generic;

namespace Vantro.OrvexServer.Services;

/// <summary>Ships and fleets that there aren't, to look at: another tier or level, other parts, a hull that the player doesn't own.</summary>
public partial class FleetService
{
    readonly Dictionary<long, Ship> _syntheticShips = new();
    readonly Dictionary<long, FleetPlayerData> _syntheticFleets = new();

    /// <summary>What the hull gives, at the ship's level.</summary>
    public void ResolveShipBonusSpecs(Ship newShip)
    {
        if (newShip.ShipBonus == null && SpecService.GetShipBonusSpecByHull(newShip.HullId, out var spec))
            newShip.ShipBonus = new BuffData(newShip.Level, spec, null);
        UpdateBonusRanks(newShip);
    }

    static void UpdateBonusRanks(Ship ship)
    {
        ship.ShipBonus?.UpdateRank(ship.Level);
        ship.ShipLevelBonus?.UpdateRanks(ship.Level);
    }

    public Ship CreateSyntheticShip(Ship ship, IList<long>? newComponents, IDictionary<int, long> newCosmetics)
    {
        var copy = MakeSyntheticShip(ship, newComponents, newCosmetics, ship.Tier, ship.Level);
        copy.IsNew = ship.IsNew;
        (copy.ForbiddenTechSlots, copy.ForbiddenTechSlotCosts) = (ship.ForbiddenTechSlots, ship.ForbiddenTechSlotCosts);
        copy.ForbiddenTechSlotsTierRequirement = ship.ForbiddenTechSlotsTierRequirement;
        return copy;
    }

    /// <param name="cacheResult">Always the same one.</param>
    public Ship CreateSyntheticShip(HullSpec hullSpec, bool cacheResult)
    {
        if (cacheResult && _syntheticShips.TryGetValue(hullSpec.Id, out var known))
            return known;

        var ship = ResolveSyntheticShip(new Ship(hullSpec.ComponentDefaults, null) { ID = -1, HullId = hullSpec.Id, Tier = 1, Level = 1 });
        if (cacheResult)
            _syntheticShips[hullSpec.Id] = ship;
        return ship;
    }

    public Ship CreateSyntheticShipByHullId(long hullId, bool cacheResult) =>
        SpecService.GetHull(hullId) is { } hull ? CreateSyntheticShip(hull, cacheResult) : Ship.EmptyShipObject;

    public Ship CreateSyntheticShipAtLevel(Ship ship, int level) => MakeSyntheticShip(ship, ship.ComponentIds, null, ship.Tier, level);

    /// <summary>The player's fleet with its ship at another tier or level.</summary>
    public IFleet? CreateSyntheticFleet(IFleet fleet, int tier, int level)
    {
        if (tier == fleet.Tier && level == fleet.Level)
        {
            Debug.LogErrorFormat("Trying to create identical synthetic ship with fleet ID {0} – this is not supported and likely not desireable.", fleet.ID);
            return fleet;
        }

        if (GetFleetPlayerData(fleet.ID) is not { Ship: { } ship } playerFleet)
        {
            Debug.LogErrorFormat("FleetService::CreateSyntheticFleet –\u00a0Cannot create fleet without valid concrete type. Only type supported at this time is FleetPlayerData. No FPD found for ID {0}",
                fleet.ID);
            return null;
        }

        return CreateSyntheticFleet(playerFleet, MakeSyntheticShip(ship, fleet.ComponentIds, ship.Cosmetics, tier, level));
    }

    /// <param name="officers">By seat; null for those of the fleet itself.</param>
    public FleetPlayerData CreateSyntheticFleet(FleetPlayerData fleet, Ship newShip, IList<Officer?>? officers = null)
    {
        // A ship knows its fleet, and a fleet to look at must not become that of a real one.
        if (newShip != Ship.EmptyShipObject && (newShip.Fleet != null || !newShip.IsSynthetic))
            newShip = CreateSyntheticShip(newShip, newShip.ComponentIds, newShip.Cosmetics);
        var copy = new FleetPlayerData(fleet, newShip, ResourcesService, WaveDefenseService, BuffService, officers) { IsSynthetic = true };
        UpdateFleetRatings(copy, calcNextTier: false);
        return copy;
    }

    /// <summary>Null for a hull that there isn't.</summary>
    public FleetPlayerData? CreateSyntheticFleetByHullId(long hullId) => SpecService.GetHull(hullId) is { } hull ? CreateSyntheticFleet(hull) : null;

    /// <summary>A fleet with one ship of the hull, the same one until buffs change what it is worth.</summary>
    public FleetPlayerData CreateSyntheticFleet(HullSpec hullSpec)
    {
        if (!_syntheticFleets.TryGetValue(hullSpec.Id, out var fleet))
            _syntheticFleets[hullSpec.Id] = fleet = CreateSyntheticFleet(CreateSyntheticShip(hullSpec, cacheResult: false));
        return fleet;
    }

    public FleetPlayerData CreateSyntheticFleet(Ship ship)
    {
        var fleet = new FleetPlayerData(-1, -1, -1, _localProfile, ResourcesService, WaveDefenseService) { IsSynthetic = true };
        fleet.UpdateShip(ship);
        UpdateFleetRatings(fleet, calcNextTier: false);
        return fleet;
    }

    Ship MakeSyntheticShip(Ship ship, IList<long>? components, IDictionary<int, long>? cosmetics, int tier, int level) =>
        ResolveSyntheticShip(new Ship(components, cosmetics) { ID = ship.ID, HullId = ship.HullId, Tier = tier, Level = level });

    Ship ResolveSyntheticShip(Ship ship)
    {
        ship.IsSynthetic = true;
        SpecService.ResolveReferences(ship);
        ResolveShipBonusSpecs(ship);
        return ship;
    }
}
