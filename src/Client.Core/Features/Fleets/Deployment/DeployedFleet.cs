/*
 * Builds a fleet message from a JSON reply, or from one ship of another fleet, and shows it
 * through IDeployedFleet. Both constructors start from the parameterless one, let CopyFleet take
 * over what concerns the fleet as a whole, and then fill the ship tables themselves. Members this
 * kind of fleet can't know return fixed values. OnMergeFrom works the other way round from the
 * constructors: it spreads the fleet's tables over the single DeployedShip objects.
 */
using System;
using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>A fleet as scans and challenges tell of it: it neither mines nor flies, and its hold is unknown.</summary>
public partial class DeployedFleet : IDeployedFleet
{
    public DeployedFleet(DeployedFleetJSON deployedFleetJson) : this()
    {
        CopyFleet(deployedFleetJson);
        ShipIds.Add(deployedFleetJson.ShipIds);
        HullIds.Add(deployedFleetJson.HullIds);
        ShipTiers.Add(deployedFleetJson.ShipTiers);
        ShipLevels.Add(deployedFleetJson.ShipLevels);
        DeployedShips.Add(deployedFleetJson.Ships);
    }

    /// <summary>One ship of a fleet as a fleet of its own.</summary>
    public DeployedFleet(IDeployedFleet other, DeployedShip ship) : this()
    {
        // CopyFleet leaves the ship tables empty, so this one ship becomes the only entry in each.
        // Tier, level and ship are keyed by its id, which has to match the entry in ShipIds.
        CopyFleet(other);
        ShipIds.Add(ship.Id);
        HullIds.Add(ship.HullId);
        ShipTiers.Add(ship.Id, ship.Tier);
        ShipLevels.Add(ship.Id, ship.Level);
        DeployedShips.Add(ship.Id, ship);
    }

    public long MarauderGroupId { get; set; }
    public IList<long> FleetShipIds => ShipIds;
    public IList<long> FleetHullIds => HullIds;
    public IDictionary<long, DeployedShip> Ships => DeployedShips;
    public IDictionary<int, float> FleetAttributes => Attributes;
    public IDictionary<int, float> FleetStats => Stats;
    public IList<ActiveBuff> FleetActiveBuffs => ActiveBuffs;
    public IList<ForbiddenTechData> ForbiddenTechList => ForbiddenTechs;
    public long MtaId => MultiTargetArmadaId;
    /// <summary>
    /// Zero or less means that the fleet belongs to no such group.
    /// </summary>
    public bool IsMtaNode => MultiTargetArmadaId > 0;
    /// <summary>
    /// A fleet without an update time gets the earliest date there is, so it ranks as older than
    /// one with a real time.
    /// </summary>
    public DateTime LastUpdateDateTime => LastUpdateTime?.ToDateTime() ?? DateTime.MinValue;

    public DateTime? WarpDateTime => null;
    public Course? CurrentCourse => null;
    /// <summary>
    /// The setter drops the value: code that assigns through the interface runs on, but reads null
    /// again.
    /// </summary>
    public MiningSlot? MiningSlot { get => null; set { } }
    public PlanetSlotsConfig.Types.Slot? CurrentCoords { get => null; set { } }
    public bool IsMining => false;
    public bool IsDestroyed => false;
    public bool IsEmpty => true;
    public AdditionalPlayerFleetData? AdditionalPlayerFleetData => null;
    public IdRefs? RefId => null;
    public long? ClientBattleOpponentFleetId => null;
    public bool? ClientBattleWon => null;
    public DateTime? BattleStartDateTime => null;
    public IDictionary<long, long>? ExtrapolatedResources => null;

    /// <summary>
    /// Implemented explicitly because the message has properties of the same names with its own
    /// collection types; these return the same collections under the interface's types.
    /// </summary>
    IDictionary<int, long> IDeployedFleet.ShipCosmetics => ShipCosmetics;
    IDictionary<int, long> IDeployedFleet.StatusEffects => StatusEffects;
    IList<StatusCounter> IDeployedFleet.StatusCounters => StatusCounters;
    IList<long> IDeployedFleet.DetectedByAllianceIds => DetectedByAllianceIds;

