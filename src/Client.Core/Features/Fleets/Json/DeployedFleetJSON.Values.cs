/*
 * Derives what a fleet can tell beyond its raw tables: ships as objects, buffs and ship stats as
 * messages, and cargo with an estimate of what was mined up to now. Ships, buffs and ship stats
 * are built from the tables at the first request and then kept, so the tables have to be filled
 * before that, and later changes to them don't show. Cargo is worked out anew at each calculation:
 * one map that belongs to the fleet is refilled from the stated cargo, and the yield of the mining
 * slot is added by the clock.
 */
using System;
using System.Collections.Generic;
using System.Linq;

namespace Vantro.OrvexServer.Models;

/// <summary>What a fleet answers about itself beyond the values it was sent with.</summary>
public partial class DeployedFleetJSON : IDeployedFleet
{
    readonly Dictionary<long, long> _extrapolatedResources = new Dictionary<long, long>();
    Dictionary<long, DeployedShip>? _ships;
    List<ActiveBuff>? _activeBuffs;
    Dictionary<long, ShipAttributes>? _shipStats;

    IList<long> IDeployedFleet.FleetShipIds => ShipIds;
    IList<long> IDeployedFleet.FleetHullIds => HullIds;
    IDictionary<int, float> IDeployedFleet.FleetAttributes => Attributes;
    IDictionary<int, float> IDeployedFleet.FleetStats => Stats;
    IDictionary<int, long> IDeployedFleet.ShipCosmetics => ShipCosmetics;
    IDictionary<int, long> IDeployedFleet.StatusEffects => StatusEffects;
    IList<StatusCounter>? IDeployedFleet.StatusCounters => StatusCounters;
    IList<long> IDeployedFleet.DetectedByAllianceIds => DetectedByAllianceIDs;
    IList<ForbiddenTechData>? IDeployedFleet.ForbiddenTechList => ForbiddenTechData;

    public IDictionary<long, DeployedShip> Ships => _ships ??= GetShips();

    public IList<ActiveBuff> FleetActiveBuffs => _activeBuffs ??= GetActiveBuffs();

    public IDictionary<long, ShipAttributes> FleetShipStats =>
        _shipStats ??= ShipStats.ToDictionary(ship => ship.Key, ship => new ShipAttributes { ShipAttributes_ = { ship.Value } });

    /// <summary>
    /// The two branches give different maps: while mining it is the fleet's own working map,
    /// otherwise the one inside the stated cargo, or null without cargo.
    /// </summary>
    public IDictionary<long, long>? ExtrapolatedResources =>
        MiningSlot != null && IsMining ? CalculateExtrapolatedResources() : AdditionalPlayerFleetData?.Cargo?.Resources;

    /// <summary>
    /// Null and a map without entries both count as empty. Amounts aren't looked at, so a resource
    /// listed with 0 makes the fleet not empty.
    /// </summary>
    public bool IsEmpty => ExtrapolatedResources is not { Count: > 0 };

    public IDictionary<long, DeployedShip> GetDeployedShips() => Ships;

    public IList<ActiveBuff> GetFleetActiveBuffs() => FleetActiveBuffs;

    public float GetStatValue(ClientModifierType statType) => Stats.GetValueOrDefault((int)statType);

    public float GetAttribute(ClientModifierType attributeType) => Attributes.GetValueOrDefault((int)attributeType);

    /// <summary>
    /// A rate of zero or less counts as no rate, and the general mining rate takes its place.
    /// </summary>
    public float GetMiningRateForResource(long resourceId) =>
        InternalStats != null && InternalStats.TryGetValue(resourceId, out float rate) && rate > 0
            ? rate
            : GetStatValue(ClientModifierType.ModMiningRate);

    public long GetTotalCargo() => AdditionalPlayerFleetData?.Cargo?.Resources.Values.Sum() ?? 0;

