/*
 * Gives callers one view of a fleet: who it is, where it goes, its ships and stats, its cargo and
 * its battles. Only the mining slot and the coordinates can be replaced through it. Cargo can be
 * asked for as stated, as estimated for now, or as the most that the fleet can end up with.
 */
using System;
using System.Collections.Generic;

namespace Vantro.OrvexServer.Models;

/// <summary>
/// A fleet on the galaxy map, whether it came as JSON or as a message. Maps and lists are the fleet's own: who changes
/// them changes the fleet.
/// </summary>
public interface IDeployedFleet
{
    string Uid { get; }
    DeployedFleetState State { get; }
    long CourseId { get; }
    long NodeId { get; }
    DeployedFleetType FleetType { get; }
    long FleetId { get; }
    int PursuedByNum { get; }
    long PursuitTargetId { get; }
    bool IsActive { get; }
    DateTime? WarpDateTime { get; }
    WarpData? WarpData { get; }
    float LatestCourseVectorX { get; }
    float LatestCourseVectorY { get; }
    DateTime LastUpdateDateTime { get; }
    /// <summary>
    /// In DeployedFleetJSON the hull of a ship stands at the same position in FleetHullIds.
    /// </summary>
    IList<long> FleetShipIds { get; }
    IList<long> FleetHullIds { get; }
    IDictionary<long, DeployedShip> Ships { get; }
    IDictionary<int, float> FleetAttributes { get; }
    IDictionary<int, float> FleetStats { get; }
    IList<ActiveBuff> FleetActiveBuffs { get; }
    Course? CurrentCourse { get; }
    MiningSlot? MiningSlot { get; set; }
    bool IsMining { get; }
    NodeAddress? NodeAddress { get; }
    bool IsDestroyed { get; }
    PlanetSlotsConfig.Types.Slot? CurrentCoords { get; set; }
    AdditionalPlayerFleetData? AdditionalPlayerFleetData { get; }
    IdRefs? RefId { get; }
    long? ClientBattleOpponentFleetId { get; }
    bool? ClientBattleWon { get; }
    DateTime? BattleStartDateTime { get; }

    /// <summary>The cargo, with what was mined since the server last told it.</summary>
    IDictionary<long, long>? ExtrapolatedResources { get; }

    bool IsEmpty { get; }
    long MarauderGroupId { get; }
    long ArmadaAttackId { get; }
    bool IsArmadaAttackable { get; }
    IDictionary<int, long> ShipCosmetics { get; }
    IDictionary<int, long> StatusEffects { get; }
    IList<StatusCounter>? StatusCounters { get; }
    IList<long> DetectedByAllianceIds { get; }
    IList<ForbiddenTechData>? ForbiddenTechList { get; }
    long MtaId { get; }
    bool IsMtaNode { get; }
    DamageSources CauseOfDestruction { get; }

    /// <summary>
    /// DeployedFleetJSON gives 0 for a stat that it lacks, so a missing stat can't be told from one
    /// that is 0. GetAttribute does the same.
    /// </summary>
    float GetStatValue(ClientModifierType statType);
    float GetAttribute(ClientModifierType attributeType);
    /// <summary>
    /// Sums the stated cargo and what the slot has yielded up to now.
    /// </summary>
    long GetCurrentProjectedCargo();
    /// <summary>
    /// Counts everything the slot still has to give as if it were already mined, but no more than
    /// the hold takes.
    /// </summary>
    long GetTotalProjectedCargo();
    /// <summary>
    /// Sums only what was stated, without anything mined since.
    /// </summary>
    long GetTotalCargo();
    /// <summary>
    /// DeployedFleetJSON falls back on the fleet's general rate when the resource has no positive
    /// rate of its own.
    /// </summary>
    float GetMiningRateForResource(long resourceId);
}