    /// <summary>
    /// A stat that is missing reads as 0 and can't be told from one that is stored as 0.
    /// </summary>
    public float GetStatValue(ClientModifierType statType) => Stats.TryGetValue((int)statType, out var value) ? value : 0;
    public float GetAttribute(ClientModifierType attributeType) => Attributes.TryGetValue((int)attributeType, out var value) ? value : 0;
    public long GetCurrentProjectedCargo() => 0;
    public long GetTotalProjectedCargo() => 0;
    public long GetTotalCargo() => 0;
    public float GetMiningRateForResource(long resourceId) => 0;

    /// <summary>All but its ships. Buffs and counters are the other's own, not copies.</summary>
    void CopyFleet(IDeployedFleet other)
    {
        // Protobuf string properties throw on null, hence the empty string.
        Uid = other.Uid ?? "";
        State = other.State;
        CourseId = other.CourseId;
        NodeId = other.NodeId;
        // Cloned, so that a later change to one fleet's address doesn't move the other.
        NodeAddress = other.NodeAddress?.Clone();
        FleetType = other.FleetType;
        FleetId = other.FleetId;
        PursuedByNum = other.PursuedByNum;
        PursuitTargetId = other.PursuitTargetId;
        IsActive = other.IsActive;
        WarpTime = ProtobufTime.From(other.WarpDateTime);
        WarpData = other.WarpData?.Clone();
        LatestCourseVectorX = other.LatestCourseVectorX;
        LatestCourseVectorY = other.LatestCourseVectorY;
        LastUpdateTime = ProtobufTime.From(other.LastUpdateDateTime);
        // The message has no null for these two: no opponent becomes 0, and an unknown outcome
        // becomes false, the same as a lost battle.
        BattleOpponentFleetId = other.ClientBattleOpponentFleetId ?? 0;
        BattleWon = other.ClientBattleWon ?? false;
        BattleStartTime = ProtobufTime.From(other.BattleStartDateTime);
        ArmadaAttackId = other.ArmadaAttackId;
        // Add puts entries next to those already there. This relies on the collections being
        // empty, as they are when a constructor has just begun; a second run would repeat the list
        // entries.
        Attributes.Add(other.FleetAttributes);
        Stats.Add(other.FleetStats);
        ActiveBuffs.Add(other.FleetActiveBuffs);
        // The other fleet may have null here, and Add needs a collection, so an empty one takes
        // its place.
        ShipCosmetics.Add(other.ShipCosmetics ?? new Dictionary<int, long>());
        StatusEffects.Add(other.StatusEffects ?? new Dictionary<int, long>());
        StatusCounters.Add(other.StatusCounters ?? []);
        DetectedByAllianceIds.Add(other.DetectedByAllianceIds ?? []);
    }

    /// <summary>Gives each ship what the fleet's tables say of it. A gap in them costs that ship its values, not the whole reply.</summary>
    partial void OnMergeFrom(DeployedFleet other)
    {
        // Hull ids are matched by position, everything else by ship id. With ShipIds 7 and 9 and a
        // single hull id 100, ship 7 gets hull 100 and ship 9 keeps the HullId it had.
        for (var i = 0; i < ShipIds.Count; i++)
        {
            var id = ShipIds[i];
            // An id without a ship is passed over, but the index still moves on, so the hull ids
            // of later ships stay in step.
            if (!DeployedShips.TryGetValue(id, out var ship))
                continue;
            ship.Id = id;
            if (i < HullIds.Count)
                ship.HullId = HullIds[i];
            if (ShipTiers.TryGetValue(id, out var tier))
                ship.Tier = tier;
            if (ShipLevels.TryGetValue(id, out var level))
                ship.Level = level;
            if (ShipLevelPercentages.TryGetValue(id, out var percentage))
                ship.LevelPercentage = percentage;
            // Replaces the ship's attributes as a whole instead of merging them; a ship without an
            // entry keeps its own.
            if (ShipAttributes.TryGetValue(id, out var attributes))
                ship.Attributes = attributes.ShipAttributes_;
            // The stats table wraps its values in a field that is also called ShipAttributes_.
            if (ShipStats.TryGetValue(id, out var stats))
                ship.Stats = stats.ShipAttributes_;
        }
    }
}