    /// <summary>
    /// A slot is enough for the mined amount to be added; IsMining isn't asked here, unlike in
    /// ExtrapolatedResources.
    /// </summary>
    public long GetCurrentProjectedCargo() => CalculateExtrapolatedResources()?.Values.Sum() ?? 0;

    /// <summary>The stated cargo and all that the slot can still give, as far as the hold takes it.</summary>
    public long GetTotalProjectedCargo()
    {
        // With 300 stated, 500 still to collect and a hold of 600 the result is 600, not 800.
        // Without player data the hold counts as 0.
        long total = GetTotalCargo() + (MiningSlot?.DockPointMetaData.CollectableResourceAmount ?? 0);
        return Math.Min(total, AdditionalPlayerFleetData?.CargoMax ?? 0);
    }

    /// <summary>The result is one map for each fleet; the next call changes it.</summary>
    public IDictionary<long, long>? CalculateExtrapolatedResources()
    {
        if (AdditionalPlayerFleetData?.Cargo?.Resources is not { } stated)
            return null;
        // Starting again from the stated cargo keeps an earlier call's yield from being counted
        // twice.
        _extrapolatedResources.Clear();
        foreach ((long resource, long amount) in stated)
            _extrapolatedResources.Add(resource, amount);
        if (MiningSlot != null)
        {
            long resource = MiningSlot.PointData.ResourceID;
            // A resource that isn't in the hold yet starts at 0.
            _extrapolatedResources[resource] = _extrapolatedResources.GetValueOrDefault(resource) + AmountMined(MiningSlot);
        }
        return _extrapolatedResources;
    }

    static int AmountMined(MiningSlot slot)
    {
        DateTime occupied = slot.OccupyTimeString == null ? DateTime.MinValue : Vantro.Client.JsonDeserialization.JsonDate.Parse(slot.OccupyTimeString);
        // A start that lies ahead of the clock gives 0 seconds instead of a negative yield.
        float seconds = (float)Math.Max(0, (DateTimeUtils.UtcNow - occupied).TotalSeconds);
        // The rate is per hour: 7200 with a multiplier of 1.5 makes 3 a second, so 100 seconds
        // give 300. The cast below drops fractions, and the yield can't exceed what the slot has
        // left to collect.
        float perSecond = slot.PointData.Rate / 3600f * slot.DockPointMetaData.MiningRateMultiplier;
        return Math.Min((int)(perSecond * seconds), slot.DockPointMetaData.CollectableResourceAmount);
    }

    /// <summary>
    /// ShipIds and HullIds run in parallel, so there must be a hull for each ship. Tier, level and
    /// percentage are required, and a missing one throws; attributes, stats and components may be
    /// missing and are then null. An id that occurs twice makes Add throw.
    /// </summary>
    Dictionary<long, DeployedShip> GetShips()
    {
        var ships = new Dictionary<long, DeployedShip>(ShipIds.Count);
        for (int i = 0; i < ShipIds.Count; i++)
        {
            long id = ShipIds[i];
            ships.Add(id, new DeployedShip(id, HullIds[i], ShipTiers[id], ShipLevels[id], ShipLevelPercentages[id],
                ShipAttributes.GetValueOrDefault(id), ShipStats.GetValueOrDefault(id), ShipComponents.GetValueOrDefault(id)));
        }
        return ships;
    }

    List<ActiveBuff> GetActiveBuffs()
    {
        var buffs = new List<ActiveBuff>();
        foreach (ActiveBuffJSON buff in ActiveBuffs.Where(buff => buff != null))
        {
            var message = new ActiveBuff { BuffId = buff.BuffId, ActivatorId = buff.ActivatorId };
            // AddRange doesn't take null, so a buff without ranks keeps the empty list that the
            // message starts with.
            if (buff.Ranks != null)
                message.Ranks.AddRange(buff.Ranks);
            buffs.Add(message);
        }
        return buffs;
    }
}
